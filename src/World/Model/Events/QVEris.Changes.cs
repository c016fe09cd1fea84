namespace Verdanova.World;

// Changes that many events make to the world.
public sealed partial class QVEris
{
    /// <summary>A lasting effect and its amount, usually per minute. The amount is 0 if the effect is only a name.</summary>
    readonly record struct LastingChange(Effect Effect, double Amount);

    /// <param name="credits">In thousands of credits. Negative if the player loses them.</param>
    static void GiveCredits(double credits)
    {
        World.money += credits;
        World.Track(new TrackedAction("random_event"));
    }

    static void GiveCulturePoint()
    {
        World.cultureBonus++;
        World.Track(new TrackedAction("random_event"));
    }

    /// <summary>
    /// Adds a lasting effect to a place, unless the place no longer exists. If the amount is 0, the effect is only a name.
    /// </summary>
    /// <param name="name">
    /// The ID of a text, so that the name can be shown in any language, or a translated text with its placeholders filled in.
    /// </param>
    /// <param name="isExclusive">Whether to add the effect only if the place doesn't have one with the same name yet.</param>
    /// <returns>
    /// The effect, to be listed at the end of a story that doesn't mention its amount, or null if none was added.
    /// </returns>
    static LastingChange? AddLastingEffect(QVSite site, string name, Effect effect = default, double amount = 0,
        bool isExclusive = false) =>
        StillExists(site) ? AddLastingEffect(site.effects, name, effect, amount, isExclusive, site) : null;

    /// <summary>Adds a lasting effect to a world, a species, or a place.</summary>
    /// <param name="site">The place to which the effects belong, or null if they don't belong to one.</param>
    static LastingChange? AddLastingEffect(QVBackgroundEffects effects, string name, Effect effect, double amount,
        bool isExclusive = false, QVSite? site = null)
    {
        var entry = amount == 0 ? new QVDictionary() : new(effect.ToKey(), Numbers.ToInvariantString(amount));
        var wasAdded = effects.addEntryWithEffectsIsExclusive(name, entry, isExclusive);
        return wasAdded ? new(effect, effects.GetCurrentAmount(effect.ToKey(), amount, site)) : null;
    }

    /// <summary>
    /// Returns a random number of people. Unlike <see cref="RKConstants.RKRandBetween"/>, it can be more than two billion.
    /// </summary>
    static double PickPeople(double min, double max) => Numbers.Round(SeededRandom.Shared.Float((float)min, (float)max));

    /// <summary>Kills people in a city, but never more than live there.</summary>
    /// <returns>The number of people who died.</returns>
    static double KillPeople(QVCity city, double people)
    {
        var deaths = StillExists(city) ? Math.Min(people, city.population) : 0;
        city.changePopulation(-deaths);
        return deaths;
    }

    static void CloseMine(QVMine mine) => mine.outpost()?.modules.Remove(mine);

    /// <summary>Returns a random facility that works, in a place where people live, or null if there is none.</summary>
    static QVFacility? FindWorkingFacility()
    {
        var facility = World.randomFacility(isDisabled: false);
        return facility?.IsWorking == true ? facility : null;
    }

    /// <summary>
    /// Returns whether a facility, mine, or place still exists. It may have been lost while the player was making a decision.
    /// </summary>
    static bool StillExists(object subject) => subject switch
    {
        QVFacility facility => facility.city() is { } city && StillExists(city) && city.facilities.Contains(facility),
        QVMine mine => mine.outpost()?.modules.Contains(mine) == true,
        QVSite site => World.allCitiesAndMoons(onlySettledMoons: false).Contains(site) || World.allSites().Contains(site),
        _ => false,
    };
}
