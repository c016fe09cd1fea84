namespace Verdanova.Game;

public partial class QVCity
{
    /// <summary>The tutorial waits until there is none.</summary>
    public bool HasFacitlityForUpgrade() => anyFacilitiesUnderConstruction();

    public List<long> populationLevels() => [.. levels];
}
