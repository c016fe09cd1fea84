using System.Globalization;

namespace Verdanova.Engine;

/// <summary>
/// The text of an input field, with its caret, selection, and undo history. All indices count UTF-16 code units.
/// </summary>
sealed class TextEditor
{
    enum Edit { None, Typing, Deleting }

    readonly Stack<(string Text, int Caret)> undone = new(), done = new();
    Edit last;

    public string Text { get; private set; } = "";
    public int Caret { get; private set; }

    /// <summary>
    /// The end of the selection that is opposite the caret. Equal to <see cref="Caret"/> if nothing is selected.
    /// </summary>
    public int Anchor { get; private set; }

    public int SelectionStart => Math.Min(Caret, Anchor);
    public int SelectionEnd => Math.Max(Caret, Anchor);
    public string Selected => Text[SelectionStart..SelectionEnd];

    /// <summary>The maximum length of the text after an insertion, or 0 for no limit.</summary>
    public int Limit { get; set; }

    public bool IsMultiLine { get; set; }
    public Func<char, bool>? Accepts { get; set; }

    /// <summary>Replaces the whole text and clears the undo history.</summary>
    public void Reset(string text)
    {
        Text = text;
        done.Clear();
        undone.Clear();
        Select(Math.Min(Anchor, text.Length), Math.Min(Caret, text.Length));
    }

    public void Select(int anchor, int caret)
    {
        Anchor = anchor;
        Caret = caret;
        last = Edit.None;
    }

    public void MoveTo(int index, bool extend) => Select(extend ? Anchor : index, index);

    /// <summary>
    /// Replaces the selection with typed or pasted text. Leaves out characters that aren't allowed, and cuts off the new text
    /// when <see cref="Limit"/> is reached.
    /// </summary>
    public void Insert(string typed)
    {
        typed = TrimToLimit(string.Concat(typed.ReplaceLineEndings(IsMultiLine ? "\n" : " ")
            .Where(c => (c == '\n' || !char.IsControl(c)) && Accepts?.Invoke(c) != false)));
        if (typed == "") return;
        // Letters that are typed in a row are undone together, so that each undo removes a word instead of a letter.
        PushUndoState(typed.Length == 1 && typed != " " && SelectionStart == SelectionEnd ? Edit.Typing : Edit.None);
        var caret = SelectionStart + typed.Length;
        Text = string.Concat(Text.AsSpan(0, SelectionStart), typed, Text.AsSpan(SelectionEnd));
        Anchor = Caret = caret;
    }

    /// <summary>Deletes the selection. If nothing is selected, deletes the text between the caret and an index.</summary>
    public void DeleteTo(int index)
    {
        var isOne = SelectionStart == SelectionEnd;
        var (from, to) = isOne ? (Math.Min(index, Caret), Math.Max(index, Caret)) : (SelectionStart, SelectionEnd);
        if (from == to) return;
        PushUndoState(isOne && to - from == 1 ? Edit.Deleting : Edit.None);
        Text = Text.Remove(from, to - from);
        Anchor = Caret = from;
    }

    public void Undo() => Swap(done, undone);

    public void Redo() => Swap(undone, done);

    /// <summary>
    /// Returns the next caret position after an index. The caret never stops inside a character, even if the character consists
    /// of several code units.
    /// </summary>
    public int Next(int index) => index < Text.Length ? index + StringInfo.GetNextTextElementLength(Text, index) : index;

    /// <summary>Returns the last caret position before an index.</summary>
    public int Previous(int index)
    {
        var before = 0;
        for (var next = Next(0); next < index; next = Next(next))
            before = next;
        return before;
    }

    public int NextWord(int index)
    {
        while (index < Text.Length && IsWord(index))
            index++;
        while (index < Text.Length && !IsWord(index))
            index++;
        return index;
    }

    public int PreviousWord(int index)
    {
        while (index > 0 && !IsWord(index - 1))
            index--;
        while (index > 0 && IsWord(index - 1))
            index--;
        return index;
    }

    public void SelectWordAt(int index)
    {
        if (Text == "") return;
        var inside = IsWord(Math.Min(index, Text.Length - 1));
        var from = index;
        var to = index;
        while (from > 0 && IsWord(from - 1) == inside)
            from--;
        while (to < Text.Length && IsWord(to) == inside)
            to++;
        Select(from, to);
    }

    bool IsWord(int index) => char.IsLetterOrDigit(Text[index]) || Text[index] == '_' || char.IsSurrogate(Text[index]);

    string TrimToLimit(string typed)
    {
        var room = Limit > 0 ? Math.Max(0, Limit - (Text.Length - (SelectionEnd - SelectionStart))) : int.MaxValue;
        if (typed.Length <= room) return typed;
        var length = 0;
        while (length + StringInfo.GetNextTextElementLength(typed, length) is var next && next <= room)
            length = next;
        return typed[..length];
    }

    void PushUndoState(Edit edit)
    {
        if (edit == Edit.None || edit != last)
            done.Push((Text, Caret));
        undone.Clear();
        last = edit;
    }

    void Swap(Stack<(string, int)> from, Stack<(string, int)> to)
    {
        if (!from.TryPop(out var state)) return;
        to.Push((Text, Caret));
        (Text, Caret) = state;
        Select(Caret, Caret);
    }
}
