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

    const float PaneSize = 24, CheckboxSize = 18, CornerRadius = 4, HandlePictureSize = 24;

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
        glassPane = CreateSlicedSprite(PaneSize, canvas => DrawPane(canvas, PaneSize, opacity: 0.85f)),
        opaquePane = CreateSlicedSprite(PaneSize, canvas => DrawPane(canvas, PaneSize, opacity: 1)),
        checkbox = CreateSlicedSprite(CheckboxSize, canvas => DrawPane(canvas, CheckboxSize, opacity: 0.85f)),
        highlight = CreateSlicedSprite(PaneSize, canvas => DrawHighlight(canvas, fill: 0.18f)),
        faintHighlight = CreateSlicedSprite(PaneSize, canvas => DrawHighlight(canvas, fill: 0.04f)),
        sliderHandle = new(HandlePictureSize, HandlePictureSize, DrawSliderHandle),
        sliderHandleHighlight = new(HandlePictureSize, HandlePictureSize, DrawSliderHandleHighlight),
        checkMark = new(CheckboxSize, CheckboxSize, canvas => DrawStroke(canvas, "M4.5 9.5 L7.8 12.8 L13.5 5.8", 1.8f)),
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

        var box = AddImage("Box", view, checkbox).Node;
        AnchorAt(box, new Vector2(0, 0.5f), CheckboxSize, CheckboxSize);
        var mark = AddImage("Mark", box, checkMark);
        mark.Color = LineColor;

        var label = AddLabel(view, text);
        label.Alignment = Alignment.MiddleLeft;
        label.Node.Box.OffsetMin = new Vector2(CheckboxSize + Inset, 0);

        var toggle = AddHighlight(view.Add<Toggle>(), box, highlight);
        toggle.Mark = mark;
        return toggle;
    }

    public static Slider AddSlider(Node parent)
    {
        const float TrackThickness = 3;
        const float HandleSize = 18; // the size of its picture
        const float HandleRadius = 6.4f; // the visible part
        var view = Node.View("Slider", parent);
        view.Add<Image>().Color = Color.Clear;

        // The center of the handle moves from the left to the right edge of this area.
        var area = Node.View("Area", view);
        StretchHorizontally(area, HandleSize);
        Widen(area, -HandleSize / 2, -HandleSize / 2);

        var track = AddBar("Track", area, TrackThickness);
        track.Color = LineColor.WithAlpha(0.25f);
        Widen(track.Node, HandleRadius, HandleRadius);
        var fill = AddBar("Fill", area, TrackThickness);
        fill.Color = LineColor;
        Widen(fill.Node, HandleRadius, 1 - HandleRadius); // ends at the edge of the handle

        var handle = AddImage("Handle", area, sliderHandle);
        AnchorAt(handle.Node, new Vector2(0, 0.5f), HandleSize, HandleSize);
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
        textArea.Box.OffsetMax = new Vector2(-Inset, -4);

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
        const float ArrowSize = 12, ArrowGap = 4;
        var view = AddPanel("Dropdown", parent);

        var caption = AddLabel(view, "");
        caption.Alignment = Alignment.MiddleLeft;
        caption.Node.Box.OffsetMin = new Vector2(Inset, 0);
        caption.Node.Box.OffsetMax = new Vector2(-Inset - ArrowSize - ArrowGap, 0);

        var arrow = AddImage("Arrow", view, chevron);
        arrow.Color = LineColor;
        AnchorAt(arrow.Node, new Vector2(1, 0.5f), ArrowSize, ArrowSize);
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

    /// <summary>Sets the size of a view, and attaches it to a point of its parent, such as the middle of the left edge.</summary>
    /// <param name="anchor">The point, as a fraction of the parent's size. The same point of the view is placed there.</param>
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

    /// <summary>Moves the left and right edges of a view outward.</summary>
    static void Widen(Node view, float left, float right)
    {
        view.Box.OffsetMin -= new Vector2(left, 0);
        view.Box.OffsetMax += new Vector2(right, 0);
    }

    static Sprite CreateSlicedSprite(float size, Action<SKCanvas> draw) => new(size, size, draw) { Borders = 8 };

    static void DrawPane(SKCanvas canvas, float size, float opacity)
    {
        using var paint = new SKPaint { IsAntialias = true, ColorF = Color.White.WithAlpha(opacity) };
        SKColor[] glassColors = [new(24, 44, 66), new(9, 16, 27)]; // from top to bottom
        using var glass = SKShader.CreateLinearGradient(new(0, 0), new(0, size), glassColors, SKShaderTileMode.Clamp);
        paint.Shader = glass;
        canvas.DrawRoundRect(GetOutline(size), CornerRadius, CornerRadius, paint);

        paint.Shader = null;
        SetLine(paint, LineColor.WithAlpha(0.55f), 0.6f);
        canvas.DrawRoundRect(GetOutline(size), CornerRadius, CornerRadius, paint);
    }

    /// <summary>Draws a highlight in white. Its tint determines the actual color and brightness.</summary>
    static void DrawHighlight(SKCanvas canvas, float fill)
    {
        using var paint = new SKPaint { IsAntialias = true, ColorF = Color.White.WithAlpha(fill) };
        canvas.DrawRoundRect(GetOutline(PaneSize), CornerRadius, CornerRadius, paint);
        SetLine(paint, Color.White, 0.9f);
        canvas.DrawRoundRect(GetOutline(PaneSize), CornerRadius, CornerRadius, paint);
    }

    static void DrawSliderHandle(SKCanvas canvas)
    {
        const float Center = HandlePictureSize / 2, Radius = 8.5f;
        using var paint = new SKPaint { IsAntialias = true, Color = new(20, 38, 58) };
        canvas.DrawCircle(Center, Center, Radius, paint);
        SetLine(paint, LineColor, 1.4f);
        canvas.DrawCircle(Center, Center, Radius, paint);
    }

    /// <summary>Draws a faint glow around the handle, and a bright dot in its middle.</summary>
    static void DrawSliderHandleHighlight(SKCanvas canvas)
    {
        const float Center = HandlePictureSize / 2, GlowRadius = 12, DotRadius = 4;
        using var paint = new SKPaint { IsAntialias = true, ColorF = Color.White.WithAlpha(0.25f) };
        canvas.DrawCircle(Center, Center, GlowRadius, paint);
        paint.ColorF = Color.White;
        canvas.DrawCircle(Center, Center, DotRadius, paint);
    }

    /// <summary>Returns the outline of a pane, half a unit inside the picture, so that the line isn't cut off.</summary>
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
