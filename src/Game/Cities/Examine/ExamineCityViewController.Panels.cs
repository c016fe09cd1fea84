namespace Verdanova.Game;

// The panel at the right. A new one slides in while the last one slides out.
public sealed partial class ExamineCityViewController
{
    const string PanelName = "2552";

    /// <summary>The one that is there to stay.</summary>
    Node? infoPanel;

    float PanelWidth => Width / 2;

    public void hideInfoPanel()
    {
        selectedFacility = null;
        infoPanel = null;
        SidePanel.Close(PanelName);
    }

    /// <summary>Until it has arrived the list takes no touches.</summary>
    /// <param name="part">The facility or mine that it is about; none for the place.</param>
    /// <param name="isRenewed">It takes the place of the one that is there, and nothing moves.</param>
    Node AddPanel(object? part = null, bool isRenewed = false)
    {
        facilitiesTable.Mark(part);
        if (!isRenewed) selectedFacility = null;
        infoPanel = SidePanel.Open(PanelName, top: 0, isRenewed);
        if (isRenewed) return infoPanel;

        var list = facilitiesTable.tableView.Node.Get<CanvasGroup>()!;
        list.TakesTouches = false;
        StartRoutine(UIKit.animateWithDurationAnimationsCompletion(SidePanel.SlideTime, null, () =>
        {
            facilitiesTable.Refresh();
            list.TakesTouches = true;
        }));
        return infoPanel;
    }

    /// <summary>What the panel is about: a sign, a name in capitals, a level.</summary>
    /// <returns>The level.</returns>
    Label AddTitle(Node panel, string icon, string title, string level)
    {
        const float Size = 26;
        var sign = UIKit.addImage((PanelWidth - Size) / 2, 16, Size, Size, panel);
        (sign.Sprite, sign.Color) = (Assets.Get<Sprite>(icon), QVConstants.QVColorBlueGlow);
        SidePanel.AddTitle(panel, 45, title);
        return UIKit.AddText(panel, new(10, 75, PanelWidth - 20, 16), level, 14, 1.5f);
    }

    /// <summary>As long as it has to be: it scrolls.</summary>
    static (Node View, Label Text) AddScrollingText(Node parent, Rect frame, string text, Color color)
    {
        var (view, label) = UIKit.AddStory(parent, frame, text, 14);
        (label.Color, label.Alignment, label.LineSpacing) = (color, Alignment.UpperCenter, 1.15f);
        return (view, label);
    }

    static RKButton AddAction(Node panel, Rect frame, string title, Action tapped) =>
        UIKit.AddTextButton(panel, frame, QVLocalization.stringForKey(title), tapped);
}
