namespace Verdanova.Engine;

/// <summary>A text that the player types. It is shown by a label below the object; what doesn't fit scrolls with the caret.</summary>
public partial class InputField : Control, IDragHandler, IWheelHandler
{
    readonly TextEditor editor = new();
    Label? label;
    Graphic? placeholder;
    string before = "";

    public InputField() => TakesFocus = true;

    /// <summary>By the player or by code.</summary>
    public event Action<string>? Changed;

    /// <summary>The player has pressed Enter.</summary>
    public event Action<string>? Submitted;

    /// <summary>The player has left the field, whichever way.</summary>
    public event Action<string>? Ended;

    public string Text
    {
        get => editor.Text;
        set
        {
            if (editor.Text == value) return;
            editor.Reset(value);
            Show();
            Raise(Changed, value);
        }
    }

    /// <summary>The most characters that can be typed; 0 is no limit.</summary>
    public int CharacterLimit { get => editor.Limit; set => editor.Limit = value; }

    /// <summary>Enter begins a new line; Control and Enter submit.</summary>
    public bool IsMultiLine
    {
        get => editor.IsMultiLine;
        set
        {
            editor.IsMultiLine = value;
            if (label != null) label.Wraps = value;
        }
    }

    /// <summary>Which characters can be typed, such as <c>char.IsAsciiDigit</c>; all if nothing is said.</summary>
    public Func<char, bool>? Accepts { get => editor.Accepts; set => editor.Accepts = value; }

    public Label? Label
    {
        get => label;
        set
        {
            label = value;
            if (value == null) return;
            value.IsMarkup = false;
            value.Wraps = IsMultiLine;
            Show();
        }
    }

    /// <summary>What can be seen while the field is empty.</summary>
    public Graphic? Placeholder
    {
        get => placeholder;
        set
        {
            placeholder = value;
            Show();
        }
    }

    protected override bool ShowsFocus => true;

    /// <summary>Has the focus again, if it was away, and what is typed now comes after the rest.</summary>
    public void FocusAtEnd()
    {
        if (HasFocus) return;
        Keyboard.Focus = this;
        Move(Text.Length, extend: false);
    }

    public void SelectAll() => editor.Select(0, Text.Length);

    protected internal override void OnFocusChanged(bool focused)
    {
        caretPlace = caretOnScreen = default;
        if (focused)
        {
            before = Text;
            SelectAll();
            Show();
            return;
        }
        Device.Platform.EndTextInput();
        Show();
        Raise(Ended, Text);
    }

    /// <summary>Does something to the text and tells of it if it is another one then.</summary>
    void Change(Action<TextEditor> edit)
    {
        var last = Text;
        edit(editor);
        if (Text == last) return;
        Show();
        Raise(Changed, Text);
    }

    /// <summary>If nobody waits for the text, the key is still there for what the field is on.</summary>
    bool Submit()
    {
        Raise(Submitted, Text);
        if (HasFocus) Keyboard.Focus = null;
        return Submitted != null;
    }

    /// <summary>If there is nothing to take back, the key, too, is still there for what the field is on.</summary>
    bool Cancel()
    {
        var isChanged = Text != before;
        Text = before;
        Keyboard.Focus = null;
        return isChanged;
    }
}
