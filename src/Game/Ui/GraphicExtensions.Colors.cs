namespace Verdanova.Game;

public static partial class GraphicExtensions
{
    public static Color colorWithAlpha(this Color color, float alpha) => color.ColorWithAlpha(alpha);
    public static Color lighterColor(this Color color) => color.LighterColor();
    public static Color darkerColor(this Color color) => color.DarkerColor();
    public static Color darkGray(this Color color) => color.DarkGray();
    public static Color lightGray(this Color color) => color.LightGray();

    /// <summary>Of this picture or text alone; it goes on taking touches.</summary>
    public static void setOpacity(this Graphic graphic, float opacity) => graphic.Alpha = opacity;
}
