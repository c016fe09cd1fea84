namespace Verdanova.World;

/// <summary>Makes colors lighter or darker. The results aren't clamped to the range of 0 to 1.</summary>
public static partial class Extensions_Color
{
    public static Color AdjustColor(this Color color, float adjustment) =>
        new(color.R * adjustment, color.G * adjustment, color.B * adjustment, color.A);
    public static Color DarkerColor(this Color color) => color.AdjustColor(0.75f);

    /// <summary>Returns a fixed light gray, no matter which color the method is called on.</summary>
    public static Color LightGray(this Color _) => new(0.667f, 0.667f, 0.667f);
}
