namespace Verdanova.World;

public sealed partial class QVOrbit
{
    public void beginSatelliteConstructionOfType(QVSatelliteType type) =>
        World.Buy(new(Credits: priceForSatelliteOfType(type)), () => StartConstruction(type));

    public void finishConstructionOfSpaceElevator() => Finish(QVSatelliteType.SpaceElevator);
    public void finishConstructionOfSoletta() => Finish(QVSatelliteType.Soletta);
    public void finishConstructionOfSkyFarm() => Finish(QVSatelliteType.SkyFarm);
    public void finishConstructionOfAcademy() => Finish(QVSatelliteType.LagrangeAcademy);
    public void finishConstructionOfSurveyor() => Finish(QVSatelliteType.OrbitalSurveyor);
    public void finishConstructionOfShield() => Finish(QVSatelliteType.PlanetaryDefenseNetwork);
}
