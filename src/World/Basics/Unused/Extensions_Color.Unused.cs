namespace Verdanova.World;

public static partial class Extensions_Color
{
    public static Color ColorWithAlpha(this Color color, float alpha) => color.WithAlpha(alpha);

    public static Color LighterColor(this Color color) => color.AdjustColor(1.33f);

    /// <summary>Returns a fixed dark gray, no matter which color the method is called on.</summary>
    public static Color DarkGray(this Color _) => new(0.333f, 0.333f, 0.333f);
}
