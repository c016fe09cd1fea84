namespace Verdanova.World;

public sealed partial class QVGovernorRoster
{
    public QVGovernor RandomGovernor()
    {
        Repopulate();
        return roster.RandomObject()!;
    }

    public Dictionary<QVGovernorTier, List<QVGovernor>> GetGovernorsByTier() =>
        Enum.GetValues<QVGovernorTier>()[..(int)QVGovernorTier.Count].ToDictionary(tier => tier, tier => roster.FindAll(governor => governor.tier == tier));

    /// <summary>How many have a power and a city to use it in, whether they have rested or not.</summary>
    public int BoostableGovernors() => roster.Count(governor => governor.HasActivatedPower() && governor.HasBeenAssigned());

    /// <summary>For the support: each one's number and cards, and an A for those in office.</summary>
    public string DiagnosticsSummary() => string.Join(", ", roster.Select(governor =>
        $"{Numbers.ToInvariantString((int)governor.type)}/{Numbers.ToInvariantString(governor.shards)}{(governor.HasBeenAssigned() ? "/A" : "")}"));
}
