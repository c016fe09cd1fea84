namespace Verdanova.Game;

// The maps of planets. Those of named worlds are always at hand, all others are made once and kept in files.
public sealed partial class WorldSphere
{
    static readonly Recent<Texture> named = new(12);

    Task<GlobeTextures?>? finerTextures;

    /// <summary>Nothing is rough any more.</summary>
    public bool IsFinished => finerTextures == null;

    /// <summary>The colours of the ground: those of the world, which may have melted, or else those of its planet.</summary>
    public static Texture DiffuseMap(string planetName, string? gameID) => DiffuseMap(Ground.Of(planetName), gameID);

    /// <summary>Heights as levels of grey.</summary>
    public static Texture HeightMap(string planetName, string? gameID) => HeightMap(Ground.Of(planetName), gameID);

    /// <summary>How the ground leans, so that light can fall on it.</summary>
    public Texture NormalMap(Texture source, string? aGameID) => NormalMap(planetName, source, aGameID);

    /// <summary>What glows in the dark by itself. Few bodies have that.</summary>
    public static Texture? GlowMap(string planetName) => GlowMap(Ground.Of(planetName));

    /// <summary>Names come from players and downloads: whatever could lead out of the folder is written in another way.</summary>
    public static string TextureNameForPlanetAndMap(string planetName, string map, string? gameID)
    {
        var name = $"Planet_{planetName}_{map}" + (string.IsNullOrEmpty(gameID) ? "" : "_" + gameID);
        return string.Concat(name.Select(letter => char.IsLetterOrDigit(letter) || " -'._".Contains(letter)
            ? letter.ToString()
            : Uri.EscapeDataString(letter.ToString()))).Replace("..", "%2E%2E") + ".png";
    }

    static Texture DiffuseMap(Ground ground, string? gameID) =>
        Map("Diffuse", ground.PlanetName, gameID, () => ground.Colors.Paint(HeightMap(ground, gameID)));

    static Texture HeightMap(Ground ground, string? gameID) => Map("Height", ground.PlanetName, gameID, () => Relief.Map(ground.Landscape));

    static Texture NormalMap(string planetName, Texture source, string? gameID) =>
        Map("Normal", planetName, gameID, () => SlopeMap.Of(source));

    static Texture? GlowMap(Ground ground) => ground.Glow is { } glow
        ? named.Get($"Planet_{ground.PlanetName}_Glow", () => glow.Paint(HeightMap(ground, "")))
        : TextureFiles.Read(TextureNameForPlanetAndMap(ground.PlanetName, "Glow", ""));

    static Texture HumidityMap(Ground ground) => ground.Rain is { } rain
        ? named.Get($"Planet_{ground.PlanetName}_Humidity", () => rain.Paint(HeightMap(ground, "")))
        : PlanetTextures.Get("HumidityMap");

    /// <summary>That of the world, that of the planet, or a new one.</summary>
    static Texture Map(string kind, string planetName, string? gameID, Func<Texture> make)
    {
        if (!string.IsNullOrEmpty(gameID) && TextureFiles.Read(TextureNameForPlanetAndMap(planetName, kind, gameID)) is { } melted)
            return melted;
        if (StartingWorlds.Find(planetName) != null) return named.Get($"Planet_{planetName}_{kind}", make);
        var file = TextureNameForPlanetAndMap(planetName, kind, "");
        return TextureFiles.Read(file) ?? TextureFiles.Write(file, make());
    }

    /// <summary>The globe is there at once, if only roughly; its fine textures are made behind the main thread.</summary>
    void AddTextures()
    {
        var (ground, world) = (Ground.Of(planetName), gameID);
        surfaceMaterial.SetScale("_GrainMap", new(1.1f));
        surfaceMaterial.Set("_Grain", ground.Colors.Rocks);
        Show(GlobeTextures.Sketch(ground));
        if (!isSmall) finerTextures = Task.Run(() => IsDestroyed ? null : Make(ground, world));
    }

    static GlobeTextures Make(Ground ground, string? gameID)
    {
        var heights = HeightMap(ground, gameID);
        return new(DiffuseMap(ground, gameID), heights, NormalMap(ground.PlanetName, heights, gameID), GlowMap(ground), HumidityMap(ground),
            PlanetTextures.Get("ice_base"), PlanetTextures.Get(ground.Grain), PlanetTextures.Get("Clouds_Hires"),
            TextureFiles.Read(TextureNameForPlanetAndMap(ground.PlanetName, "Clouds", "")) ?? PlanetTextures.Get(ground.Overcast));
    }

    void ShowFinerTextures()
    {
        if (finerTextures is not { IsCompleted: true } made) return;
        finerTextures = null;
        if (made.Exception is { } error) Log.Error(error, $"making the maps of {planetName}");
        else if (made.Result is { } textures) Show(textures);
    }

    void Show(GlobeTextures textures)
    {
        surfaceMaterial.Texture = textures.Diffuse;
        surfaceMaterial.Set("_HeightMap", textures.Height);
        if (shouldAddNormal) surfaceMaterial.Set("_BumpMap", textures.Normal);
        surfaceMaterial.Set("_EmissionMap", textures.Glow);
        surfaceMaterial.Set("_HumidityMap", textures.Humidity);
        surfaceMaterial.Set("_IcePolesMap", textures.Ice);
        surfaceMaterial.Set("_GrainMap", textures.Grain);
        surfaceMaterial.Set("_CloudMap", textures.Clouds);
        surfaceMaterial.Set("_MaxTex", textures.Overcast);
        var veil = textures.Overcast.Crop(0, textures.Overcast.Height / 2, textures.Overcast.Width, 1).Average();
        outerGlowMaterial.Set("_VeilColor", Color.FromBytes(veil.Red, veil.Green, veil.Blue));
    }
}
