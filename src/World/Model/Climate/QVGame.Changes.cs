namespace Verdanova.World;

// Reads and changes individual values of the world.
public sealed partial class QVGame
{
    public void changeMoney(double amount) => money += amount;
    public void changeHeat(double amount) => baseHeat += amount;
    public void changeAirPressure(double amount) => airPressure += amount;
    public void changeOxygenRatio(double amount) => oxygenContent += amount;
    public void changeSeaLevel(double amount) => baseSeaLevel += amount;
    public void changeBiomass(double amount) => biomass += amount;

    public double valueForZone(QVFacilityZone zone) => zone switch
    {
        QVFacilityZone.Heat => heat(),
        QVFacilityZone.Pressure => airPressure,
        QVFacilityZone.Oxygen => oxygenContent,
        QVFacilityZone.Water => seaLevel(),
        QVFacilityZone.Biomass => biomass,
        _ => 0,
    };

    public void changeZone(double amount, QVFacilityZone zone)
    {
        switch (zone)
        {
            case QVFacilityZone.Heat: baseHeat += amount; break;
            case QVFacilityZone.Pressure: airPressure += amount; break;
            case QVFacilityZone.Oxygen: oxygenContent += amount; break;
            case QVFacilityZone.Water: baseSeaLevel += amount; break;
            case QVFacilityZone.Biomass: biomass += amount; break;
        }
    }

    /// <summary>Returns a copy of the climate values and the money, so that they can be restored after a simulation.</summary>
    Snapshot TakeSnapshot() => new(baseHeat, airPressure, oxygenContent, baseSeaLevel, biomass, money);

    void Restore(Snapshot snapshot)
    {
        baseHeat = snapshot.BaseHeat;
        airPressure = snapshot.AirPressure;
        oxygenContent = snapshot.OxygenContent;
        baseSeaLevel = snapshot.BaseSeaLevel;
        biomass = snapshot.Biomass;
        money = snapshot.Money;
    }

    readonly record struct Snapshot(
        double BaseHeat, double AirPressure, double OxygenContent, double BaseSeaLevel, double Biomass, double Money);
}
