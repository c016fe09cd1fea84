namespace Verdanova.World;

// Disasters that happen without asking the player. Earthquakes have a file of their own.
public sealed partial class QVEris
{
    /// <summary>The worlds with volcanoes. Other worlds only have eruptions if there is lava, or on Expert difficulty.</summary>
    static readonly string[] volcanicPlanets = ["Io", "Ragnarok", "Damu", "Vaalbara"];

    static readonly ClimateDisaster[] climateDisasters =
    [
        new("Fissure Vents, heat", "Fissure Vents", Effect.Heat, IsRising: true),
        new("Fissure Vents, pressure", "Fissure Vents", Effect.Pressure, IsRising: true),
        new("Fissure Vents, oxygen", "Fissure Vents", Effect.Oxygen, IsRising: false),
        new("Solar Activity", "Solar Activity", Effect.Heat, IsRising: true),
        new("Solar Winds", "Solar Winds", Effect.Pressure, IsRising: false),
    ];

    internal Notice? disasterFacilityCrushed()
    {
        const double CrushingPressure = 2000000;
        if (World.airPressure <= CrushingPressure) return null;
        if (FindWorkingFacility() is not { } facility) return null;
        if (facility.city() is not { } city || city is QVMoon) return null;

        var level = facility.levelMax;
        var name = facility.name(translate: true);
        var planet = World.WorldNameInSentence();
        facility.changeLevelMax(level - 1);
        if (level > 1) return ReportEvent("Facility Crushed", ToRoman(level), name, city.name, planet, ToRoman(level - 1));

        var story = GetStory("Facility Crushed, and gone", ToRoman(level), name, city.name, planet);
        return ReportTranslated(Translate("Facility Crushed"), story);
    }

    internal Notice? disasterFacilityDowngraded()
    {
        if (FindWorkingFacility() is not { levelMax: > 1 } facility) return null;

        var level = facility.levelMax;
        facility.changeLevelMax(level - 1);
        return ReportEvent("Facility Downgraded", facility.city()?.name, facility.name(translate: true),
            Translate(PickWord(WordKind.Flaw).Name), ToRoman(level), ToRoman(level - 1));
    }

    internal Notice? disasterFacilityMelted()
    {
        const double MeltingHeat = 2000000;
        if (World.heat() <= MeltingHeat) return null;
        if (World.randomFacility(isDisabled: false) is not { } facility) return null;
        if (facility.city() is not { } city || city is QVMoon) return null;

        facility.RemoveFromCity();
        return ReportEvent("Facility Melted",
            World.WorldNameInSentence(), ToRoman(facility.levelMax), facility.name(translate: true), city.name);
    }

    internal Notice? disasterFire()
    {
        if (FindWorkingFacility() is not { } facility || !RKConstants.RKRandPercent(10)) return null;

        var city = facility.city()!;
        facility.RemoveFromCity();
        return ReportEvent("Fire", city.name, ToRoman(facility.level), facility.name(translate: true));
    }

    internal Notice? disasterNewBackgroundEffect()
    {
        if (!RKConstants.RKRandPercent(15)) return null;

        var disaster = climateDisasters.RandomObject()!;
        var amount = RKConstants.RKRandBetween(5, 30) * 2;
        var change = AddLastingEffect(World.effects, disaster.Name, disaster.Effect, disaster.IsRising ? amount : -amount);
        var story = GetStory(disaster.StoryName, World.WorldNameInSentence());
        return ReportTranslated(Translate(disaster.Name), story + DescribeChanges(change));
    }

    internal Notice? disasterOutpostExplosion()
    {
        if (World.randomOutpost() is not { } outpost || !RKConstants.RKRandPercent(3)) return null;

        var pressure = RKConstants.RKRandBetween(5000, 15000);
        World.changeAirPressure(pressure);
        outpost.Remove();
        UserInterface.Current.RefreshCityLights();
        return ReportEvent("Industrial Accident", outpost.name, Numbers.Format(pressure), World.WorldNameInSentence());
    }

    internal Notice? disasterResearchCanceled()
    {
        if (World.research.RandomResearch() is not { } project || RKConstants.RKRand(2) != 0) return null;
        if (World.randomCity(includeMoons: true) is not { } city) return null;

        project.Restart();
        return ReportEvent("Network Overload", city.name, QVFacility.LocalizedName(project.type));
    }

    internal Notice? disasterRisingCrimeRate()
    {
        if (World.randomCity(includeMoons: true) is not { population: > LargeCity } city) return null;
        if (!RKConstants.RKRandPercent(60)) return null;

        Achievement.Unlock(Achievement.Crime);
        var victims = AddLastingEffect(city, "Organized Crime", Effect.Population, -RKConstants.RKRandBetween(2, 10));
        return ReportEvent("Rising Crime Rates", [victims], city.name, city.name);
    }

    internal Notice? disasterTerroristDestroysFacility()
    {
        if (World.independence is <= 0.2 or >= CultureMaximum) return null;
        if (FindWorkingFacility() is not { } facility) return null;

        var (policy, position) = RKConstants.RKRand(3) switch
        {
            0 => ("economics", World.economy > 0 ? "industrial" : "ecological"),
            1 => ("environmental policy", World.environmentalism >= 0 ? "transformation" : "conservation"),
            _ => ("values", World.values > 0 ? "scientific" : "materialistic"),
        };
        var suspects = World.planetName switch
        {
            "Earth" => "local nationalists trying to stop planetary unification",
            "Lethe" => "suffering the effects of the Lethe Plague",
            _ => "off-world agents trying to stop the independence movement",
        };
        var planet = World.WorldNameInSentence();
        var facilityName = facility.name(translate: true);
        var city = facility.city()!.name;

        var isSuccessful = RKConstants.RKRandPercent(World.independence * 100);
        if (!isSuccessful)
        {
            var luck = Translate(PickWord(WordKind.Luck).Name);
            var story = GetStory("Terrorist Attack, foiled",
                planet, facilityName, city, luck, Translate(position), Translate(policy), Translate(suspects));
            return ReportTranslated(Translate("Terrorist Attack"), story);
        }

        facility.RemoveFromCity();
        return ReportEvent("Terrorist Attack",
            planet, facilityName, city, Translate(position), Translate(policy), Translate(suspects));
    }

    internal Notice? disasterVolcanicEruption()
    {
        var hasVolcanoes = World.difficulty == QVGameDifficulty.Expert
            || World.lavaRatio() > 0
            || volcanicPlanets.Contains(World.planetName);
        if (!hasVolcanoes) return null;
        if (World.randomCity(includeMoons: false) is not { facilities.Count: > 5 } city) return null;
        if (!RKConstants.RKRandPercent(5)) return null;

        var lostCount = RKConstants.RKRandBetween(3, city.facilities.Count - 1);
        var deaths = KillPeople(city, PickPeople(city.population * 0.2, city.population * 0.5));
        foreach (var facility in city.facilities.shuffledArray().Take(lostCount))
            facility.RemoveFromCity();
        return ReportEvent("Fire From Below",
            city.name, Numbers.Format(lostCount), QVConstants.QVFormatPopulation(deaths), city.name);
    }

    internal Notice? disasterWorldkillerDetected()
    {
        // Each impact makes another one less likely.
        var percentChance = (int)(World.independence / (World.worldkillersFailed + 5) * 100);
        var isPreparedForFirst = World.worldkillersFailed == 0 && World.culturePointsAvailable() >= 5;
        if (isPreparedForFirst)
            percentChance = Math.Max(percentChance, 10);
        if (!RKConstants.RKRandPercent(percentChance)) return null;

        // Asteroids only threaten experts, and everybody on Cretacea. The player must be able to stop them, so there are none in
        // limited-time events without satellites.
        var canBuildDefense = QVOrbit.CanBuild(QVSatelliteType.PlanetaryDefenseNetwork, World);
        if (!canBuildDefense || World.worldkillerTimer.isActive()) return null;

        World.StartWorldkiller();
        NSNotificationCenter.postNotification(QVConstants.QVNotificationWorldkillerBegun);
        return ReportTranslated(Translate("Incoming Asteroid!"), GetStory("Incoming Asteroid!", World.WorldNameInSentence()),
            "Icon_Satellites", NoticeKind.Threatening);
    }

    /// <summary>A disaster with a lasting effect on the climate of the whole world.</summary>
    /// <param name="Name">The key of the title, which is also the name of the effect.</param>
    /// <param name="IsRising">Whether the value rises rather than falls.</param>
    sealed record ClimateDisaster(string StoryName, string Name, Effect Effect, bool IsRising);
}
