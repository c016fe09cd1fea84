namespace Verdanova.World;

/// <summary>The reasons why a world's values change, in the order in which the player sees them.</summary>
public enum Cause
{
    Air, // thicker air retains more heat
    Soletta, // the mirrors in orbit
    Warmth, // melts ice or evaporates the sea
    Nature, // the natural growth of plants

    // The causes above concern the world as a whole. Code that looks for them relies on Facility being the first of the rest.
    Facility,
    Maintenance, // of facilities
    Elevator,
    Mines,
    Trade, // with villages of natives
    Biosphere, // designed species
    Conservation, // of designed species
    Events,
    Hunger, // people eat plants
    Births,
    Upkeep, // of the population
    Evacuation,
}

/// <summary>One reason why a value changes.</summary>
/// <param name="Amount">The change per minute.</param>
/// <param name="Place">The place that causes the change, or <c>null</c> if it concerns the whole world.</param>
/// <param name="Facility">The facility that causes the change, if it is a facility.</param>
/// <param name="Species">The species that causes the change, if it is a species.</param>
public readonly record struct Influence(Cause Cause, double Amount, QVSite? Place = null, QVFacility? Facility = null,
    QVOrganism? Species = null);

/// <summary>Adds up the influences on a value.</summary>
/// <param name="list">If given, each influence is added to this list.</param>
sealed class Tally(List<Influence>? list)
{
    public double Sum { get; private set; }
    public bool IsItemized => list != null;

    public void Add(Cause cause, double amount, QVSite? place = null, QVFacility? facility = null, QVOrganism? species = null)
    {
        Sum += amount;
        list?.Add(new(cause, amount, place, facility, species));
    }
}
