namespace Verdanova.Game;

/// <summary>Where a new city or outpost gets its place. Yet it is never shown.</summary>
public sealed class NewCityPlacementViewController : Component
{
    /// <summary>It is a city, and no outpost.</summary>
    public static bool isCity;
}
