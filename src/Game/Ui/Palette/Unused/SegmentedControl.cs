namespace Verdanova.Game;

/// <summary>Receives the player's choices in a segmented control.</summary>
public interface ISegmentedControlDelegate
{
    void SegmentedControlIndexChanged(SegmentedControl segmentedControl, int index);
}

/// <summary>A row of toggle buttons, of which at most one is on.</summary>
public sealed class SegmentedControl : Component
{
    /// <summary>The index of the button that is on, or -1 if all of them are off.</summary>
    public int selectedIndex = -1;
    public readonly List<Toggle> buttons = [];
    public ISegmentedControlDelegate? controlDelegate;

    public Toggle AddButton(string title) => AddButton(title, buttons.Count);

    /// <summary>Inserts a toggle button, and makes room for it among the others.</summary>
    public Toggle AddButton(string title, int index)
    {
        var toggle = Palette.AddToggle(0, 0, Node.GetWidth(), Node.GetHeight(), Node);
        toggle.Node.GetInChildren<Label>()!.Text = title;
        toggle.Tapped += () => ControlChanged(buttons.IndexOf(toggle)); // its index changes if a button is inserted before it
        buttons.Insert(index, toggle);
        ArrangeButtons();
        return toggle;
    }

    /// <summary>Turns a button on after the player has tapped it, and notifies the delegate.</summary>
    public void ControlChanged(int index)
    {
        SetIndex(index);
        controlDelegate?.SegmentedControlIndexChanged(this, index);
    }

    /// <summary>Turns a button on and the others off, without notifying the delegate.</summary>
    public void SetIndex(int index)
    {
        selectedIndex = index;
        for (var i = 0; i < buttons.Count; i++)
            buttons[i].IsOn = i == index;
    }

    /// <summary>Divides the width of the control among the buttons.</summary>
    void ArrangeButtons()
    {
        var buttonWidth = Node.GetWidth() / buttons.Count;
        var height = Node.GetHeight();
        for (var i = 0; i < buttons.Count; i++)
            Palette.SetToRect(new(buttonWidth * i, 0, buttonWidth, height), buttons[i].Node);
    }
}
