namespace Verdanova.Game;

// People: how many come, stay, eat and flee.
public partial class QVCity
{
    public void IncrementPopulationValues(int iterationCount) => throw new NotImplementedException();

    public void changeHabitations(double amount) => habitations = Math.Max(0, habitations + amount);
    public void changePopulation(double amount) => population = Math.Max(0, population + amount);

    public double naturalPopulationGrowthRate() => throw new NotImplementedException();
    public double naturalPopulationConsumptionRate() => throw new NotImplementedException();
    public double cityPopulationGrowthStatus() => throw new NotImplementedException();
    public double predictedPopulationAfterHours(double hours) => throw new NotImplementedException();
    public bool isEvacuating() => throw new NotImplementedException();
    public double evacuationGroupSize() => throw new NotImplementedException();
    public bool isThreatened() => throw new NotImplementedException();

    /// <summary>Somebody lives here, so events may come.</summary>
    public bool isErisable() => Numbers.Round(population) > 0;

    public bool isEquatorial() => RKConstants.RKIsBetween(0.48, y, 0.52);
    public override double mapRadius() => throw new NotImplementedException();
    public override double mapLightCount() => throw new NotImplementedException();
}
