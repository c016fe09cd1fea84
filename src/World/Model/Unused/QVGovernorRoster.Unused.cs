namespace Verdanova.World;

public sealed partial class QVGovernorRoster
{
    public QVGovernor RandomGovernor()
    {
        Repopulate();
        return roster.RandomObject()!;
    }

    public Dictionary<QVGovernorTier, List<QVGovernor>> GetGovernorsByTier() =>
        Enum.GetValues<QVGovernorTier>()[..(int)QVGovernorTier.Count].ToDictionary(tier => tier,
        tier => roster.FindAll(governor => governor.tier == tier));

    /// <summary>Returns how many governors have a power boost and a city, even if they still have to rest.</summary>
    public int BoostableGovernors() => roster.Count(governor => governor.HasActivatedPower() && governor.HasBeenAssigned());

    /// <summary>
    /// Returns a summary for support: the number of each governor, the number of cards, and an "A" if the
    /// governor is assigned to a city.
    /// </summary>
    public string DiagnosticsSummary() => string.Join(", ", roster.Select(governor =>
        $"{Numbers.ToInvariantString((int)governor.type)}/{Numbers.ToInvariantString(governor.shards)}{(governor.HasBeenAssigned() ? "/A" : "")}"));
}
