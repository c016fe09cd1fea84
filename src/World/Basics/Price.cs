namespace Verdanova.World;

/// <summary>A price in the world's credits, the player's premium points, or both. Credits are in thousands.</summary>
public readonly record struct Price(double? Credits = null, int? Points = null)
{
    /// <summary>
    /// Marks the place of the price among the values of a <see cref="PricedText"/>. Without this mark, the price comes last.
    /// </summary>
    public const string Placeholder = "\uE000";

    /// <summary>Returns the lower of this price and another one, separately for each currency.</summary>
    public Price LimitTo(Price maximum)
    {
        var credits = Credits > maximum.Credits ? maximum.Credits : Credits;
        var points = Points > maximum.Points ? maximum.Points : Points;
        return new(credits, points);
    }
}
