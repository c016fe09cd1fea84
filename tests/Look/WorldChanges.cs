using Verdanova.Engine;

namespace Verdanova.Look;

/// <summary>Makes the values of a world change as a test or a picture needs them to.</summary>
public static class WorldChanges
{
    public static void AdvanceHours(this QVGame world, int hours) => world.AdvanceMinutes(hours * 60);

    public static void AdvanceMinutes(this QVGame world, int minutes)
    {
        var increments = minutes * QVMine.IncrementsPerMinute;
        world.incrementResources(increments, increments);
    }

    /// <summary>
    /// Fills the deck of random events, and restarts the random numbers. This way, they stay the same if an event is added to the
    /// game or removed from it.
    /// </summary>
    public static void FillEventDeck(this QVGame world)
    {
        world.eris.refreshEventsList();
        SeededRandom.Shared.Seed(1);
    }

    /// <summary>
    /// Sets the temperature in millikelvins. <see cref="QVGame.baseHeat"/> doesn't include the warmth that comes from the air, so
    /// the air pressure has to be set first.
    /// </summary>
    public static void SetHeat(this QVGame world, double heat) => world.baseHeat = heat - world.naturalHeatFromPressure();

    /// <summary>Adds an event that changes one value, usually by an amount per minute.</summary>
    public static void AddEvent(this QVBackgroundEffects events, string name, Effect effect, double amount) =>
        events.addEntryWithEffects(name, new(effect.ToKey(), Numbers.ToInvariantString(amount)));

    /// <summary>
    /// Adds an event that cancels out everything that changes these values now. A test that checks exact figures calls this
    /// before it makes its own changes. Then only those changes count, and a new rule of the simulation doesn't alter the
    /// figures.
    /// </summary>
    public static void HoldSteady(this QVGame world, params Effect[] effects)
    {
        foreach (var effect in effects)
        {
            var growth = world.GetInfluences(effect).Where(IsDirect).Sum(static influence => influence.Amount);
            if (growth != 0)
                world.effects.AddEvent("Balance", effect, -growth);
        }
        world.RefreshValueCaches();
    }

    /// <summary>
    /// Returns whether an influence has a cause of its own, instead of following from the change of another value.
    /// </summary>
    static bool IsDirect(Influence influence) => influence.Cause is not (Cause.Air or Cause.Soletta or Cause.Warmth);
}
