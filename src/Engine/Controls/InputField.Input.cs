using System.Numerics;

namespace Verdanova.Engine;

public partial class InputField
{
    // The x position that the caret keeps while it moves up and down, even past shorter lines.
    float? caretColumn;

    /// <summary>
    /// Whether an input method is composing text. Meanwhile, the input method handles all keys, and the caret has to stay where
    /// the text will be inserted.
    /// </summary>
    static bool IsComposing => Input.Composition.Text != "";

    public override void PointerDown(PointerEvent e)
    {
        base.PointerDown(e);
        if (!HasFocus || IsComposing) return;

        var index = GetCaretIndex(e);
        if (e.Taps == 1)
            MoveCaret(index, extend: Input.IsHeld(Key.Shift));
        else if (e.Taps == 2)
            editor.SelectWordAt(index);
        else
            SelectAll();
    }

    /// <summary>
    /// Returns whether a drag selects text. Only the mouse selects text, because a finger scrolls the list that contains the
    /// field.
    /// </summary>
    public bool WantsDrag(PointerEvent e) => !e.IsFinger;

    public void DragBegan(PointerEvent e) { }

    public void Dragged(PointerEvent e)
    {
        if (HasFocus && !IsComposing && e.Taps == 1)
            MoveCaret(GetCaretIndex(e), extend: true);
    }

    public void DragEnded(PointerEvent e) { }

    protected internal override bool OnKeyStroke(in KeyStroke stroke)
    {
        if (stroke.Key == Key.None)
        {
            var typed = stroke.Text;
            ApplyEdit(editor => editor.Insert(typed));
            return true;
        }

        if (IsComposing) return true;

        var byWord = stroke.Control || stroke.Alt;
        switch (stroke.Key)
        {
            case Key.Tab or >= Key.Shift and <= Key.Command or >= Key.F1:
                return false; // not for this field
            case Key.Escape:
                return Cancel();
            case Key.Enter when !IsMultiLine || stroke.Control:
                return Submit();
            case Key.Enter:
                ApplyEdit(static editor => editor.Insert("\n"));
                break;
            case Key.Backspace:
                ApplyEdit(editor => editor.DeleteTo(GetPreviousIndex(byWord)));
                break;
            case Key.Delete:
                ApplyEdit(editor => editor.DeleteTo(GetNextIndex(byWord)));
                break;
            case Key.Left or Key.Right or Key.Home or Key.End or Key.Up or Key.Down:
                MoveCaretWithKey(stroke);
                break;
            default:
                // Control+Alt isn't a shortcut, because some keyboards use it to type special characters.
                if (stroke is { Control: true, Alt: false })
                    HandleShortcut(stroke.Key, stroke.Shift);
                break;
        }
        return true;
    }

    void MoveCaretWithKey(in KeyStroke stroke)
    {
        var byWord = stroke.Control || stroke.Alt;
        var extend = stroke.Shift;
        var leavesSelection = !extend && editor.HasSelection;
        switch (stroke.Key)
        {
            case Key.Left:
                MoveCaret(leavesSelection ? editor.SelectionStart : GetPreviousIndex(byWord), extend);
                break;
            case Key.Right:
                MoveCaret(leavesSelection ? editor.SelectionEnd : GetNextIndex(byWord), extend);
                break;
            case Key.Home:
                MoveCaret(stroke.Control ? 0 : FindCaretIndex(float.NegativeInfinity, lines: 0), extend);
                break;
            case Key.End:
                MoveCaret(stroke.Control ? Text.Length : FindCaretIndex(float.PositiveInfinity, lines: 0), extend);
                break;
            case Key.Up:
                MoveCaretVertically(lines: 1, extend);
                break;
            case Key.Down:
                MoveCaretVertically(lines: -1, extend);
                break;
        }
    }

    void HandleShortcut(Key key, bool shift)
    {
        switch (key)
        {
            case Key.A:
                SelectAll();
                break;
            case Key.C when editor.HasSelection:
                Device.Clipboard = editor.SelectedText;
                break;
            case Key.X when editor.HasSelection:
                Device.Clipboard = editor.SelectedText;
                ApplyEdit(static editor => editor.DeleteTo(editor.Caret));
                break;
            case Key.V:
                ApplyEdit(static editor => editor.Insert(Device.Clipboard));
                break;
            case Key.Z when !shift:
                ApplyEdit(static editor => editor.Undo());
                break;
            case Key.Y or Key.Z:
                ApplyEdit(static editor => editor.Redo());
                break;
        }
    }

    int GetPreviousIndex(bool byWord) => byWord ? editor.PreviousWord(editor.Caret) : editor.Previous(editor.Caret);

    int GetNextIndex(bool byWord) => byWord ? editor.NextWord(editor.Caret) : editor.Next(editor.Caret);

    void MoveCaret(int index, bool extend)
    {
        editor.MoveTo(index, extend);
        caretColumn = null;
        ShowCaret();
    }

    /// <summary>
    /// Moves the caret up (positive) or down (negative) by a number of lines. In a single-line field, the caret moves to the
    /// start or the end of the text.
    /// </summary>
    void MoveCaretVertically(int lines, bool extend)
    {
        if (label == null) return;

        var x = caretColumn ?? label.GetCaretRect(editor.Caret).X;
        if (IsMultiLine)
            MoveCaret(FindCaretIndex(x, lines), extend);
        else
            MoveCaret(lines > 0 ? 0 : Text.Length, extend);
        caretColumn = x;
    }

    /// <summary>
    /// Returns the caret index that is closest to a horizontal position. <paramref name="lines"/> selects the line: 0 is the line
    /// of the caret, 1 the line above it, and -1 the line below it.
    /// </summary>
    int FindCaretIndex(float x, int lines)
    {
        if (label == null) return 0;

        var caret = label.GetCaretRect(editor.Caret);
        return GetCaretIndexAt(label, new Vector2(x, caret.Center.Y + lines * caret.Height));
    }

    int GetCaretIndex(PointerEvent e) => label == null ? 0 : GetCaretIndexAt(label, e.PositionOn(label.Node));

    /// <summary>
    /// Returns the caret index that is closest to a position on the label. If a composition has just ended, the label still shows
    /// its unfinished text, which isn't part of the field's text.
    /// </summary>
    int GetCaretIndexAt(Label label, Vector2 position)
    {
        var shownIndex = label.GetCaretIndexAt(position);
        var unfinishedLength = Math.Clamp(shownIndex - editor.Caret, 0, composition.Text.Length);
        return shownIndex - unfinishedLength;
    }
}
