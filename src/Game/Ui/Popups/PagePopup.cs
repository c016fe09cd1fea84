using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// The base class of popups with custom content instead of a text and a picture. The X button and the Enter key close the popup.
/// </summary>
abstract class PagePopup : TitledPopup
{
    protected const float BarHeight = 30;
    protected const float Gap = 8;
    protected const float ButtonHeight = 34;

    /// <summary>The view that holds the content. It covers the whole panel, including the title bar.</summary>
    protected Node page = null!;

    protected override float VerticalMargins => 90;
    protected override float ScrollingFontSize => 14;

    /// <summary>Builds the popup and shows it.</summary>
    protected void ShowPage(Vector2 size)
    {
        initWithSize(size);
        RemoveContent();
        var close = UIKit.AddCloseButton(titleBar, dismissPopup);
        close.setHeight(BarHeight);
        mainButton = close.Get<RKButton>();
        Rebuild();
        show();
    }

    /// <summary>Rebuilds the page from the current state of the game.</summary>
    protected void Rebuild()
    {
        if (page.Exists())
            page.DestroyNow();
        page = Node.View("Page", popupView);
        UIKit.setToRect(new(0, 0, popupView.width(), popupView.height()), page);
        BuildPage();
    }

    /// <summary>Adds the content to the empty <see cref="page"/>.</summary>
    protected abstract void BuildPage();
}
