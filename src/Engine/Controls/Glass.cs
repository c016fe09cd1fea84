using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// Controls in the house's look: dark glass and thin light-blue lines that light up under the mouse. Each call furnishes a new
/// view, which the caller places.
/// </summary>
public static class Glass
{
    public const float Inset = 10;

    /// <summary>Of lines, texts and lights.</summary>
    public static readonly Color Line = Color.FromBytes(129, 205, 255);

    static readonly Tints lights = new()
    {
        Normal = Color.Clear,
        Highlighted = Line.WithAlpha(0.55f),
        Pressed = Line,
        Selected = Line.WithAlpha(0.8f),
        Disabled = Color.Clear,
    };

    static readonly Sprite
        pane = Sliced(Pane),
        light = Sliced(Light),
        knob = new(24, 24, Knob),
        tick = new(18, 18, canvas => Stroke(canvas, "M4.5 9.5 L7.8 12.8 L13.5 5.8", 1.8f)),
        chevron = new(12, 12, canvas => Stroke(canvas, "M2.5 4.5 L6 8 L9.5 4.5", 1.2f));

    public static Button Button(Node parent, string text)
    {
        var view = Panel("Button", parent);
        Label(view, text).Alignment = TextAlignment.MiddleCenter;
        return Lit(view.Add<Button>(), view);
    }

    public static Toggle Toggle(Node parent, string text)
    {
        var view = Node.View("Toggle", parent);
        view.Add<Image>().Color = Color.Clear;
        var box = Panel("Box", view);
        Place(box, new Vector2(0, 0.5f), 18, 18);
        var mark = Picture("Mark", box, tick);
        mark.Color = Line;
        var label = Label(view, text);
        label.Alignment = TextAlignment.MiddleLeft;
        label.Node.Box.OffsetMin = new Vector2(18 + Inset, 0);
        var toggle = Lit(view.Add<Toggle>(), box);
        toggle.Mark = mark;
        return toggle;
    }

    public static Slider Slider(Node parent)
    {
        const float size = 18;
        var view = Node.View("Slider", parent);
        view.Add<Image>().Color = Color.Clear;
        var track = Panel("Track", view);
        Stretch(track, 6);
        var area = Node.View("Area", view);
        Stretch(area, size);
        area.Box.OffsetMin += new Vector2(size / 2, 0);
        area.Box.OffsetMax -= new Vector2(size / 2, 0);

        var fill = Picture("Fill", area, null);
        fill.Color = Line;
        fill.Corners = 1;
        Stretch(fill.Node, 2);
        fill.Node.Box.OffsetMin -= new Vector2(size / 2 - 2, 0);

        var handle = Picture("Handle", area, knob);
        Place(handle.Node, new Vector2(0, 0.5f), size, size);
        handle.Node.Box.Pivot = new Vector2(0.5f);
        var slider = Lit(view.Add<Slider>(), handle.Node, knob);
        slider.Fill = fill.Node;
        slider.Handle = handle.Node;
        return slider;
    }

    public static InputField InputField(Node parent, string placeholder = "")
    {
        var view = Panel("InputField", parent);
        var window = Node.View("Window", view);
        window.Box.Fill();
        window.Box.OffsetMin = new Vector2(Inset, 4);
        window.Box.OffsetMax = -window.Box.OffsetMin;
        var hint = Label(window, placeholder);
        hint.Node.Name = "Placeholder";
        hint.Color = Line.WithAlpha(0.45f);
        var text = Label(window, "");
        text.Color = Color.White;
        hint.Alignment = text.Alignment = TextAlignment.MiddleLeft;
        var field = Lit(view.Add<InputField>(), view);
        field.Label = text;
        field.Placeholder = hint;
        return field;
    }

    public static Dropdown Dropdown(Node parent, params IReadOnlyList<string> options)
    {
        var view = Panel("Dropdown", parent);
        var caption = Label(view, "");
        caption.Alignment = TextAlignment.MiddleLeft;
        caption.Node.Box.OffsetMin = new Vector2(Inset, 0);
        caption.Node.Box.OffsetMax = new Vector2(-Inset - 16, 0);
        var arrow = Picture("Arrow", view, chevron);
        arrow.Color = Line;
        Place(arrow.Node, new Vector2(1, 0.5f), 12, 12);
        arrow.Node.Box.Position = new Vector2(-Inset, 0);
        var dropdown = Lit(view.Add<Dropdown>(), view);
        dropdown.Caption = caption;
        dropdown.Options = options;
        return dropdown;
    }

    /// <summary>A pane to put things on.</summary>
    public static Node Panel(string name, Node parent)
    {
        var view = Node.View(name, parent);
        var image = view.Add<Image>();
        image.Sprite = pane;
        image.Style = ImageStyle.Sliced;
        return view;
    }

    /// <summary>A text over the whole of its parent.</summary>
    public static Label Label(Node parent, string text)
    {
        var view = Node.View("Text", parent);
        view.Box.Fill();
        var label = view.Add<Label>();
        label.Font = "Montserrat-Regular";
        label.Color = Line;
        label.Text = text;
        label.TakesTouches = false;
        return label;
    }

    /// <summary>Lays a light over a part of a control that shows its state; what cannot be used is dim.</summary>
    static T Lit<T>(T control, Node part, Sprite? shape = null) where T : Control
    {
        var image = Picture("Light", part, shape ?? light);
        if (shape == null) image.Style = ImageStyle.Sliced;
        control.Target = image;
        control.Tints = lights;
        var group = control.Node.GetOrAdd<CanvasGroup>();
        control.StateChanged += state => group.Alpha = state == ControlState.Disabled ? 0.4f : 1;
        return control;
    }

    static Image Picture(string name, Node parent, Sprite? sprite)
    {
        var view = Node.View(name, parent);
        view.Box.Fill();
        var image = view.Add<Image>();
        image.Sprite = sprite;
        image.TakesTouches = false;
        return image;
    }

    static void Place(Node view, Vector2 anchor, float width, float height)
    {
        view.Box.AnchorMin = view.Box.AnchorMax = view.Box.Pivot = anchor;
        view.Box.Position = Vector2.Zero;
        view.Box.SizeDelta = new Vector2(width, height);
    }

    /// <summary>Across the parent's width, at half of its height.</summary>
    static void Stretch(Node view, float height)
    {
        view.Box.AnchorMin = new Vector2(0, 0.5f);
        view.Box.AnchorMax = new Vector2(1, 0.5f);
        view.Box.Position = Vector2.Zero;
        view.Box.SizeDelta = new Vector2(0, height);
    }

    static Sprite Sliced(Action<SKCanvas> draw) => new(24, 24, draw) { Borders = 8 };

    static void Pane(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true };
        using (paint.Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, 24), [new(24, 44, 66, 215), new(8, 15, 26, 225)], SKShaderTileMode.Clamp))
            canvas.DrawRoundRect(0.5f, 0.5f, 23, 23, 4, 4, paint);
        paint.Shader = null;
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = 0.6f;
        paint.ColorF = Line.WithAlpha(0.55f);
        canvas.DrawRoundRect(0.5f, 0.5f, 23, 23, 4, 4, paint);
    }

    /// <summary>White: its tint says how bright and what colour.</summary>
    static void Light(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, ColorF = Color.White.WithAlpha(0.22f) };
        canvas.DrawRoundRect(0.5f, 0.5f, 23, 23, 4, 4, paint);
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = 0.9f;
        paint.ColorF = Color.White;
        canvas.DrawRoundRect(0.5f, 0.5f, 23, 23, 4, 4, paint);
    }

    static void Knob(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = new(20, 38, 58) };
        canvas.DrawCircle(12, 12, 9, paint);
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = 1.4f;
        paint.ColorF = Line;
        canvas.DrawCircle(12, 12, 9, paint);
    }

    static void Stroke(SKCanvas canvas, string path, float width)
    {
        using var line = SKPath.ParseSvgPathData(path);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Color = SKColors.White,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = width,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
        };
        canvas.DrawPath(line, paint);
    }
}
