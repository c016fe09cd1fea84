namespace Verdanova.World;

public static partial class Relief
{
    /// <summary>
    /// A map twice as wide as it is high, with heights from 0 to 1, row by row from the bottom; the same on every machine. Its
    /// width is a power of two, from 64 on: a small map is there at once.
    /// </summary>
    public static float[] Heights(string planetName, int width = MapWidth) => Heights(Landscape.Of(planetName), width);
}
