namespace Verdanova.World;

/// <summary>
/// The maps of a planet, or of one world on it, whose ground may have melted. Those of named worlds are always at hand; all others
/// are made once and kept in files.
/// </summary>
public sealed class GroundMaps(Ground ground, string? gameID)
{
    // Of two worlds, between which a player goes back and forth.
    static readonly LruCache<Texture> named = new(6);

    readonly List<(string File, Texture Map, byte[] Png)> unsaved = [];

    /// <summary>Heights as levels of grey.</summary>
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

    /// <summary>Few bodies have that.</summary>
    public Texture? Glow => ground.Glow is { } glow
        ? named.Get($"{ground.PlanetName} Glow", () => glow.Paint(Height))
        : TextureFiles.Read(FileName(ground.PlanetName, "Glow", ""));

    public Texture Humidity => ground.Humidity is { } rain
        ? named.Get($"{ground.PlanetName} Humidity", () => rain.Paint(Height))
        : PlanetTextures.Get("HumidityMap");

    /// <summary>All others may be called behind the main thread, which then has the files to itself.</summary>
    public void Save()
    {
        foreach (var (file, map, png) in unsaved) TextureFiles.Write(file, map, png);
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

    /// <summary>What isn't twice as wide as it is high is no map of a globe.</summary>
    static Texture? Read(string file) => TextureFiles.Read(file) is { } map && map.Width == 2 * map.Height ? map : null;
}
