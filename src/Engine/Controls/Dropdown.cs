namespace Verdanova.Engine;

/// <summary>A button that shows one of several texts and opens a list to choose another from.</summary>
public partial class Dropdown : Button
{
    IReadOnlyList<string> options = [];
    Label? caption;
    Node? list;
    int selected, before;

    public Dropdown() => TakesFocus = true;

    /// <summary>Another option is selected, by the player or by code.</summary>
    public event Action<int>? Changed;

    /// <summary>New options begin with the first one selected, without a word.</summary>
    public IReadOnlyList<string> Options
    {
        get => options;
        set
        {
            options = value;
            selected = 0;
            Close();
            ShowCaption();
        }
    }

    public int Selected
    {
        get => selected;
        set
        {
            value = Math.Clamp(value, 0, Math.Max(0, options.Count - 1));
            if (value == selected) return;
            selected = value;
            ShowCaption();
            Raise(Changed, value);
        }
    }

    /// <summary>What shows the selected option.</summary>
    public Label? Caption
    {
        get => caption;
        set
        {
            caption = value;
            ShowCaption();
        }
    }

    public bool IsOpen => list.Exists();

    internal override bool HasAction => true;

    public void Open()
    {
        if (IsOpen || options.Count == 0) return;
        before = selected;
        list = MakeList();
    }

    public void Close()
    {
        if (!list.Exists()) return;
        list.Destroy();
        list = null;
        if (IsActive) Keyboard.Focus = this;
    }

    protected override void OnTap()
    {
        base.OnTap();
        if (IsOpen) Close();
        else Open();
    }

    protected override void OnDisable()
    {
        Close();
        base.OnDisable();
    }

    protected internal override bool OnKeyStroke(in KeyStroke stroke)
    {
        switch (stroke.Key)
        {
            case Key.Up: Select(selected - 1); break;
            case Key.Down: Select(selected + 1); break;
            case Key.Tab when IsOpen: break;
            case Key.Escape when IsOpen:
                Selected = before;
                Close();
                break;
            default: return base.OnKeyStroke(stroke);
        }
        return true;
    }

    /// <summary>By the keyboard, which goes through the list without closing it.</summary>
    void Select(int index)
    {
        Selected = index;
        if (!list.Exists()) return;
        list.DestroyNow();
        list = MakeList();
        Keyboard.Focus = this;
    }

    void ShowCaption()
    {
        if (caption.Exists()) caption.Text = selected < options.Count ? options[selected] : "";
    }
}
