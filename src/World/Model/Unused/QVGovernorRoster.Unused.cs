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
    public string DiagnosticsSummary()
    {
        return string.Join(", ", roster.Select(Describe));

        static string Describe(QVGovernor governor)
        {
            var type = Numbers.ToInvariantString((int)governor.type);
            var cards = Numbers.ToInvariantString(governor.shards);
            return governor.HasBeenAssigned() ? $"{type}/{cards}/A" : $"{type}/{cards}";
        }
    }
}
