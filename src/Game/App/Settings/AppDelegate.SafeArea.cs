namespace Verdanova.Game;

// Where nothing covers the interface.
public sealed partial class AppDelegate
{
    public static Rect LastSafeArea { get; private set; }

    /// <summary>Every screen calls it with the panel that holds all its controls.</summary>
    public static void setSafeArea(Node panel) => ApplySafeArea(Screen.SafeArea, panel);

    /// <param name="area">In pixels of the screen.</param>
    public static void ApplySafeArea(Rect area, Node panel)
    {
        LastSafeArea = area;
        var unitsPerPixel = QVConstants.ScreenWidth("Canvas") / Screen.Width;
        panel.Box.PlaceFromTopLeft(area.X * unitsPerPixel, 0, area.Width * unitsPerPixel, area.Height * unitsPerPixel);
    }
}
