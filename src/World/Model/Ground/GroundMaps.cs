namespace Verdanova.World;

/// <summary>
/// The maps of a planet, or of a game in which its ground has melted. Maps of the worlds in the tables are only kept in memory,
/// because they can always be made again. All others are made once and saved in files.
/// </summary>
public sealed class GroundMaps(Ground ground, string? gameID)
{
    // Enough for two worlds, because players may switch between them.
    static readonly LruCache<Texture> cache = new(6);

    readonly List<(string File, Texture Map, byte[] Png)> unsaved = [];

    /// <summary>Returns a height map, where lighter gray is higher.</summary>
    public static Texture Heights(string planetName, string? gameID) => Find(planetName, gameID, static maps => maps.Height);

    public static Texture Find(string planetName, string? gameID, Func<GroundMaps, Texture> map)
    {
        var maps = new GroundMaps(Ground.Of(planetName), gameID);
        var found = map(maps);
        maps.Save();
        return found;
    }

    public static string FileName(string planetName, string map, string? gameID)
    {
        var name = $"Planet_{TextureFiles.Encode(planetName)}_{map}";
        if (!string.IsNullOrEmpty(gameID))
            name += $"_{TextureFiles.Encode(gameID)}";
        return $"{name}.png";
    }

    public Texture Height => Find("Height", () => Relief.CreateMap(ground.Landscape));
    public Texture Diffuse => Find("Diffuse", () => ground.Colors.Paint(Height));

    public Texture NormalOf(Texture heights) => Find("Normal", () => NormalMaps.Of(heights));

    /// <summary>The map of the ground that glows in the dark. Null for most planets, because they have none.</summary>
    public Texture? Glow
    {
        get
        {
            if (ground.Glow is not { } layers) return TextureFiles.Read(FileName(ground.PlanetName, "Glow", ""));
            return cache.Get($"{ground.PlanetName} Glow", () => layers.Paint(Height));
        }
    }

    public Texture Humidity
    {
        get
        {
            if (ground.Humidity is not { } layers) return PlanetTextures.Get("HumidityMap");
            return cache.Get($"{ground.PlanetName} Humidity", () => layers.Paint(Height));
        }
    }

    /// <summary>
    /// Writes new maps to files. This must be called on the main thread, which is the only one that writes them. Maps can be made
    /// on any thread.
    /// </summary>
    public void Save()
    {
        foreach (var (file, map, png) in unsaved)
            TextureFiles.Write(file, map, png);
        unsaved.Clear();
    }

    /// <summary>
    /// Returns a map of the molten ground, or an existing map of the original ground. If there is none, makes it.
    /// </summary>
    Texture Find(string kind, Func<Texture> make)
    {
        if (!string.IsNullOrEmpty(gameID) && Read(FileName(ground.PlanetName, kind, gameID)) is { } moltenMap) return moltenMap;
        if (StartingWorlds.Find(ground.PlanetName) != null) return cache.Get($"{ground.PlanetName} {kind}", make);

        var file = FileName(ground.PlanetName, kind, "");
        if (unsaved.Find(entry => entry.File == file).Map is { } unsavedMap) return unsavedMap;
        if (Read(file) is { } savedMap) return savedMap;

        var newMap = make();
        unsaved.Add((file, newMap, newMap.ToPng()));
        return newMap;
    }

    /// <summary>
    /// Returns a map from a file, or null if there is none. A picture that isn't twice as wide as it is high can't be a map of a
    /// globe, and is ignored.
    /// </summary>
    static Texture? Read(string file) => TextureFiles.Read(file) is { } map && map.Width == 2 * map.Height ? map : null;
}
