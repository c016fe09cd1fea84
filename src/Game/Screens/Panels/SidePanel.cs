namespace Verdanova.Game;

/// <summary>
/// Opens and closes panels that cover half of the screen. They show details about what the player has selected in the list beside
/// them. A new panel slides in while the old one slides out.
/// </summary>
static class SidePanel
{
    public const float SlideTime = 0.3f;

    static readonly Color glass = Color.Black.WithAlpha(0.6f);

    /// <summary>Opens a panel, in place of the one with the same name.</summary>
    /// <param name="top">The distance from the top of the screen to the panel.</param>
    /// <param name="isRenewed">Whether the panel shows the same thing as the old one. If so, it isn't animated.</param>
    public static Node Open(string name, float top, bool isRenewed = false, bool isAtLeft = false)
    {
        var screen = UIKit.GetCanvas("SafeArea")!.Node;
        if (isRenewed) screen.Find(name)?.DestroyNow();
        else Close(name);
        var (width, height) = (QVConstants.ScreenWidth("SafeArea"), QVConstants.ScreenHeight("SafeArea"));
        var (place, outside) = isAtLeft ? (0, -width / 2) : (width / 2, width);
        var panel = UIKit.addImage(isRenewed ? place : outside, top, width / 2, height - top, screen);
        panel.Color = glass;
        var edge = UIKit.addImage(isAtLeft ? width / 2 - 0.7f : 0, 0, 0.7f, height - top, panel.Node);
        edge.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.35f);
        (panel.Node.Name, panel.Node.SiblingIndex) = (name, 1);
        if (!isRenewed) AppDelegate.StartChildCoroutine(UIKit.animateLeft(place, SlideTime, panel.Node));
        return panel.Node;
    }

    /// <summary>Adds a title in capital letters.</summary>
    public static Label AddTitle(Node panel, float top, string text) => UIKit.AddText(
        panel, new(10, top, panel.width() - 20, 30), text.InCapitals(), 20, color: Color.White);

    /// <summary>Adds a countdown, and below it a bar that shows the progress.</summary>
    /// <param name="text">The translation key of a text in which "@time" stands for the remaining time.</param>
    public static Label AddCountdown(Node panel, float top, string text, DateTime start, DateTime end)
    {
        const float Height = 25;
        var width = panel.width() - 20;
        var label = UIKit.AddCountdown(panel, new(10, top, width, Height), QVLocalization.stringForKey(text), end, 14);
        var bar = UIKit.addCountdownProgressBar(10, top + Height, width, 5, panel);
        bar.setTrackColor(QVConstants.QVColorBlueGlow.WithAlpha(0.15f));
        bar.setStartDateAndTargetDate(start, end);
        return label;
    }

    /// <summary>Slides a panel out to its own side of the screen. Does nothing if the panel isn't open.</summary>
    public static void Close(string name)
    {
        var (panel, width) = (UIKit.GetCanvas("SafeArea")!.Node.Find(name), QVConstants.ScreenWidth("SafeArea"));
        UIKit.Dismiss(ref panel, SlideTime, UIKit.animateLeft(panel?.left() < width / 4 ? -width / 2 : width, SlideTime, panel));
    }
}
