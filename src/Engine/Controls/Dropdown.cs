namespace Verdanova.Engine;

/// <summary>A button that shows the selected option. Tapping it opens a list of all options.</summary>
public partial class Dropdown : Button
{
    IReadOnlyList<string> options = [];
    Label? caption;
    Node? list;
    int selected, selectedBeforeOpening;

    public Dropdown() => TakesFocus = true;

    /// <summary>Raised with the new index when the player or code selects another option.</summary>
    public event Action<int>? Changed;

    /// <summary>
    /// The texts of the options. Setting this property closes the list and selects the first option, without raising
    /// <see cref="Changed"/>.
    /// </summary>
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

    /// <summary>The label that shows the selected option.</summary>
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

        selectedBeforeOpening = selected;
        list = CreateList();
    }

    public void Close()
    {
        if (!list.Exists()) return;

        list.Destroy();
        list = null;
        if (IsActive)
            Keyboard.Focus = this;
    }

    protected override void OnTap()
    {
        base.OnTap();
        if (IsOpen)
            Close();
        else
            Open();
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
            case Key.Up:
                SelectWithKey(selected - 1);
                break;
            case Key.Down:
                SelectWithKey(selected + 1);
                break;
            case Key.Tab when IsOpen:
                break; // the focus stays here until the list is closed
            case Key.Escape when IsOpen:
                Selected = selectedBeforeOpening;
                Close();
                break;
            default:
                return base.OnKeyStroke(stroke);
        }
        return true;
    }

    /// <summary>Selects an option with the keyboard. If the list is open, it stays open and shows the new selection.</summary>
    void SelectWithKey(int index)
    {
        Selected = index;
        if (!list.Exists()) return;

        list.DestroyNow();
        list = CreateList();
        Keyboard.Focus = this;
    }

    void ShowCaption()
    {
        if (caption.Exists())
            caption.Text = selected < options.Count ? options[selected] : "";
    }
}
