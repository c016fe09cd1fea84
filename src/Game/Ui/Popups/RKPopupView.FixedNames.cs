namespace Verdanova.Game;

// Old names for members of popups. Tests still use some of them.
public partial class RKPopupView
{
    /// <summary>Always null, because every popup has its own dark background.</summary>
    public static RKPopupView? popupBlur;

    /// <summary>Whether the popup has been added to a canvas. Every popup then asks for a blurred background.</summary>
    public bool blur => popupView != null;

    /// <param name="blur">Ignored.</param>
    public void initWithFrame(Rect frame, bool blur, string canvas) => AddToCanvas(canvas, frame);
}
