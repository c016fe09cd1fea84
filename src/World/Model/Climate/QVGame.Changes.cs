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
}
