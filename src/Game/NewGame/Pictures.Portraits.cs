using System.Collections;
using SkiaSharp;

namespace Verdanova.Game;

// Portraits of worlds in their original state. Each is rendered when it is first needed, and then kept in a file.
public static partial class Pictures
{
    const int PortraitSize = 192;

    const string Studio = nameof(Studio);

    /// <summary>
    /// The diameter of the world as a fraction of the portrait's width. The rest leaves room for the atmosphere.
    /// </summary>
    public const float GlobeSizeInPortrait = 0.86f;

    /// <summary>The worlds whose portraits aren't finished yet and only show a dark ball.</summary>
    static readonly HashSet<string> unfinishedPortraits = [];

    static string? renderingPlanet;

    /// <summary>Whether all portraits that have been requested are finished.</summary>
    public static bool ArePortraitsFinished => unfinishedPortraits.Count == 0;

    /// <summary>
    /// Returns the portrait of a world immediately. If it isn't finished yet, it shows a dark ball until the world has been
    /// rendered.
    /// </summary>
    public static Sprite PortraitOf(string planetName)
    {
        var name = $"Planet_{planetName}_Icon";
        if (!Assets.Has<Sprite>(name))
            AddPortrait(planetName);
        return Assets.Get<Sprite>(name)!;
    }

    static void AddPortraits()
    {
        unfinishedPortraits.Clear();
        renderingPlanet = null;
        foreach (var world in StartingWorlds.All)
            AddPortrait(world.Name);
        AddBundlePictures();
    }

    static void AddPortrait(string planetName) => Assets.Add($"Planet_{planetName}_Icon", () =>
    {
        var portrait = Texture.Draw(PortraitSize, PortraitSize, DrawUnlitGlobe);
        unfinishedPortraits.Add(planetName);
        GlobalCoroutines.Start(FinishPortrait(planetName, portrait));
        return new Sprite(portrait);
    });

    static void DrawUnlitGlobe(SKCanvas canvas)
    {
        canvas.Translate(PortraitSize / 2f, PortraitSize / 2f);
        canvas.Scale(PortraitSize * GlobeSizeInPortrait / 2);
        canvas.Fill("M0 -1 A1 1 0 1 1 -0.001 -1 Z", Color.FromBytes(24, 37, 54), Color.FromBytes(8, 13, 22));
    }

    /// <summary>
    /// Loads a portrait from its file or, if there is no file, renders it. Only one world is rendered at a time. All the work
    /// except for the final picture is done in the background.
    /// </summary>
    static IEnumerator FinishPortrait(string planetName, Texture portrait)
    {
        try
        {
            var file = WorldSphere.TextureNameForPlanetAndMap(planetName, "Portrait", "");
            var reading = BackgroundTasks.Run(() => TextureFiles.Read(file));
            yield return reading;
            var picture = reading.Result;

            if (picture == null)
            {
                yield return Wait.Until(static () => renderingPlanet == null);
                renderingPlanet = planetName;
                var ground = Ground.Of(planetName);
                yield return BackgroundTasks.Run(() => GlobeTextures.Sketch(ground));
                picture = TakePortrait(planetName);
                BackgroundTasks.Run(() => TextureFiles.Write(file, picture));
            }
            portrait.SetPixels(picture.GetPixels());
        }
        finally
        {
            unfinishedPortraits.Remove(planetName);
            if (renderingPlanet == planetName)
                renderingPlanet = null;
        }
    }

    static Texture TakePortrait(string planetName)
    {
        var studio = new Node(Studio);
        var camera = new Node("Eye", studio).Add<Camera>();
        camera.Size = 0.5f / GlobeSizeInPortrait; // leaves room for the atmosphere
        camera.Background = Color.Clear;
        camera.Layers.Add(Studio);
        new Node("Light", studio) { LocalAngles = new(14, 40, 0) }.Add<Light>().Layers.Add(Studio);

        var globe = studio.Add<WorldSphere>();
        globe.isSmall = true;
        globe.flatPlanetEnabled = false;
        NewGame.Populate(globe, planetName);
        globe.planetSphere!.Layer = Studio;
        globe.outerGlow!.Layer = Studio;

        try
        {
            return camera.TakeScreenshot(PortraitSize, PortraitSize);
        }
        finally
        {
            globe.planetSphere.DestroyNow();
            studio.DestroyNow();
        }
    }
}
