namespace Verdanova.Game;

/// <summary>Why a world changes, as the player reads it: what comes by itself, then what places do, then what is everywhere.</summary>
public enum Cause
{
    Air, Soletta, Warmth, Nature,
    Facility, Maintenance, Elevator, Events, Hunger, Births, Upkeep, Evacuation, Mines,
    Biosphere,
}

/// <summary>One of the reasons for a change, with its amount a minute.</summary>
/// <param name="Place">None: the world itself.</param>
/// <param name="Facility">Where it is one alone.</param>
public readonly record struct Influence(Cause Cause, double Amount, QVSite? Place = null, QVFacility? Facility = null);

/// <summary>A sum that can tell what it is made of.</summary>
struct Tally(List<Influence>? list)
{
    public double Sum { get; private set; }

    public void Add(Cause cause, double amount, QVSite? place = null, QVFacility? facility = null)
    {
        Sum += amount;
        list?.Add(new(cause, amount, place, facility));
    }
}
