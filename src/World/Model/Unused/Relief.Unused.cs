namespace Verdanova.World;

public static partial class Relief
{
    /// <summary>
    /// Returns the heights of a planet's surface, from 0 to 1. The map begins with the bottom row, is twice as wide as it is
    /// high, and is the same on every machine.
    /// </summary>
    /// <param name="width">A power of 2, and at least 64. Small maps are much faster.</param>
    public static float[] CalculateHeights(string planetName, int width = MapWidth) =>
        CalculateHeights(Landscape.Of(planetName), width);
}
