namespace Verdanova.World;

// Disasters that happen without asking the player.
public sealed partial class QVEris
{
    /// <summary>The worlds with volcanoes. Other worlds only have eruptions if there is lava, or on Expert difficulty.</summary>
    static readonly string[] volcanic = ["Io", "Ragnarok", "Damu", "Vaalbara"];

    /// <summary>Disasters with a lasting effect on the whole world. The sign says whether the value rises or falls.</summary>
    static readonly (string Story, string Name, Effect Effect, int Sign)[] upheavals =
    [
        ("Fissure Vents, heat", "Fissure Vents", Effect.Heat, 1),
        ("Fissure Vents, pressure", "Fissure Vents", Effect.Pressure, 1),
        ("Fissure Vents, oxygen", "Fissure Vents", Effect.Oxygen, -1),
        ("Solar Activity", "Solar Activity", Effect.Heat, 1),
        ("Solar Winds", "Solar Winds", Effect.Pressure, -1),
    ];

    internal Notice? disasterEarthquake()
    {
        if (World.cities.Count < 4 || World.randomCity(includeMoons: true) is not { } city || city is QVMoon) return null;
        var magnitude = 10 - MathF.Sqrt(RKConstants.RKRandBetween(1, 64));
        var damage = magnitude switch
        {
            < 4 => Story("Rattling cups"),
            < 5 => Story("Shaken shelves"),
            < 6 => Crack(),
            < 7 => Shake(2, static level => level - 1),
            < 8 => Shake(3, static level => RKConstants.RKRandBetween(1, level - 1), isDeadly: true),
            < 9 => Shake(4, static _ => 1, isDeadly: true),
            _ => Destroy(),
        };
        return Tell("Rumble & Roll", WithinWord(World), city.name, Numbers.Format(magnitude, 1), damage);

        string Crack()
        {
            if (city.facilities.shuffledArray().Find(facility => facility.levelMax > 1) is not { } facility) return Story("Cracked walls");
            var level = facility.levelMax;
            facility.changeLevelMax(level - 1);
            return Story("Facility damaged", Roman(level), facility.name(translate: true), Roman(level - 1));
        }

        // Hits about half of the facilities. Those below the level "strong" are destroyed, and the others are damaged.
        string Shake(int strong, Func<int, int> weaker, bool isDeadly = false)
        {
            var (damaged, destroyed) = (0, 0);
            foreach (var facility in city.facilities.shuffledArray().Where(_ => RKConstants.RKRand(1) == 1))
                if (facility.levelMax >= strong)
                {
                    facility.changeLevelMax(weaker(facility.levelMax));
                    damaged++;
                }
                else
                {
                    facility.RemoveFromCity();
                    destroyed++;
                }
            var first = damaged == 1 ? Text("Significant damage was done to 1 facility")
                : Text("Significant damage was done to %d facilities", Numbers.Format(damaged));
            if (!isDeadly)
                return first + (destroyed == 1 ? Text(", and 1 was destroyed entirely.") : Text(", and %d were destroyed entirely.", Numbers.Format(destroyed)));
            var dead = Numbers.Whole(Kill(city, RKConstants.RKRandBetween(2, (int)(city.population * 0.25))));
            return first + (destroyed == 1 ? Text(", 1 was destroyed entirely, and %@ people were killed.", dead)
                : Story("Destroyed and killed", Numbers.Format(destroyed), dead));
        }

        string Destroy()
        {
            var people = Numbers.Whole(city.population);
            city.facilities.Clear();
            (city.habitations, city.population, city.previousPopulation) = (0, 0, 0); // nobody has abandoned it
            UserInterface.Current.ShowRoads();
            return Story("A city destroyed", city.name, people);
        }
    }

    internal Notice? disasterFacilityCrushed()
    {
        if (World.airPressure <= 2000000 || Target() is not { } facility || facility.city() is not { } city || city is QVMoon) return null;
        var (level, name, planet) = (facility.levelMax, facility.name(translate: true), World.NameInSentence());
        facility.changeLevelMax(level - 1);
        return level > 1
            ? Tell("Facility Crushed", Roman(level), name, city.name, planet, Roman(level - 1))
            : TellText(Text("Facility Crushed"), Story("Facility Crushed, and gone", Roman(level), name, city.name, planet));
    }

    internal Notice? disasterFacilityDowngraded()
    {
        if (Target() is not { levelMax: > 1 } facility) return null;
        var level = facility.levelMax;
        facility.changeLevelMax(level - 1);
        return Tell("Facility Downgraded", facility.city()?.name, facility.name(translate: true), Text(RandomWord(About.Flaw).Name), Roman(level), Roman(level - 1));
    }

    internal Notice? disasterFacilityMelted()
    {
        if (World.heat() <= 2000000 || World.randomFacility(isDisabled: false) is not { } facility) return null;
        var city = facility.city()!;
        facility.RemoveFromCity();
        return Tell("Facility Melted", World.NameInSentence(), Roman(facility.levelMax), facility.name(translate: true), city.name);
    }

    internal Notice? disasterFire()
    {
        if (Target() is not { } facility || !RKConstants.RKRandPercent(10)) return null;
        var city = facility.city()!;
        facility.RemoveFromCity();
        return Tell("Fire", city.name, Roman(facility.level), facility.name(translate: true));
    }

    internal Notice? disasterNewBackgroundEffect()
    {
        if (!RKConstants.RKRandPercent(15)) return null;
        var (story, name, effect, sign) = upheavals.RandomObject();
        var change = AddLastingEffect(World.effects, name, effect, sign * RKConstants.RKRandBetween(5, 30) * 2);
        return TellText(Text(name), Story(story, World.NameInSentence()) + Ending(change));
    }

    internal Notice? disasterOutpostExplosion()
    {
        if (World.randomOutpost() is not { } outpost || !RKConstants.RKRandPercent(3)) return null;
        var gas = RKConstants.RKRandBetween(5000, 15000);
        World.changeAirPressure(gas);
        outpost.Remove();
        UserInterface.Current.RefreshCityLights();
        return Tell("Industrial Accident", outpost.name, Numbers.Whole(gas), World.NameInSentence());
    }

    internal Notice? disasterResearchCanceled()
    {
        if (World.research.RandomResearch() is not { } project || RKConstants.RKRand(2) != 0 || World.randomCity(includeMoons: true) is not { } city)
            return null;
        project.Restart();
        return Tell("Network Overload", city.name, QVFacility.LocalizedName(project.type));
    }

    internal Notice? disasterRisingCrimeRate()
    {
        if (World.randomCity(includeMoons: true) is not { population: > 10000 } city || !RKConstants.RKRandPercent(60)) return null;
        Achievement.StorageStatu(Achievement.Crime);
        var victims = AddLastingEffect(city, "Organized Crime", Effect.Population, -RKConstants.RKRandBetween(2, 10));
        return Tell("Rising Crime Rates", [victims], city.name, city.name);
    }

    internal Notice? disasterTerroristDestroysFacility()
    {
        if (World.independence is <= 0.2 or >= 0.99 || Target() is not { } facility) return null;
        var (policy, way) = RKConstants.RKRand(3) switch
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
        var (planet, name, city) = (World.NameInSentence(), facility.name(translate: true), facility.city()!.name);
        if (!RKConstants.RKRandPercent(World.independence * 100))
            return TellText(Text("Terrorist Attack"),
                Story("Terrorist Attack, foiled", planet, name, city, Text(RandomWord(About.Luck).Name), Text(way), Text(policy), Text(suspects)));
        facility.RemoveFromCity();
        return Tell("Terrorist Attack", planet, name, city, Text(way), Text(policy), Text(suspects));
    }

    internal Notice? disasterVolcanicEruption()
    {
        if (World.difficulty != QVGameDifficulty.Expert && World.lavaRatio() <= 0 && !volcanic.Contains(World.planetName)) return null;
        if (World.randomCity(includeMoons: true) is not { facilities.Count: > 5 } city || !RKConstants.RKRandPercent(5)) return null;
        var lost = RKConstants.RKRandBetween(3, city.facilities.Count - 1);
        var dead = Kill(city, RKConstants.RKRandBetween(city.population * 0.2f, city.population * 0.5));
        foreach (var facility in city.facilities.shuffledArray().Take(lost)) facility.RemoveFromCity();
        return Tell("Fire From Below", city.name, Numbers.Format(lost), QVConstants.QVFormatPopulation(dead), city.name);
    }

    internal Notice? disasterWorldkillerDetected()
    {
        var chance = (int)(World.independence / (World.worldkillersFailed + 5) * 100);
        if (World.worldkillersFailed == 0 && World.culturePointsAvailable() >= 5) chance = Math.Max(chance, 10);
        if (!RKConstants.RKRandPercent(chance) || World.difficulty != QVGameDifficulty.Expert && World.planetName != "Cretacea" || World.worldkillerTimer.isActive())
            return null;
        World.StartWorldkiller();
        NSNotificationCenter.postNotification(QVConstants.QVNotificationWorldkillerBegun);
        return TellText(Text("Incoming Asteroid!"), Story("Incoming Asteroid!", World.NameInSentence()), "Icon_Satellites", NoticeKind.Threatening);
    }

    /// <summary>Returns a random facility that works, in a place where people live, or <c>null</c> if there is none.</summary>
    static QVFacility? Target() => World.randomFacility(isDisabled: false) is { } facility && facility.isErisable() ? facility : null;
}
