namespace Verdanova.Game;

// Members of popups that only matter to code outside this repository.
public partial class RKPopupView
{
    /// <summary>Always null, because every popup has its own dark background.</summary>
    public static RKPopupView? popupBlur;

    /// <summary>Whether the popup has been added to a canvas. Every popup then asks for a blurred background.</summary>
    public bool blur;
}
