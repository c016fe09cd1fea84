namespace Verdanova.Game;

// The panel on the right side. A new panel slides in while the old one slides out.
public abstract partial class SiteViewController
{
    /// <summary>The name of the panel's view. Tests find the panel by this name.</summary>
    const string PanelName = "2552";

    /// <summary>The space between the edges of the panel and its contents.</summary>
    protected const float PanelMargin = 10;

    /// <summary>The height of the buttons in the panel.</summary>
    protected const float ButtonHeight = 34;

    /// <summary>The distance from the bottom of the panel to the top of its lowest row of buttons.</summary>
    protected const float ButtonRowHeight = ButtonHeight + PanelMargin;

    /// <summary>The same for buttons with a countdown above them, which are closer to the bottom of the panel.</summary>
    protected const float CompactButtonRowHeight = 38;

    /// <summary>The distance from the bottom of the panel to the top of a countdown.</summary>
    const float CountdownRowHeight = 78;

    /// <summary>The distance from the bottom of the panel to a text above a row of buttons, or above a countdown.</summary>
    protected const float RoomForButtons = ButtonRowHeight + PanelMargin, RoomForCountdown = CountdownRowHeight + 7;

    /// <summary>The distance from the top of the panel to the text below its icon, title, and level.</summary>
    protected const float PanelTextTop = 101;

    /// <summary>A button in a panel.</summary>
    /// <param name="Title">The translation key of the title.</param>
    /// <param name="Tapped">The action of the button, or null to show the title as plain text instead.</param>
    protected readonly record struct PanelButton(string Title, Action? Tapped);

    /// <summary>The open panel. Panels that are sliding out don't count.</summary>
    protected Node? infoPanel;

    /// <summary>The item of the list that the panel is about, or null if it is about the place.</summary>
    protected object? shownItem;

    protected float PanelWidth => Width / 2;

    /// <summary>The width of the panel without its margins.</summary>
    protected float PanelContentWidth => PanelWidth - 2 * PanelMargin;

    public void hideInfoPanel()
    {
        infoPanel = null;
        shownItem = null;
        SidePanel.Close(PanelName);
    }

    /// <summary>Opens a panel. The list doesn't react to touches until the panel has slid in.</summary>
    /// <param name="item">The item of the list that the panel is about, or null if it is about the place.</param>
    /// <param name="isRenewed">Whether the panel replaces the open one at once, without sliding in.</param>
    protected Node OpenPanel(object? item = null, bool isRenewed = false)
    {
        List.Select(item);
        shownItem = item;
        infoPanel = SidePanel.Open(PanelName, top: 0, isRenewed);
        if (!isRenewed)
            DisableListWhileSliding();
        return infoPanel;
    }

    void DisableListWhileSliding()
    {
        var list = List.tableView.Node.Get<CanvasGroup>()!;
        list.IsHitTestVisible = false;
        StartCoroutine(UIKit.animateWithDurationAnimationsCompletion(SidePanel.SlideTime, animations: null, completion: () =>
        {
            List.Refresh();
            list.IsHitTestVisible = true;
        }));
    }

    /// <summary>Adds an icon, a title in capital letters, and a level to the top of a panel.</summary>
    /// <returns>The label with the level.</returns>
    protected Label AddTitle(Node panel, string iconName, string title, string level)
    {
        const float IconSize = 26;
        var icon = UIKit.addImage((PanelWidth - IconSize) / 2, 16, IconSize, IconSize, panel);
        icon.Sprite = Assets.Get<Sprite>(iconName);
        icon.Color = QVConstants.QVColorBlueGlow;
        SidePanel.AddTitle(panel, 45, title);
        return UIKit.AddText(panel, new(PanelMargin, 75, PanelContentWidth, 16), level, size: 14, letterSpacing: 1.5f);
    }

    /// <summary>Adds a text that scrolls if it is too long for its frame.</summary>
    protected static (Node View, Label Text) AddScrollingText(Node parent, Rect frame, string text, Color color)
    {
        var (view, label) = UIKit.AddScrollingText(parent, frame, text, 14);
        label.Color = color;
        label.Alignment = Alignment.UpperCenter;
        label.LineSpacing = 1.15f;
        return (view, label);
    }

    /// <summary>Returns a headline in capital letters for a section of a scrolling text.</summary>
    protected static string FormatHeadline(string title) => $"<color=#81CDFF>{Label.Escape(title.InCapitals())}</color>";

    /// <summary>Adds a button to a panel.</summary>
    /// <param name="title">The translation key of the title.</param>
    protected static RKButton AddButton(Node panel, Rect frame, string title, Action tapped)
    {
        var button = UIKit.AddTextButton(panel, frame, QVLocalization.stringForKey(title), tapped);
        if (title == "Demolish")
            button.EnableAfterDelay(mustBeAimedAt: true);
        return button;
    }

    /// <summary>Adds the time that is left until some work is finished, and a bar that shows its progress.</summary>
    /// <param name="text">The translation key of a text in which "@time" stands for the remaining time.</param>
    protected void AddCountdown(Node panel, string text, RKCountdown work)
    {
        var end = work.nextFireDate();
        AddCountdown(panel, text, end.AddSeconds(-work.timeInterval), end);
    }

    protected void AddCountdown(Node panel, string text, DateTime start, DateTime end)
    {
        var label = SidePanel.AddCountdown(panel, Height - CountdownRowHeight, text, start, end);
        label.LetterSpacing = 6;
        UIKit.setLabelFont(label, "Montserrat-Thin");
    }

    /// <summary>Adds two buttons side by side at the bottom of a panel.</summary>
    /// <param name="rowHeight">The distance from the bottom of the panel to the top of the buttons.</param>
    /// <param name="left">The left button, or null to leave its place empty.</param>
    /// <returns>The view of the left button, or null if there is none.</returns>
    protected Node? AddButtonPair(Node panel, float rowHeight, PanelButton? left, PanelButton right)
    {
        const float GapBetween = 5;
        var top = Height - rowHeight;
        var width = (PanelContentWidth - GapBetween) / 2;
        Node? leftView = null;
        if (left is { } leftButton)
            leftView = AddButtonOrText(panel, new(PanelMargin, top, width, ButtonHeight), leftButton);
        AddButtonOrText(panel, new(PanelWidth / 2 + GapBetween / 2, top, width, ButtonHeight), right);
        return leftView;
    }

    static Node AddButtonOrText(Node panel, Rect frame, PanelButton button)
    {
        if (button.Tapped is { } tapped)
            return AddButton(panel, frame, button.Title, tapped).Node;

        var title = QVLocalization.stringForKey(button.Title);
        return UIKit.AddText(panel, frame, title, 16, color: UIKit.SecondaryTextColor).Node;
    }
}
