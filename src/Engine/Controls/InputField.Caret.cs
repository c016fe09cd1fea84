using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

public partial class InputField
{
    /// <summary>The time from one blink of the caret to the next, in seconds.</summary>
    const double BlinkTime = 1.06;

    static readonly Color selectionColor = GlassTheme.LineColor.WithAlpha(0.35f);

    CaretView? caret;

    /// <summary>The text that an input method is composing, and the position of the caret in it.</summary>
    (string Text, int Caret) composition = ("", 0);
    Vector2 scrollOffset;
    Rect lastCaretRect, lastCaretRectOnScreen;

    protected override void OnFrame()
    {
        if (!HasFocus || composition == Input.Composition) return;

        composition = Input.Composition;
        if (composition.Text != "")
            ApplyEdit(static editor => editor.DeleteTo(editor.Caret)); // composed text replaces the selection
        UpdateView();
    }

    protected override void OnLateFrame()
    {
        if (!label.Exists()) return;

        if (!HasFocus)
        {
            ScrollTo(IsMultiLine ? LimitScrollOffset(scrollOffset, visibleArea: null) : Vector2.Zero);
            return;
        }

        // The text only scrolls to the caret when the caret has moved. Otherwise, the player can scroll with the mouse wheel.
        var caretRect = GetCaretRect(label);
        var hasCaretMoved = caretRect != lastCaretRect;
        lastCaretRect = caretRect;
        ScrollTo(LimitScrollOffset(scrollOffset, visibleArea: hasCaretMoved ? caretRect : null));

        var caretRectOnScreen = ToScreen(label.Node, caretRect);
        if (caretRectOnScreen == lastCaretRectOnScreen) return;

        lastCaretRectOnScreen = caretRectOnScreen;
        Device.Platform.BeginTextInput(caretRectOnScreen);
    }

    public bool WantsWheel(PointerEvent e) => IsMultiLine && label.Exists() && label.PreferredHeight > label.Node.Box.Height;

    public void WheelTurned(PointerEvent e)
    {
        const int LinesPerNotch = 3;
        var lineHeight = label!.GetCaretRect(0).Height;
        var distance = e.Wheel.Y * LinesPerNotch * lineHeight;
        ScrollTo(LimitScrollOffset(scrollOffset - new Vector2(0, distance), visibleArea: null));
    }

    /// <summary>
    /// Returns the rectangle of the caret on the label. In an empty field, the caret is always in front of the placeholder text,
    /// even if the text is centered.
    /// </summary>
    Rect GetCaretRect(Label label)
    {
        if (label.Text == "" && placeholder is Label { Text: not "" } hint)
        {
            const float Gap = 2;
            var hintStart = hint.GetCaretRect(0);
            return hintStart with { X = MathF.Max(0, hintStart.X - Gap) };
        }
        return label.GetCaretRect(editor.Caret + composition.Caret);
    }

    void UpdateView()
    {
        if (!HasFocus)
            composition = ("", 0);
        if (label.Exists())
        {
            label.Text = Text.Insert(editor.Caret, composition.Text);
            label.CutsOffOverflow = !HasFocus && !IsMultiLine;
        }
        if (placeholder.Exists())
            placeholder.Enabled = Text == "" && composition.Text == "";
        ShowCaret();
    }

    /// <summary>
    /// Creates the caret if necessary, and restarts its blinking so that it is visible immediately after every movement.
    /// </summary>
    void ShowCaret()
    {
        if (!caret.Exists() && HasFocus && label.Exists())
        {
            var view = Node.View("Caret", label.Node);
            view.Box.Fill();
            caret = view.Add<CaretView>();
            caret.IsHitTestVisible = false;
            caret.Field = this;
            // Text that scrolls must not be visible outside the field.
            label.Node.Parent!.GetOrAdd<ClipRect>();
        }

        if (caret.Exists())
            caret.BlinkStart = Time.SinceStart;
    }

    /// <summary>
    /// Returns the scroll offset closest to <paramref name="desiredOffset"/> that doesn't go past the ends of the text. If
    /// <paramref name="visibleArea"/> isn't null, the offset also makes that part of the text visible. Multi-line fields only
    /// scroll vertically, and single-line fields only scroll horizontally.
    /// </summary>
    Vector2 LimitScrollOffset(Vector2 desiredOffset, Rect? visibleArea)
    {
        var fieldSize = label!.Node.Box.Size;
        var textStart = label.GetCaretRect(0);
        var textEnd = label.GetCaretRect(label.Text.Length);
        if (IsMultiLine)
        {
            Extent? visibleLines = visibleArea is { } area ? new(area.Y, area.Top) : null;
            var y = LimitScrollOffset(desiredOffset.Y, fieldSize.Y, new(textEnd.Y, textStart.Top), visibleLines); // y points up
            return new Vector2(0, y);
        }
        else
        {
            Extent? visibleLetters = visibleArea is { } area ? new(area.X, area.Right) : null;
            var x = LimitScrollOffset(desiredOffset.X, fieldSize.X, new(textStart.X, textEnd.Right), visibleLetters);
            return new Vector2(x, 0);
        }
    }

    /// <inheritdoc cref="LimitScrollOffset(Vector2, Rect?)"/>
    static float LimitScrollOffset(float offset, float fieldSize, Extent text, Extent? visiblePart)
    {
        if (text.End - text.Start <= fieldSize) return 0;

        // A point of the text appears at the sum of its position and the offset. It is visible from 0 to the size of the field.
        if (visiblePart is { } part)
        {
            offset = Math.Min(offset, fieldSize - part.End);
            offset = Math.Max(offset, -part.Start);
        }
        return Math.Clamp(offset, fieldSize - text.End, -text.Start);
    }

    /// <summary>A part of the text along one axis, in units.</summary>
    readonly record struct Extent(float Start, float End);

    void ScrollTo(Vector2 desiredOffset)
    {
        if (desiredOffset == scrollOffset) return;

        label!.Node.Box.Position += desiredOffset - scrollOffset;
        scrollOffset = desiredOffset;
    }

    static Rect ToScreen(Node view, Rect rect)
    {
        var low = view.Box.ToScreen(new(rect.X, rect.Y));
        var high = view.Box.ToScreen(new(rect.Right, rect.Top));
        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    /// <summary>Draws the blinking caret, the selection, and a line under the text that an input method is composing.</summary>
    sealed class CaretView : Graphic
    {
        static readonly SKPaint paint = new();

        /// <summary>The lines of the selected or composed text. Kept so that painting doesn't allocate memory.</summary>
        readonly List<Rect> lines = [];

        public InputField Field { get; set; } = null!;
        public double BlinkStart { get; set; }

        public override void Paint(SKCanvas canvas, Vector2 size, float opacity)
        {
            if (!Field.HasFocus) return;

            var isComposing = Field.composition.Text != "";
            if (isComposing)
                UnderlineComposedText(canvas, size, opacity);
            else
                HighlightSelection(canvas, size, opacity);

            var isCaretVisible = (Time.SinceStart - BlinkStart) % BlinkTime <= BlinkTime / 2;
            if (isCaretVisible)
                DrawCaret(canvas, size, opacity);
        }

        void UnderlineComposedText(SKCanvas canvas, Vector2 size, float opacity)
        {
            var start = Field.editor.Caret;
            Field.label!.GetSelectionRects(start, start + Field.composition.Text.Length, lines);
            paint.ColorF = selectionColor.WithAlpha(selectionColor.A * opacity);
            foreach (var line in lines)
                canvas.DrawRect(line.X, size.Y - line.Y, line.Width, 1, paint);
        }

        void HighlightSelection(SKCanvas canvas, Vector2 size, float opacity)
        {
            var editor = Field.editor;
            if (!editor.HasSelection) return;

            Field.label!.GetSelectionRects(editor.SelectionStart, editor.SelectionEnd, lines);
            paint.ColorF = selectionColor.WithAlpha(selectionColor.A * opacity);
            foreach (var line in lines)
                canvas.DrawRect(line.X, size.Y - line.Top, line.Width, line.Height, paint);
        }

        void DrawCaret(SKCanvas canvas, Vector2 size, float opacity)
        {
            var label = Field.label!;
            var caret = Field.GetCaretRect(label);
            paint.ColorF = label.Color.WithAlpha(label.Color.A * opacity);
            canvas.DrawRect(caret.X, size.Y - caret.Top, caret.Width, caret.Height, paint);
        }
    }
}
