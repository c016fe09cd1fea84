using System.Collections;
using System.Globalization;

namespace Verdanova.Game;

// Melts the ground of worlds that get too hot, which changes their maps permanently.
public sealed partial class WorldSphere
{
    /// <summary>How far below the level of the lava the old ground still shows, as a fraction of the total height.</summary>
    const float ShoreHeight = 0.1f;
    static readonly Color darkLava = new(0.1f, 0.1f, 0.1f), lightLava = new(0.4f, 0.4f, 0.4f);

    /// <summary>A map of molten ground, and the same map as a PNG file.</summary>
    sealed record MoltenMap(Texture Texture, byte[] File)
    {
        public MoltenMap(Texture texture) : this(texture, texture.ToPng())
        {
        }
    }

    sealed record MoltenGround(GroundMaps Before, MoltenMap Height, MoltenMap Diffuse, MoltenMap Normal);

    /// <summary>Random numbers that select the pattern of the lava's waves.</summary>
    readonly record struct WaveSeeds(int X1, int Y1, int X2, int Y2)
    {
        public static WaveSeeds Next() => new(NextSeed(), NextSeed(), NextSeed(), NextSeed());

        static int NextSeed() => RKConstants.RKRand(99999);
    }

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
            var seeds = WaveSeeds.Next();
            var work = BackgroundTasks.Run(() => MeltGround(before, lavaRatio, seeds));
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
            Save("Height", ground.Height);
            Save("Diffuse", ground.Diffuse);
            Save("Normal", ground.Normal);

            if (QVGame.Current.gameID == gameID)
                QVGame.Current.highestLavaPercentage = lavaRatio;

            foreach (var globe in Scenes.FindComponents<WorldSphere>(includeInactive: true))
            {
                if (globe.gameID == gameID && globe.planetSphere.Exists())
                    globe.AddTextures();
            }
        }

        void Save(string name, MoltenMap map)
        {
            TextureFiles.Write(TextureNameForPlanetAndMap(planetName, name, gameID), map.Texture, map.File);
            Trace($"FINISHED GENERATING LAVA {name.ToUpperInvariant()} MAP");
        }
    }

    static MoltenGround MeltGround(GroundMaps before, float lava, WaveSeeds seeds)
    {
        var height = MeltHeightMap(before.Height, lava, seeds);
        var diffuse = AddLavaColors(before.Diffuse, height, lava);
        var normal = NormalMaps.Of(height);
        return new(before, new(height), new(diffuse), new(normal));
    }

    static Texture MeltHeightMap(Texture heightMap, float lava, WaveSeeds seeds)
    {
        var width = heightMap.Width;
        var height = heightMap.Height;
        var waves = RKConstants.wrappedPerlinMapOfSizeAndContrast(width, height, 1, seeds.X1, seeds.Y1, seeds.X2, seeds.Y2)
            .GetGrayValues();

        var isMoltenEverywhere = lava >= 1;
        var levels = isMoltenEverywhere ? waves : heightMap.GetGrayValues();
        if (!isMoltenEverywhere)
        {
            for (var i = 0; i < levels.Length; i++)
                levels[i] = (byte)MathF.Round(Melt(levels[i] / 255f, waves[i] / 255f, lava) * 255);
        }

        var result = new Texture(width, height, gray: true);
        result.SetGrayValues(levels);
        return result;
    }

    static Texture AddLavaColors(Texture diffuse, Texture heightMap, float lava)
    {
        var levels = heightMap.GetGrayValues();
        var pixels = diffuse.GetPixels();

        for (var i = 0; i < pixels.Length; i++)
        {
            // The height map and the color map may differ in size.
            var column = i % diffuse.Width * heightMap.Width / diffuse.Width;
            var row = i / diffuse.Width * heightMap.Height / diffuse.Height;
            var level = levels[row * heightMap.Width + column] / 255f;
            if (level < lava)
                pixels[i] = colorAtPositionBetweenColorAndColor(level / lava, darkLava, lightLava).ToSKColor();
        }

        var result = new Texture(diffuse.Width, diffuse.Height);
        result.SetPixels(pixels);
        return result;
    }

    /// <summary>
    /// Returns the height of a point after the ground has melted up to the level of the lava. Far below that level, only the
    /// waves of the lava are left. Near the shore, the old ground still shows.
    /// </summary>
    internal static float Melt(float height, float wave, float lava)
    {
        if (height >= lava) return height;

        var visibility = Math.Clamp(1 - (lava - height) / ShoreHeight, 0, 1);
        return float.Lerp(wave * lava, height, visibility);
    }

    static void Trace(string text) => Log.Info($"{Time.UtcNow.ToString("HH:mm:ss.fff", CultureInfo.InvariantCulture)}: {text}");
}
