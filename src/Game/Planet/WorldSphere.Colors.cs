namespace Verdanova.Game;

// Colours between colours.
public sealed partial class WorldSphere
{
    /// <summary>At 0 the first of at least two colours, at 1 the last one.</summary>
    public static Color ColorAtPositionBetweenColors(IReadOnlyList<Color> colors, float position)
    {
        if (position >= 1) return colors[^1];
        var place = Math.Max(0, position) * (colors.Count - 1);
        var first = Math.Min((int)place, colors.Count - 2);
        return colorAtPositionBetweenColorAndColor(place - first, colors[first], colors[first + 1]);
    }

    public static Color colorAtPositionBetweenColorAndColor(float position, Color firstColor, Color secondColor) =>
        Color.Lerp(firstColor, secondColor, position);
}
