namespace Verdanova.Game;

/// <summary>Shades of a colour. They may leave the range from 0 to 1.</summary>
public static class Extensions_Color
{
    public static Color ColorWithAlpha(this Color color, float alpha) => color.WithAlpha(alpha);

    public static Color AdjustColor(this Color color, float adjustment) =>
        new(color.R * adjustment, color.G * adjustment, color.B * adjustment, color.A);

    public static Color LighterColor(this Color color) => color.AdjustColor(1.33f);
    public static Color DarkerColor(this Color color) => color.AdjustColor(0.75f);

    /// <summary>Always the same one, whatever it is asked of.</summary>
    public static Color DarkGray(this Color _) => new(0.333f, 0.333f, 0.333f);

    /// <inheritdoc cref="DarkGray"/>
    public static Color LightGray(this Color _) => new(0.667f, 0.667f, 0.667f);
}
