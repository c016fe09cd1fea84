namespace Verdanova.Game;

/// <summary>A page of the statistics. Its texts are requested each time that the page is shown or refreshed.</summary>
abstract class StatsPage
{
    /// <summary>Returns the title in the player's language. It may contain markup.</summary>
    public abstract string Title(QVGame world);

    public abstract string Icon { get; }

    /// <summary>Returns the text at the right end of the title line.</summary>
    public virtual string Remark(QVGame world) => "";

    /// <summary>Returns the name of the picture to the right of the remark, or null.</summary>
    public virtual string? Emblem(QVGame world) => null;
}

/// <summary>
/// A page that explains a value by listing what lowers it and what raises it. The title, the description, and the headings are
/// translation keys.
/// </summary>
abstract class MetricPage(string title, string icon, string description) : StatsPage
{
    public override string Title(QVGame world) => QVLocalization.stringForKey(title);
    public override string Icon => icon;
    public string Description => description;

    /// <summary>The headings of the two lists.</summary>
    public virtual (string Lowering, string Raising) Headings => ("DECREASE", "INCREASE");

    public virtual bool IsMoney => false;

    /// <summary>Returns the value at the lower left, which is usually the current one.</summary>
    public abstract StatsValue Current(QVGame world);

    /// <summary>Returns the value at the lower right, which is usually the one to aim for.</summary>
    public abstract StatsValue Goal(QVGame world);

    /// <summary>Fills the lists with the reasons why the value changes, and returns the total change per minute.</summary>
    public abstract double Explain(QVGame world, SourceList lowering, SourceList raising);

    /// <summary>Returns whether a change has no effect, because the value has reached its limit.</summary>
    public virtual bool IsAtLimit(QVGame world, double change) => false;

    /// <summary>
    /// Returns the reason why the listed changes have no effect, or null if nothing prevents them. It is shown over the lists.
    /// </summary>
    public virtual Hindrance? Hindrance(QVGame world) => null;
}

/// <param name="Title">A translation key.</param>
readonly record struct StatsValue(string Title, string Text);

/// <param name="Text">In the player's language.</param>
sealed record Hindrance(string Text, Action? Tapped = null);
