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

    static readonly Tints highlightTints = new()
    {
        Normal = Color.Clear,
        Highlighted = LineColor.WithAlpha(0.55f),
        Pressed = LineColor,
        Selected = LineColor.WithAlpha(0.75f),
        Disabled = Color.Clear,
    };

    static readonly Sprite
        glassPane = CreateSlicedSprite(24, canvas => DrawPane(canvas, 24, 0.85f)),
        opaquePane = CreateSlicedSprite(24, canvas => DrawPane(canvas, 24, 1)),
        checkbox = CreateSlicedSprite(18, canvas => DrawPane(canvas, 18, 0.85f)),
        highlight = CreateSlicedSprite(24, canvas => DrawHighlight(canvas, fill: 0.18f)),
        faintHighlight = CreateSlicedSprite(24, canvas => DrawHighlight(canvas, fill: 0.04f)),
        sliderHandle = new(24, 24, DrawSliderHandle),
        sliderHandleHighlight = new(24, 24, DrawSliderHandleHighlight),
        checkMark = new(18, 18, canvas => DrawStroke(canvas, "M4.5 9.5 L7.8 12.8 L13.5 5.8", 1.8f)),
        chevron = new(12, 12, canvas => DrawStroke(canvas, "M2.5 4.5 L6 8 L9.5 4.5", 1.2f));

    public static Button AddButton(Node parent, string text)
    {
        var view = AddPanel("Button", parent);
        AddLabel(view, text).Alignment = Alignment.MiddleCenter;
        return AddHighlight(view.Add<Button>(), view, highlight);
    }

    public static Toggle AddToggle(Node parent, string text)
    {
        var view = Node.View("Toggle", parent);
        view.Add<Image>().Color = Color.Clear;

        var frame = AddImage("Box", view, checkbox).Node;
        AnchorAt(frame, new Vector2(0, 0.5f), 18, 18);
        var mark = AddImage("Mark", frame, checkMark);
        mark.Color = LineColor;

        var label = AddLabel(view, text);
        label.Alignment = Alignment.MiddleLeft;
        label.Node.Box.OffsetMin = new Vector2(18 + Inset, 0);

        var toggle = AddHighlight(view.Add<Toggle>(), frame, highlight);
        toggle.Mark = mark;
        return toggle;
    }

    public static Slider AddSlider(Node parent)
    {
        const float trackThickness = 3;
        const float handleSize = 18;
        const float handleRadius = 6.4f;
        var view = Node.View("Slider", parent);
        view.Add<Image>().Color = Color.Clear;
        var area = Node.View("Area", view);
        StretchHorizontally(area, handleSize);
        Widen(area, -handleSize / 2, -handleSize / 2);

        var track = AddBar("Track", area, trackThickness);
        track.Color = LineColor.WithAlpha(0.25f);
        Widen(track.Node, handleRadius, handleRadius);
        var fill = AddBar("Fill", area, trackThickness);
        fill.Color = LineColor;
        Widen(fill.Node, handleRadius, 1 - handleRadius); // ends at the edge of the handle

        var handle = AddImage("Handle", area, sliderHandle);
        AnchorAt(handle.Node, new Vector2(0, 0.5f), handleSize, handleSize);
        handle.Node.Box.Pivot = new Vector2(0.5f);
        var slider = AddHighlight(view.Add<Slider>(), handle.Node, sliderHandleHighlight);
        slider.Fill = fill.Node;
        slider.Handle = handle.Node;
        return slider;
    }

    public static InputField AddInputField(Node parent, string placeholder = "")
    {
        var view = AddPanel("InputField", parent);
        var textArea = Node.View("Window", view);
        textArea.Box.Fill();
        textArea.Box.OffsetMin = new Vector2(Inset, 4);
        textArea.Box.OffsetMax = -textArea.Box.OffsetMin;

        var placeholderLabel = AddLabel(textArea, placeholder);
        placeholderLabel.Node.Name = "Placeholder";
        placeholderLabel.Color = LineColor.WithAlpha(0.45f);
        placeholderLabel.Alignment = Alignment.MiddleLeft;
        var textLabel = AddLabel(textArea, "");
        textLabel.Color = Color.White;
        textLabel.Alignment = Alignment.MiddleLeft;

        var field = AddHighlight(view.Add<InputField>(), view, faintHighlight);
        field.Label = textLabel;
        field.Placeholder = placeholderLabel;
        return field;
    }

    public static Dropdown AddDropdown(Node parent, params IReadOnlyList<string> options)
    {
        var view = AddPanel("Dropdown", parent);

        var caption = AddLabel(view, "");
        caption.Alignment = Alignment.MiddleLeft;
        caption.Node.Box.OffsetMin = new Vector2(Inset, 0);
        caption.Node.Box.OffsetMax = new Vector2(-Inset - 16, 0);

        var arrow = AddImage("Arrow", view, chevron);
        arrow.Color = LineColor;
        AnchorAt(arrow.Node, new Vector2(1, 0.5f), 12, 12);
        arrow.Node.Box.Position = new Vector2(-Inset, 0);

        var dropdown = AddHighlight(view.Add<Dropdown>(), view, highlight);
        dropdown.Caption = caption;
        dropdown.Options = options;
        return dropdown;
    }

    /// <summary>
    /// Creates a panel for other views. An opaque panel makes text easier to read, because nothing behind it shows through.
    /// </summary>
    public static Node AddPanel(string name, Node parent, bool isOpaque = false)
    {
        var view = Node.View(name, parent);
        var image = view.Add<Image>();
        image.Sprite = isOpaque ? opaquePane : glassPane;
        image.Style = ImageStyle.Sliced;
        return view;
    }

    /// <summary>Creates a label that fills its parent.</summary>
    public static Label AddLabel(Node parent, string text)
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
    static T AddHighlight<T>(T control, Node part, Sprite shape) where T : Control
    {
        var image = AddImage("Light", part, shape);
        if (shape.Borders != default)
            image.Style = ImageStyle.Sliced;
        control.Target = image;
        control.Tints = highlightTints;
        var group = control.Node.GetOrAdd<CanvasGroup>();
        control.StateChanged += state => group.Alpha = state == ControlState.Disabled ? 0.4f : 1;
        return control;
    }

    static Image AddImage(string name, Node parent, Sprite? sprite)
    {
        var view = Node.View(name, parent);
        view.Box.Fill();
        var image = view.Add<Image>();
        image.Sprite = sprite;
        image.IsHitTestVisible = false;
        return image;
    }

    static Image AddBar(string name, Node parent, float thickness)
    {
        var image = AddImage(name, parent, null);
        image.CornerRadius = thickness / 2;
        StretchHorizontally(image.Node, thickness);
        return image;
    }

    static void AnchorAt(Node view, Vector2 anchor, float width, float height)
    {
        view.Box.AnchorMin = anchor;
        view.Box.AnchorMax = anchor;
        view.Box.Pivot = anchor;
        view.Box.Position = Vector2.Zero;
        view.Box.SizeDelta = new Vector2(width, height);
    }

    /// <summary>Makes a view as wide as its parent, and centers it vertically.</summary>
    static void StretchHorizontally(Node view, float height)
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

    static Sprite CreateSlicedSprite(float size, Action<SKCanvas> draw) => new(size, size, draw) { Borders = 8 };

    static void DrawPane(SKCanvas canvas, float size, float opacity)
    {
        using var paint = new SKPaint { IsAntialias = true, ColorF = Color.White.WithAlpha(opacity) };
        using var glass = SKShader.CreateLinearGradient(new(0, 0), new(0, size), [new(24, 44, 66), new(9, 16, 27)],
            SKShaderTileMode.Clamp);
        paint.Shader = glass;
        canvas.DrawRoundRect(GetOutline(size), 4, 4, paint);
        paint.Shader = null;
        SetLine(paint, LineColor.WithAlpha(0.55f), 0.6f);
        canvas.DrawRoundRect(GetOutline(size), 4, 4, paint);
    }

    /// <summary>Draws a highlight in white. Its tint determines the actual color and brightness.</summary>
    static void DrawHighlight(SKCanvas canvas, float fill)
    {
        using var paint = new SKPaint { IsAntialias = true, ColorF = Color.White.WithAlpha(fill) };
        canvas.DrawRoundRect(GetOutline(24), 4, 4, paint);
        SetLine(paint, Color.White, 0.9f);
        canvas.DrawRoundRect(GetOutline(24), 4, 4, paint);
    }

    static void DrawSliderHandle(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = new(20, 38, 58) };
        canvas.DrawCircle(12, 12, 8.5f, paint);
        SetLine(paint, LineColor, 1.4f);
        canvas.DrawCircle(12, 12, 8.5f, paint);
    }

    static void DrawSliderHandleHighlight(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, ColorF = Color.White.WithAlpha(0.25f) };
        canvas.DrawCircle(12, 12, 12, paint);
        paint.ColorF = Color.White;
        canvas.DrawCircle(12, 12, 4, paint);
    }

    static SKRect GetOutline(float size) => new(0.5f, 0.5f, size - 0.5f, size - 0.5f);

    static void DrawStroke(SKCanvas canvas, string path, float width)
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
