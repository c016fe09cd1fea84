using System.Numerics;

namespace Verdanova.Engine;

public partial class InputField
{
    // The x position that the caret keeps while it moves up and down, even past shorter lines.
    float? column;

    public override void PointerDown(PointerEvent e)
    {
        base.PointerDown(e);
        if (!HasFocus) return;
        var index = IndexAt(e);
        if (e.Taps == 1)
            Move(index, extend: Input.IsHeld(Key.Shift));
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
        if (HasFocus && e.Taps == 1)
            Move(IndexAt(e), extend: true);
    }

    public void DragEnded(PointerEvent e) { }

    protected internal override bool OnKeyStroke(in KeyStroke stroke)
    {
        if (stroke.Key == Key.None)
        {
            var typed = stroke.Text;
            Change(editor => editor.Insert(typed));
            return true;
        }
        // An input method that is composing text handles all keys itself.
        if (Input.Composition.Text != "") return true;
        var word = stroke.Control || stroke.Alt;
        var extend = stroke.Shift;
        switch (stroke.Key)
        {
            case Key.Tab or >= Key.Shift and <= Key.Command or >= Key.F1: return false;
            case Key.Escape: return Cancel();
            case Key.Enter when IsMultiLine && !stroke.Control: Change(static editor => editor.Insert("\n")); break;
            case Key.Enter: return Submit();
            case Key.Backspace: Change(editor => editor.DeleteTo(Left(word))); break;
            case Key.Delete: Change(editor => editor.DeleteTo(Right(word))); break;
            case Key.Left: Move(editor.SelectionStart == editor.SelectionEnd || extend ? Left(word) : editor.SelectionStart, extend); break;
            case Key.Right: Move(editor.SelectionStart == editor.SelectionEnd || extend ? Right(word) : editor.SelectionEnd, extend); break;
            case Key.Home: Move(stroke.Control ? 0 : IndexBeside(float.NegativeInfinity, 0), extend); break;
            case Key.End: Move(stroke.Control ? Text.Length : IndexBeside(float.PositiveInfinity, 0), extend); break;
            case Key.Up: MoveLine(1, extend); break;
            case Key.Down: MoveLine(-1, extend); break;
            default:
                // Control+Alt isn't a shortcut, because some keyboards use it to type special characters.
                if (stroke is { Control: true, Alt: false })
                    Command(stroke.Key, stroke.Shift);
                break;
        }
        return true;
    }

    void Command(Key key, bool shift)
    {
        switch (key)
        {
            case Key.A: SelectAll(); break;
            case Key.C or Key.X when editor.SelectionStart < editor.SelectionEnd:
                Device.Clipboard = editor.Selected;
                if (key == Key.X)
                    Change(static editor => editor.DeleteTo(editor.Caret));
                break;
            case Key.V: Change(static editor => editor.Insert(Device.Clipboard)); break;
            case Key.Y or Key.Z when key == Key.Y || shift: Change(static editor => editor.Redo()); break;
            case Key.Z: Change(static editor => editor.Undo()); break;
        }
    }

    int Left(bool word) => word ? editor.PreviousWord(editor.Caret) : editor.Previous(editor.Caret);

    int Right(bool word) => word ? editor.NextWord(editor.Caret) : editor.Next(editor.Caret);

    void Move(int index, bool extend)
    {
        editor.MoveTo(index, extend);
        column = null;
        ShowCaret();
    }

    void MoveLine(int lines, bool extend)
    {
        if (label == null) return;
        var x = column ?? label.GetCaretRect(editor.Caret).X;
        Move(IsMultiLine ? IndexBeside(x, lines) : lines > 0 ? 0 : Text.Length, extend);
        column = x;
    }

    /// <summary>
    /// Returns the caret index that is closest to a horizontal position. <paramref name="lines"/> selects the line: 0 is the line
    /// of the caret, 1 the line above it, and -1 the line below it.
    /// </summary>
    int IndexBeside(float x, int lines)
    {
        if (label == null) return 0;
        var caret = label.GetCaretRect(editor.Caret);
        return label.GetCaretIndexAt(new Vector2(x, caret.Center.Y + lines * caret.Height));
    }

    int IndexAt(PointerEvent e) => label?.GetCaretIndexAt(e.PositionOn(label.Node)) ?? 0;
}
