namespace Verdanova.Game;

/// <summary>A page of the statistics. What it says is asked for whenever it comes into view.</summary>
abstract class StatsPage
{
    /// <summary>In the player's language, with marks.</summary>
    public abstract string Title(QVGame world);

    public abstract string Icon { get; }

    /// <summary>At the end of the title's line.</summary>
    public virtual string Remark(QVGame world) => "";

    /// <summary>A picture there, or none.</summary>
    public virtual string? Emblem(QVGame world) => null;
}

/// <summary>Explains a figure by what lowers and what raises it. Its texts are looked up.</summary>
abstract class MetricPage(string title, string icon, string description) : StatsPage
{
    public override string Title(QVGame world) => QVLocalization.stringForKey(title);
    public override string Icon => icon;
    public string Description => description;

    /// <summary>What stands above the two lists.</summary>
    public virtual (string Lowering, string Raising) Headings => ("DECREASE", "INCREASE");

    public virtual bool IsMoney => false;

    /// <summary>What the figure is, and what it should be.</summary>
    public abstract StatsValue Current(QVGame world);
    public abstract StatsValue Goal(QVGame world);

    /// <summary>Fills the lists, and returns what changes in a minute.</summary>
    public abstract double Explain(QVGame world, SourceList lowering, SourceList raising);

    /// <summary>Nothing comes of such a change.</summary>
    public virtual bool IsAtLimit(QVGame world, double change) => false;

    /// <summary>Why none of this counts yet, over the lists.</summary>
    public virtual Hindrance? Hindrance(QVGame world) => null;
}

/// <param name="Title">Looked up.</param>
readonly record struct StatsValue(string Title, string Text);

/// <param name="Text">In the player's language.</param>
sealed record Hindrance(string Text, Action? Tapped = null);
