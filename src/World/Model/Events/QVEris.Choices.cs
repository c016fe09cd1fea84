namespace Verdanova.World;

// Events that let the player choose between two outcomes.
public sealed partial class QVEris
{
    /// <summary>The air pressure that keeps meteors from reaching the ground, in pascals.</summary>
    const double ThickAir = 350000;

    internal Notice? chooseGreatArtistFocus()
    {
        if (World.randomCity(includeMoons: true) is not { } city) return null;
        var artist = RandomWordFavoringMiddle(About.Artist);
        return AskText(Text("A Rising Star"),
            Story(PickGenderedStory("A Rising Star"), Text(artist.Phrase), city.name, World.NameInSentence(), Credits(1.5), city.name, city.name),
            new("Live Shows", "You chose Live Shows.", () => AddLastingEffect(city, artist.Name, Effect.Population, 5)),
            new("Paid Broadcasts", "You chose Paid Broadcasts.", () => AddLastingEffect(city, artist.Name, Effect.Money, 1.5)));
    }

    internal Notice? chooseMeteorImpact()
    {
        if (World.airPressure >= ThickAir || World.orbit.hasBuiltShield) return null;
        Achievement.StorageStatu(Achievement.Meteor);
        return Ask("Falling Star", [World.NameInSentence()],
            new("Aerobraking Maneuver", () =>
            {
                var oxygen = RKConstants.RKRandBetween(1000, 2000);
                World.oxygenContent += oxygen;
                World.baseSeaLevel += 3000 - oxygen;
                return Report("Meteor Diverted", Numbers.Whole(oxygen), Numbers.Whole(3000 - oxygen));
            }),
            new("Let It Crash", () =>
            {
                var gas = RKConstants.RKRandBetween(2000, 4000);
                World.airPressure += gas;
                return Report("Meteor Impact", World.NameInSentence(), Numbers.Whole(gas));
            }));
    }

    internal Notice? chooseMineTappedAquifer()
    {
        if (World.planetName == "Earth" || World.randomMine() is not { } mine) return null;
        var water = RKConstants.RKRandRadius(0.1 * World.idealSeaLevel, 0.05 * World.idealSeaLevel);
        var (amount, drowned) = (Numbers.Format(water) + Text(" cm"), World.FindCitiesFloodedBy(water).ConvertAll(static city => city.name));
        return Ask("Overflow", [mine.fullName(), drowned.Count == 0 ? amount : Text("Water that drowns cities", amount, QVGame.FormatFirstFew(drowned))],
            new("Release the Water", "You chose to release the water.", () => World.baseSeaLevel += water),
            new("Abandon the Mine", "You chose to abandon the mine.", () => Close(mine)));
    }

    internal Notice? chooseNewLocalFestival()
    {
        if (World.randomCity(includeMoons: true) is not { population: > 1000 } city) return null;
        var (festival, revenue) = (RandomWordFavoringMiddle(About.Festival), RKConstants.RKRandBetween(8, 25) / 10.0);
        return Ask("Local Color", [Text(festival.Phrase), city.name, Credits(revenue)],
            new("Promote It", "You chose to promote it.", () => AddLastingEffect(city, festival.Name, Effect.Money, revenue)),
            new("Leave It Alone", "You chose to leave it alone.", () =>
            {
                AddLastingEffect(city, festival.Name);
                GiveCulturePoint();
            }));
    }

    internal Notice? chooseRoverDiscovered()
    {
        if (World.independence >= 0.15 || World.planetName == "Earth" || World.IsInBundle(QVWorldBundle.HistoricalEarths)) return null;
        if (World.randomCity(includeMoons: true) is not { } city) return null;
        var revenue = RKConstants.RKRandBetween(500, 2500);
        return Ask("Our Robotic Past", [city.name, World.NameInSentence(), Credits(revenue)],
            new("Sell to Collector", "You chose to sell it to the collector.", () => Earn(revenue)),
            new("Donate to Museum", "You chose to donate it to the museum.", () =>
            {
                AddLastingEffect(city, "Monument: Early Lander");
                GiveCulturePoint();
            }));
    }

    internal Notice? chooseWorldWonder()
    {
        if (Target() is not { levelMax: < QVConstants.QVFacilityWonderLevel } facility) return null;
        Achievement.StorageStatu(Achievement.Wonder);
        var planet = World.NameInSentence();
        var effects = QVFacility.effectsForType(facility.type, QVLocalization.ListSeparator, facility.city()?.Governor(),
            QVConstants.QVFacilityWonderLevel, addPerMin: true, facility.city() is QVMoon, isUpgrading: false);
        return AskText(Text("Wonder of %@", planet),
            $"{Story(PickGenderedStory("Wonder of %@"), Roman(facility.level), facility.name(translate: true), facility.city()?.name, planet)}\n\n{effects}",
            new("Accept", "You accepted the upgrade.", facility.BecomeWonder, facility),
            new("Decline", "You declined the upgrade."));
    }
}
