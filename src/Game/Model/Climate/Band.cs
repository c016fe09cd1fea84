namespace Verdanova.Game;

/// <summary>From the least to the most of a figure, both included.</summary>
public readonly record struct Band(double Min, double Max)
{
    public static Band Around(double center, double reach) => new(center - reach, center + reach);

    public bool Has(double value) => value >= Min && value <= Max;
}
