namespace Verdanova.Game;

/// <summary>
/// A page that explains a value by listing what lowers it and what raises it. The title, the description, and the headings are
/// translation keys.
/// </summary>
abstract class MetricPage(string title, string icon, string description) : StatsPage
{
    public override string Icon => icon;
    public string Description => description;

    /// <summary>The headings of the two lists.</summary>
    public virtual (string Lowering, string Raising) Headings => ("DECREASE", "INCREASE");

    public virtual bool IsMoney => false;

    public override string Title(QVGame world) => QVLocalization.stringForKey(title);

    /// <summary>Returns the value at the lower left, which is usually the current one.</summary>
    public abstract StatsValue Current(QVGame world);

    /// <summary>Returns the value at the lower right, which is usually the one to aim for, or null if there is none.</summary>
    public abstract StatsValue? Goal(QVGame world);

    /// <summary>Fills the lists with the reasons why the value changes, and returns the total change per minute.</summary>
    public abstract double Explain(QVGame world, SourceList lowering, SourceList raising);

    /// <summary>Returns whether a change has no effect, because the value has reached its limit.</summary>
    public virtual bool IsAtLimit(QVGame world, double change) => false;

    /// <summary>
    /// Returns the reason why the listed changes have no effect, or null if nothing prevents them. It is shown over the lists.
    /// </summary>
    public virtual Hindrance? FindHindrance(QVGame world) => null;
}

/// <summary>The reason why a value can't change.</summary>
/// <param name="Text">In the player's language.</param>
/// <param name="Tapped">The action for a tap, or null if there is nothing to do.</param>
sealed record Hindrance(string Text, Action? Tapped = null);
