namespace Verdanova.World;

/// <summary>What the ground of a planet is made of, and what colours it: all of its maps follow from that, on any thread.</summary>
public sealed record Ground(string PlanetName, Landscape Landscape, SurfaceLayers Colors, SurfaceLayers? Humidity, SurfaceLayers? Glow)
{
    public sealed record Figures(string World, float Lowest, float Wander, float Rocks, float Craters, string? Like = null);

    /// <summary>Those of the named worlds.</summary>
    public static readonly Dictionary<string, Figures> Known = Table.Read<string, Figures>("Grounds.txt");

    static readonly LruCache<Ground> latest = new(50);

    /// <summary>The names of pictures that suit this planet.</summary>
    public string Grain => Colors.Craters > 0.3f ? "Grain_Craters" : "Grain_Rocks";
    public string Overcast => HasOwnVeil ? OwnVeil : PlanetTextures.Overcast;

    /// <summary>It is known for clouds that hide it.</summary>
    public bool HasOwnVeil => PlanetTextures.Has(OwnVeil);

    string OwnVeil => $"Planet_{PlanetName}_Clouds";

    /// <summary>Planets that nobody has described are drawn from their names, with the game's own chance: on the main thread.</summary>
    public static Ground Of(string planetName) => latest.Get(planetName, () =>
    {
        var luck = SeededRandom.Shared.State;
        var ground = new Ground(planetName, Landscape.Of(planetName), SurfaceLayers.Of(planetName) ?? SurfaceLayers.Generate(planetName),
            SurfaceLayers.ForHumidity(planetName), SurfaceLayers.ForGlow(planetName));
        SeededRandom.Shared.State = luck; // or the same would happen after every start
        return ground;
    });

    /// <summary>Begins the game's chance anew: names with the same first letters have the same luck.</summary>
    public static SeededRandom ReseedFor(string planetName)
    {
        var seed = planetName[..Math.Min(planetName.Length, 7)].ConvertToSeed();
        Ashgrove.Log($"RANDOM SEED: {Numbers.ToInvariantString(seed)}");
        SeededRandom.Shared.Seed(seed);
        return SeededRandom.Shared;
    }
}
