namespace Verdanova.World;

public partial class QVCity
{
    /// <summary>The tutorial waits until there is none.</summary>
    public bool HasFacitlityForUpgrade() => anyFacilitiesUnderConstruction();

    /// <summary>Where nobody can live outside, no more than can be housed.</summary>
    public double predictedPopulationAfterHours(double hours) => Survivors(population + cityPopulationGrowthStatus() * 60 * hours, habitations);

    public List<long> populationLevels() => [.. levels];
}
