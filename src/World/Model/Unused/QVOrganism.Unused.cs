namespace Verdanova.World;

public sealed partial class QVOrganism
{
    public bool containsAttribute(QVOrganismGeneType type) => attribute1 == type || attribute2 == type || attribute3 == type;

    // Whether the species can live with the current value of its world. The limits of its range are included.
    public bool isToleratingHeat() => IsTolerating(QVFacilityZone.Heat);
    public bool isToleratingPressure() => IsTolerating(QVFacilityZone.Pressure);
    public bool isToleratingOxygen() => IsTolerating(QVFacilityZone.Oxygen);
    public bool isToleratingWater() => IsTolerating(QVFacilityZone.Water);

    bool IsTolerating(QVFacilityZone zone) =>
        toleranceForZone(zone) is var range && RKConstants.RKIsBetween(range.X, World.valueForZone(zone), range.Y);

    /// <summary>Returns whether the species lives on this tier, which is the one below its own.</summary>
    public bool canConsumeSuperKingdom(QVOrganismTier tier) => this.tier == tier + 1;

    /// <summary>Removes the species for good, and shows the player an obituary.</summary>
    public void makeExtinct()
    {
        Biosphere.removeOrganism(this);
        var obituary = QVLocalization.stringForKey("A species has died out", name, World.WorldNameInSentence(), name);
        World.AddNotificationPopup(QVLocalization.stringForKey("Extinction"), obituary, iconNameForGene(phylum),
            NoticeKind.Threatening, shouldTintIcon: false);
        Tracking.Log("BIO: Extinction", new()
        {
            ["Kingdom"] = infoForGeneType(kingdom).Name,
            ["Phylum"] = infoForGeneType(phylum).Name,
            ["Terrain"] = $"{terrainType()}",
            ["Tier"] = $"{tier}",
            ["Planet Name"] = World.planetName,
            ["Faction"] = $"{World.factionID}",
            ["Prior Games"] = QVArchiver.CountGames(),
            ["Language"] = Device.Language,
        });
        World.Track("organism.update", CreateTrackedData("organism_extinct"));
    }
}
