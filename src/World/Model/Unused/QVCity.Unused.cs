namespace Verdanova.World;

public partial class QVCity
{
    /// <summary>Returns whether any facility is under construction, so that a tutorial can wait for it.</summary>
    public bool HasFacitlityForUpgrade() => anyFacilitiesUnderConstruction();

    /// <summary>
    /// Returns the population after the given number of hours if the growth stays the same. Where nobody can live outside, it is
    /// limited by the number of homes.
    /// </summary>
    public double predictedPopulationAfterHours(double hours) =>
        CountSurvivors(population + cityPopulationGrowthStatus() * 60 * hours, habitations);

    public List<long> populationLevels() => [.. slotThresholds];
}
