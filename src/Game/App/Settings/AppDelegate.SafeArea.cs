namespace Verdanova.Game;

// Keeps the controls within the part of the screen that no notch or rounded corner covers.
public sealed partial class AppDelegate
{
    public static Rect LastSafeArea { get; private set; }

    /// <summary>
    /// Fits a panel into the safe area of the screen. Every screen calls this with the panel that holds all its controls.
    /// </summary>
    public static void setSafeArea(Node panel) => ApplySafeArea(Screen.SafeArea, panel);

    /// <param name="area">The safe area, in pixels of the screen.</param>
    public static void ApplySafeArea(Rect area, Node panel)
    {
        LastSafeArea = area;
        var unitsPerPixel = QVConstants.ScreenWidth("Canvas") / Screen.Width;
        panel.Box.PlaceFromTopLeft(area.X * unitsPerPixel, 0, area.Width * unitsPerPixel, area.Height * unitsPerPixel);
    }
}
