namespace Verdanova.World;

public static partial class Extensions_Color
{
    public static Color ColorWithAlpha(this Color color, float alpha) => color.WithAlpha(alpha);

    public static Color LighterColor(this Color color) => color.AdjustColor(1.33f);

    /// <summary>Always the same one, whatever it is asked of.</summary>
    public static Color DarkGray(this Color _) => new(0.333f, 0.333f, 0.333f);
}
