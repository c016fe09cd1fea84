namespace Verdanova.Game;

// The panel at the right. A new one slides in while the last one slides out.
public sealed partial class ExamineCityViewController
{
    const string PanelName = "2552";
    const float SlideTime = 0.3f;

    /// <summary>Of texts beside more important ones.</summary>
    static readonly Color quiet = new(0.72f, 0.79f, 0.86f);

    /// <summary>The one that is there to stay.</summary>
    Node? infoPanel;

    float PanelWidth => Width / 2;

    public void hideInfoPanel()
    {
        selectedFacility = null;
        if (!infoPanel.Exists()) return;
        var leaving = infoPanel;
        infoPanel = null;
        leaving.GetOrAdd<CanvasGroup>().TakesTouches = false;
        StartRoutine(UIKit.animateLeft(Width, SlideTime, leaving));
        StartRoutine(UIKit.animateWithDurationAnimationsCompletion(SlideTime, null, () =>
        {
            if (leaving.Exists()) leaving.Destroy();
        }));
    }

    /// <summary>Until it has arrived the list takes no touches.</summary>
    /// <param name="isRenewed">It takes the place of the one that is there, and nothing moves.</param>
    Node AddPanel(bool isRenewed = false)
    {
        if (isRenewed) infoPanel?.DestroyNow();
        else hideInfoPanel();
        var panel = UIKit.addImage(isRenewed ? Width - PanelWidth : Width, 0, PanelWidth, Height, mainCanvas!.Node);
        panel.Color = Color.Black.WithAlpha(0.6f);
        infoPanel = panel.Node;
        infoPanel.Name = PanelName;
        infoPanel.SiblingIndex = headerButton.SiblingIndex + 1;
        var edge = UIKit.addImage(0, 0, 0.7f, Height, infoPanel);
        edge.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.35f);
        if (isRenewed) return infoPanel;

        var list = facilitiesTable.tableView.Node.Get<CanvasGroup>()!;
        list.TakesTouches = false;
        StartRoutine(UIKit.animateLeft(Width - PanelWidth, SlideTime, infoPanel));
        StartRoutine(UIKit.animateWithDurationAnimationsCompletion(SlideTime, null, () =>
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
        AddText(panel, new(10, 45, PanelWidth - 20, 30), title.ToUpper(QVLocalization.Culture), 20, 8, Color.White);
        return AddText(panel, new(10, 75, PanelWidth - 20, 16), level, 14, 1.5f);
    }

    static Label AddText(Node parent, Rect frame, string text, float size, float letterSpacing = 0, Color? color = null)
    {
        var label = UIKit.addLabel(frame.X, frame.Y, frame.Width, frame.Height, parent);
        UIKit.setLabelSize(label, size);
        (label.Text, label.LetterSpacing, label.Color) = (text, letterSpacing, color ?? QVConstants.QVColorBlueGlow);
        return label;
    }

    /// <summary>As long as it has to be: it scrolls.</summary>
    static Label AddScrollingText(Node parent, Rect frame, string text, Color color)
    {
        var view = Assets.Copy("ScrollTextViewPrefab", parent);
        view.Name = "ScrollTextView";
        UIKit.setToRect(frame, view);
        var label = view.GetBelow<Label>()!;
        (label.Text, label.Color, label.Size) = (text, color, 14);
        (label.Alignment, label.LineSpacing) = (Alignment.MiddleCenter, 1.15f);
        UIKit.setLabelFont(label, "Montserrat-Regular");
        return label;
    }

    static RKButton AddAction(Node panel, Rect frame, string title, Action tapped)
    {
        var view = UIKit.addQVButton(frame.X, frame.Y, frame.Width, frame.Height, panel);
        var label = view.GetBelow<Label>()!;
        label.Text = QVLocalization.stringForKey(title);
        UIKit.setLabelSize(label, 16);
        var button = view.Get<RKButton>()!;
        button.Tapped += tapped;
        return button;
    }
}
