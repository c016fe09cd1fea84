using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>Specifies how an image fills its view with its sprite.</summary>
public enum ImageStyle
{
    /// <summary>The sprite is stretched to the size of the view.</summary>
    Simple,

    /// <summary>The sprite is stretched, but its <see cref="Sprite.Borders"/> keep their width.</summary>
    Sliced,

    /// <summary>The sprite is repeated at its own size, starting in the upper-left corner.</summary>
    Tiled,

    /// <summary>
    /// The sprite is stretched, but only a part of it is visible: see <see cref="Image.FillAmount"/> and
    /// <see cref="Image.FillDirection"/>.
    /// </summary>
    Filled,
}

/// <summary>The direction in which a filled image grows: along a line, or around its center, starting at the top.</summary>
public enum FillDirection { Right, Left, Up, Down, Clockwise, Counterclockwise }

/// <summary>Shows a sprite, tinted with the color of the image. Without a sprite, shows a rectangle in that color.</summary>
public partial class Image : Graphic, IMeasurable
{
    Sprite? sprite;

    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            if (sprite == value) return;

            sprite = value;
            Node.InvalidateLayout();
        }
    }

    /// <summary>
    /// A sprite that is drawn instead of <see cref="Sprite"/>, such as that of a pressed button. Null to draw
    /// <see cref="Sprite"/>.
    /// </summary>
    public Sprite? StateSprite { get; set; }

    /// <summary>The sprite that is currently drawn.</summary>
    protected internal Sprite? ShownSprite => StateSprite ?? sprite;

    public ImageStyle Style { get; set; }
    public FillDirection FillDirection { get; set; }

    /// <summary>The visible part of a filled image, from 0 (nothing) to 1 (all).</summary>
    public float FillAmount { get; set; } = 1;

    /// <summary>Whether the sprite keeps its aspect ratio. If so, it is centered in the view, and as large as possible.</summary>
    public bool KeepsAspect { get; set; }

    /// <summary>The radii of the image's rounded corners.</summary>
    public CornerRadius CornerRadius { get; set; }

    /// <summary>
    /// The minimum opacity at which the sprite receives touches, from 0 to 1. Touches on more transparent parts pass through.
    /// </summary>
    public float AlphaThreshold { get; set; }

    /// <summary>The material that is drawn instead of the sprite, or null to draw the sprite.</summary>
    public Material? Material
    {
        get;
        set
        {
            if (value != field)
                field?.ReleaseResources();
            field = value;
        }
    }

    public float PreferredWidth => sprite?.Size.X ?? -1;
    public float PreferredHeight => sprite?.Size.Y ?? -1;

    internal override bool StaysInBounds => true;

    protected override void OnDestroy() => Material?.ReleaseResources();

    public override bool IsHit(Vector2 point) => AlphaThreshold <= 0 || AlphaAt(point) >= AlphaThreshold;

    /// <summary>
    /// Returns the opacity of the sprite at a point, regardless of the image's color. The point is measured from the lower-left
    /// corner of the view.
    /// </summary>
    public float AlphaAt(Vector2 point)
    {
        if (ShownSprite is not { } shown) return 1;

        var viewSize = Node.Box.Size;
        var area = GetSpriteArea(viewSize);
        var x = (point.X - area.Left) / area.Width;
        var y = (viewSize.Y - point.Y - area.Top) / area.Height;
        return shown.AlphaAt(new Vector2(x, y));
    }

    /// <summary>
    /// Returns the area that the sprite covers in a view of a given size. The area is measured from the upper-left corner, with y
    /// pointing down.
    /// </summary>
    internal SKRect GetSpriteArea(Vector2 size)
    {
        var wholeView = new SKRect(0, 0, size.X, size.Y);
        if (!KeepsAspect || ShownSprite is not { } shown) return wholeView;
        return wholeView.AspectFit(new SKSize(shown.Size.X, shown.Size.Y));
    }
}
