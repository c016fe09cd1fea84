namespace Verdanova.World;

public sealed partial class QVFacility
{
    /// <summary>Creates the entry of a facility for the world in play, without using the cache.</summary>
    public static Dictionary<string, string>? lookupInfoForType(QVFacilityType type) => CreateInfo(type, QVGame.Current);

    public void beginConstructionOfType(QVFacilityType type) =>
        World.Buy(new(Credits: GetBuildPrice(type, Governor, World)), () => StartConstruction(type));

    public bool canHurryConstruction() => CanHurry(constructionTimer);

    public void hurryConstruction()
    {
        if (canHurryConstruction())
            World.Buy(new(Points: hurryConstructionCost()), finishConstruction);
    }

    bool CanHurry(RKCountdown timer) => timer.isActive() && QVArchiver.LoadAll().op >= GetHurryCost(timer);

    public double nextLevelModifier() => LevelModifier(levelMax + 1);
    public double levelSpeciesModifier() => LevelSpeciesModifier(level);
    public double nextLevelSpeciesModifier() => LevelSpeciesModifier(levelMax + 1);

    public string typeZoneDesc() => QVLocalization.stringForKey(typeZone() switch
    {
        QVFacilityZone.Population => IsHabitation(type) ? "Habitations" : "Population",
        < QVFacilityZone.Population and var zone => $"{zone}",
        _ => "Unknown",
    });

    /// <summary>Pays for an upgrade, and starts it. The caller has to check whether there is enough money.</summary>
    public void beginUpgrade() => World.Buy(new(Credits: upgradePrice()), StartUpgrade);

    public bool canHurryUpgrade() => CanHurry(upgradeTimer);

    public void hurryUpgrade()
    {
        if (canHurryUpgrade())
            World.Buy(new(Points: hurryUpgradeCost()), finishUpgrade);
    }
}
