extern alias Icons;

using Icons::Material.Icons;

namespace Verdanova.Game;

// Portraits of worlds as they are before anybody comes. Each is taken when it is first asked for, and kept in a file.
public static partial class Pictures
{
    const int PortraitSize = 192;
    const string Studio = nameof(Studio);

    /// <summary>So much of a portrait's width is the world itself; around it there is room for its air.</summary>
    public const float WorldInPortrait = 0.86f;

    /// <summary>A drawn world has its portrait from the first time that somebody wants to see it.</summary>
    public static Sprite PortraitOf(string planetName)
    {
        var name = $"Planet_{planetName}_Icon";
        if (!Assets.Has<Sprite>(name)) AddPortrait(planetName);
        return Assets.Get<Sprite>(name)!;
    }

    /// <summary>Half of the work for the first portraits is done by other processors, in the order in which they will be seen.</summary>
    public static void SketchPortraits() => Background.Run(static () =>
    {
        foreach (var world in StartingWorlds.All.TakeWhile(static _ => !Background.IsEnding))
            if (!File.Exists(SafePath.In(TextureFiles.Folder, PortraitFile(world.Name)))) GlobeTextures.Sketch(Ground.Of(world.Name));
    });

    static string PortraitFile(string planetName) => WorldSphere.TextureNameForPlanetAndMap(planetName, "Portrait", "");

    static void AddPortraits()
    {
        foreach (var world in StartingWorlds.All) AddPortrait(world.Name);
    }

    static void AddPortrait(string planetName) => Assets.Add($"Planet_{planetName}_Icon", () =>
    {
        var file = PortraitFile(planetName);
        return new Sprite(TextureFiles.Read(file) ?? TextureFiles.Write(file, TakePortrait(planetName)));
    });

    static Texture TakePortrait(string planetName)
    {
        var studio = new Node(Studio);
        var eye = new Node("Eye", studio).Add<Camera>();
        (eye.Size, eye.Background) = (0.5f / WorldInPortrait, Color.Clear);
        eye.Layers.Add(Studio);
        new Node("Light", studio) { LocalAngles = new(14, 40, 0) }.Add<Light>().Layers.Add(Studio);

        var globe = studio.Add<WorldSphere>();
        (globe.isSmall, globe.flatPlanetEnabled) = (true, false);
        NewGame.Populate(globe, planetName);
        globe.planetSphere!.Layer = globe.outerGlow!.Layer = Studio;
        try
        {
            return eye.Photograph(PortraitSize, PortraitSize);
        }
        finally
        {
            globe.planetSphere.DestroyNow();
            studio.DestroyNow();
        }
    }

    static IEnumerable<Sprite> WorldSigns()
    {
        const string Circle = "M50 4 A46 46 0 1 1 49.9 4 Z", Ball = "M50 7 A43 43 0 1 1 49.9 7 Z";
        var unknown = MaterialIconDataProvider.GetData(MaterialIconKind.Help);
        return
        [
            // A ship in orbit: somebody plays there.
            new(100, 100, static canvas =>
            {
                canvas.Line(Circle, 0.7f, QVConstants.QVColorBlueGlow.WithAlpha(0.6f));
                canvas.Line("M82.5 17.5 L82.6 17.5", 5, QVConstants.QVColorBlueGlow, glow: 4);
            }) { Name = "WorldInPlay" },
            // Seen from above: there it is.
            new(100, 100, static canvas =>
            {
                canvas.Line(Circle, 2.5f, Color.White, glow: 5);
                canvas.Line("M50 50 L50.1 50", 9, Color.White, glow: 5);
            }) { Name = "PlaceOnGlobe" },
            new(100, 100, canvas =>
            {
                canvas.Fill(Ball, Color.FromBytes(38, 58, 84), Color.FromBytes(8, 13, 22));
                canvas.Line(Ball, 0.8f, QVConstants.QVColorBlueGlow.WithAlpha(0.7f), glow: 3);
                canvas.Translate(29, 29);
                canvas.Scale(1.75f);
                canvas.Fill(unknown, QVConstants.QVColorBlueGlow.WithAlpha(0.8f));
            }) { Name = "Bundle_Random" },
        ];
    }
}
