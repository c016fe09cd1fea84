namespace Verdanova.World;

/// <summary>Why no city, outpost, or mine can be built somewhere. Screens and tests use the numbers.</summary>
public enum FoundingObstacle
{
    None = 0,
    Water = 1,

    /// <summary>Another city or outpost is too close.</summary>
    Site = 2,

    /// <summary>A village is too close.</summary>
    Village = 3,
    Lava = 4,
}
