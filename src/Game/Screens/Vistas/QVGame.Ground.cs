using System.Collections;
using SkiaSharp;

namespace Verdanova.Game;

// What somebody sees who stands on this world.
public sealed partial class QVGame
{
    const string GroundSpriteName = nameof(GroundSpriteName);

    internal partial string PictureOfGround()
    {
        Assets.Add(GroundSpriteName, PaintGround);
        return GroundSpriteName;
    }

    /// <summary>The sky is the one that the world has from the hub.</summary>
    internal Scenery WithCurrentSky(Scenery scenery)
    {
        var (brightness, tint) = GameViewController.GetSunlight(planetName);
        scenery = scenery.WithSunlight(brightness, tint);
        return GameViewController.GetGiantInSky(planetName) is var (giant, size)
            ? scenery with { Giant = Assets.Get<Texture>("Planet_Background_" + giant), GiantSize = 20 * size }
            : scenery;
    }

    /// <summary>The middle of the view. It appears as soon as it is painted.</summary>
    Sprite PaintGround()
    {
        const int Side = 400;
        var town = cities.Count == 0 ? 0 : canSupportFauna() ? 3 : 2;
        var scenery = WithCurrentSky(Scenery.Of(this, town));
        // The first plants are there to be seen, and the last ones are going.
        scenery = scenery with { Green = canSupportFlora() && HasPlantSpecies ? MathF.Max(scenery.Green, 0.35f) : 0 };
        Texture? picture = null;
        var sprite = new Sprite(Side, Side, canvas =>
        {
            if (picture != null) canvas.DrawImage(picture.Image, 0, 0, new SKSamplingOptions(SKFilterMode.Linear));
        });
        GlobalCoroutines.Start(Paint());
        return sprite;

        IEnumerator Paint()
        {
            var painting = BackgroundTasks.Run(() => Cut(VistaPainter.Paint(scenery, Side)));
            yield return painting;
            picture = painting.Result;
            sprite.Invalidate();
        }

        static Texture Cut(VistaPicture vista) => Texture.Draw(Side, Side, canvas =>
        {
            canvas.Translate((Side - vista.Land.Width) / 2f, (Side - vista.Land.Height) / 2f);
            foreach (var layer in new[] { vista.Sky, vista.Clouds, vista.Land }) canvas.DrawImage(layer.Image, 0, 0, SKSamplingOptions.Default);
        });
    }
}
