using System.Numerics;
using SkiaSharp;
using Verdanova.Engine;

namespace Verdanova.Look;

public static partial class Situations
{
    const string HexOutline = "M39 2 L76 23.5 L76 66.5 L39 88 L2 66.5 L2 23.5 Z";

    static readonly Sprite
        hexagon = new(78, 90, static canvas =>
        {
            canvas.Fill(HexOutline, new Color(0.1f, 0.2f, 0.3f, 0.85f), new Color(0.03f, 0.06f, 0.12f, 0.85f));
            canvas.Line(HexOutline, 1, GlassTheme.LineColor, glow: 3);
        }),
        star = new(24, 24,
        static canvas => canvas.Line("M12 3 L14.6 9 L21 9.6 L16.2 13.9 L17.6 20.2 L12 16.9 L6.4 20.2 L7.8 13.9 L3 9.6 L9.4 9 Z",
            1.4f, Color.White)),
        ring = new(60, 60, static canvas => canvas.Line("M30 4 A26 26 0 1 1 29.9 4", 5, Color.White)),
        steel = new(30, 30, static canvas =>
        {
            canvas.Fill("M0 0 H30 V30 H0 Z", new Color(0.35f, 0.4f, 0.46f), new Color(0.16f, 0.19f, 0.23f));
            canvas.Line("M0 0.5 H30", 1, new Color(0.62f, 0.7f, 0.78f));
        })
        { Borders = 8 },
        sky = new(180, 135, DrawStars);

    /// <summary>Shows what images and clips can do. The background consists of tiles with stars.</summary>
    public static void Pictures(HeadlessHost host)
    {
        var canvas = new Node("Canvas").Add<Canvas>().Node;
        AddImage(canvas, 0, 0, 720, 405, sky).Style = ImageStyle.Tiled;

        for (var i = 0; i < 5; i++)
            AddImage(canvas, 20 + i * 40, 24 - i * 3, 24 + i * 6, 24 + i * 6, star).Color = i % 2 == 0
                ? GlassTheme.LineColor
                : Color.White;
        for (var i = 0; i < 3; i++)
            AddImage(canvas, 20 + i * 84, 70, 78 - i * 13, 90 - i * 15, hexagon);
        for (var i = 0; i < 4; i++)
            AddFrame(AddImage(canvas, 20 + i * 61.3f, 180 + i * 0.7f, 50, 30));
        for (var i = 0; i < 3; i++)
            AddImage(canvas, 20, 230 + i * 30, 60 + i * 70, 24, steel).Style = ImageStyle.Sliced;

        for (var i = 0; i < 6; i++)
        {
            var part = AddImage(canvas, 290 + i % 3 * 70, 16 + i / 3 * 70, 60, 60, ring);
            part.Style = ImageStyle.Filled;
            part.FillDirection = (FillDirection)i;
            part.FillAmount = 0.7f;
            part.Color = GlassTheme.LineColor;
        }

        var pill = AddImage(canvas, 290, 170, 200, 15);
        pill.Color = new Color(0.1f, 0.2f, 0.3f);
        pill.CornerRadius = new CornerRadius(0, 0, 10, 10);

        var bar = AddImage(canvas, 290, 196, 200, 6);
        bar.Color = GlassTheme.LineColor;
        bar.Style = ImageStyle.Filled;
        bar.FillAmount = 0.42f;
        bar.CornerRadius = 3;

        var portrait = AddImage(canvas, 290, 220, 78, 90, hexagon);
        portrait.Node.Add<ClipShape>();
        AddImage(portrait.Node, -20, 10, 118, 118, ring).Color = new Color(1, 0.8f, 0.4f);
        var window = AddImage(canvas, 400, 220, 90, 90);
        window.Color = new Color(0, 0, 0, 0.5f);
        window.Node.Add<ClipRect>();
        AddImage(window.Node, -30, -30, 78, 90, hexagon);
        AddImage(window.Node, 50, 40, 78, 90, hexagon);

        var rotated = AddImage(canvas, 0, 0, 78, 90, hexagon).Node;
        rotated.Box.Pivot = new Vector2(0.5f);
        rotated.Box.Position = new Vector2(600, -90);
        rotated.LocalAngles = new Vector3(0, 0, 20);
    }

    /// <summary>Shows a popup in front of a blurred screen.</summary>
    public static void PicturesBehindGlass(HeadlessHost host)
    {
        Pictures(host);
        var cover = AddImage(Scenes.Find("Canvas")!, 0, 0, 720, 405);
        cover.Material = new Material("Blur");
        cover.Color = Color.Black.WithAlpha(0.6f);
        var panel = GlassTheme.AddPanel("Popup", cover.Node);
        panel.Box.PlaceFromTopLeft(172, 127, 375, 150);
        GlassTheme.AddLabel(panel, "The ice is melting").Alignment = Alignment.MiddleCenter;
    }

    static Image AddImage(Node parent, float x, float y, float width, float height, Sprite? sprite = null)
    {
        var image = Node.View("Image", parent).Add<Image>();
        image.Node.Box.PlaceFromTopLeft(x, y, width, height);
        image.Sprite = sprite;
        return image;
    }

    /// <summary>Gives a cell lines along its edges, each of them one unit wide.</summary>
    static void AddFrame(Image cell)
    {
        cell.Color = GlassTheme.LineColor.WithAlpha(0.15f);
        var width = cell.Node.Box.Width;
        var height = cell.Node.Box.Height;
        foreach (var (x, y, w, h) in new[]
        {
            (0f, 0f, width, 1f), (width - 1, 0, 1, height), (0, height - 1, width, 1), (0, 0, 1, height),
        })
            AddImage(cell.Node, x, y, w, h).Color = GlassTheme.LineColor;
    }

    static void DrawStars(SKCanvas canvas)
    {
        canvas.Clear(new SKColor(5, 8, 17));
        var random = new Random(5);
        using var light = new SKPaint { IsAntialias = true };
        for (var i = 0; i < 90; i++)
        {
            light.ColorF = Color.White.WithAlpha(random.NextSingle() * random.NextSingle());
            canvas.DrawCircle(random.NextSingle() * 178 + 1, random.NextSingle() * 133 + 1, 0.25f + random.NextSingle() * 0.5f,
                light);
        }
    }
}
