namespace Verdanova.Game;

/// <summary>What a globe is covered with: maps of its planet, or of one world on it, and pictures that all planets share.</summary>
sealed record GlobeTextures(Texture Diffuse, Texture Height, Texture Normal, Texture? Glow, Texture Humidity, Texture Ice, Texture Sea,
    Texture Grain, Texture Clouds, Texture Overcast)
{
    static readonly LruCache<GlobeTextures> sketches = new(8);

    /// <summary>At once, for the time that the fine ones take.</summary>
    public static GlobeTextures Sketch(Ground ground) => sketches.Get(ground.PlanetName, () =>
    {
        var heights = Relief.Map(ground.Landscape, PlanetTextures.SketchWidth);
        return new(ground.Colors.Paint(heights), heights, NormalMaps.Of(heights), ground.Glow?.Paint(heights),
            ground.Humidity?.Paint(heights) ?? PlanetTextures.Sketch("HumidityMap"), PlanetTextures.Sketch("ice_base"),
            PlanetTextures.Sketch("oceans_normal"), PlanetTextures.Sketch(ground.Grain),
            PlanetTextures.Sketch("Clouds_Hires"), PlanetTextures.Sketch(ground.Overcast));
    });

    /// <summary>None if the globe has gone meanwhile: each map takes its time.</summary>
    public static GlobeTextures? Make(Ground ground, GroundMaps maps, Func<bool> isWanted)
    {
        Func<Texture?>[] steps =
        [
            () => maps.Height, () => maps.Diffuse, () => maps.NormalOf(maps.Height), () => maps.Glow, () => maps.Humidity,
            () => PlanetTextures.Get("ice_base"), () => PlanetTextures.Get("oceans_normal"), () => PlanetTextures.Get(ground.Grain),
            () => PlanetTextures.Get("Clouds_Hires"), Clouds,
        ];
        Texture?[] made = [.. steps.TakeWhile(_ => isWanted()).Select(static make => make())];
        return made.Length < steps.Length
            ? null
            : new(made[1]!, made[0]!, made[2]!, made[3], made[4]!, made[5]!, made[6]!, made[7]!, made[8]!, made[9]!);

        Texture Clouds() => ground.Overcast == PlanetTextures.Overcast
            && TextureFiles.Read(WorldSphere.TextureNameForPlanetAndMap(ground.PlanetName, "Clouds", "")) is { } own
                ? own : PlanetTextures.Get(ground.Overcast);
    }
}
