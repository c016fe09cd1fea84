using System.Numerics;

namespace Verdanova.World;

// Creates the notices of events. The story that belongs to the title "Eureka!" has the ID "Story: Eureka!" in the text tables.
public sealed partial class QVEris
{
    static readonly Vector2 NormalSize = new(450, 220);
    static readonly Vector2 LargeSize = new(500, 250);

    /// <summary>
    /// Returns the story with this name in the player's language, and inserts the values into its placeholders.
    /// </summary>
    internal static string GetStory(string name, params ReadOnlySpan<string?> values) =>
        Translate(LanguageTables.GetEnglishOrThrow($"Story: {name}"), values);

    static string Translate(string? key, params ReadOnlySpan<string?> values) => QVLocalization.stringForKey(key, values);

    /// <summary>Translates a text, and fills in the name of the place if the text has a placeholder for it.</summary>
    static string TranslateWithPlace(string key, string place) => key.Contains("%@") ? Translate(key, place) : Translate(key);

    /// <summary>Randomly picks the version of a story about a man or the one about a woman, and returns its name.</summary>
    static string PickGenderedStory(string story) => $"{story}, {(RKConstants.RKRand(1) == 1 ? "he" : "she")}";

    static string ToRoman(int level) => RKConstants.stringWithRomanNumeral(level);

    static string FormatCredits(double amount) => QVConstants.QVFormatCurrency(amount);

    /// <summary>Creates the notice of an event that has already happened, and records it in the history of the world.</summary>
    /// <param name="title">The key of the title, which is also the name of the story.</param>
    /// <param name="values">The values for the placeholders of the story.</param>
    static Notice ReportEvent(string title, params ReadOnlySpan<string?> values) =>
        ReportTranslated(Translate(title), GetStory(title, values));

    /// <inheritdoc cref="ReportEvent(string, ReadOnlySpan{string?})"/>
    /// <param name="changes">The lasting effects to list at the end of the story.</param>
    static Notice ReportEvent(string title, LastingChange?[] changes, params ReadOnlySpan<string?> values) =>
        ReportTranslated(Translate(title), GetStory(title, values) + DescribeChanges(changes));

    /// <summary>Creates the notice of an event that has already happened, and records it in the history of the world.</summary>
    /// <param name="title">In the player's language, like the story.</param>
    /// <param name="whiteIcon">The name of a white icon, or null for the icon of the faction.</param>
    static Notice ReportTranslated(string title, string story, string? whiteIcon = null, NoticeKind kind = NoticeKind.Unexpected)
    {
        World.AddHistoryEntry(title, story);
        return new(title, story)
        {
            Icon = whiteIcon ?? World.factionIcon(),
            IsTinted = whiteIcon != null,
            Size = NormalSize,
            Kind = kind,
        };
    }

    /// <summary>Makes the popup of a notice larger, so that a long story has enough space.</summary>
    static Notice Enlarge(Notice notice)
    {
        notice.Size = LargeSize;
        return notice;
    }

    /// <summary>
    /// Returns the last lines of a story, which list its lasting effects. If several places get the same effect, the amounts are
    /// added up.
    /// </summary>
    static string DescribeChanges(params LastingChange?[] changes)
    {
        var amountsByEffect = changes.OfType<LastingChange>()
            .Where(static change => change.Amount != 0)
            .GroupBy(static change => change.Effect, static change => change.Amount);
        return string.Concat(amountsByEffect.Select(static amounts =>
            $"\n\n{QVBackgroundEffects.Describe(amounts.Key.ToKey(), amounts.Sum())}"));
    }

    /// <summary>Creates a notice that asks the player to choose one of two or three options.</summary>
    /// <param name="title">The key of the title, which is also the name of the story.</param>
    /// <param name="values">The values for the placeholders of the story.</param>
    static Notice Ask(string title, string?[] values, Option yes, Option no, Option? thirdOption = null) =>
        AskTranslated(Translate(title), GetStory(title, values), yes, no, thirdOption);

    /// <summary>Creates a notice that asks the player to choose one of two or three options.</summary>
    /// <param name="title">In the player's language, like the story.</param>
    static Notice AskTranslated(string title, string story, Option yes, Option no, Option? thirdOption = null) =>
        new Question(title, story, yes, no, thirdOption).CreateNotice();

    /// <summary>Creates a notice that stays open until the player gives one of these answers.</summary>
    static Notice CreateQuestionNotice(string title, string story, string icon, Answer yes, Answer? no,
        Answer? thirdAnswer = null) =>
        new(title, story)
        {
            Icon = icon,
            IsDismissable = false,
            Kind = NoticeKind.Unexpected,
            HasNoDefaultAnswer = true,
            Yes = yes,
            No = no,
            Cancel = thirdAnswer,
        };

    /// <summary>Shows the outcome of a decision in a message of its own, and returns its text.</summary>
    /// <param name="title">The key of the title, which is also the name of the story.</param>
    static string ShowOutcome(string title, params ReadOnlySpan<string?> values) =>
        ShowTranslatedOutcome(title, GetStory(title, values));

    /// <summary>Shows the outcome of a decision in a message of its own, and returns its text.</summary>
    /// <param name="title">The key of the title.</param>
    /// <param name="text">In the player's language.</param>
    static string ShowTranslatedOutcome(string title, string text)
    {
        Notice.ShowMessage(title, text, World.factionIcon());
        return text;
    }
}
