namespace Verdanova.Game;

// The world on its globe.
public sealed partial class QVGame
{
    internal partial void RefreshCityLights() => CityLightsRenderer.Refresh();
    internal partial void ShowRoads() => GlobalCoroutines.Start(WorldSphere.RefreshHighwayLights());
    partial void RefreshLava(float level) => GlobalCoroutines.Start(WorldSphere.GenerateLavaTextures(planetName, gameID, level));

    /// <summary>Fills a picture with the whole world as it is now.</summary>
    public Image map(Image imageView) => WorldSphere.CreateMap(planetName, biomassOpacity(), biomassSpread(), oceanTotalRatio(), 1 - iceLevel(),
        airPressureRatio(), oxygenRatio(), scienceLevel(), lavaRatio(), gameID, allSites(), imageView, allVillages());

    /// <summary>The application's globe if it shows this planet, or else a new one.</summary>
    public WorldSphere planetNodeInScene()
    {
        if (WorldSphere.Shown is { } shown && shown.Exists() && shown.planetName == planetName)
        {
            if (shown.gameID != gameID) shown.ShowOtherWorld(this);
            return shown;
        }
        var sphere = new Node("WorldSphere").Add<WorldSphere>();
        sphere.Populate(planetName, biomassRatio() * habitabilityScore(), biomassSpread(), oceanTotalRatio(), 1 - iceLevel(),
            airPressureRatio(), oxygenRatio(), scienceLevel(), lavaRatio(), allSites(), allVillages(), retrogradeRotation,
            useCaching: true, gameID);
        sphere.Resize(3);
        return sphere;
    }
}
