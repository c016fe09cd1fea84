namespace Verdanova.Game;

/// <summary>What the ground of a planet is made of, and what colours it: all of its maps follow from that, on any thread.</summary>
sealed record Ground(string PlanetName, Landscape Landscape, Coating Colors, Coating? Rain, Coating? Glow)
{
    static readonly Recent<Ground> latest = new(50);

    /// <summary>The names of pictures that suit this planet.</summary>
    public string Grain => Colors.Craters > 0.3f ? "Grain_Craters" : "Grain_Rocks";
    public string Overcast => PlanetTextures.Has($"Planet_{PlanetName}_Clouds") ? $"Planet_{PlanetName}_Clouds" : "Clouds_Max";

    /// <summary>Planets that nobody has described are drawn from their names, with the game's own chance: on the main thread.</summary>
    public static Ground Of(string planetName) => latest.Get(planetName, () => new(
        planetName, Landscape.Of(planetName), Coating.Of(planetName) ?? Coating.Draw(planetName),
        Coating.Of(planetName + " Humidity"), Coating.Of(planetName + " Glow")));

    /// <summary>Begins the game's chance anew: names with the same first letters have the same luck.</summary>
    public static Chance LuckOf(string planetName)
    {
        var seed = planetName[..Math.Min(planetName.Length, 7)].ConvertToSeed();
        Ashgrove.Log($"RANDOM SEED: {Numbers.Stored(seed)}");
        Chance.Shared.Seed(seed);
        return Chance.Shared;
    }
}

/// <summary>What a globe is covered with: maps of its planet, or of one world on it, and pictures that all planets share.</summary>
sealed record GlobeTextures(Texture Diffuse, Texture Height, Texture Normal, Texture? Glow, Texture Humidity, Texture Ice, Texture Grain,
    Texture Clouds, Texture Overcast)
{
    /// <summary>At once, for the time that the fine ones take.</summary>
    public static GlobeTextures Sketch(Ground ground) => sketches.Get(ground.PlanetName, () =>
    {
        var heights = Relief.Map(ground.Landscape, PlanetTextures.SketchWidth);
        return new(ground.Colors.Paint(heights), heights, SlopeMap.Of(heights), ground.Glow?.Paint(heights),
            ground.Rain?.Paint(heights) ?? PlanetTextures.Sketch("HumidityMap"), PlanetTextures.Sketch("ice_base"),
            PlanetTextures.Sketch(ground.Grain), PlanetTextures.Sketch("Clouds_Hires"), PlanetTextures.Sketch(ground.Overcast));
    });

    static readonly Recent<GlobeTextures> sketches = new(50);
}
