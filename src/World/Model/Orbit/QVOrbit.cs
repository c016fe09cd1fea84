namespace Verdanova.World;

/// <summary>
/// The structures that can be built in orbit. Their order matters: the names of reminders and sprites contain their numbers, and
/// lists leave out the last one where nobody needs a planetary defense network.
/// </summary>
public enum QVSatelliteType { SpaceElevator, Soletta, SkyFarm, LagrangeAcademy, OrbitalSurveyor, PlanetaryDefenseNetwork, Count }

/// <summary>The orbit of a world: its moons, and the structures that the player has built, at most one of each type.</summary>
public sealed partial class QVOrbit : WorldPart, IRecordHooks
{
    public List<QVMoon> moons = [];
    public RKCountdown constructSpaceElevator = new();
    public bool hasBuiltSpaceElevator;

    /// <summary>The ID of the city in which the space elevator is anchored.</summary>
    public string elevatorBase = "";
    public RKCountdown constructSoletta = new();
    public bool hasBuiltSoletta;

    /// <summary>The target temperature of the soletta, in millikelvins. The soletta is off if this is 1 or less.</summary>
    public double solettaGoal = QVConstants.IdealHeat;
    public RKCountdown constructSkyFarm = new();
    public bool hasBuiltSkyFarm;
    public RKCountdown constructAcademy = new();
    public bool hasBuiltAcademy;
    public RKCountdown constructSurveyor = new();
    public bool hasBuiltSurveyor;
    public RKCountdown constructShield = new();
    public bool hasBuiltShield;

    /// <summary>The target temperature that the soletta had before it was switched off.</summary>
    public double lastSolettaGoal;

    public QVOrbit() { }

    protected override void OnCopied()
    {
        foreach (var type in plans.Keys)
            this[type].Construction = this[type].Construction.Copy(() => Finish(type));
    }
}
