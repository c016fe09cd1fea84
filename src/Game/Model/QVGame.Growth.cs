namespace Verdanova.Game;

// What changes, per minute.
public sealed partial class QVGame
{
    public double heatGrowthStatus() => throw new NotImplementedException();
    public double pressureGrowthStatus() => throw new NotImplementedException();
    public double oxygenGrowthStatus() => throw new NotImplementedException();
    public double waterGrowthStatus() => throw new NotImplementedException();
    public double biomassGrowthStatus() => throw new NotImplementedException();
    public double populationGrowthStatus() => throw new NotImplementedException();
    public double moneyGrowthStatus() => throw new NotImplementedException();
    public double updateHeatGrowthStatus() => throw new NotImplementedException();
    public double updatePressureGrowthStatus() => throw new NotImplementedException();
    public double updateOxygenGrowthStatus() => throw new NotImplementedException();
    public double updateWaterGrowthStatus() => throw new NotImplementedException();
    public double updateBiomassGrowthStatus() => throw new NotImplementedException();
    public double updatePopulationGrowthStatus() => throw new NotImplementedException();
    public double updateMoneyGrowthStatus() => throw new NotImplementedException();
    public double heatChangeFromPressureChange() => throw new NotImplementedException();
    public double seaLevelChangeFromHeatChange() => throw new NotImplementedException();
    public double naturalBiomassGrowthRate() => throw new NotImplementedException();
    public double naturalOxygenGrowthRate() => throw new NotImplementedException();
    public bool isAnythingChanging() => throw new NotImplementedException();
}
