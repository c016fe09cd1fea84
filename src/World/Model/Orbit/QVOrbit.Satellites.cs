namespace Verdanova.World;

// The six structures: their texts and prices, and which of them the player can build or has built.
public sealed partial class QVOrbit
{
    static readonly Dictionary<QVSatelliteType, Plan> plans = Table.Read<QVSatelliteType, Plan>("Satellites.txt");

    /// <summary>
    /// Returns a new entry with the "name", "tagline", and "summary" of a structure as text keys, its "effect" in the player's
    /// language, "buildPrice" in thousands of credits, and "buildTime" in seconds.
    /// </summary>
    public static Dictionary<string, string>? infoForSatelliteType(QVSatelliteType type)
    {
        if (!plans.TryGetValue(type, out var plan))
        {
            Ashgrove.Log($"=================  ERROR: NO SATELLITE FOR THAT ID ({type}) =================");
            Tracking.Log("ERROR: Satellite Lookup", new() { ["SatelliteID"] = $"{type}" });
            return null;
        }
        return new()
        {
            ["name"] = plan.Name,
            ["tagline"] = plan.Tagline,
            ["summary"] = LanguageTables.Wording($"About {plan.Name}"),
            ["effect"] = QVLocalization.stringForKey(plan.Effect, NumbersInEffect(type)),
            ["buildPrice"] = Numbers.ToInvariantString(plan.Price),
            ["buildTime"] = Numbers.ToInvariantString(plan.Seconds),
        };
    }

    /// <summary>
    /// Returns whether a structure can be built on a world. Beginners can't build any, and experts only the space elevator and
    /// the planetary defense network, which nobody else needs. On Cretacea, everybody needs the defense network, and beginners
    /// can build all structures.
    /// </summary>
    public static bool CanBuild(QVSatelliteType type, QVGame world)
    {
        if (world.isLTE && !QVLimitedTimeEvent.AreSatellitesAllowed) return false;
        var (isExpert, isCretacea) = (world.difficulty == QVGameDifficulty.Expert, world.planetName == "Cretacea");
        return (isCretacea || world.difficulty != QVGameDifficulty.Beginner) && type switch
        {
            QVSatelliteType.SpaceElevator => true,
            QVSatelliteType.PlanetaryDefenseNetwork => isExpert || isCretacea,
            _ => !isExpert,
        };
    }

    public bool hasBuiltSatelliteOfType(QVSatelliteType type) => plans.ContainsKey(type) && this[type].IsBuilt;

    /// <summary>Returns whether the player has built anything in orbit. Inhabited moons count, too.</summary>
    public bool hasBuiltAnySatellites() => plans.Keys.Any(hasBuiltSatelliteOfType) || moons.Exists(moon => moon.population >= 1);

    /// <summary>Returns the price in thousands of credits. Most structures cost one of the factions only half as much.</summary>
    public double priceForSatelliteOfType(QVSatelliteType type)
    {
        var plan = plans[type];
        return plan.Patron == QVGame.Current.factionID ? plan.Price * 0.5 : plan.Price;
    }

    Structure this[QVSatelliteType type] => type switch
    {
        QVSatelliteType.SpaceElevator => new(ref constructSpaceElevator, ref hasBuiltSpaceElevator),
        QVSatelliteType.Soletta => new(ref constructSoletta, ref hasBuiltSoletta),
        QVSatelliteType.SkyFarm => new(ref constructSkyFarm, ref hasBuiltSkyFarm),
        QVSatelliteType.LagrangeAcademy => new(ref constructAcademy, ref hasBuiltAcademy),
        QVSatelliteType.OrbitalSurveyor => new(ref constructSurveyor, ref hasBuiltSurveyor),
        QVSatelliteType.PlanetaryDefenseNetwork => new(ref constructShield, ref hasBuiltShield),
        _ => throw new ArgumentOutOfRangeException(nameof(type)),
    };

    static string[] NumbersInEffect(QVSatelliteType type) => type switch
    {
        QVSatelliteType.SpaceElevator =>
        [
            QVConstants.QVFormatPopulation(QVConstants.QVOrbitSpaceElevatorBasePopulationBonus),
            QVConstants.QVFormatCurrency(QVConstants.QVOrbitSpaceElevatorBaseMoneyBonus),
            QVConstants.QVFormatPopulation(QVConstants.QVOrbitSpaceElevatorOtherPopulationBonus),
        ],
        QVSatelliteType.Soletta =>
            [Numbers.ToInvariantString(RKConstants.RKRoundByFactor((float)(QVConstants.QVOrbitSolettaPercentPerMinute * 100), 5))],
        _ => [],
    };

    /// <summary>References to the saved fields of a structure.</summary>
    readonly ref struct Structure(ref RKCountdown construction, ref bool isBuilt)
    {
        public readonly ref RKCountdown Construction = ref construction;
        public readonly ref bool IsBuilt = ref isBuilt;
    }

    sealed record Plan(QVSatelliteType Type, int Price, int Seconds, string Name, string Tagline, string Effect,
        QVFaction? Patron = null);
}
