namespace Verdanova.World;

public static partial class GraphicExtensions
{
    public static Color darkerColor(this Color color) => color.DarkerColor();
    public static Color lightGray(this Color color) => color.LightGray();
}
