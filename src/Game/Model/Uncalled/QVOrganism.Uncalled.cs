namespace Verdanova.Game;

public sealed partial class QVOrganism
{
    /// <summary>For good, and with an obituary.</summary>
    public void makeExtinct()
    {
        var world = QVGame.Current;
        Biosphere.removeOrganism(this);
        var obituary = QVLocalization.stringForKey("A species has died out", name, world.localizedPlanetName(), name);
        world.AddNotificationPopup(QVLocalization.stringForKey("Extinction"), obituary, iconNameForGene(phylum), false, false, true);
        Tracking.Log("BIO: Extinction", new()
        {
            ["Kingdom"] = infoForGeneType(kingdom).Name,
            ["Phylum"] = infoForGeneType(phylum).Name,
            ["Terrain"] = $"{terrainType()}",
            ["Tier"] = $"{tier}",
            ["Planet Name"] = world.planetName,
            ["Faction"] = $"{world.factionID}",
            ["Prior Games"] = QVArchiver.CountGames(),
            ["Language"] = Device.Language,
        });
        world.Track("organism.update", Stats("organism_extinct"));
    }
}
