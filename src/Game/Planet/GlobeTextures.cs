namespace Verdanova.Game;

/// <summary>
/// The textures of a globe. Some are maps of its planet, or of a game in which the ground has melted. The others are shared by
/// all planets.
/// </summary>
sealed record GlobeTextures(Texture Diffuse, Texture Height, Texture Normal, Texture? Glow, Texture Humidity, Texture Ice,
    Texture Sea, Texture Grain, Texture Clouds, Texture Overcast)
{
    static readonly LruCache<GlobeTextures> sketches = new(8);

    /// <summary>Returns coarse textures, which are quick to make and are shown until the detailed ones are ready.</summary>
    public static GlobeTextures Sketch(Ground ground) => sketches.Get(ground.PlanetName, () =>
    {
        var heights = Relief.CreateMap(ground.Landscape, PlanetTextures.SketchWidth);
        return new(
            Diffuse: ground.Colors.Paint(heights),
            Height: heights,
            Normal: NormalMaps.Of(heights),
            Glow: ground.Glow?.Paint(heights),
            Humidity: ground.Humidity?.Paint(heights) ?? PlanetTextures.GetSketch("HumidityMap"),
            Ice: PlanetTextures.GetSketch("ice_base"),
            Sea: PlanetTextures.GetSketch("oceans_normal"),
            Grain: PlanetTextures.GetSketch(ground.Grain),
            Clouds: PlanetTextures.GetSketch("Clouds_Hires"),
            Overcast: PlanetTextures.GetSketch(ground.Overcast));
    });

    /// <summary>
    /// Makes the detailed textures. Returns null if they are no longer wanted, which is checked before each texture because each
    /// takes a while.
    /// </summary>
    public static GlobeTextures? Make(Ground ground, GroundMaps maps, Func<bool> isWanted)
    {
        if (!isWanted()) return null;

        var height = maps.Height;
        if (!isWanted()) return null;

        var diffuse = maps.Diffuse;
        if (!isWanted()) return null;

        var normal = maps.NormalOf(height);
        if (!isWanted()) return null;

        var glow = maps.Glow;
        if (!isWanted()) return null;

        var humidity = maps.Humidity;
        if (!isWanted()) return null;

        var ice = PlanetTextures.Get("ice_base");
        if (!isWanted()) return null;

        var sea = PlanetTextures.Get("oceans_normal");
        if (!isWanted()) return null;

        var grain = PlanetTextures.Get(ground.Grain);
        if (!isWanted()) return null;

        var clouds = PlanetTextures.Get("Clouds_Hires");
        if (!isWanted()) return null;

        var overcast = GetOvercast(ground);
        return new(diffuse, height, normal, glow, humidity, ice, sea, grain, clouds, overcast);
    }

    /// <summary>Returns the planet's own map of clouds, if there is one, or the map that all planets of its kind share.</summary>
    static Texture GetOvercast(Ground ground)
    {
        if (ground.Overcast == PlanetTextures.Overcast)
        {
            var fileName = WorldSphere.TextureNameForPlanetAndMap(ground.PlanetName, "Clouds", "");
            if (TextureFiles.Read(fileName) is { } ownClouds) return ownClouds;
        }
        return PlanetTextures.Get(ground.Overcast);
    }
}
