using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// Creates controls in the style of the game: dark glass with thin, light-blue lines that light up under the mouse. Each method
/// creates a new view, and leaves its position and size to the caller.
/// </summary>
public static class GlassTheme
{
    public const float Inset = 10;

    /// <summary>The color of lines, text, and highlights.</summary>
    public static readonly Color LineColor = Color.FromBytes(129, 205, 255);

    static readonly Tints lights = new()
    {
        Normal = Color.Clear,
        Highlighted = LineColor.WithAlpha(0.55f),
        Pressed = LineColor,
        Selected = LineColor.WithAlpha(0.75f),
        Disabled = Color.Clear,
    };

    static readonly Sprite
        pane = Sliced(24, canvas => Pane(canvas, 24, 0.85f)),
        sheet = Sliced(24, canvas => Pane(canvas, 24, 1)),
        box = Sliced(18, canvas => Pane(canvas, 18, 0.85f)),
        light = Sliced(24, canvas => Light(canvas, fill: 0.18f)),
        outline = Sliced(24, canvas => Light(canvas, fill: 0.04f)),
        knob = new(24, 24, Knob),
        halo = new(24, 24, Halo),
        tick = new(18, 18, canvas => Stroke(canvas, "M4.5 9.5 L7.8 12.8 L13.5 5.8", 1.8f)),
        chevron = new(12, 12, canvas => Stroke(canvas, "M2.5 4.5 L6 8 L9.5 4.5", 1.2f));

    public static Button Button(Node parent, string text)
    {
        var view = Panel("Button", parent);
        Label(view, text).Alignment = Alignment.MiddleCenter;
        return Lit(view.Add<Button>(), view, light);
    }

    public static Toggle Toggle(Node parent, string text)
    {
        var view = Node.View("Toggle", parent);
        view.Add<Image>().Color = Color.Clear;
        var frame = Picture("Box", view, box).Node;
        Place(frame, new Vector2(0, 0.5f), 18, 18);
        var mark = Picture("Mark", frame, tick);
        mark.Color = LineColor;
        var label = Label(view, text);
        label.Alignment = Alignment.MiddleLeft;
        label.Node.Box.OffsetMin = new Vector2(18 + Inset, 0);
        var toggle = Lit(view.Add<Toggle>(), frame, light);
        toggle.Mark = mark;
        return toggle;
    }

    public static Slider Slider(Node parent)
    {
        const float thickness = 3, size = 18, radius = 6.4f;
        var view = Node.View("Slider", parent);
        view.Add<Image>().Color = Color.Clear;
        var area = Node.View("Area", view);
        Stretch(area, size);
        Widen(area, -size / 2, -size / 2);
        var track = Bar("Track", area, thickness);
        track.Color = LineColor.WithAlpha(0.25f);
        Widen(track.Node, radius, radius);
        var fill = Bar("Fill", area, thickness);
        fill.Color = LineColor;
        Widen(fill.Node, radius, 1 - radius); // ends at the edge of the handle
        var handle = Picture("Handle", area, knob);
        Place(handle.Node, new Vector2(0, 0.5f), size, size);
        handle.Node.Box.Pivot = new Vector2(0.5f);
        var slider = Lit(view.Add<Slider>(), handle.Node, halo);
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
        hint.Color = LineColor.WithAlpha(0.45f);
        var text = Label(window, "");
        text.Color = Color.White;
        hint.Alignment = text.Alignment = Alignment.MiddleLeft;
        var field = Lit(view.Add<InputField>(), view, outline);
        field.Label = text;
        field.Placeholder = hint;
        return field;
    }

    public static Dropdown Dropdown(Node parent, params IReadOnlyList<string> options)
    {
        var view = Panel("Dropdown", parent);
        var caption = Label(view, "");
        caption.Alignment = Alignment.MiddleLeft;
        caption.Node.Box.OffsetMin = new Vector2(Inset, 0);
        caption.Node.Box.OffsetMax = new Vector2(-Inset - 16, 0);
        var arrow = Picture("Arrow", view, chevron);
        arrow.Color = LineColor;
        Place(arrow.Node, new Vector2(1, 0.5f), 12, 12);
        arrow.Node.Box.Position = new Vector2(-Inset, 0);
        var dropdown = Lit(view.Add<Dropdown>(), view, light);
        dropdown.Caption = caption;
        dropdown.Options = options;
        return dropdown;
    }

    /// <summary>
    /// Creates a panel for other views. An opaque panel makes text easier to read, because nothing behind it shows through.
    /// </summary>
    public static Node Panel(string name, Node parent, bool isOpaque = false)
    {
        var view = Node.View(name, parent);
        var image = view.Add<Image>();
        image.Sprite = isOpaque ? sheet : pane;
        image.Style = ImageStyle.Sliced;
        return view;
    }

    /// <summary>Creates a label that fills its parent.</summary>
    public static Label Label(Node parent, string text)
    {
        var view = Node.View("Text", parent);
        view.Box.Fill();
        var label = view.Add<Label>();
        label.Font = "Montserrat-Regular";
        label.Color = LineColor;
        label.Text = text;
        label.IsHitTestVisible = false;
        return label;
    }

    /// <summary>
    /// Adds an overlay to <paramref name="part"/> that lights up while the control is highlighted, pressed, or selected. While
    /// the control is disabled, the whole control is dimmed.
    /// </summary>
    static T Lit<T>(T control, Node part, Sprite shape) where T : Control
    {
        var image = Picture("Light", part, shape);
        if (shape.Borders != default)
            image.Style = ImageStyle.Sliced;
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
        image.IsHitTestVisible = false;
        return image;
    }

    static Image Bar(string name, Node parent, float thickness)
    {
        var image = Picture(name, parent, null);
        image.CornerRadius = thickness / 2;
        Stretch(image.Node, thickness);
        return image;
    }

    static void Place(Node view, Vector2 anchor, float width, float height)
    {
        view.Box.AnchorMin = view.Box.AnchorMax = view.Box.Pivot = anchor;
        view.Box.Position = Vector2.Zero;
        view.Box.SizeDelta = new Vector2(width, height);
    }

    /// <summary>Makes a view as wide as its parent, and centers it vertically.</summary>
    static void Stretch(Node view, float height)
    {
        view.Box.AnchorMin = new Vector2(0, 0.5f);
        view.Box.AnchorMax = new Vector2(1, 0.5f);
        view.Box.Position = Vector2.Zero;
        view.Box.SizeDelta = new Vector2(0, height);
    }

    static void Widen(Node view, float left, float right)
    {
        view.Box.OffsetMin -= new Vector2(left, 0);
        view.Box.OffsetMax += new Vector2(right, 0);
    }

    static Sprite Sliced(float size, Action<SKCanvas> draw) => new(size, size, draw) { Borders = 8 };

    static void Pane(SKCanvas canvas, float size, float opacity)
    {
        using var paint = new SKPaint { IsAntialias = true, ColorF = Color.White.WithAlpha(opacity) };
        using var glass = SKShader.CreateLinearGradient(new(0, 0), new(0, size), [new(24, 44, 66), new(9, 16, 27)],
            SKShaderTileMode.Clamp);
        paint.Shader = glass;
        canvas.DrawRoundRect(Edge(size), 4, 4, paint);
        paint.Shader = null;
        SetLine(paint, LineColor.WithAlpha(0.55f), 0.6f);
        canvas.DrawRoundRect(Edge(size), 4, 4, paint);
    }

    /// <summary>Draws a highlight in white. Its tint determines the actual color and brightness.</summary>
    static void Light(SKCanvas canvas, float fill)
    {
        using var paint = new SKPaint { IsAntialias = true, ColorF = Color.White.WithAlpha(fill) };
        canvas.DrawRoundRect(Edge(24), 4, 4, paint);
        SetLine(paint, Color.White, 0.9f);
        canvas.DrawRoundRect(Edge(24), 4, 4, paint);
    }

    static void Knob(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = new(20, 38, 58) };
        canvas.DrawCircle(12, 12, 8.5f, paint);
        SetLine(paint, LineColor, 1.4f);
        canvas.DrawCircle(12, 12, 8.5f, paint);
    }

    static void Halo(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, ColorF = Color.White.WithAlpha(0.25f) };
        canvas.DrawCircle(12, 12, 12, paint);
        paint.ColorF = Color.White;
        canvas.DrawCircle(12, 12, 4, paint);
    }

    static SKRect Edge(float size) => new(0.5f, 0.5f, size - 0.5f, size - 0.5f);

    static void Stroke(SKCanvas canvas, string path, float width)
    {
        using var line = SKPath.ParseSvgPathData(path);
        using var paint = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        SetLine(paint, Color.White, width);
        canvas.DrawPath(line, paint);
    }

    static void SetLine(SKPaint paint, Color color, float width)
    {
        paint.Style = SKPaintStyle.Stroke;
        paint.ColorF = color;
        paint.StrokeWidth = width;
    }
}
