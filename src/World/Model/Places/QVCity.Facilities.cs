namespace Verdanova.World;

// The facilities of a city, its room for more, and its income and costs.
public partial class QVCity
{
    /// <summary>The populations at which a city gets another facility slot.</summary>
    static readonly long[] levels =
    [
        0, 25, 50, 100, 250, 500, 1_000, 2_500, 5_000, 10_000, 25_000, 50_000, 100_000, 250_000, 500_000,
        1_000_000, 2_500_000, 5_000_000, 10_000_000, 25_000_000, 50_000_000, 100_000_000, 250_000_000, 500_000_000,
        1_000_000_000, 2_500_000_000, 5_000_000_000, 10_000_000_000, 25_000_000_000, 50_000_000_000, 100_000_000_000,
        250_000_000_000, 500_000_000_000, 1_000_000_000_000,
    ];

    public QVGovernor Governor() => QVGovernor.GovernorForType(governorID);

    /// <summary>Adds a facility that works at once, without construction.</summary>
    public QVFacility addFacilityOfLevel(QVFacilityType facilityID, int level)
    {
        var facility = QVFacility.facilityOfTypeAndLevelInCity(facilityID, level, this);
        facilities.Add(facility);
        return facility;
    }

    // Money per minute, in thousands of credits. Costs are negative.
    public double cultureRevenue() => effects.totalEffectForZone(Effect.Money) * Governor().cultureRevModifier;
    public double RevenueByElevator() =>
        isErisable() && QVGame.Current.orbit is { hasBuiltSpaceElevator: true } orbit && orbit.elevatorBase == siteID
            ? QVConstants.QVOrbitSpaceElevatorBaseMoneyBonus
            : 0;
    public double facilityMaintenanceCost() => facilities.Sum(f => f.maintenanceCost());
    public double populationMaintenanceCost() =>
        QVGame.Current.difficulty == QVGameDifficulty.Expert ? -population / 100_000_000 : 0;

    public override double demolishPrice() => Math.Max(1000, (float)population) + facilities.Sum(f => f.demolishPrice());

    public bool anyFacilitiesUnderConstruction() => facilities.Exists(f => f.type == QVFacilityType.Empty);

    /// <summary>Sorts the facilities in the order in which lists show them: by type, and then by level, highest first.</summary>
    public void SortFacilities()
    {
        // Replace the list, because a step that has just finished a facility may still be iterating over the old one.
        var sorted = facilities.OrderBy(f => f.type).ThenByDescending(f => f.level).ThenBy(f => f.facilityID, StringComparer.Ordinal);
        if (!sorted.SequenceEqual(facilities)) facilities = [.. sorted];
    }

    public List<QVFacility> UpgradableFacilities() => facilities.FindAll(f => f.canBeUpgraded());
    public List<QVFacility> HurryableFacilities() => facilities.FindAll(f => f.isBuilding() || f.isUpgrading());

    public virtual int FacilitySlotsAvailable()
    {
        if (!isErisable() && !anyFacilitiesUnderConstruction()) return 1; // so that an abandoned city can be settled again
        var people = Math.Ceiling(population);
        return Math.Max(0, purchasedFacilities + levels.Count(level => level <= people) - facilities.Count);
    }

    /// <summary>
    /// Returns the population at which the city has room for another facility. Slots bought with premium
    /// points don't depend on it.
    /// </summary>
    public double facilityNextThreshold()
    {
        var people = Math.Ceiling(population);
        for (var i = Math.Max(0, facilities.Count - purchasedFacilities); i < levels.Length; i++)
            if (levels[i] > people) return levels[i];
        Ashgrove.Log("ERROR: ERROR IN facilityNextThreshold");
        return 0;
    }

    /// <summary>Removes the city from the world.</summary>
    public void Remove()
    {
        if (QVGame.Current.cities.Remove(this)) NSNotificationCenter.postNotification(QVConstants.QVNotificationSiteRemoved);
    }
}
