using System.Globalization;

namespace Verdanova.Engine;

/// <summary>
/// The text of an input field, with its caret, selection, and undo history. All indices count UTF-16 code units.
/// </summary>
sealed class TextEditor
{
    enum Edit { None, Typing, Deleting }

    readonly Stack<(string Text, int Caret)> redoStates = new(), undoStates = new();

    /// <summary>The kind of the last edit. Edits of the same kind that follow each other are undone together.</summary>
    Edit lastEdit;

    public string Text { get; private set; } = "";
    public int Caret { get; private set; }

    /// <summary>
    /// The end of the selection that is opposite the caret. Equal to <see cref="Caret"/> if nothing is selected.
    /// </summary>
    public int Anchor { get; private set; }

    public int SelectionStart => Math.Min(Caret, Anchor);
    public int SelectionEnd => Math.Max(Caret, Anchor);
    public bool HasSelection => Caret != Anchor;
    public string SelectedText => Text[SelectionStart..SelectionEnd];

    /// <summary>The maximum length of the text after an insertion, or 0 for no limit.</summary>
    public int Limit { get; set; }

    public bool IsMultiLine { get; set; }
    public Func<char, bool>? Accepts { get; set; }

    /// <summary>Replaces the whole text and clears the undo history.</summary>
    public void Reset(string text)
    {
        Text = text;
        undoStates.Clear();
        redoStates.Clear();
        Select(Math.Min(Anchor, text.Length), Math.Min(Caret, text.Length));
    }

    public void Select(int anchor, int caret)
    {
        Anchor = anchor;
        Caret = caret;
        lastEdit = Edit.None;
    }

    public void MoveTo(int index, bool extend) => Select(extend ? Anchor : index, index);

    /// <summary>
    /// Replaces the selection with typed or pasted text. Leaves out characters that aren't allowed, and cuts off the new text
    /// when <see cref="Limit"/> is reached.
    /// </summary>
    public void Insert(string typed)
    {
        var cleaned = string.Concat(typed.ReplaceLineEndings(IsMultiLine ? "\n" : " ").Where(IsAllowed));
        var inserted = TrimToLimit(cleaned);
        if (inserted == "") return;

        // Letters that are typed in a row are undone together, so that each undo removes a word instead of a letter.
        var isLetter = inserted.Length == 1 && inserted != " ";
        PushUndoState(isLetter && !HasSelection ? Edit.Typing : Edit.None);
        var newCaret = SelectionStart + inserted.Length;
        Text = string.Concat(Text.AsSpan(0, SelectionStart), inserted, Text.AsSpan(SelectionEnd));
        Anchor = newCaret;
        Caret = newCaret;

        bool IsAllowed(char c) => (c == '\n' || !char.IsControl(c)) && Accepts?.Invoke(c) != false;
    }

    /// <summary>Deletes the selection. If nothing is selected, deletes the text between the caret and an index.</summary>
    public void DeleteTo(int index)
    {
        var start = HasSelection ? SelectionStart : Math.Min(index, Caret);
        var end = HasSelection ? SelectionEnd : Math.Max(index, Caret);
        if (start == end) return;

        var isSingleCharacter = !HasSelection && end - start == 1;
        PushUndoState(isSingleCharacter ? Edit.Deleting : Edit.None);
        Text = Text.Remove(start, end - start);
        Anchor = start;
        Caret = start;
    }

    public void Undo() => RestoreState(undoStates, redoStates);

    public void Redo() => RestoreState(redoStates, undoStates);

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
        while (index < Text.Length && IsWordCharacter(index))
            index++;
        while (index < Text.Length && !IsWordCharacter(index))
            index++;
        return index;
    }

    public int PreviousWord(int index)
    {
        while (index > 0 && !IsWordCharacter(index - 1))
            index--;
        while (index > 0 && IsWordCharacter(index - 1))
            index--;
        return index;
    }

    public void SelectWordAt(int index)
    {
        if (Text == "") return;

        var isWord = IsWordCharacter(Math.Min(index, Text.Length - 1));
        var start = index;
        var end = index;
        while (start > 0 && IsWordCharacter(start - 1) == isWord)
            start--;
        while (end < Text.Length && IsWordCharacter(end) == isWord)
            end++;
        Select(start, end);
    }

    bool IsWordCharacter(int index) => char.IsLetterOrDigit(Text[index]) || Text[index] == '_' || char.IsSurrogate(Text[index]);

    /// <summary>Cuts off the end of typed text if the whole text would become too long. Never cuts a character in two.</summary>
    string TrimToLimit(string typed)
    {
        if (Limit <= 0) return typed;

        var selectionLength = SelectionEnd - SelectionStart; // will be replaced
        var room = Math.Max(0, Limit - (Text.Length - selectionLength));
        if (typed.Length <= room) return typed;

        var length = 0;
        while (true)
        {
            var next = length + StringInfo.GetNextTextElementLength(typed, length);
            if (next > room) return typed[..length];
            length = next;
        }
    }

    void PushUndoState(Edit edit)
    {
        if (edit == Edit.None || edit != lastEdit)
            undoStates.Push((Text, Caret));
        redoStates.Clear();
        lastEdit = edit;
    }

    /// <summary>Restores the latest state of one stack, and stores the current state on the other one.</summary>
    void RestoreState(Stack<(string Text, int Caret)> from, Stack<(string Text, int Caret)> to)
    {
        if (!from.TryPop(out var state)) return;

        to.Push((Text, Caret));
        Text = state.Text;
        Select(state.Caret, state.Caret);
    }
}
