using SkiaSharp;

namespace Verdanova.Game;

// What somebody sees who stands on this world.
public sealed partial class QVGame
{
    const string GroundNow = nameof(GroundNow);

    internal partial string PictureOfGround()
    {
        Assets.Add(GroundNow, () => PaintGround(520));
        return GroundNow;
    }

    /// <summary>The sky is the one that the world has from the hub.</summary>
    internal Scenery UnderItsSky(Scenery scenery)
    {
        var (brightness, tint) = GameViewController.SunOver(planetName);
        scenery = scenery.Under(brightness, tint);
        return GameViewController.GiantOver(planetName) is var (giant, size)
            ? scenery with { Giant = Assets.Get<Texture>("Planet_Background_" + giant), GiantSize = 20 * size }
            : scenery;
    }

    /// <param name="side">Of the square that is cut out, in pixels.</param>
    Sprite PaintGround(int side)
    {
        var town = cities.Count == 0 ? 0 : canSupportFauna() ? 3 : 2;
        var picture = VistaPainter.Paint(UnderItsSky(Scenery.Of(this, town)), side);
        var (left, top) = ((side - picture.Land.Width) / 2f, (side - picture.Land.Height) / 2f);
        return new(Texture.Draw(side, side, canvas =>
        {
            foreach (var layer in new[] { picture.Sky, picture.Clouds, picture.Land }) canvas.DrawImage(layer.Image, left, top, SKSamplingOptions.Default);
        }));
    }
}
