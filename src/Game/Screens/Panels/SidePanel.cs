namespace Verdanova.Game;

/// <summary>Half of the screen: details of what was chosen in a list, beside it. One slides in while the last one slides out.</summary>
static class SidePanel
{
    public const float SlideTime = 0.3f;

    static readonly Color glass = Color.Black.WithAlpha(0.6f);

    /// <summary>In place of the one of the same name.</summary>
    /// <param name="top">What stays free above it.</param>
    /// <param name="isRenewed">It shows the same thing as the last one, and nothing slides.</param>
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

    /// <summary>What it is about, in capitals.</summary>
    public static Label AddTitle(Node panel, float top, string text) => UIKit.AddText(
        panel, new(10, top, panel.width() - 20, 30), text.InCapitals(), 20, color: Color.White);

    /// <summary>The time that is left, and a bar below it that fills.</summary>
    /// <param name="text">Looked up; "@time" stands for the time.</param>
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

    /// <summary>Leaves to its own side. Harmless when it isn't open.</summary>
    public static void Close(string name)
    {
        var (panel, width) = (UIKit.GetCanvas("SafeArea")!.Node.Find(name), QVConstants.ScreenWidth("SafeArea"));
        UIKit.Dismiss(ref panel, SlideTime, UIKit.animateLeft(panel?.left() < width / 4 ? -width / 2 : width, SlideTime, panel));
    }
}
