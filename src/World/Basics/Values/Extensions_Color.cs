namespace Verdanova.World;

/// <summary>Shades of a colour. They may leave the range from 0 to 1.</summary>
public static partial class Extensions_Color
{
    public static Color AdjustColor(this Color color, float adjustment) =>
        new(color.R * adjustment, color.G * adjustment, color.B * adjustment, color.A);
    public static Color DarkerColor(this Color color) => color.AdjustColor(0.75f);

    /// <inheritdoc cref="DarkGray"/>
    public static Color LightGray(this Color _) => new(0.667f, 0.667f, 0.667f);
}
