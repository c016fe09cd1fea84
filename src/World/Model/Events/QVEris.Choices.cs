namespace Verdanova.World;

// Events that let the player choose between two outcomes.
public sealed partial class QVEris
{
    /// <summary>The air pressure that keeps meteors from reaching the ground, in pascals.</summary>
    const double MeteorProofPressure = 350000;

    internal Notice? chooseGreatArtistFocus()
    {
        const double Revenue = 1.5;
        if (World.randomCity(includeMoons: true) is not { } city) return null;

        var artist = PickWordFavoringMiddle(WordKind.Artist);
        var story = GetStory(PickGenderedStory("A Rising Star"),
            Translate(artist.Phrase), city.name, World.WorldNameInSentence(), FormatCredits(Revenue), city.name, city.name);
        return AskTranslated(Translate("A Rising Star"), story,
            new("Live Shows", "You chose Live Shows.",
                () => AddLastingEffect(city, artist.Name, Effect.Population, 5)),
            new("Paid Broadcasts", "You chose Paid Broadcasts.",
                () => AddLastingEffect(city, artist.Name, Effect.Money, Revenue)));
    }

    internal Notice? chooseMeteorImpact()
    {
        if (World.airPressure >= MeteorProofPressure || World.orbit.hasBuiltShield) return null;

        Achievement.Unlock(Achievement.Meteor);
        return Ask("Falling Star", [World.WorldNameInSentence()],
            new("Aerobraking Maneuver", DivertMeteor),
            new("Let It Crash", LetMeteorCrash));

        static string DivertMeteor()
        {
            var oxygen = RKConstants.RKRandBetween(1000, 2000);
            var water = 3000 - oxygen;
            World.oxygenContent += oxygen;
            World.baseSeaLevel += water;
            return ShowOutcome("Meteor Diverted", Numbers.Format(oxygen), Numbers.Format(water));
        }

        static string LetMeteorCrash()
        {
            var pressure = RKConstants.RKRandBetween(2000, 4000);
            World.airPressure += pressure;
            return ShowOutcome("Meteor Impact", World.WorldNameInSentence(), Numbers.Format(pressure));
        }
    }

    internal Notice? chooseMineTappedAquifer()
    {
        if (World.planetName == "Earth") return null;
        if (World.randomMine() is not { } mine) return null;

        var water = RKConstants.RKRandRadius(0.1 * World.idealSeaLevel, 0.05 * World.idealSeaLevel);
        return Ask("Overflow", [mine.fullName(), DescribeWater(water)],
            new("Release the Water", "You chose to release the water.", () => World.baseSeaLevel += water),
            new("Abandon the Mine", "You chose to abandon the mine.", () => CloseMine(mine)));

        // Returns the amount of water, and the cities that it would drown.
        static string DescribeWater(int water)
        {
            var amount = Numbers.Format(water) + Translate(" cm");
            var drownedCities = World.FindCitiesFloodedBy(water).ConvertAll(static city => city.name);
            if (drownedCities.Count == 0) return amount;
            return Translate("Water that drowns cities", amount, QVGame.FormatFirstFew(drownedCities));
        }
    }

    internal Notice? chooseNewLocalFestival()
    {
        if (World.randomCity(includeMoons: true) is not { population: > 1000 } city) return null;

        var festival = PickWordFavoringMiddle(WordKind.Festival);
        var revenue = RKConstants.RKRandBetween(8, 25) / 10.0;
        return Ask("Local Color", [Translate(festival.Phrase), city.name, FormatCredits(revenue)],
            new("Promote It", "You chose to promote it.", () => AddLastingEffect(city, festival.Name, Effect.Money, revenue)),
            new("Leave It Alone", "You chose to leave it alone.", LeaveFestivalAlone));

        void LeaveFestivalAlone()
        {
            AddLastingEffect(city, festival.Name);
            GiveCulturePoint();
        }
    }

    internal Notice? chooseRoverDiscovered()
    {
        var isEarth = World.planetName == "Earth" || World.IsInBundle(QVWorldBundle.HistoricalEarths);
        if (isEarth || World.independence >= 0.15) return null;
        if (World.randomCity(includeMoons: true) is not { } city) return null;

        var price = RKConstants.RKRandBetween(500, 2500);
        return Ask("Our Robotic Past", [city.name, World.WorldNameInSentence(), FormatCredits(price)],
            new("Sell to Collector", "You chose to sell it to the collector.", () => GiveCredits(price)),
            new("Donate to Museum", "You chose to donate it to the museum.", DonateRover));

        void DonateRover()
        {
            AddLastingEffect(city, "Monument: Early Lander");
            GiveCulturePoint();
        }
    }

    internal Notice? chooseWorldWonder()
    {
        if (FindWorkingFacility() is not { levelMax: < QVConstants.QVFacilityWonderLevel } facility) return null;

        Achievement.Unlock(Achievement.Wonder);
        var planet = World.WorldNameInSentence();
        var city = facility.city();
        var effects = QVFacility.effectsForType(facility.type, QVLocalization.ListSeparator, city?.Governor(),
            QVConstants.QVFacilityWonderLevel, addPerMin: true, city is QVMoon, isUpgrading: false);
        var story = GetStory(PickGenderedStory("Wonder of %@"),
            ToRoman(facility.level), facility.name(translate: true), city?.name, planet);
        return AskTranslated(Translate("Wonder of %@", planet), $"{story}\n\n{effects}",
            OfferWonder("Accept", "You accepted the upgrade.", facility),
            new("Decline", "You declined the upgrade."));
    }

    /// <summary>Creates an option that turns a facility into a wonder. The player is warned if this would cause harm.</summary>
    static Option OfferWonder(string button, string result, QVFacility facility) =>
        new(button, result, facility.BecomeWonder, facility)
        {
            Forecast = ForecastText.DescribeChange(facility.PlanLevel(QVConstants.QVFacilityWonderLevel)),
        };
}
