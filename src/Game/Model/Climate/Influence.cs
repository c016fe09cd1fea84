namespace Verdanova.Game;

/// <summary>
/// The reasons why a world's values change, in the order in which the player sees them. Those before <see cref="Cause.Facility"/>
/// happen by themselves and are listed first.
/// </summary>
public enum Cause
{
    Air, Soletta, Warmth, Nature,
    Facility, Maintenance, Elevator, Mines, Trade, Biosphere, Conservation, Events, Hunger, Births, Upkeep, Evacuation,
}

/// <summary>One reason why a value changes, and by how much per minute.</summary>
/// <param name="Place">The place that causes the change, or <c>null</c> if it is the world as a whole.</param>
/// <param name="Facility">The facility that causes the change, or <c>null</c> if it isn't a single one.</param>
/// <param name="Species">The species that causes the change, or <c>null</c> if it isn't a single one.</param>
public readonly record struct Influence(Cause Cause, double Amount, QVSite? Place = null, QVFacility? Facility = null,
    QVOrganism? Species = null);

/// <summary>A running total. If it is given a list, it also adds each contribution to that list.</summary>
struct Tally(List<Influence>? list)
{
    public double Sum { get; private set; }
    public bool IsListed => list != null;

    public void Add(Cause cause, double amount, QVSite? place = null, QVFacility? facility = null, QVOrganism? species = null)
    {
        Sum += amount;
        list?.Add(new(cause, amount, place, facility, species));
    }
}
