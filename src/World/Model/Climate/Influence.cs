namespace Verdanova.World;

/// <summary>The reasons why a world's values change. For each place, the player sees them in this order.</summary>
public enum Cause
{
    Air, // thicker air retains more heat
    Soletta, // the mirrors in orbit
    Warmth, // melts ice and evaporates the sea
    Nature, // everything else that happens by itself, such as the growth of plants

    // Causes before Facility are listed ahead of all places, so Facility has to stay here.
    Facility,
    Maintenance, // of facilities
    Elevator,
    Mines,
    Trade, // with native villages
    Biosphere, // designed species
    Conservation, // of designed species
    Events,
    Hunger, // people eat plants
    Births,
    Upkeep, // of the population
    Evacuation,
}

/// <summary>An influence that changes a value of the world.</summary>
/// <param name="Amount">The change per minute.</param>
/// <param name="Place">The place that causes the change, or null for the world as a whole.</param>
/// <param name="Facility">The facility that causes the change, or null if there is none.</param>
/// <param name="Species">The species that causes the change, or null if there is none.</param>
/// <param name="Text">
/// The translation key of the influence's line in the statistics, or null if the cause has lines of its own there.
/// </param>
public readonly record struct Influence(Cause Cause, double Amount, QVSite? Place = null, QVFacility? Facility = null,
    QVOrganism? Species = null, string? Text = null);

/// <summary>Adds up the influences on a value. This is a struct, because a forecast needs thousands of them.</summary>
/// <param name="list">The list to add each influence to, or null if only the sum is needed.</param>
struct Tally(List<Influence>? list)
{
    public double Sum { get; private set; }
    public bool IsItemized => list != null;

    public void Add(Cause cause, double amount, QVSite? place = null, QVFacility? facility = null, QVOrganism? species = null,
        string? text = null)
    {
        Sum += amount;
        list?.Add(new(cause, amount, place, facility, species, text));
    }
}
