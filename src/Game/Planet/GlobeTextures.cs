namespace Verdanova.Game;

/// <summary>
/// The textures of a globe: maps of its planet, or of a game in which its ground has melted, and textures that all planets share.
/// </summary>
sealed record GlobeTextures(Texture Diffuse, Texture Height, Texture Normal, Texture? Glow, Texture Humidity, Texture Ice, Texture Sea,
    Texture Grain, Texture Clouds, Texture Overcast)
{
    static readonly LruCache<GlobeTextures> sketches = new(8);

    /// <summary>Returns coarse textures, which are quick to make and are shown until the detailed ones are ready.</summary>
    public static GlobeTextures Sketch(Ground ground) => sketches.Get(ground.PlanetName, () =>
    {
        var heights = Relief.Map(ground.Landscape, PlanetTextures.SketchWidth);
        return new(ground.Colors.Paint(heights), heights, NormalMaps.Of(heights), ground.Glow?.Paint(heights),
            ground.Humidity?.Paint(heights) ?? PlanetTextures.Sketch("HumidityMap"), PlanetTextures.Sketch("ice_base"),
            PlanetTextures.Sketch("oceans_normal"), PlanetTextures.Sketch(ground.Grain),
            PlanetTextures.Sketch("Clouds_Hires"), PlanetTextures.Sketch(ground.Overcast));
    });

    /// <summary>
    /// Makes the detailed textures. Returns null if they are no longer wanted, which is checked before each texture because each
    /// takes a while.
    /// </summary>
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
