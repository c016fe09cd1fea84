using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// The base class of popups with custom content instead of a text and a picture. The X button and the Enter key close the popup.
/// </summary>
abstract class PagePopup : TitledPopup
{
    protected const float BarHeight = 30, Gap = 8, ButtonHeight = 34;

    /// <summary>The view that holds the content. It covers the whole panel, including the title bar.</summary>
    protected Node page = null!;

    protected override float Margins => 90;
    protected override float ScrolledSize => 14;

    protected void Appear(Vector2 size)
    {
        initWithSize(size);
        RemoveContent();
        var close = UIKit.AddCloseButton(titleBar, dismissPopup);
        close.setHeight(BarHeight);
        mainButton = close.Get<RKButton>();
        Renew();
        show();
    }

    /// <summary>Rebuilds the page from the current state of the game.</summary>
    protected void Renew()
    {
        if (page.Exists()) page.DestroyNow();
        page = Node.View("Page", popupView);
        UIKit.setToRect(new(0, 0, popupView.width(), popupView.height()), page);
        Fill();
    }

    protected abstract void Fill();
}
