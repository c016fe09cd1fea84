namespace Verdanova.Game;

// What the globe is covered with.
public sealed partial class WorldSphere
{
    /// <summary>How often the grain of the ground repeats over the radius.</summary>
    const float GrainSize = 1.1f;

    GroundMaps? maps;
    Task<GlobeTextures?>? finerTextures;
    Texture? overcast;

    /// <summary>The level of clouds at which they begin to close.</summary>
    float firstVeil;

    /// <summary>Nothing is rough any more.</summary>
    public bool IsFinished => finerTextures == null;

    /// <summary>The colours of the ground: those of the world, which may have melted, or else those of its planet.</summary>
    public static Texture DiffuseMap(string planetName, string? gameID) => GroundMaps.Find(planetName, gameID, static maps => maps.Diffuse);

    /// <summary>Heights as levels of grey.</summary>
    public static Texture HeightMap(string planetName, string? gameID) => GroundMaps.Heights(planetName, gameID);

    public static string TextureNameForPlanetAndMap(string planetName, string map, string? gameID) =>
        GroundMaps.FileName(planetName, map, gameID);

    /// <summary>The globe is there at once, if only roughly; its fine textures are made behind the main thread.</summary>
    void AddTextures()
    {
        var ground = Ground.Of(planetName);
        firstVeil = ground.HasOwnVeil ? 1 : 1.5f; // most worlds are hidden only by more air than people can breathe
        if (surfaceMaterial.Texture == null) // a globe that changes shows what it was until then
        {
            AddGrain(surfaceMaterial, ground, GrainSize);
            Show(GlobeTextures.Sketch(ground));
        }
        if (isSmall) return;
        var maps = this.maps = new(ground, gameID);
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
        surface.Set("_GrainMap", PlanetTextures.Sketch(ground.Grain));
        surface.SetScale("_GrainMap", new(size));
        surface.Set("_Grain", ground.Colors.Rocks);
    }

    void ShowFinerTextures()
    {
        if (finerTextures is not { IsCompleted: true } made) return;
        finerTextures = null;
        if (made.Exception is { } error) Log.Error(error, $"making the maps of {planetName}");
        else if (made.Result is { } textures) Show(textures);
        maps?.Save();
    }

    void Show(GlobeTextures textures)
    {
        surfaceMaterial.Texture = textures.Diffuse;
        surfaceMaterial.Set("_HeightMap", textures.Height);
        if (shouldAddNormal) surfaceMaterial.Set("_BumpMap", textures.Normal);
        surfaceMaterial.Set("_EmissionMap", textures.Glow);
        surfaceMaterial.Set("_HumidityMap", textures.Humidity);
        surfaceMaterial.Set("_IcePolesMap", textures.Ice);
        surfaceMaterial.Set("_OceanBumpMap", textures.Sea);
        surfaceMaterial.Set("_GrainMap", textures.Grain);
        surfaceMaterial.Set("_CloudMap", textures.Clouds);
        overcast = textures.Overcast;
        ShowOvercast();
        var veil = textures.Overcast.Crop(0, textures.Overcast.Height / 2, textures.Overcast.Width, 1).Average();
        outerGlowMaterial.Set("_VeilColor", Color.FromBytes(veil.Red, veil.Green, veil.Blue));
    }

    /// <summary>Only where the air is dense: what isn't there takes no time in any picture.</summary>
    void ShowOvercast()
    {
        var veil = Curve.SmoothStep(Math.Clamp((surfaceMaterial.GetNumber("CloudLevel") - firstVeil) * 2, 0, 1));
        surfaceMaterial.Set("_Veil", veil);
        surfaceMaterial.Set("_MaxTex", veil > 0 ? overcast : null);
    }
}
