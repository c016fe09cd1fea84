using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

public partial class InputField
{
    const double BlinkTime = 1.06;

    static readonly Color selectionColor = Color.FromBytes(129, 205, 255, 90);

    CaretView? caret;
    (string Text, int Caret) composition = ("", 0);
    Vector2 scroll;
    Rect caretOnScreen;

    protected override void OnFrame()
    {
        if (!HasFocus || composition == Input.Composition) return;
        composition = Input.Composition;
        if (composition.Text != "") Change(static editor => editor.DeleteTo(editor.Caret)); // it takes the place of what was selected
        Show();
    }

    protected override void OnLateFrame()
    {
        if (!label.Exists()) return;
        ScrollTo(HasFocus ? Reveal(label.CaretAt(ShownCaret)) : Vector2.Zero);
        if (!HasFocus) return;
        var place = ToScreen(label.Node, label.CaretAt(ShownCaret));
        if (place == caretOnScreen) return;
        caretOnScreen = place;
        Device.Platform.BeginTextInput(place);
    }

    int ShownCaret => editor.Caret + composition.Caret;

    void Show()
    {
        if (!HasFocus) composition = ("", 0);
        if (label.Exists()) label.Text = Text.Insert(editor.Caret, composition.Text);
        if (placeholder.Exists()) placeholder.Enabled = Text == "" && composition.Text == "";
        ShowCaret();
    }

    /// <summary>The caret can be seen at once wherever it goes.</summary>
    void ShowCaret()
    {
        if (caret == null && HasFocus && label.Exists())
        {
            var view = Node.View("Caret", label.Node);
            view.Box.Fill();
            caret = view.Add<CaretView>();
            caret.TakesTouches = false;
            caret.Field = this;
            // A text that scrolls must not run out of the field.
            label.Node.Parent!.GetOrAdd<ClipRect>();
        }
        if (caret != null) caret.Since = Time.SinceStart;
    }

    /// <summary>How far the text has to be moved so that the caret is in view and no room is left unused.</summary>
    Vector2 Reveal(Rect caret)
    {
        var (size, first, last) = (label!.Node.Box.Size, label.CaretAt(0), label.CaretAt(label.Text.Length));
        return IsMultiLine
            ? new Vector2(0, Along(scroll.Y, last.Y, first.Top, caret.Y, caret.Top, size.Y))
            : new Vector2(Along(scroll.X, first.X, last.Right, caret.X, caret.Right, size.X), 0);

        static float Along(float scroll, float textFrom, float textTo, float caretFrom, float caretTo, float window)
        {
            if (textTo - textFrom <= window) return 0;
            scroll = Math.Max(Math.Min(scroll, window - caretTo), -caretFrom);
            return Math.Clamp(scroll, window - textTo, -textFrom);
        }
    }

    void ScrollTo(Vector2 wanted)
    {
        if (wanted == scroll) return;
        label!.Node.Box.Position += wanted - scroll;
        scroll = wanted;
    }

    static Rect ToScreen(Node view, Rect rect)
    {
        var corner = new Vector2(view.Box.Rect.X, view.Box.Rect.Y);
        var a = Vector3.Transform(new(corner.X + rect.X, corner.Y + rect.Y, 0), view.ToWorld);
        var b = Vector3.Transform(new(corner.X + rect.Right, corner.Y + rect.Top, 0), view.ToWorld);
        return new(a.X, a.Y, b.X - a.X, b.Y - a.Y);
    }

    /// <summary>Draws the blinking caret, what is selected, and a line under what an input method is composing.</summary>
    sealed class CaretView : Graphic
    {
        static readonly SKPaint paint = new();
        readonly List<Rect> selection = [];

        public InputField Field { get; set; } = null!;
        public double Since { get; set; }

        public override void Paint(SKCanvas canvas, Vector2 size, float opacity)
        {
            if (!Field.HasFocus) return;
            var (label, editor, composed) = (Field.label!, Field.editor, Field.composition.Text.Length);
            paint.ColorF = selectionColor.WithAlpha(selectionColor.A * opacity);
            if (composed > 0)
            {
                label.GetSelection(editor.Caret, editor.Caret + composed, selection);
                foreach (var line in selection) canvas.DrawRect(line.X, size.Y - line.Y, line.Width, 1, paint);
            }
            else if (editor.From < editor.To)
            {
                label.GetSelection(editor.From, editor.To, selection);
                foreach (var line in selection) canvas.DrawRect(line.X, size.Y - line.Top, line.Width, line.Height, paint);
            }
            if ((Time.SinceStart - Since) % BlinkTime > BlinkTime / 2) return;
            var caret = label.CaretAt(Field.ShownCaret);
            paint.ColorF = label.Color.WithAlpha(label.Color.A * opacity);
            canvas.DrawRect(caret.X, size.Y - caret.Top, caret.Width, caret.Height, paint);
        }
    }
}
