using SkiaSharp;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public sealed class PortraitTests : GameTest
{
    /// <summary>Painting a world takes time, and the store shows dozens of them.</summary>
    [Fact]
    public void A_placeholder_is_shown_while_a_portrait_is_painted()
    {
        var portrait = Pictures.PortraitOf("Mars").Texture!;
        var unlit = portrait.GetPixels();
        Assert.InRange(unlit[unlit.Length / 2 + portrait.Width / 2].Red, 1, 60); // a dim placeholder is there at once
        Until(static () => Pictures.ArePortraitsFinished);
        Assert.NotEqual(unlit, portrait.GetPixels());
    }

    [Fact]
    public void A_portrait_is_painted_once_and_cached()
    {
        Pictures.PortraitOf("Mars");
        Until(static () => Pictures.ArePortraitsFinished);
        BackgroundTasks.Finish();
        var file = Assert.Single(Directory.GetFiles(TextureFiles.Folder, "*Portrait*"));
        File.WriteAllBytes(file, Texture.Draw(192, 192, static canvas => canvas.Clear(SKColors.Red)).ToPng());
        GameScenes.AddAll();
        var portrait = Pictures.PortraitOf("Mars").Texture!;
        Until(static () => Pictures.ArePortraitsFinished);
        Assert.Equal(SKColors.Red, portrait[96, 96]);
    }
}
