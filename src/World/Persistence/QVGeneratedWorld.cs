namespace Verdanova.World;

/// <summary>A randomly generated world on which the player can start a game.</summary>
public sealed class QVGeneratedWorld
{
    public string planetName = "";
    public QVPlanetSize planetSize;
    public bool retrogradeRotation;
    public double elevationRange;
    public double idealSeaLevel;
    public double baseHeat;
    public double airPressure;
    public double oxygenContent;
    public double baseSeaLevel;
    public double biomass;
    public List<QVMoon> moons = [];
    public QVNatives natives = new();
    public bool hasAchievedFlora;
    public bool hasAchievedFauna;
}
