namespace Verdanova.Game;

/// <summary>A page of the statistics. Its texts are requested each time that the page is shown or refreshed.</summary>
abstract class StatsPage
{
    public abstract string Icon { get; }

    /// <summary>Returns the title in the player's language. It may contain markup.</summary>
    public abstract string Title(QVGame world);

    /// <summary>Returns the text at the right end of the title line.</summary>
    public virtual string Remark(QVGame world) => "";

    /// <summary>Returns the name of the picture to the right of the remark, or null.</summary>
    public virtual string? Emblem(QVGame world) => null;
}

/// <summary>A value at the bottom of a page.</summary>
/// <param name="Title">A translation key.</param>
/// <param name="Text">In the player's language.</param>
sealed record StatsValue(string Title, string Text);

/// <summary>The values at the bottom of a page. Those that are null are left out, and the others share the width.</summary>
readonly record struct StatsValues(StatsValue? Left, StatsValue? Middle, StatsValue? Right);
