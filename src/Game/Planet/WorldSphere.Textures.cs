using SkiaSharp;

namespace Verdanova.Game;

// The maps of planets. Named worlds have theirs from the start, all others are made once and kept in files.
public sealed partial class WorldSphere
{
    const int SmallMapWidth = 512;

    /// <summary>The colours of the ground: that of the world, which may have melted, or else that of its planet.</summary>
    public static Texture DiffuseMap(string planetName, string? gameID) =>
        Map("Diffuse", planetName, gameID, () => PaintGround(planetName, HeightMap(planetName, gameID)));

    /// <summary>Heights as levels of grey.</summary>
    public static Texture HeightMap(string planetName, string? gameID) => Map("Height", planetName, gameID, () => Relief.Map(planetName));

    /// <summary>What glows in the dark by itself. Few bodies have that.</summary>
    public static Texture? GlowMap(string planetName) => Assets.Has<Texture>($"Planet_{planetName}_Glow")
        ? Assets.Get<Texture>($"Planet_{planetName}_Glow")
        : TextureFiles.Read(TextureNameForPlanetAndMap(planetName, "Glow", ""));

    /// <summary>Names come from players and downloads: whatever could lead out of the folder is written in another way.</summary>
    public static string TextureNameForPlanetAndMap(string planetName, string map, string? gameID)
    {
        var name = $"Planet_{planetName}_{map}" + (string.IsNullOrEmpty(gameID) ? "" : "_" + gameID);
        return string.Concat(name.Select(letter => char.IsLetterOrDigit(letter) || " -'._".Contains(letter)
            ? letter.ToString()
            : Uri.EscapeDataString(letter.ToString()))).Replace("..", "%2E%2E") + ".png";
    }

    /// <summary>That of the world, that of the planet, or a new one.</summary>
    static Texture Map(string kind, string planetName, string? gameID, Func<Texture> make)
    {
        if (!string.IsNullOrEmpty(gameID) && TextureFiles.Read(TextureNameForPlanetAndMap(planetName, kind, gameID)) is { } melted)
            return melted;

        var asset = $"Planet_{planetName}_{kind}";
        if (StartingWorlds.Find(planetName) != null && !Assets.Has<Texture>(asset)) Assets.Add(asset, make);
        if (Assets.Has<Texture>(asset)) return Assets.Get<Texture>(asset)!;

        var file = TextureNameForPlanetAndMap(planetName, kind, "");
        return TextureFiles.Read(file) ?? TextureFiles.Write(file, make());
    }

    static Texture PaintGround(string planetName, Texture heights)
    {
        var (low, high) = (Color.FromBytes(86, 56, 42), Color.FromBytes(206, 164, 120));
        var map = new Texture(heights.Width, heights.Height);
        var colors = new SKColor[256];
        for (var i = 0; i < 256; i++) colors[i] = colorAtPositionBetweenColorAndColor(i / 255f, low, high).ToBytes();
        map.SetPixels(Array.ConvertAll(heights.GetLevels(), level => colors[level]));
        return map;
    }

    void AddTextures(Material surface)
    {
        var heights = isSmall ? Relief.Map(planetName, SmallMapWidth) : HeightMap(planetName, gameID);
        surface.Texture = isSmall ? PaintGround(planetName, heights) : DiffuseMap(planetName, gameID);
        surface.Set("_HeightMap", heights);
        surface.Set("_EmissionMap", GlowMap(planetName));
        surface.Set("_HumidityMap", Assets.Get<Texture>("HumidityMap"));
        surface.Set("_CloudMap", Assets.Get<Texture>("Clouds_Hires"));
    }
}
