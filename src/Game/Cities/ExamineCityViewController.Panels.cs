namespace Verdanova.Game;

// The panel at the right. A new one slides in while the last one slides out.
public sealed partial class ExamineCityViewController
{
    const string PanelName = "2552";
    const float SlideTime = 0.3f;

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

    /// <summary>A large faint sign of what the panel is about, behind its texts.</summary>
    void AddEmblem(Node panel, string icon)
    {
        const float Size = 230;
        var emblem = UIKit.addImage((PanelWidth - Size) / 2, (Height - Size) / 2 - 10, Size, Size, panel);
        (emblem.Sprite, emblem.Color) = (Assets.Get<Sprite>(icon), QVConstants.QVColorBlueGlow.WithAlpha(0.07f));
        emblem.Node.MoveToBack();
    }

    /// <summary>What the panel is about, in capitals, with its level below.</summary>
    Label AddTitle(Node panel, string title, string level)
    {
        AddText(panel, new(10, 45, PanelWidth - 20, 30), title.ToUpper(QVLocalization.Culture), 20, 8).Color = Color.White;
        return AddText(panel, new(10, 75, PanelWidth - 20, 16), level, 14, 1.5f);
    }

    static Label AddText(Node parent, Rect frame, string text, float size, float letterSpacing = 0)
    {
        var label = UIKit.addLabel(frame.X, frame.Y, frame.Width, frame.Height, parent);
        UIKit.setLabelSize(label, size);
        (label.Text, label.LetterSpacing) = (text, letterSpacing);
        return label;
    }

    /// <summary>As long as it has to be: it scrolls.</summary>
    static Label AddScrollingText(Node parent, Rect frame, string text, float size)
    {
        var view = Assets.Copy("ScrollTextViewPrefab", parent);
        view.Name = "ScrollTextView";
        UIKit.setToRect(frame, view);
        var label = view.GetBelow<Label>()!;
        (label.Text, label.Size, label.Alignment, label.LineSpacing) = (text, size, Alignment.MiddleCenter, 1.15f);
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
