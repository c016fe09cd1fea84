namespace Verdanova.Game;

// Interpolates between colors.
public sealed partial class WorldSphere
{
    /// <summary>
    /// Returns the color at a position in a gradient, from the first color at 0 to the last one at 1. There have to be at least
    /// two colors.
    /// </summary>
    public static Color ColorAtPositionBetweenColors(IReadOnlyList<Color> colors, float position)
    {
        if (position >= 1) return colors[^1];

        var index = Math.Max(0, position) * (colors.Count - 1);
        var first = Math.Min((int)index, colors.Count - 2);
        return colorAtPositionBetweenColorAndColor(index - first, colors[first], colors[first + 1]);
    }

    public static Color colorAtPositionBetweenColorAndColor(float position, Color firstColor, Color secondColor) =>
        Color.Lerp(firstColor, secondColor, position);
}
