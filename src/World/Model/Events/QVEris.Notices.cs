namespace Verdanova.World;

// Helpers that create the notices of events, and make common changes to the world. The story that belongs to the title "Eureka!"
// has the ID "Story: Eureka!" in the text tables.
public sealed partial class QVEris
{
    /// <summary>An option that an event offers to the player. Its outcome is recorded in the history of the world.</summary>
    /// <param name="Outcome">
    /// Carries out the decision, and returns a text about the outcome. If <c>null</c>, nothing happens and nothing is recorded.
    /// </param>
    /// <param name="Subject">
    /// The place, facility, or mine that the decision is about. If it no longer exists when the player answers, nothing is done,
    /// and nothing is paid.
    /// </param>
    sealed record Option(string Button, Func<string>? Outcome = null, object? Subject = null)
    {
        public Option(string button, string result, Action? deed = null, object? subject = null) : this(button, () =>
        {
            deed?.Invoke();
            return Text(result);
        }, subject)
        { }

        /// <summary>In thousands of credits. The player can't choose an option that they can't afford.</summary>
        public double Price { get; init; }

        /// <summary>The number of culture points that the option costs.</summary>
        public int CulturePoints { get; init; }

        /// <summary>The factor by which the option changes how many people facilities can house.</summary>
        public HousingFactor Room { get; init; } = QVGame.UnchangedHousing;

        /// <summary>The reason why the option can't be chosen now, as the key of a text, or <c>null</c> if it can.</summary>
        public string? Obstacle => CulturePoints > World.culturePointsAvailable() ? "Not Enough Culture Points"
            : World.Has(new(Price)) ? null : "Not Enough Credits";
    }

    /// <summary>A lasting effect and its amount, usually per minute. The amount is 0 if the effect is only a name.</summary>
    readonly record struct Change(Effect Effect, double Amount);

    static string Text(string? key, params ReadOnlySpan<string?> values) => QVLocalization.stringForKey(key, values);
    internal static string Story(string name, params ReadOnlySpan<string?> values) => Text(LanguageTables.Wording($"Story: {name}"), values);

    /// <summary>Translates a text, and fills in the name of the place if the text has a placeholder for it.</summary>
    static string Of(string place, string key) => key.Contains("%@") ? Text(key, place) : Text(key);

    /// <summary>Randomly picks the version of a story about a man or the one about a woman, and returns its name.</summary>
    static string PickGenderedStory(string story) => $"{story}, {(RKConstants.RKRand(1) == 1 ? "he" : "she")}";
    static string Roman(int level) => RKConstants.stringWithRomanNumeral(level);
    static string Credits(double amount) => QVConstants.QVFormatCurrency(amount);

    /// <summary>Creates the notice of an event that has already happened, and records it in the history of the world.</summary>
    static Notice Tell(string title, params ReadOnlySpan<string?> values) => TellText(Text(title), Story(title, values));
    static Notice Tell(string title, Change?[] changes, params ReadOnlySpan<string?> values) => TellText(Text(title), Story(title, values) + Ending(changes));

    /// <param name="title">In the player's language, like the story.</param>
    /// <param name="sign">The name of a white icon, or <c>null</c> for the icon of the faction.</param>
    static Notice TellText(string title, string story, string? sign = null, NoticeKind kind = NoticeKind.Unexpected, bool isLarge = false)
    {
        World.AddHistoryEntry(title, story);
        return new(title, story)
        {
            Icon = sign ?? World.factionIcon(),
            IsTinted = sign != null,
            Size = isLarge ? new(500, 250) : new(450, 220),
            Kind = kind,
        };
    }

    /// <summary>
    /// Returns the last lines of a story, which list its lasting effects. If several places get the same effect, the amounts are
    /// added up.
    /// </summary>
    static string Ending(params Change?[] changes) => string.Concat(changes.OfType<Change>().Where(static change => change.Amount != 0)
        .GroupBy(static change => change.Effect, static change => change.Amount)
        .Select(static amounts => $"\n\n{QVBackgroundEffects.Describe(amounts.Key.ToKey(), amounts.Sum())}"));

    static Notice Ask(string title, string?[] values, Option yes, Option no, Option? neither = null) =>
        AskText(Text(title), Story(title, values), yes, no, neither);

    /// <summary>Creates a notice that asks the player to choose one of two or three options.</summary>
    /// <param name="title">In the player's language, like the story.</param>
    static Notice AskText(string title, string story, Option yes, Option no, Option? neither = null)
    {
        return WaitFor(title, story, World.factionIcon(), Answer(yes), Answer(no), neither == null ? null : Answer(neither));

        Answer Answer(Option way)
        {
            var obstacle = way.Obstacle;
            return new(Text(obstacle ?? way.Button), way.Outcome == null ? null : () => World.OfferHousingChange(way.Room, Choice(way)), obstacle == null);
        }

        // Creates the offer that carries out an option. Everything is checked again, because the player may have spent the money
        // on another notice in the meantime.
        Offer Choice(Option way) => way.Subject != null && !IsThere(way.Subject)
            ? new() { IsForPaused = true, Deliver = () => Remember(ReportText(title, Story("Too late"))) }
            : new()
            {
                IsForPaused = true,
                Price = () => way.Price > 0 ? new(way.Price) : default,
                CheckAvailability = () =>
                {
                    if (way.Obstacle == null) return true;
                    AskAgain();
                    return false;
                },
                Deliver = () =>
                {
                    for (var point = 0; point < way.CulturePoints; point++) World.SpendCulturePoint();
                    Remember(way.Outcome!());
                },
                OnDeclined = AskAgain,
                TrackedAction = way.Price > 0 ? new("random_event") : null,
            };

        void Remember(string outcome) => World.AddHistoryEntry(title, $"{story}\n\n{outcome}");

        void AskAgain() => World.eris.currentPopups.Add(AskText(title, story, yes, no, neither).Show());
    }

    /// <summary>Creates a notice that stays open until the player gives one of these answers.</summary>
    static Notice WaitFor(string title, string story, string icon, Answer yes, Answer? no, Answer? neither = null) => new(title, story)
    {
        Icon = icon,
        IsDismissable = false,
        Kind = NoticeKind.Unexpected,
        HasNoDefaultAnswer = true,
        Yes = yes,
        No = no,
        Cancel = neither,
    };

    /// <summary>Shows the outcome of a decision in a message of its own, and returns its text.</summary>
    static string Report(string title, params ReadOnlySpan<string?> values) => ReportText(title, Story(title, values));

    static string ReportText(string title, string text)
    {
        Notice.ShowMessage(title, text, World.factionIcon());
        return text;
    }

    static void Pay(double credits) => Earn(-credits);

    static void Earn(double credits)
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
    /// <param name="isOnlyOne">Whether to add the effect only if the place doesn't have one with the same name yet.</param>
    /// <returns>
    /// The effect, to be listed at the end of a story that doesn't mention its amount, or <c>null</c> if none was added.
    /// </returns>
    static Change? AddLastingEffect(QVSite site, string name, Effect effect = default, double amount = 0, bool isOnlyOne = false) =>
        IsThere(site) ? AddLastingEffect(site.effects, name, effect, amount, isOnlyOne, site) : null;

    static Change? AddLastingEffect(QVBackgroundEffects effects, string name, Effect effect = default, double amount = 0, bool isOnlyOne = false, QVSite? site = null)
    {
        var entry = amount == 0 ? new QVDictionary() : new(effect.ToKey(), Numbers.ToInvariantString(amount));
        return effects.addEntryWithEffectsIsExclusive(name, entry, isOnlyOne) ? new(effect, QVBackgroundEffects.GetCurrentAmount(effect.ToKey(), amount, site)) : null;
    }

    static void Close(QVMine mine) => mine.outpost()?.modules.Remove(mine);

    /// <summary>
    /// Returns whether a facility, mine, or place still exists. It may have been lost while the player was making a decision.
    /// </summary>
    static bool IsThere(object thing) => thing switch
    {
        QVFacility facility => facility.city() is { } city && IsThere(city) && city.facilities.Contains(facility),
        QVMine mine => mine.outpost()?.modules.Contains(mine) == true,
        QVSite site => World.allCitiesAndMoons(false).Contains(site) || World.allSites().Contains(site),
        _ => false,
    };

    /// <summary>Kills people in a city, but never more than live there.</summary>
    /// <returns>The number of people who died.</returns>
    static double Kill(QVCity city, double people)
    {
        var dead = IsThere(city) ? Math.Min(people, city.population) : 0;
        city.changePopulation(-dead);
        return dead;
    }
}
