using SkiaSharp;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class ColorTests : GameTest
{
    [Fact]
    public void Colors_have_shades_and_names()
    {
        var white = new Color(1, 1, 1, 0.5f);
        Assert.Equal(new(0.75f, 0.75f, 0.75f, 0.5f), white.darkerColor());
        Assert.Equal(new(1.33f, 1.33f, 1.33f, 0.5f), white.lighterColor());
        Assert.Equal(new(0.333f, 0.333f, 0.333f), white.darkGray());
        Assert.Equal(new(0.5f, 0.5f, 0.5f), "Grey".ToColor());
        Assert.Throws<KeyNotFoundException>(() => "mauve".ToColor());
    }

    [Fact]
    public void Only_opaque_pixels_are_overlaid()
    {
        var below = new Texture(2, 1);
        var above = new Texture(2, 1);
        below.SetPixels([new(10, 20, 30), new(10, 20, 30)]);
        above.SetPixels([new(200, 0, 0, 127), new(200, 0, 0, 130)]);
        var combined = new Sprite(below).Overlay(new Sprite(above));
        Assert.Equal([new SKColor(10, 20, 30), new SKColor(200, 0, 0, 130)], combined.Texture!.GetPixels());
        Assert.Equal([3, 2],
            ((Sprite[])[new(3, 2, _ => { })]).SelectMany(s => new[] { s.ToTexture().Width, s.ToTexture().Height }));
    }
}
