namespace Verdanova.Game;

public sealed partial class QVOrbit
{
    public static Dictionary<string, string>? infoForSatelliteType(QVSatelliteType type) => throw new NotImplementedException();
    public bool hasBuiltSatelliteOfType(QVSatelliteType type) => throw new NotImplementedException();
    public bool hasBuiltAnySatellites() => throw new NotImplementedException();
    public double priceForSatelliteOfType(QVSatelliteType type) => throw new NotImplementedException();
    public void beginSatelliteConstructionOfType(QVSatelliteType type) => throw new NotImplementedException();

    public void finishConstructionOfSpaceElevator() => throw new NotImplementedException();
    public void finishConstructionOfSoletta() => throw new NotImplementedException();
    public void finishConstructionOfSkyFarm() => throw new NotImplementedException();
    public void finishConstructionOfAcademy() => throw new NotImplementedException();
    public void finishConstructionOfSurveyor() => throw new NotImplementedException();
    public void finishConstructionOfShield() => throw new NotImplementedException();

    public void OnAfterDeserialize()
    {
        constructSpaceElevator.targetAction = finishConstructionOfSpaceElevator;
        constructSoletta.targetAction = finishConstructionOfSoletta;
        constructSkyFarm.targetAction = finishConstructionOfSkyFarm;
        constructAcademy.targetAction = finishConstructionOfAcademy;
        constructSurveyor.targetAction = finishConstructionOfSurveyor;
        constructShield.targetAction = finishConstructionOfShield;
    }
}
