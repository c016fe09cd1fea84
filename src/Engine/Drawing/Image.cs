using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>How an image fills its view with its sprite.</summary>
public enum ImageStyle
{
    /// <summary>Stretched over the view.</summary>
    Simple,

    /// <summary>Stretched, but the sprite's <see cref="Sprite.Borders"/> keep their width.</summary>
    Sliced,

    /// <summary>Repeated from the upper left corner at the sprite's own size.</summary>
    Tiled,

    /// <summary>Shown in part: <see cref="Image.FillAmount"/> towards <see cref="Image.FillDirection"/>.</summary>
    Filled,
}

/// <summary>Where a filled image grows to: along a line, or around its middle from the top.</summary>
public enum FillDirection { Right, Left, Up, Down, Clockwise, Counterclockwise }

/// <summary>A sprite, or a plain rectangle where there is none, in the colour of the image.</summary>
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

    /// <summary>Drawn in place of <see cref="Sprite"/>, as a button's image is while it is pressed.</summary>
    public Sprite? StateSprite { get; set; }

    /// <summary>The sprite to draw.</summary>
    protected internal Sprite? ShownSprite => StateSprite ?? sprite;

    public ImageStyle Style { get; set; }
    public FillDirection FillDirection { get; set; }

    /// <summary>From 0 (nothing) to 1 (all).</summary>
    public float FillAmount { get; set; } = 1;

    /// <summary>The sprite keeps its shape, in the middle of the view.</summary>
    public bool KeepsAspect { get; set; }

    /// <summary>The radii that the corners of the view are cut off with.</summary>
    public CornerRadius CornerRadius { get; set; }

    /// <summary>Where the sprite is less opaque than this, touches go through.</summary>
    public float AlphaThreshold { get; set; }

    /// <summary>Draws the view through a shader instead.</summary>
    public Material? Material
    {
        get;
        set
        {
            if (value != field) field?.ReleaseResources();
            field = value;
        }
    }

    public float PreferredWidth => sprite?.Size.X ?? -1;
    public float PreferredHeight => sprite?.Size.Y ?? -1;

    internal override bool StaysInside => true;

    protected override void OnDestroy() => Material?.ReleaseResources();

    public override bool IsHit(Vector2 point) => AlphaThreshold <= 0 || AlphaAt(point) >= AlphaThreshold;

    /// <summary>The opacity at a point of the rectangle, from its lower left corner, whatever the colour.</summary>
    internal float AlphaAt(Vector2 point)
    {
        if (ShownSprite is not { } shown) return 1;
        var size = Node.Box.Size;
        var area = AreaOn(size);
        return shown.AlphaAt(new Vector2((point.X - area.Left) / area.Width, (size.Y - point.Y - area.Top) / area.Height));
    }

    /// <summary>The part of a view of this size that the sprite covers, y downwards from the upper left corner.</summary>
    internal SKRect AreaOn(Vector2 size)
    {
        var all = new SKRect(0, 0, size.X, size.Y);
        return KeepsAspect && ShownSprite is { } shown ? all.AspectFit(new SKSize(shown.Size.X, shown.Size.Y)) : all;
    }
}
