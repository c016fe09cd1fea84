namespace Verdanova.World;

/// <summary>
/// Describes the landforms and the colors of a planet's ground. All maps of the planet are calculated from this description, on
/// any thread.
/// </summary>
public sealed record Ground(string PlanetName, Landscape Landscape, SurfaceLayers Colors, SurfaceLayers? Humidity,
    SurfaceLayers? Glow)
{
    public sealed record Figures(string World, float Lowest, float Wander, float Rocks, float Craters, string? Like = null);

    /// <summary>The figures of the worlds in the tables, by name.</summary>
    public static readonly Dictionary<string, Figures> Known = Table.Read<string, Figures>("Grounds.txt");

    static readonly LruCache<Ground> latest = new(50);

    /// <summary>The name of the grain texture that suits this planet.</summary>
    public string Grain => Colors.Craters > 0.3f ? "Grain_Craters" : "Grain_Rocks";
    /// <summary>The name of the texture for clouds that can hide this planet.</summary>
    public string Overcast => HasOwnVeil ? OwnVeil : PlanetTextures.Overcast;

    /// <summary>Whether the planet has its own texture for clouds that hide it.</summary>
    public bool HasOwnVeil => PlanetTextures.Has(OwnVeil);

    string OwnVeil => $"Planet_{PlanetName}_Clouds";

    /// <summary>
    /// Returns the ground of a planet. For planets that aren't in the tables, it is generated from the name with the shared
    /// random numbers, so this must be called on the main thread.
    /// </summary>
    public static Ground Of(string planetName) => latest.Get(planetName, () => Create(planetName));

    static Ground Create(string planetName)
    {
        var randomState = SeededRandom.Shared.State;
        var landscape = Landscape.Of(planetName);
        var colors = SurfaceLayers.Of(planetName) ?? SurfaceLayers.Generate(planetName);
        var ground = new Ground(planetName, landscape, colors, SurfaceLayers.ForHumidity(planetName),
            SurfaceLayers.ForGlow(planetName));
        SeededRandom.Shared.State = randomState; // otherwise, the same random events would happen after every start
        return ground;
    }

    /// <summary>Seeds the shared random numbers with the first seven letters of a planet's name, and returns them.</summary>
    public static SeededRandom ReseedFor(string planetName)
    {
        var seed = planetName[..Math.Min(planetName.Length, 7)].ConvertToSeed();
        Ashgrove.Log($"RANDOM SEED: {Numbers.ToInvariantString(seed)}");
        SeededRandom.Shared.Seed(seed);
        return SeededRandom.Shared;
    }
}
