namespace Verdanova.World;

/// <summary>Reminders and pictures have their numbers. Where nobody needs a defence, the list ends before it.</summary>
public enum QVSatelliteType { SpaceElevator, Soletta, SkyFarm, LagrangeAcademy, OrbitalSurveyor, PlanetaryDefenseNetwork, Count }

/// <summary>What circles a world: its moons and six structures, each of which can be built once.</summary>
public sealed partial class QVOrbit : IRecordHooks
{
    public List<QVMoon> moons = [];
    public RKCountdown constructSpaceElevator = new();
    public bool hasBuiltSpaceElevator;

    /// <summary>The city at the elevator's foot.</summary>
    public string elevatorBase = "";
    public RKCountdown constructSoletta = new();
    public bool hasBuiltSoletta;

    /// <summary>The heat that it steers towards; off at 1 and below.</summary>
    public double solettaGoal = QVConstants.IdealHeat;
    public RKCountdown constructSkyFarm = new();
    public bool hasBuiltSkyFarm;
    public RKCountdown constructAcademy = new();
    public bool hasBuiltAcademy;
    public RKCountdown constructSurveyor = new();
    public bool hasBuiltSurveyor;
    public RKCountdown constructShield = new();
    public bool hasBuiltShield;

    /// <summary>What it steered towards before it was switched off.</summary>
    public double lastSolettaGoal;

    public QVOrbit() { }
}
