namespace Verdanova.Game;

// The maps of planets. Named worlds have theirs from the start, all others are made once and kept in files.
public static partial class WorldSphere
{
    /// <summary>
    /// Heights as levels of grey: that of the world, whose ground may have melted, or else that of its planet.
    /// </summary>
    public static Texture HeightMap(string planetName, string gameID)
    {
        if (!string.IsNullOrEmpty(gameID) && TextureFiles.Read(TextureNameForPlanetAndMap(planetName, "Height", gameID)) is { } melted)
            return melted;

        var asset = $"Planet_{planetName}_Height";
        if (StartingWorlds.Find(planetName) != null && !Assets.Has<Texture>(asset)) Assets.Add(asset, () => Relief.Map(planetName));
        if (Assets.Has<Texture>(asset)) return Assets.Get<Texture>(asset)!;

        var file = TextureNameForPlanetAndMap(planetName, "Height", "");
        return TextureFiles.Read(file) ?? TextureFiles.Write(file, Relief.Map(planetName));
    }

    /// <summary>Names come from players and downloads: whatever could lead out of the folder is written in another way.</summary>
    public static string TextureNameForPlanetAndMap(string planetName, string map, string? gameID)
    {
        var name = $"Planet_{planetName}_{map}" + (string.IsNullOrEmpty(gameID) ? "" : "_" + gameID);
        return string.Concat(name.Select(letter => char.IsLetterOrDigit(letter) || " -'._".Contains(letter)
            ? letter.ToString()
            : Uri.EscapeDataString(letter.ToString()))).Replace("..", "%2E%2E") + ".png";
    }
}
