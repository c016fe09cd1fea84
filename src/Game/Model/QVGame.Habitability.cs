namespace Verdanova.Game;

// Who can live here, and how near the world is to what its faction wants.
public sealed partial class QVGame
{
    public bool canSupportFlora() => throw new NotImplementedException();
    public bool canSupportFauna() => throw new NotImplementedException();
    public double habitabilityScore() => throw new NotImplementedException();
    public string habitabilityDesc() => throw new NotImplementedException();
    public double oceanIdealRatio() => throw new NotImplementedException();
    public bool isParadiseHeatForFaction(QVFaction faction, double value = -1) => throw new NotImplementedException();
    public bool isParadisePressureForFaction(QVFaction faction, double value = -1) => throw new NotImplementedException();
    public bool isParadiseOxygenForFaction(QVFaction faction, double value = -1) => throw new NotImplementedException();
    public bool isParadiseWaterForFaction(QVFaction faction, double value = -1) => throw new NotImplementedException();
    public bool isParadiseBiomassForFaction(QVFaction faction, double value = -1) => throw new NotImplementedException();
    public bool isParadiseForFaction(QVFaction faction) => throw new NotImplementedException();
    public bool isZoneHabitable(double value, QVFacilityZone zone) => throw new NotImplementedException();
    public bool isZoneParadise(double value, QVFacilityZone zone) => throw new NotImplementedException();
    public double factionGoalStats(QVFacilityZone zone, QVFaction faction) => throw new NotImplementedException();
}
