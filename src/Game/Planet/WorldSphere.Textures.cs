namespace Verdanova.Game;

// Covers the globe with textures.
public sealed partial class WorldSphere
{
    /// <summary>The number of times that the grain texture repeats over the length of the globe's radius.</summary>
    const float GrainSize = 1.1f;

    GroundMaps? maps;
    Task<GlobeTextures?>? finerTextures;
    Texture? overcast;

    /// <summary>The cloud level above which a closed cloud cover starts to hide the ground.</summary>
    float overcastStart;

    /// <summary>Whether the globe shows its final textures, and isn't waiting for more detailed ones.</summary>
    public bool IsFinished => finerTextures == null;

    /// <summary>Returns the color map of a planet's ground, or that of a game in which the ground has melted.</summary>
    public static Texture DiffuseMap(string planetName, string? gameID) =>
        GroundMaps.Find(planetName, gameID, static maps => maps.Diffuse);

    /// <summary>
    /// Returns the height map of a planet's ground, or that of a game in which the ground has melted. Lighter gray is higher.
    /// </summary>
    public static Texture HeightMap(string planetName, string? gameID) => GroundMaps.Heights(planetName, gameID);

    public static string TextureNameForPlanetAndMap(string planetName, string map, string? gameID) =>
        GroundMaps.FileName(planetName, map, gameID);

    /// <summary>Shows coarse textures at once, and makes the detailed ones in the background.</summary>
    void AddTextures()
    {
        var ground = Ground.Of(planetName);
        overcastStart = ground.HasOwnVeil ? 1 : 1.5f; // on most worlds, only air too dense to breathe hides the ground
        if (surfaceMaterial.Texture == null) // a globe that already has textures keeps them until the new ones are ready
        {
            AddGrain(surfaceMaterial, ground, GrainSize);
            Show(GlobeTextures.Sketch(ground));
        }
        if (isSmall) return;

        var maps = new GroundMaps(ground, gameID);
        this.maps = maps;
        finerTextures = BackgroundTasks.Run(async () =>
        {
            await BackgroundTasks.FirstFrameShown;
            var textures = GlobeTextures.Make(ground, maps, isWanted: () => !IsDestroyed);
            MemoryTrimmer.Trim();
            return textures;
        });
    }

    static void AddGrain(Material surface, Ground ground, float size)
    {
        surface.Set("_GrainMap", PlanetTextures.GetSketch(ground.Grain));
        surface.SetScale("_GrainMap", new(size));
        surface.Set("_Grain", ground.Colors.Rocks);
    }

    void ShowFinerTextures()
    {
        if (finerTextures is not { IsCompleted: true } task) return;

        finerTextures = null;
        if (task.Exception is { } error)
            Log.Error(error, $"Creating the maps of {planetName}");
        else if (task.Result is { } textures)
            Show(textures);
        maps?.Save();
    }

    void Show(GlobeTextures textures)
    {
        surfaceMaterial.Texture = textures.Diffuse;
        surfaceMaterial.Set("_HeightMap", textures.Height);
        if (shouldAddNormal)
            surfaceMaterial.Set("_BumpMap", textures.Normal);
        surfaceMaterial.Set("_EmissionMap", textures.Glow);
        surfaceMaterial.Set("_HumidityMap", textures.Humidity);
        surfaceMaterial.Set("_IcePolesMap", textures.Ice);
        surfaceMaterial.Set("_OceanBumpMap", textures.Sea);
        surfaceMaterial.Set("_GrainMap", textures.Grain);
        surfaceMaterial.Set("_CloudMap", textures.Clouds);

        overcast = textures.Overcast;
        ShowOvercast();
        var equator = overcast.Crop(0, overcast.Height / 2, overcast.Width, 1);
        var veilColor = equator.Average();
        outerGlowMaterial.Set("_VeilColor", Color.FromBytes(veilColor.Red, veilColor.Green, veilColor.Blue));
    }

    /// <summary>
    /// Updates the closed cloud cover, which hides the ground in dense air. If there is none, its texture is removed, so that it
    /// takes no time to draw.
    /// </summary>
    void ShowOvercast()
    {
        var excessClouds = surfaceMaterial.GetNumber("CloudLevel") - overcastStart;
        var opacity = Curve.SmoothStep(Math.Clamp(excessClouds * 2, 0, 1));
        surfaceMaterial.Set("_Veil", opacity);
        surfaceMaterial.Set("_MaxTex", opacity > 0 ? overcast : null);
    }
}
