extern alias Icons;

using System.Collections;
using Icons::Material.Icons;
using SkiaSharp;

namespace Verdanova.Game;

// Pictures of worlds for lists and cards: icons, and pictures of several worlds.
public static partial class Pictures
{
    /// <summary>Returns the name of each bundle's picture, and the worlds that the picture shows.</summary>
    static IEnumerable<(string Picture, string[] Worlds)> BundlePictures()
    {
        var worlds = StartingWorlds.All.Where(static world => world.Bundle != QVWorldBundle.HistoricalEarths).ToList();
        yield return ("Bundle_All", [.. worlds.Take(19).Select(static world => world.Name)]);
        foreach (var bundle in StartingWorlds.All.GroupBy(static world => world.Bundle))
            yield return ($"Bundle_{bundle.Key}", [.. bundle.Select(static world => world.Name)]);
    }

    static void AddBundlePictures()
    {
        foreach (var (name, worlds) in BundlePictures())
            AddPicture(name, worlds, (canvas, portraits) => DrawBundle(canvas, worlds, portraits));

        AddPicture("Bundle_Starter", ["Pluto"], static (canvas, portraits) =>
        {
            Draw(canvas, portraits[0], x: 45, y: 36, width: 66);
            DrawCoin(canvas, Credits, 28, 66, 1.8f);
            DrawCoin(canvas, Points, 62, 66, 1.8f);
        });

        // The Earth as a flat disk on top of a rock.
        AddPicture("Bundle_FlatPlanet", ["Earth"], static (canvas, portraits) =>
        {
            const string Rock = "M4.5 42 L10 54 L18 52 L29 66 L36 61 L46 73 L54 61 L62 65 L72 52 L80 53 L85.5 42 Z";
            canvas.Fill(Rock, Color.FromBytes(128, 92, 66), Color.FromBytes(30, 22, 20));
            canvas.Translate(45, 42);
            canvas.Scale(1, 0.36f);
            Draw(canvas, portraits[0], x: 0, y: 0, width: 82);
        });
    }

    static void DrawBundle(SKCanvas canvas, string[] worlds, SKImage[] portraits)
    {
        const int PictureSize = 90;
        var (positions, maxWidth) = ArrangeInHoneycomb(worlds.Length);
        for (var i = 0; i < worlds.Length; i++)
        {
            // Small worlds are shown larger than they are, or they would be hard to see.
            var scale = MathF.Min(1, MathF.Pow(WorldSphere.ScaleForPlanet(worlds[i]), 0.4f));
            var x = positions[i].X * PictureSize;
            var y = positions[i].Y * PictureSize;
            Draw(canvas, portraits[i], x, y, width: PictureSize * maxWidth * scale);
        }
    }

    /// <summary>
    /// Adds a picture that is made from the portraits of worlds. It is drawn again whenever one of these portraits is finished.
    /// </summary>
    static void AddPicture(string name, string[] worlds, Action<SKCanvas, SKImage[]> draw) => Assets.Add(name, () =>
    {
        var portraits = Array.ConvertAll(worlds, static world => PortraitOf(world).Texture!);
        var picture = new Sprite(90, 90, canvas => draw(canvas, Array.ConvertAll(portraits, static portrait => portrait.Image)));
        GlobalCoroutines.Start(RedrawUntilFinished());
        return picture;

        IEnumerator RedrawUntilFinished()
        {
            var unfinishedCount = worlds.Count(unfinishedPortraits.Contains);
            while (unfinishedCount > 0)
            {
                var lastCount = unfinishedCount;
                yield return Wait.Until(() => worlds.Count(unfinishedPortraits.Contains) < lastCount);
                unfinishedCount = worlds.Count(unfinishedPortraits.Contains);
                picture.Invalidate();
            }
        }
    });

    /// <summary>Draws a world.</summary>
    /// <param name="x">The position of the center, together with <paramref name="y"/>.</param>
    /// <param name="width">The width of the world without its atmosphere.</param>
    static void Draw(SKCanvas canvas, SKImage portrait, float x, float y, float width)
    {
        var halfPortrait = width / GlobeSizeInPortrait / 2;
        var area = new SKRect(x - halfPortrait, y - halfPortrait, x + halfPortrait, y + halfPortrait);
        canvas.DrawImage(portrait, area, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }

    static IEnumerable<Sprite> CreateWorldIcons()
    {
        const string Circle = "M50 4 A46 46 0 1 1 49.9 4 Z", Ball = "M50 7 A43 43 0 1 1 49.9 7 Z";
        return
        [
            // A ship in orbit, which marks worlds with a saved game.
            new(100, 100, static canvas =>
            {
                canvas.Line(Circle, 0.7f, QVConstants.QVColorBlueGlow.WithAlpha(0.6f));
                canvas.Line("M82.5 17.5 L82.6 17.5", 5, QVConstants.QVColorBlueGlow, glow: 4);
            }) { Name = "WorldInPlay" },
            // Marks a place on the globe.
            new(100, 100, static canvas =>
            {
                canvas.Line(Circle, 2.5f, Color.White, glow: 5);
                canvas.Line("M50 50 L50.1 50", 9, Color.White, glow: 5);
            }) { Name = "PlaceOnGlobe" },
            new(100, 100, static canvas =>
            {
                canvas.Fill(Ball, Color.FromBytes(38, 58, 84), Color.FromBytes(8, 13, 22));
                canvas.Line(Ball, 0.8f, QVConstants.QVColorBlueGlow.WithAlpha(0.7f), glow: 3);
                canvas.Translate(29, 29);
                canvas.Scale(1.75f);
                canvas.Fill(MaterialIconDataProvider.GetData(MaterialIconKind.Help), QVConstants.QVColorBlueGlow.WithAlpha(0.8f));
            }) { Name = "Bundle_Random" },
        ];
    }
}
