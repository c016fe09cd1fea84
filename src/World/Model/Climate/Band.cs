namespace Verdanova.World;

/// <summary>An inclusive range of values.</summary>
public readonly record struct Band(double Min, double Max)
{
    public static Band Around(double center, double reach) => new(center - reach, center + reach);

    public bool Contains(double value) => value >= Min && value <= Max;
}
