using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

public partial class InputField
{
    const double BlinkTime = 1.06;

    static readonly Color selectionColor = GlassTheme.LineColor.WithAlpha(0.35f);

    CaretView? caret;
    (string Text, int Caret) composition = ("", 0);
    Vector2 scrollOffset;
    Rect lastCaretRect, lastCaretRectOnScreen;

    protected override void OnFrame()
    {
        if (!HasFocus || composition == Input.Composition) return;

        composition = Input.Composition;
        // Composed text replaces the selection.
        if (composition.Text != "")
            ApplyEdit(static editor => editor.DeleteTo(editor.Caret));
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
        ScrollTo(LimitScrollOffset(scrollOffset, caretRect == lastCaretRect ? null : caretRect));
        lastCaretRect = caretRect;
        var caretRectOnScreen = ToScreen(label.Node, caretRect);
        if (caretRectOnScreen == lastCaretRectOnScreen) return;

        lastCaretRectOnScreen = caretRectOnScreen;
        Device.Platform.BeginTextInput(caretRectOnScreen);
    }

    public bool WantsWheel(PointerEvent e) => IsMultiLine && label.Exists() && label.PreferredHeight > label.Node.Box.Height;

    public void WheelTurned(PointerEvent e)
    {
        const int linesPerNotch = 3;
        var distance = e.Wheel.Y * linesPerNotch * label!.GetCaretRect(0).Height;
        ScrollTo(LimitScrollOffset(scrollOffset - new Vector2(0, distance), visibleArea: null));
    }

    int ShownCaret => editor.Caret + composition.Caret;

    /// <summary>
    /// Returns the rectangle of the caret on the label. In an empty field, the caret is always in front of the placeholder text,
    /// even if the text is centered.
    /// </summary>
    Rect GetCaretRect(Label label)
    {
        if (label.Text != "" || placeholder is not Label { Text: not "" } hint) return label.GetCaretRect(ShownCaret);

        var area = hint.GetCaretRect(0);
        return area with { X = MathF.Max(0, area.X - 2) };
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

        if (caret != null)
            caret.BlinkStart = Time.SinceStart;
    }

    /// <summary>
    /// Returns the scroll offset closest to <paramref name="desiredOffset"/> that doesn't go past the ends of the text. If
    /// <paramref name="visibleArea"/> isn't null, the offset also makes that part of the text visible. Multi-line fields only
    /// scroll vertically, and single-line fields only scroll horizontally.
    /// </summary>
    Vector2 LimitScrollOffset(Vector2 desiredOffset, Rect? visibleArea)
    {
        var size = label!.Node.Box.Size;
        var first = label.GetCaretRect(0);
        var last = label.GetCaretRect(label.Text.Length);
        return IsMultiLine
            ? new Vector2(0, Limit(desiredOffset.Y, size.Y, last.Y, first.Top, visibleArea?.Y, visibleArea?.Top))
            : new Vector2(Limit(desiredOffset.X, size.X, first.X, last.Right, visibleArea?.X, visibleArea?.Right), 0);

        static float Limit(float offset, float visibleSize, float textStart, float textEnd, float? visibleStart,
            float? visibleEnd)
        {
            if (textEnd - textStart <= visibleSize) return 0;

            if (visibleStart != null)
                offset = Math.Max(Math.Min(offset, visibleSize - visibleEnd!.Value), -visibleStart.Value);
            return Math.Clamp(offset, visibleSize - textEnd, -textStart);
        }
    }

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
        readonly List<Rect> selection = [];

        public InputField Field { get; set; } = null!;
        public double BlinkStart { get; set; }

        public override void Paint(SKCanvas canvas, Vector2 size, float opacity)
        {
            if (!Field.HasFocus) return;

            var label = Field.label!;
            var editor = Field.editor;
            var composed = Field.composition.Text.Length;

            paint.ColorF = selectionColor.WithAlpha(selectionColor.A * opacity);
            if (composed > 0)
            {
                label.GetSelectionRects(editor.Caret, editor.Caret + composed, selection);
                foreach (var line in selection)
                    canvas.DrawRect(line.X, size.Y - line.Y, line.Width, 1, paint);
            }
            else if (editor.SelectionStart < editor.SelectionEnd)
            {
                label.GetSelectionRects(editor.SelectionStart, editor.SelectionEnd, selection);
                foreach (var line in selection)
                    canvas.DrawRect(line.X, size.Y - line.Top, line.Width, line.Height, paint);
            }

            if ((Time.SinceStart - BlinkStart) % BlinkTime > BlinkTime / 2) return;

            var caret = Field.GetCaretRect(label);
            paint.ColorF = label.Color.WithAlpha(label.Color.A * opacity);
            canvas.DrawRect(caret.X, size.Y - caret.Top, caret.Width, caret.Height, paint);
        }
    }
}
