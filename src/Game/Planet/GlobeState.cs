namespace Verdanova.Game;

/// <summary>What a globe shows: a planet with its climate, and the places on it.</summary>
/// <param name="GameId">The game whose ground the globe shows, or null or "" for the original ground of the planet.</param>
sealed record GlobeState(string PlanetName, string? GameId)
{
    // Usually from 0 to 1.
    public double Biomass { get; init; }
    public double BiomassSpread { get; init; } = 1;
    public double Water { get; init; }
    public double Clouds { get; init; }
    public double Lava { get; init; }

    /// <summary>From 0 for a world that is covered with ice to 1 for one without ice.</summary>
    public double Ice { get; init; } = 1;

    /// <summary>The share of oxygen in the air. It makes the air blue.</summary>
    public double Oxygen { get; init; }

    /// <summary>The level of science, which determines the color of the city lights.</summary>
    public double Science { get; init; }

    public List<QVSite> Sites { get; init; } = [];
    public List<QVSite> Villages { get; init; } = [];

    /// <summary>Whether the planet rotates backward.</summary>
    public bool IsRetrograde { get; init; }
}
