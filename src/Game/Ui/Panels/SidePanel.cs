namespace Verdanova.Game;

/// <summary>
/// Opens and closes panels that cover half of the screen. They show details about what the player has selected in the list beside
/// them. A new panel slides in while the old one slides out.
/// </summary>
static class SidePanel
{
    public const float SlideTime = 0.3f;

    const float Margin = 10, EdgeWidth = 0.7f;

    static readonly Color glass = Color.Black.WithAlpha(0.6f);

    /// <summary>Opens a panel, in place of the one with the same name.</summary>
    /// <param name="top">The distance from the top of the screen to the panel.</param>
    /// <param name="isRefresh">Whether the panel shows the same thing as the old one. If so, it isn't animated.</param>
    public static Node Open(string name, float top, bool isRefresh = false, bool isAtLeft = false)
    {
        var screen = UIKit.GetCanvas("SafeArea")!.Node;
        if (isRefresh)
            screen.Find(name)?.DestroyNow();
        else
            Close(name);

        var screenWidth = QVConstants.ScreenWidth("SafeArea");
        var width = screenWidth / 2;
        var height = QVConstants.ScreenHeight("SafeArea") - top;
        var openLeft = isAtLeft ? 0 : width;
        var closedLeft = isAtLeft ? -width : screenWidth;

        var panel = UIKit.addImage(isRefresh ? openLeft : closedLeft, top, width, height, screen);
        panel.Color = glass;
        var edge = UIKit.addImage(isAtLeft ? width - EdgeWidth : 0, 0, EdgeWidth, height, panel.Node);
        edge.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.35f);
        panel.Node.Name = name;
        panel.Node.SiblingIndex = 1;
        if (!isRefresh)
            GlobalCoroutines.Start(UIKit.animateLeft(openLeft, SlideTime, panel.Node));
        return panel.Node;
    }

    /// <summary>Slides a panel out to its own side of the screen. Does nothing if the panel isn't open.</summary>
    public static void Close(string name)
    {
        var panel = UIKit.GetCanvas("SafeArea")!.Node.Find(name);
        var screenWidth = QVConstants.ScreenWidth("SafeArea");
        var isAtLeft = panel?.left() < screenWidth / 4;
        var closedLeft = isAtLeft ? -screenWidth / 2 : screenWidth;
        UIKit.Dismiss(ref panel, SlideTime, UIKit.animateLeft(closedLeft, SlideTime, panel));
    }

    /// <summary>Adds a title in capital letters.</summary>
    public static Label AddTitle(Node panel, float top, string text)
    {
        var frame = new Rect(Margin, top, panel.width() - 2 * Margin, 30);
        return UIKit.AddText(panel, frame, text.InCapitals(), 20, color: Color.White);
    }

    /// <summary>Adds a countdown, and below it a bar that shows the progress.</summary>
    /// <param name="text">The translation key of a text in which "@time" stands for the remaining time.</param>
    public static Label AddCountdown(Node panel, float top, string text, DateTime start, DateTime end)
    {
        const float TextHeight = 25, BarHeight = 5;
        var width = panel.width() - 2 * Margin;
        var label = UIKit.AddCountdown(panel, new(Margin, top, width, TextHeight), QVLocalization.stringForKey(text), end, 14);
        var bar = UIKit.addCountdownProgressBar(Margin, top + TextHeight, width, BarHeight, panel);
        bar.setTrackColor(QVConstants.QVColorBlueGlow.WithAlpha(0.15f));
        bar.setStartDateAndTargetDate(start, end);
        return label;
    }
}
