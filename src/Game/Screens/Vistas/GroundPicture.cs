using System.Collections;
using SkiaSharp;

namespace Verdanova.Game;

/// <summary>Paints pictures of the view from the ground of a world.</summary>
static class GroundPicture
{
    const string GroundSpriteName = nameof(GroundSpriteName);

    /// <summary>Returns the name of a picture that is painted when it is first shown.</summary>
    public static string Add(QVGame world)
    {
        Assets.Add(GroundSpriteName, () => PaintGround(world));
        return GroundSpriteName;
    }

    /// <summary>Returns a scenery with the same sunlight and the same giant planet in the sky as in the hub.</summary>
    public static Scenery WithCurrentSky(this QVGame world, Scenery scenery)
    {
        var (brightness, tint) = GameViewController.GetSunlight(world.planetName);
        scenery = scenery.WithSunlight(brightness, tint);
        if (GameViewController.GetGiantInSky(world.planetName) is not var (giant, size)) return scenery;
        return scenery with { Giant = Assets.Get<Texture>("Planet_Background_" + giant), GiantSize = 20 * size };
    }

    /// <summary>Returns the value of <see cref="Scenery.Town"/>. People only build a city where they can live outside.</summary>
    static int GetTown(QVGame world)
    {
        if (world.cities.Count == 0) return 0;
        return world.canSupportFauna() ? 3 : 2;
    }

    /// <summary>Returns a sprite of the middle of the view. It is empty until a background task has painted the view.</summary>
    static Sprite PaintGround(QVGame world)
    {
        const int Side = 400;
        var scenery = world.WithCurrentSky(Scenery.Of(world, GetTown(world)));
        // The first plants must be visible, and none may be left if they can no longer survive.
        var hasPlants = world.canSupportFlora() && world.HasPlantSpecies;
        scenery = scenery with { Green = hasPlants ? MathF.Max(scenery.Green, 0.35f) : 0 };

        Texture? picture = null;
        var sprite = new Sprite(Side, Side, canvas =>
        {
            if (picture != null)
                canvas.DrawImage(picture.Image, 0, 0, new SKSamplingOptions(SKFilterMode.Linear));
        });

        GlobalCoroutines.Start(Paint());
        return sprite;

        IEnumerator Paint()
        {
            var painting = BackgroundTasks.Run(() => CropToCenter(VistaPainter.Paint(scenery, Side)));
            yield return painting;
            picture = painting.Result;
            sprite.Invalidate();
        }

        static Texture CropToCenter(VistaPicture vista) => Texture.Draw(Side, Side, canvas =>
        {
            canvas.Translate((Side - vista.Land.Width) / 2f, (Side - vista.Land.Height) / 2f);
            foreach (var layer in new[] { vista.Sky, vista.Clouds, vista.Land })
                canvas.DrawImage(layer.Image, 0, 0, SKSamplingOptions.Default);
        });
    }
}
