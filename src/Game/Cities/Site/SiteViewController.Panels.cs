namespace Verdanova.Game;

// The panel on the right side. A new panel slides in while the old one slides out.
public abstract partial class SiteViewController
{
    const string PanelName = "2552";

    /// <summary>The open panel. Panels that are sliding out don't count.</summary>
    protected Node? infoPanel;

    /// <summary>The item of the list that the panel is about, or null if it is about the place.</summary>
    protected object? shownPart;

    protected float PanelWidth => Width / 2;

    public void hideInfoPanel()
    {
        (infoPanel, shownPart) = (null, null);
        SidePanel.Close(PanelName);
    }

    /// <summary>Opens a panel. The list doesn't react to touches until the panel has slid in.</summary>
    /// <param name="part">The item of the list that the panel is about, or null if it is about the place.</param>
    /// <param name="isRenewed">Whether the panel replaces the open one at once, without sliding in.</param>
    protected Node AddPanel(object? part = null, bool isRenewed = false)
    {
        List.Select(part);
        shownPart = part;
        infoPanel = SidePanel.Open(PanelName, top: 0, isRenewed);
        if (isRenewed) return infoPanel;

        var list = List.tableView.Node.Get<CanvasGroup>()!;
        list.IsHitTestVisible = false;
        StartCoroutine(UIKit.animateWithDurationAnimationsCompletion(SidePanel.SlideTime, null, () =>
        {
            List.Refresh();
            list.IsHitTestVisible = true;
        }));
        return infoPanel;
    }

    /// <summary>Adds an icon, a title in capital letters, and a level to the top of a panel.</summary>
    /// <returns>The label with the level.</returns>
    protected Label AddTitle(Node panel, string icon, string title, string level)
    {
        const float Size = 26;
        var sign = UIKit.addImage((PanelWidth - Size) / 2, 16, Size, Size, panel);
        (sign.Sprite, sign.Color) = (Assets.Get<Sprite>(icon), QVConstants.QVColorBlueGlow);
        SidePanel.AddTitle(panel, 45, title);
        return UIKit.AddText(panel, new(10, 75, PanelWidth - 20, 16), level, 14, 1.5f);
    }

    /// <summary>Adds a text that scrolls if it is too long for its frame.</summary>
    protected static (Node View, Label Text) AddScrollingText(Node parent, Rect frame, string text, Color color)
    {
        var (view, label) = UIKit.AddScrollingText(parent, frame, text, 14);
        (label.Color, label.Alignment, label.LineSpacing) = (color, Alignment.UpperCenter, 1.15f);
        return (view, label);
    }

    /// <summary>Returns a headline in capital letters for a section of a scrolling text.</summary>
    protected static string Headline(string title) => $"<color=#81CDFF>{Label.Escape(title.InCapitals())}</color>";

    protected static RKButton AddAction(Node panel, Rect frame, string title, Action tapped)
    {
        var button = UIKit.AddTextButton(panel, frame, QVLocalization.stringForKey(title), tapped);
        if (title == "Demolish") button.EnableAfterDelay(mustBeAimedAt: true);
        return button;
    }

    /// <summary>Adds the time that is left until some work is finished, and a bar that shows its progress.</summary>
    protected void ShowCountdown(Node panel, string text, RKCountdown work)
    {
        var end = work.nextFireDate();
        ShowCountdown(panel, text, end.AddSeconds(-work.timeInterval), end);
    }

    protected void ShowCountdown(Node panel, string text, DateTime start, DateTime end)
    {
        var label = SidePanel.AddCountdown(panel, Height - 78, text, start, end);
        label.LetterSpacing = 6;
        UIKit.setLabelFont(label, "Montserrat-Thin");
    }

    /// <summary>
    /// Adds two buttons side by side at the bottom of a panel. A button without an action is shown as plain text.
    /// </summary>
    /// <returns>The left button, or null if there is none.</returns>
    protected Node? AddPair(Node panel, float bottom, (string Title, Action? Tapped)? left, (string Title, Action? Tapped) right)
    {
        var (y, width) = (Height - bottom, (PanelWidth - 25) / 2);
        var first = left is { } button ? Add(button, 10) : null;
        Add(right, PanelWidth / 2 + 2.5f);
        return first;

        Node Add((string Title, Action? Tapped) button, float x) => button.Tapped is { } tapped
            ? AddAction(panel, new(x, y, width, 34), button.Title, tapped).Node
            : UIKit.AddText(panel, new(x, y, width, 34), QVLocalization.stringForKey(button.Title), 16, color: UIKit.SecondaryTextColor).Node;
    }
}
