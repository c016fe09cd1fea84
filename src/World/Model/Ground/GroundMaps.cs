namespace Verdanova.World;

/// <summary>
/// The maps of a planet, or of a game in which its ground has melted. Maps of the worlds in the tables are only kept in memory,
/// because they can always be made again. All others are made once and saved in files.
/// </summary>
public sealed class GroundMaps(Ground ground, string? gameID)
{
    // Enough for two worlds, because players may switch between them.
    static readonly LruCache<Texture> named = new(6);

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

    public static string FileName(string planetName, string map, string? gameID) =>
        $"Planet_{TextureFiles.Encode(planetName)}_{map}{(string.IsNullOrEmpty(gameID) ? "" : "_" + TextureFiles.Encode(gameID))}.png";

    public Texture Height => Find("Height", () => Relief.Map(ground.Landscape));
    public Texture Diffuse => Find("Diffuse", () => ground.Colors.Paint(Height));

    public Texture NormalOf(Texture heights) => Find("Normal", () => NormalMaps.Of(heights));

    /// <summary>The map of the ground that glows in the dark. Null for most planets, because they have none.</summary>
    public Texture? Glow => ground.Glow is { } glow
        ? named.Get($"{ground.PlanetName} Glow", () => glow.Paint(Height))
        : TextureFiles.Read(FileName(ground.PlanetName, "Glow", ""));

    public Texture Humidity => ground.Humidity is { } rain
        ? named.Get($"{ground.PlanetName} Humidity", () => rain.Paint(Height))
        : PlanetTextures.Get("HumidityMap");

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

    Texture Find(string kind, Func<Texture> make)
    {
        if (!string.IsNullOrEmpty(gameID) && Read(FileName(ground.PlanetName, kind, gameID)) is { } melted) return melted;
        if (StartingWorlds.Find(ground.PlanetName) != null) return named.Get($"{ground.PlanetName} {kind}", make);

        var file = FileName(ground.PlanetName, kind, "");
        if (unsaved.Find(one => one.File == file).Map is { } made) return made;
        if (Read(file) is { } known) return known;
        made = make();
        unsaved.Add((file, made, made.ToPng()));
        return made;
    }

    /// <summary>
    /// Returns a map from a file, or null if there is none. A picture that isn't twice as wide as it is high can't be a map of a
    /// globe, and is ignored.
    /// </summary>
    static Texture? Read(string file) => TextureFiles.Read(file) is { } map && map.Width == 2 * map.Height ? map : null;
}
