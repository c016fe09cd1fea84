namespace Verdanova.Game;

// The scenery of lost worlds.
sealed partial record Scenery
{
    /// <summary>The scenery of each game-over screen, by the name of the screen.</summary>
    public static readonly Dictionary<string, Scenery> GameOverScenery = new()
    {
        ["Flood"] = new()
        {
            Sea = 27,
            Swell = 1.8f,
            Relief = 0,
            Green = 1,
            Town = 3,
            Lamps = 1.5f,
            Clouds = 0.95f,
            CloudShade = new(0.035f, 0.05f, 0.065f),
            Visibility = 4000,
            Sunlight = new(1.3f, 1.15f, 0.95f),
            Zenith = new(0.035f, 0.06f, 0.085f),
            Horizon = new(0.24f, 0.30f, 0.33f),
        },
        ["Snow"] = new()
        {
            Sea = -17,
            Snow = 1,
            Town = 2,
            Lamps = 2.2f,
            Clouds = 0.8f,
            CloudShade = new(0.07f, 0.10f, 0.16f),
            Visibility = 3500,
            Sunlight = new(0.75f, 0.62f, 0.62f),
            Zenith = new(0.045f, 0.085f, 0.17f),
            Horizon = new(0.20f, 0.27f, 0.38f),
        },
        ["LavaScene"] = new()
        {
            Sea = 20,
            Lava = 1,
            Relief = 0.45f,
            Town = 1,
            Lamps = 0,
            Rock = new(0.022f, 0.02f, 0.02f),
            Sand = new(0.03f, 0.026f, 0.025f),
            Clouds = 0.85f,
            CloudShade = new(0.04f, 0.018f, 0.014f),
            Visibility = 6000,
            Sunlight = new(1.5f, 0.45f, 0.13f),
            Zenith = new(0.035f, 0.014f, 0.012f),
            Horizon = new(0.36f, 0.085f, 0.022f),
        },
    };
}
