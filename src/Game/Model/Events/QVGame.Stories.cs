namespace Verdanova.Game;

public sealed partial class QVGame
{
    /// <summary>What the player reads about it.</summary>
    static string Story(string name, params ReadOnlySpan<string?> values) => QVLocalization.stringForKey(LanguageTables.Wording($"Story: {name}"), values);

    /// <summary>An amount in a text about the world.</summary>
    static string Whole(double amount) => Numbers.Shown(Numbers.Round(amount));
}
