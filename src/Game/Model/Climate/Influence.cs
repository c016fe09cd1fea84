namespace Verdanova.Game;

/// <summary>Why a world changes, in the order in which the player reads it: first what comes by itself, then all else.</summary>
public enum Cause
{
    Air, Soletta, Warmth, Nature,
    Facility, Maintenance, Elevator, Mines, Trade, Biosphere, Conservation, Events, Hunger, Births, Upkeep, Evacuation,
}

/// <summary>One of the reasons for a change, with its amount a minute.</summary>
/// <param name="Place">None: the world itself.</param>
/// <param name="Facility">Where it is one alone.</param>
/// <param name="Species">The same.</param>
public readonly record struct Influence(Cause Cause, double Amount, QVSite? Place = null, QVFacility? Facility = null,
    QVOrganism? Species = null);

/// <summary>A sum that can tell what it is made of.</summary>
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
