namespace Verdanova.Engine;

/// <summary>
/// A field for entering text. The text is shown by a label inside the field, and scrolls with the caret if it doesn't fit.
/// </summary>
public partial class InputField : Control, IDragHandler, IWheelHandler
{
    readonly TextEditor editor = new();
    Label? label;
    Graphic? placeholder;
    string textBeforeEditing = "";

    public InputField() => TakesFocus = true;

    /// <summary>Raised when the player or code changes the text.</summary>
    public event Action<string>? Changed;

    /// <summary>Raised when the player submits the text by pressing Enter, or Control+Enter in a multi-line field.</summary>
    public event Action<string>? Submitted;

    /// <summary>Raised when the field loses the keyboard focus, for whatever reason.</summary>
    public event Action<string>? Ended;

    public string Text
    {
        get => editor.Text;
        set
        {
            if (editor.Text == value) return;

            editor.Reset(value);
            UpdateView();
            Raise(Changed, value);
        }
    }

    /// <summary>The maximum number of characters that the player can enter, or 0 for no limit.</summary>
    public int CharacterLimit { get => editor.Limit; set => editor.Limit = value; }

    /// <summary>
    /// Whether the text can have several lines. If so, Enter starts a new line, and Control+Enter submits the text.
    /// </summary>
    public bool IsMultiLine
    {
        get => editor.IsMultiLine;
        set
        {
            editor.IsMultiLine = value;
            if (label != null)
                label.Wraps = value;
        }
    }

    /// <summary>
    /// The function that decides whether a character can be entered, such as <c>char.IsAsciiDigit</c>. If it is null, all
    /// characters are allowed.
    /// </summary>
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
            UpdateView();
        }
    }

    /// <summary>The graphic that is only visible while the field is empty, such as a hint.</summary>
    public Graphic? Placeholder
    {
        get => placeholder;
        set
        {
            placeholder = value;
            UpdateView();
        }
    }

    protected override bool ShowsFocus => true;

    /// <summary>
    /// Gives the field the focus and moves the caret to the end of the text, so that the player can continue typing. Does nothing
    /// if the field already has the focus.
    /// </summary>
    public void FocusAtEnd()
    {
        if (HasFocus) return;

        Keyboard.Focus = this;
        MoveCaret(Text.Length, extend: false);
    }

    public void SelectAll() => editor.Select(0, Text.Length);

    protected internal override void OnFocusChanged(bool focused)
    {
        lastCaretRect = default;
        lastCaretRectOnScreen = default;
        if (focused)
        {
            textBeforeEditing = Text;
            SelectAll();
            UpdateView();
            return;
        }

        Device.Platform.EndTextInput();
        Input.CancelComposition();
        UpdateView();
        Raise(Ended, Text);
    }

    /// <summary>
    /// Applies an edit to the text. If the text is different afterward, updates the view and raises <see cref="Changed"/>.
    /// </summary>
    void ApplyEdit(Action<TextEditor> edit)
    {
        var last = Text;
        edit(editor);
        if (Text == last) return;

        caretColumn = null;
        UpdateView();
        Raise(Changed, Text);
    }

    /// <summary>
    /// Raises <see cref="Submitted"/> and gives up the focus. Returns false if the event has no listeners, so that the popup or
    /// screen that contains the field can handle the key.
    /// </summary>
    bool Submit()
    {
        Raise(Submitted, Text);
        if (HasFocus)
            Keyboard.Focus = null;
        return Submitted != null;
    }

    /// <summary>
    /// Undoes all changes since the field received the focus, and gives up the focus. Returns false if there were no changes, so
    /// that the popup or screen that contains the field can handle the key.
    /// </summary>
    bool Cancel()
    {
        var isChanged = Text != textBeforeEditing;
        Text = textBeforeEditing;
        Keyboard.Focus = null;
        return isChanged;
    }
}
