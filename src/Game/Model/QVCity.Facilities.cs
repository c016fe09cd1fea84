namespace Verdanova.Game;

// What stands in the city, what it costs, and how much more there may be.
public partial class QVCity
{
    public QVGovernor Governor() => QVGovernor.GovernorForType(governorID);

    public QVFacility addFacilityOfLevel(QVFacilityType facilityID, int level) => throw new NotImplementedException();
    public double cultureRevenue() => throw new NotImplementedException();
    public double facilityMaintenanceCost() => throw new NotImplementedException();
    public double populationMaintenanceCost() => throw new NotImplementedException();
    public bool anyFacilitiesUnderConstruction() => throw new NotImplementedException();
    public bool HasFacitlityForUpgrade() => throw new NotImplementedException();
    public List<QVFacility> UpgradableFacilities() => throw new NotImplementedException();
    public List<QVFacility> HurryableFacilities() => throw new NotImplementedException();
    public virtual int FacilitySlotsAvailable() => throw new NotImplementedException();
    public double facilityNextThreshold() => throw new NotImplementedException();
    public List<long> populationLevels() => throw new NotImplementedException();
    public override double demolishPrice() => throw new NotImplementedException();
    public void Remove() => throw new NotImplementedException();
}
