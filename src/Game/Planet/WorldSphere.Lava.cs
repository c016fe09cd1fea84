using System.Collections;
using System.Globalization;

namespace Verdanova.Game;

// Melts the ground of worlds that get too hot, which changes their maps permanently.
public sealed partial class WorldSphere
{
    const float Shore = 0.1f;
    static readonly Color darkLava = new(0.1f, 0.1f, 0.1f), lightLava = new(0.4f, 0.4f, 0.4f);

    sealed record MoltenGround(GroundMaps Before, Texture Height, Texture Diffuse, Texture Normal, byte[][] Files);

    /// <summary>Whether the maps of a melting world are being redrawn. This is done for only one world at a time.</summary>
    public static bool isGeneratingLavaTextures { get; private set; }

    /// <summary>
    /// Redraws the maps of a world in the background, with its ground molten up to the level of the lava. A request is dropped if
    /// another one is still running, because the world repeats it in the next step if necessary.
    /// </summary>
    public static IEnumerator GenerateLavaTextures(string planetName, string gameID, float lavaRatio)
    {
        if (isGeneratingLavaTextures) yield break;
        isGeneratingLavaTextures = true;
        try
        {
            Trace("GENERATING LAVA MAPS");
            var before = new GroundMaps(Ground.Of(planetName), gameID);
            var luck = (RKConstants.RKRand(99999), RKConstants.RKRand(99999), RKConstants.RKRand(99999), RKConstants.RKRand(99999));
            var work = BackgroundTasks.Run(() => Melt(before, lavaRatio, luck));
            yield return work;
            if (work.IsCompletedSuccessfully)
                Store(work.Result);
        }
        finally
        {
            isGeneratingLavaTextures = false;
        }

        void Store(MoltenGround ground)
        {
            ground.Before.Save();
            Save("Height", ground.Height, ground.Files[0]);
            Save("Diffuse", ground.Diffuse, ground.Files[1]);
            Save("Normal", ground.Normal, ground.Files[2]);
            if (QVGame.Current.gameID == gameID)
                QVGame.Current.highestLavaPercentage = lavaRatio;
            foreach (var globe in Scenes.FindComponents<WorldSphere>(includeInactive: true))
            {
                if (globe.gameID == gameID && globe.planetSphere.Exists())
                    globe.AddTextures();
            }
        }

        void Save(string map, Texture picture, byte[] file)
        {
            TextureFiles.Write(TextureNameForPlanetAndMap(planetName, map, gameID), picture, file);
            Trace($"FINISHED GENERATING LAVA {map.ToUpperInvariant()} MAP");
        }
    }

    static MoltenGround Melt(GroundMaps before, float lava, (int X1, int Y1, int X2, int Y2) luck)
    {
        var oldHeight = before.Height;
        var oldDiffuse = before.Diffuse;
        var width = oldHeight.Width;
        var height = oldHeight.Height;
        var waves = RKConstants.wrappedPerlinMapOfSizeAndContrast(width, height, 1, luck.X1, luck.Y1, luck.X2, luck.Y2).GetGrayValues();
        var levels = lava >= 1 ? waves : oldHeight.GetGrayValues();
        if (lava < 1)
        {
            for (var i = 0; i < levels.Length; i++)
                levels[i] = (byte)MathF.Round(Melt(levels[i] / 255f, waves[i] / 255f, lava) * 255);
        }
        var newHeight = new Texture(width, height, gray: true);
        newHeight.SetGrayValues(levels);

        var pixels = oldDiffuse.GetPixels();
        for (var i = 0; i < pixels.Length; i++)
        {
            // The height map and the color map may differ in size.
            var column = i % oldDiffuse.Width * width / oldDiffuse.Width;
            var row = i / oldDiffuse.Width * height / oldDiffuse.Height;
            var level = levels[row * width + column] / 255f;
            if (level < lava)
                pixels[i] = colorAtPositionBetweenColorAndColor(level / lava, darkLava, lightLava).ToSKColor();
        }
        var newDiffuse = new Texture(oldDiffuse.Width, oldDiffuse.Height);
        newDiffuse.SetPixels(pixels);
        var newNormal = NormalMaps.Of(newHeight);
        return new(before, newHeight, newDiffuse, newNormal, [newHeight.ToPng(), newDiffuse.ToPng(), newNormal.ToPng()]);
    }

    /// <summary>
    /// Returns the height of a point after the ground has melted up to the level of the lava. Far below that level, only the
    /// waves of the lava are left. Near the shore, the old ground still shows.
    /// </summary>
    internal static float Melt(float height, float wave, float lava) =>
        height >= lava ? height : float.Lerp(wave * lava, height, Math.Clamp(1 - (lava - height) / Shore, 0, 1));

    static void Trace(string text) => Log.Info($"{Time.UtcNow.ToString("HH:mm:ss.fff", CultureInfo.InvariantCulture)}: {text}");
}
