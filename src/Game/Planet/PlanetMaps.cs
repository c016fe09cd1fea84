namespace Verdanova.Game;

/// <summary>The ground of a planet, or of one world on it, as its globe needs it.</summary>
sealed record PlanetMaps(Texture Diffuse, Texture Height, Texture Normal);
