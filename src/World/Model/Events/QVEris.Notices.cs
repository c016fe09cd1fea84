namespace Verdanova.World;

// How events speak, and what they have in common. The text of "Eureka!" is "Story: Eureka!" in the tables.
public sealed partial class QVEris
{
    /// <summary>What the player may decide. What is said about it afterwards goes into the history of the world.</summary>
    /// <param name="Outcome">Does it, and says what came of it. Without one nothing happens, and nobody will remember.</param>
    /// <param name="Subject">A place, facility or mine. If it is gone before the player has made up his mind, nothing is done or paid.</param>
    sealed record Option(string Button, Func<string>? Outcome = null, object? Subject = null)
    {
        public Option(string button, string result, Action? deed = null, object? subject = null) : this(button, () =>
        {
            deed?.Invoke();
            return Text(result);
        }, subject)
        { }

        /// <summary>In thousands of credits. What can't be paid can't be chosen.</summary>
        public double Price { get; init; }

        /// <summary>In points of culture.</summary>
        public int CulturePoints { get; init; }

        /// <summary>What it leaves of the homes.</summary>
        public HousingFactor Room { get; init; } = QVGame.UnchangedHousing;

        /// <summary>Why it can't be chosen now.</summary>
        public string? Obstacle => CulturePoints > World.culturePointsAvailable() ? "Not Enough Culture Points"
            : World.Has(new(Price)) ? null : "Not Enough Credits";
    }

    /// <summary>What an event changes every minute from now on. It may be nothing: some leave only a name.</summary>
    readonly record struct Change(Effect Effect, double Amount);

    static string Text(string? key, params ReadOnlySpan<string?> values) => QVLocalization.stringForKey(key, values);
    internal static string Story(string name, params ReadOnlySpan<string?> values) => Text(LanguageTables.Wording($"Story: {name}"), values);

    /// <summary>Some of these texts name the place.</summary>
    static string Of(string place, string key) => key.Contains("%@") ? Text(key, place) : Text(key);

    /// <summary>Stories about one person are told in both ways.</summary>
    static string PickGenderedStory(string story) => $"{story}, {(RKConstants.RKRand(1) == 1 ? "he" : "she")}";
    static string Roman(int level) => RKConstants.stringWithRomanNumeral(level);
    static string Credits(double amount) => QVConstants.QVFormatCurrency(amount);

    /// <summary>It has happened already.</summary>
    static Notice Tell(string title, params ReadOnlySpan<string?> values) => TellText(Text(title), Story(title, values));
    static Notice Tell(string title, Change?[] changes, params ReadOnlySpan<string?> values) => TellText(Text(title), Story(title, values) + Ending(changes));

    /// <param name="title">In the player's language, as the story.</param>
    /// <param name="sign">A white one, instead of the faction's.</param>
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

    /// <summary>The last lines of a story: what has come to stay, in all places together and as they say it from now on.</summary>
    static string Ending(params Change?[] changes) => string.Concat(changes.OfType<Change>().Where(static change => change.Amount != 0)
        .GroupBy(static change => change.Effect, static change => change.Amount)
        .Select(static amounts => $"\n\n{QVBackgroundEffects.Describe(amounts.Key.ToKey(), amounts.Sum())}"));

    static Notice Ask(string title, string?[] values, Option yes, Option no, Option? neither = null) =>
        AskText(Text(title), Story(title, values), yes, no, neither);

    /// <inheritdoc cref="TellText"/>
    static Notice AskText(string title, string story, Option yes, Option no, Option? neither = null)
    {
        return WaitFor(title, story, World.factionIcon(), Answer(yes), Answer(no), neither == null ? null : Answer(neither));

        Answer Answer(Option way)
        {
            var obstacle = way.Obstacle;
            return new(Text(obstacle ?? way.Button), way.Outcome == null ? null : () => World.OfferHousingChange(way.Room, Choice(way)), obstacle == null);
        }

        // The player may have answered something else before, and paid for that.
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

    /// <summary>It waits until the player gives one of these answers.</summary>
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

    /// <summary>What came of a decision, in a message of its own.</summary>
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

    /// <summary>Stays with a place, if that is still there. It changes something every minute, or nothing.</summary>
    /// <param name="name">The id of a text, which is shown in any language; or a text in which something has been filled in.</param>
    /// <returns>What a story that doesn't name the figure has at its end. None: nothing was left.</returns>
    static Change? AddLastingEffect(QVSite site, string name, Effect effect = default, double amount = 0, bool isOnlyOne = false) =>
        IsThere(site) ? AddLastingEffect(site.effects, name, effect, amount, isOnlyOne, site) : null;

    static Change? AddLastingEffect(QVBackgroundEffects effects, string name, Effect effect = default, double amount = 0, bool isOnlyOne = false, QVSite? site = null)
    {
        var entry = amount == 0 ? new QVDictionary() : new(effect.ToKey(), Numbers.ToInvariantString(amount));
        return effects.addEntryWithEffectsIsExclusive(name, entry, isOnlyOne) ? new(effect, QVBackgroundEffects.GetCurrentAmount(effect.ToKey(), amount, site)) : null;
    }

    static void Close(QVMine mine) => mine.outpost()?.modules.Remove(mine);

    /// <summary>It may have gone down while the player was thinking.</summary>
    static bool IsThere(object thing) => thing switch
    {
        QVFacility facility => facility.city() is { } city && IsThere(city) && city.facilities.Contains(facility),
        QVMine mine => mine.outpost()?.modules.Contains(mine) == true,
        QVSite site => World.allCitiesAndMoons(false).Contains(site) || World.allSites().Contains(site),
        _ => false,
    };

    /// <summary>A city never loses more people than it has.</summary>
    /// <returns>How many died.</returns>
    static double Kill(QVCity city, double people)
    {
        var dead = IsThere(city) ? Math.Min(people, city.population) : 0;
        city.changePopulation(-dead);
        return dead;
    }
}
