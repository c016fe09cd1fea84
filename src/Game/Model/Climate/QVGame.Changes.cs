namespace Verdanova.Game;

// Plain changes of the world, and its parameters by their zones.
public sealed partial class QVGame
{
    public void changeMoney(double amount) => money += amount;
    public void changeHeat(double amount) => baseHeat += amount;

    public double valueForZone(QVFacilityZone zone) => zone switch
    {
        QVFacilityZone.Heat => heat(),
        QVFacilityZone.Pressure => airPressure,
        QVFacilityZone.Oxygen => oxygenContent,
        QVFacilityZone.Water => seaLevel(),
        QVFacilityZone.Biomass => biomass,
        _ => 0,
    };
}
