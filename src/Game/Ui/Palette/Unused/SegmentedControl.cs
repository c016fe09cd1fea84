namespace Verdanova.Game;

/// <summary>Is told what the player chooses.</summary>
public interface ISegmentedControlDelegate
{
    void SegmentedControlIndexChanged(SegmentedControl segmentedControl, int index);
}

/// <summary>A row of toggles of which one is on.</summary>
public sealed class SegmentedControl : Component
{
    public int selectedIndex = -1;
    public readonly List<Toggle> buttons = [];
    public ISegmentedControlDelegate? controlDelegate;

    public Toggle AddButton(string title) => AddButton(title, buttons.Count);

    public Toggle AddButton(string title, int index)
    {
        var (width, height) = (Node.GetWidth(), Node.GetHeight());
        var toggle = Palette.AddToggle(0, 0, width, height, Node);
        toggle.Node.GetInChildren<Label>()!.Text = title;
        toggle.Tapped += () => ControlChanged(buttons.IndexOf(toggle)); // others may come before it later
        buttons.Insert(index, toggle);
        for (var i = 0; i < buttons.Count; i++)
            Palette.SetToRect(new(width / buttons.Count * i, 0, width / buttons.Count, height), buttons[i].Node);
        return toggle;
    }

    public void ControlChanged(int index)
    {
        SetIndex(index);
        controlDelegate?.SegmentedControlIndexChanged(this, index);
    }

    /// <summary>Nobody is told.</summary>
    public void SetIndex(int index)
    {
        selectedIndex = index;
        for (var i = 0; i < buttons.Count; i++) buttons[i].IsOn = i == index;
    }
}
