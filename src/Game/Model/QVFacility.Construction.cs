namespace Verdanova.Game;

// From the building site to the fifth level.
public sealed partial class QVFacility
{
    public QVFacility(QVCity inputCity)
    {
        facilityID = GraphicExtensions.RandomStringOfLength(32);
        cityID = inputCity.siteID;
        isOnMoon = inputCity is QVMoon;
    }

    public QVCity? city() => throw new NotImplementedException();
    public void RemoveFromCity() => throw new NotImplementedException();

    public void beginConstructionOfType(QVFacilityType type) => throw new NotImplementedException();
    public void finishConstructionOfType(QVFacilityType inputType) => throw new NotImplementedException();
    public void finishConstruction() => finishConstructionOfType(constructionType);
    public bool isBuilding() => constructionTimer.isActive();

    public void beginUpgrade() => throw new NotImplementedException();
    public void finishUpgrade() => throw new NotImplementedException();
    public bool isUpgrading() => upgradeTimer.isActive();
    public void changeLevelMax(int newLevelMax) => throw new NotImplementedException();
    public bool isErisable() => throw new NotImplementedException();

    public void OnAfterDeserialize()
    {
        constructionTimer.targetAction = finishConstruction;
        upgradeTimer.targetAction = finishUpgrade;
    }
}
