namespace Verdanova.World;

/// <summary>A city, in which people live and run facilities. Colonies on moons are cities, too (<see cref="QVMoon"/>).</summary>
public partial class QVCity : QVSite
{
    public List<QVFacility> facilities = [];

    /// <summary>How many people the city can house.</summary>
    public double habitations;
    public double population;

    /// <summary>The population after the previous step.</summary>
    public double previousPopulation;
    public bool warnedAboutDrowning;
    public bool warnedAboutEvacuation;

    /// <summary>The number of facility slots that were bought with premium points.</summary>
    public int purchasedFacilities;
    public QVGovernorType governorID = QVGovernorType.Unknown;

    public QVCity() { }

    public QVCity(string? name, double xPos, double yPos, double? knownElevation = null)
        : base(name, xPos, yPos, knownElevation)
    {
    }

    protected override void OnCopied()
    {
        foreach (var facility in facilities)
            facility.SetCity(this);
    }
}
