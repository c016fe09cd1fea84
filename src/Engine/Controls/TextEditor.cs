using System.Globalization;

namespace Verdanova.Engine;

/// <summary>A text, the caret in it, what is selected, and the way back. Indices count the 16-bit units of the text.</summary>
sealed class TextEditor
{
    enum Edit { None, Typing, Deleting }

    readonly Stack<(string Text, int Caret)> undone = new(), done = new();
    Edit last;

    public string Text { get; private set; } = "";
    public int Caret { get; private set; }

    /// <summary>The other end of the selection; with nothing selected it is where the caret is.</summary>
    public int Anchor { get; private set; }

    public int SelectionStart => Math.Min(Caret, Anchor);
    public int SelectionEnd => Math.Max(Caret, Anchor);
    public string Selected => Text[SelectionStart..SelectionEnd];

    /// <summary>The most that the text may hold; 0 is no limit.</summary>
    public int Limit { get; set; }

    public bool IsMultiLine { get; set; }
    public Func<char, bool>? Accepts { get; set; }

    /// <summary>Begins anew with another text.</summary>
    public void Reset(string text)
    {
        Text = text;
        done.Clear();
        undone.Clear();
        Select(Math.Min(Anchor, text.Length), Math.Min(Caret, text.Length));
    }

    public void Select(int anchor, int caret)
    {
        (Anchor, Caret) = (anchor, caret);
        last = Edit.None;
    }

    public void MoveTo(int index, bool extend) => Select(extend ? Anchor : index, index);

    /// <summary>Puts a text in place of what is selected, as far as it is allowed and fits.</summary>
    public void Insert(string typed)
    {
        typed = TrimToLimit(string.Concat(typed.ReplaceLineEndings(IsMultiLine ? "\n" : " ").Where(c => (c == '\n' || !char.IsControl(c)) && Accepts?.Invoke(c) != false)));
        if (typed == "") return;
        // One step back undoes a word, not a letter.
        PushUndoState(typed.Length == 1 && typed != " " && SelectionStart == SelectionEnd ? Edit.Typing : Edit.None);
        var caret = SelectionStart + typed.Length;
        Text = string.Concat(Text.AsSpan(0, SelectionStart), typed, Text.AsSpan(SelectionEnd));
        Anchor = Caret = caret;
    }

    /// <summary>Deletes what is selected or, if nothing is, up to an index.</summary>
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

    /// <summary>The next or the last place for the caret: no character is ever entered, however many units it has.</summary>
    public int Next(int index) => index < Text.Length ? index + StringInfo.GetNextTextElementLength(Text, index) : index;

    public int Previous(int index)
    {
        var before = 0;
        for (var next = Next(0); next < index; next = Next(next)) before = next;
        return before;
    }

    public int NextWord(int index)
    {
        while (index < Text.Length && IsWord(index)) index++;
        while (index < Text.Length && !IsWord(index)) index++;
        return index;
    }

    public int PreviousWord(int index)
    {
        while (index > 0 && !IsWord(index - 1)) index--;
        while (index > 0 && IsWord(index - 1)) index--;
        return index;
    }

    public void SelectWordAt(int index)
    {
        if (Text == "") return;
        var inside = IsWord(Math.Min(index, Text.Length - 1));
        var (from, to) = (index, index);
        while (from > 0 && IsWord(from - 1) == inside) from--;
        while (to < Text.Length && IsWord(to) == inside) to++;
        Select(from, to);
    }

    bool IsWord(int index) => char.IsLetterOrDigit(Text[index]) || Text[index] == '_' || char.IsSurrogate(Text[index]);

    string TrimToLimit(string typed)
    {
        var room = Limit > 0 ? Math.Max(0, Limit - (Text.Length - (SelectionEnd - SelectionStart))) : int.MaxValue;
        if (typed.Length <= room) return typed;
        var length = 0;
        while (length + StringInfo.GetNextTextElementLength(typed, length) is var next && next <= room) length = next;
        return typed[..length];
    }

    void PushUndoState(Edit edit)
    {
        if (edit == Edit.None || edit != last) done.Push((Text, Caret));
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
