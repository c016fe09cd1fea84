namespace Verdanova.Game;

/// <summary>Receives the player's choices in a segmented control.</summary>
public interface QVSegmentedControlDelegate
{
    void SegmentedControlIndexChanged(QVSegmentedControl segmentedControl, int index);
}

/// <summary>A row of toggle buttons, each with a small text below it. At most one of the buttons is on.</summary>
public sealed class QVSegmentedControl : Component
{
    /// <summary>
    /// The area that the buttons share. If it isn't set before the first button is added, it is the frame of the control.
    /// </summary>
    public Rect frame;
    public int selectedIndex = -1;
    public readonly List<QVToggleButton> buttons = [];
    public readonly List<Label> sublabels = [];
    public QVSegmentedControlDelegate? controlDelegate;

    public QVToggleButton AddButton(string title, string sublabel = "") => AddButtonAtIndex(title, sublabel, buttons.Count);

    /// <summary>
    /// Adds a button. Both texts are translation keys. A button with the title "content" is visible but disabled.
    /// </summary>
    public QVToggleButton AddButtonAtIndex(string title, string sublabel, int index)
    {
        if (frame is { Width: 0, Height: 0 }) frame = Node.frame();
        var button = UIKit.AddTextToggle(Node, default, QVLocalization.stringForKey(title));
        button.intTag = index;
        button.Tapped += () => ControlChanged(index);
        button.Interactable = title != "content";
        if (!button.Interactable) UIKit.setOpacity(button.textLabel.Node, 0.4f);
        buttons.Insert(index, button);

        var text = UIKit.addLabel(0, 0, 0, 0, Node);
        text.Text = QVLocalization.stringForKey(sublabel);
        UIKit.setLabelSize(text, 14);
        sublabels.Insert(index, text);
        Arrange();
        return button;
    }

    public void ControlChanged(int index)
    {
        SetIndex(index);
        controlDelegate?.SegmentedControlIndexChanged(this, index);
    }

    /// <summary>
    /// Turns a button on and the others off, without notifying the delegate. An index outside the range turns all buttons off.
    /// </summary>
    public void SetIndex(int index)
    {
        selectedIndex = index;
        for (var i = 0; i < buttons.Count; i++) buttons[i].setIsToggled(i == index);
    }

    void Arrange()
    {
        var (width, height) = (frame.Width / buttons.Count, frame.Height);
        for (var i = 0; i < buttons.Count; i++)
        {
            var button = buttons[i];
            UIKit.setToRect(new(width * i, 0, width, height), button.Node);
            UIKit.setToRect(new(width * i + 5, height + 5, width - 10, 25), sublabels[i].Node);
            button.Node.removeOutline();
            button.Node.addOutline();
        }
    }
}
