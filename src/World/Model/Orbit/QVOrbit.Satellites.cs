namespace Verdanova.World;

// The six structures: their texts and prices, and which of them the player can build or has built.
public sealed partial class QVOrbit
{
    static readonly Dictionary<QVSatelliteType, Plan> plans = Table.Read<QVSatelliteType, Plan>("Satellites.txt");

    /// <summary>Returns the texts about a structure. Null if there is no such structure, which is logged.</summary>
    public static OrbitalTexts? FindTexts(QVSatelliteType type)
    {
        if (!plans.TryGetValue(type, out var plan))
        {
            Ashgrove.Log($"=================  ERROR: NO SATELLITE FOR THAT ID ({type}) =================");
            Tracking.Log("ERROR: Satellite Lookup", new() { ["SatelliteID"] = $"{type}" });
            return null;
        }
        return new(plan.Name, plan.Tagline, QVLocalization.stringForKey(plan.Effect, GetNumbersInEffect(type)));
    }

    /// <summary>
    /// Returns whether a structure can be built on a world. Beginners can't build any, and experts only the space elevator and
    /// the planetary defense network, which nobody else needs. On Cretacea, everybody needs the defense network, and beginners
    /// can build all structures.
    /// </summary>
    public static bool CanBuild(QVSatelliteType type, QVGame world)
    {
        if (world.isLTE && !QVLimitedTimeEvent.AreSatellitesAllowed(world)) return false;

        var isCretacea = world.planetName == "Cretacea";
        if (world.difficulty == QVGameDifficulty.Beginner && !isCretacea) return false;

        var isExpert = world.difficulty == QVGameDifficulty.Expert;
        return type switch
        {
            QVSatelliteType.SpaceElevator => true,
            QVSatelliteType.PlanetaryDefenseNetwork => isExpert || isCretacea,
            _ => !isExpert,
        };
    }

    /// <summary>
    /// Returns whether the player can build a structure, and hasn't started to. The player may still need a spaceport first.
    /// </summary>
    public bool CanStartBuilding(QVSatelliteType type)
    {
        var hasStarted = this[type].IsBuilt || this[type].Construction.isActive();
        return CanBuild(type, World) && !hasStarted;
    }

    public bool hasBuiltSatelliteOfType(QVSatelliteType type) => plans.ContainsKey(type) && this[type].IsBuilt;

    /// <summary>Returns whether the player has built anything in orbit. Inhabited moons count, too.</summary>
    public bool hasBuiltAnySatellites()
    {
        var hasMoonColony = moons.Exists(static moon => moon.population >= 1);
        return hasMoonColony || plans.Keys.Any(hasBuiltSatelliteOfType);
    }

    /// <summary>Returns the price in thousands of credits. Most structures cost one of the factions only half as much.</summary>
    public double priceForSatelliteOfType(QVSatelliteType type)
    {
        var plan = plans[type];
        var hasDiscount = plan.Patron == World.factionID;
        return hasDiscount ? plan.Price * 0.5 : plan.Price;
    }

    /// <summary>Gives access to the saved fields of a structure.</summary>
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

    /// <summary>Returns the numbers that replace the placeholders in the text about the effect of a structure.</summary>
    static string[] GetNumbersInEffect(QVSatelliteType type) => type switch
    {
        QVSatelliteType.SpaceElevator =>
        [
            QVConstants.QVFormatPopulation(QVConstants.QVOrbitSpaceElevatorBasePopulationBonus),
            QVConstants.QVFormatCurrency(QVConstants.QVOrbitSpaceElevatorBaseMoneyBonus),
            QVConstants.QVFormatPopulation(QVConstants.QVOrbitSpaceElevatorOtherPopulationBonus),
        ],
        QVSatelliteType.Soletta => [GetSolettaPercentage()],
        _ => [],
    };

    /// <summary>Returns how much of the distance to its target the soletta covers per minute, as a multiple of 5%.</summary>
    static string GetSolettaPercentage()
    {
        var percentage = (float)(QVConstants.QVOrbitSolettaPercentPerMinute * 100);
        return Numbers.ToInvariantString(RKConstants.RKRoundByFactor(percentage, 5));
    }

    /// <summary>References to the saved fields of a structure.</summary>
    readonly ref struct Structure(ref RKCountdown construction, ref bool isBuilt)
    {
        public readonly ref RKCountdown Construction = ref construction;
        public readonly ref bool IsBuilt = ref isBuilt;
    }

    /// <param name="Price">The price in thousands of credits.</param>
    /// <param name="Seconds">The construction time, before the economy has an effect on it.</param>
    /// <param name="Patron">The faction that pays only half, or null if there is none.</param>
    sealed record Plan(QVSatelliteType Type, int Price, int Seconds, string Name, string Tagline, string Effect,
        QVFaction? Patron = null);
}
