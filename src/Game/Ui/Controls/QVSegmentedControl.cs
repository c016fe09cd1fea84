namespace Verdanova.Game;

/// <summary>Receives the player's choices in a segmented control.</summary>
public interface QVSegmentedControlDelegate
{
    void SegmentedControlIndexChanged(QVSegmentedControl segmentedControl, int index);
}

/// <summary>A row of toggle buttons, each with a small text below it. At most one of the buttons is on.</summary>
public sealed class QVSegmentedControl : Component
{
    const float SublabelHeight = 25;
    const float SublabelMargin = 5;

    /// <summary>
    /// The area that the buttons share. If it isn't set before the first button is added, it is the frame of the control.
    /// </summary>
    public Rect frame;

    /// <summary>The index of the button that is on, or -1 if all of them are off.</summary>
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
        if (frame is { Width: 0, Height: 0 })
            frame = Node.frame();

        var button = UIKit.AddTextToggle(Node, frame: default, QVLocalization.stringForKey(title));
        button.intTag = index;
        button.Tapped += () => ControlChanged(index);
        if (title == "content")
        {
            button.Interactable = false;
            UIKit.setOpacity(button.textLabel.Node, 0.4f);
        }
        buttons.Insert(index, button);

        var label = UIKit.addLabel(0, 0, 0, 0, Node);
        label.Text = QVLocalization.stringForKey(sublabel);
        UIKit.setLabelSize(label, 14);
        sublabels.Insert(index, label);

        ArrangeButtons();
        return button;
    }

    /// <summary>Turns a button on after the player has tapped it.</summary>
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
        for (var i = 0; i < buttons.Count; i++)
            buttons[i].setIsToggled(i == index);
    }

    /// <summary>Divides the width of the control among the buttons, and places the small texts below them.</summary>
    void ArrangeButtons()
    {
        var width = frame.Width / buttons.Count;
        var height = frame.Height;
        for (var i = 0; i < buttons.Count; i++)
        {
            var left = width * i;
            var button = buttons[i].Node;
            UIKit.setToRect(new(left, 0, width, height), button);
            button.addOutline(); // resizes the outline that the button already has

            var sublabel = sublabels[i].Node;
            var sublabelWidth = width - 2 * SublabelMargin;
            UIKit.setToRect(new(left + SublabelMargin, height + SublabelMargin, sublabelWidth, SublabelHeight), sublabel);
        }
    }
}
