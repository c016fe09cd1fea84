namespace Verdanova.World;

// The facilities of a city, its room for more, and its income and costs.
public partial class QVCity
{
    /// <summary>The populations at which a city gets another facility slot, in ascending order.</summary>
    static readonly long[] slotThresholds =
    [
        0, 25, 50, 100, 250, 500, 1_000, 2_500, 5_000, 10_000, 25_000, 50_000, 100_000, 250_000, 500_000,
        1_000_000, 2_500_000, 5_000_000, 10_000_000, 25_000_000, 50_000_000, 100_000_000, 250_000_000, 500_000_000,
        1_000_000_000, 2_500_000_000, 5_000_000_000, 10_000_000_000, 25_000_000_000, 50_000_000_000, 100_000_000_000,
        250_000_000_000, 500_000_000_000, 1_000_000_000_000,
    ];

    /// <summary>
    /// A copy of the governor with or without a power boost, while the world lives through another time than now. Otherwise null.
    /// </summary>
    internal QVGovernor? AssumedGovernor
    {
        get;
        set
        {
            if (field == value) return;

            field = value;
            ClearFacilityCaches();
        }
    }

    public QVGovernor Governor() => AssumedGovernor ?? QVGovernor.GovernorForType(governorID);

    /// <summary>Makes the city behave as if its governor had a power boost or none, whatever is true now.</summary>
    internal void AssumePowerBoost(bool isActive)
    {
        var governor = Governor();
        if (governor.IsPowerActive() != isActive)
            AssumedGovernor = governor.CopyWithPowerBoost(isActive);
    }

    /// <summary>Adds a facility that works at once, without construction.</summary>
    public QVFacility addFacilityOfLevel(QVFacilityType facilityID, int level)
    {
        var facility = QVFacility.facilityOfTypeAndLevelInCity(facilityID, level, this);
        facilities.Add(facility);
        return facility;
    }

    // Income and costs per minute, in thousands of credits. Costs are negative.
    public double cultureRevenue() => effects.totalEffectForZone(Effect.Money) * Governor().cultureRevModifier;

    public double RevenueByElevator() => IsInhabited ? ElevatorRevenueRate : 0;

    /// <summary>The money per minute that the space elevator brings if anybody lives here, in thousands of credits.</summary>
    public double ElevatorRevenueRate => HasSpaceElevator ? QVConstants.QVOrbitSpaceElevatorBaseMoneyBonus : 0;

    public double facilityMaintenanceCost() => facilities.Sum(static facility => facility.maintenanceCost());

    public double populationMaintenanceCost()
    {
        var isExpert = World.difficulty == QVGameDifficulty.Expert;
        return isExpert ? -population / 100_000_000 : 0;
    }

    /// <summary>Returns the price of demolishing the city with all of its facilities, in thousands of credits.</summary>
    public override double demolishPrice()
    {
        var priceOfCity = Math.Max(1000, (float)population);
        return priceOfCity + facilities.Sum(static facility => facility.demolishPrice());
    }

    public bool anyFacilitiesUnderConstruction() =>
        facilities.Exists(static facility => facility.type == QVFacilityType.Empty); // they get their type when they are finished

    /// <summary>Sorts the facilities in the order in which lists show them: by type, and then by level, highest first.</summary>
    public void SortFacilities()
    {
        var sorted = facilities
            .OrderBy(static facility => facility.type)
            .ThenByDescending(static facility => facility.level)
            .ThenBy(static facility => facility.facilityID, StringComparer.Ordinal);
        if (sorted.SequenceEqual(facilities)) return;

        // Replace the list, because a step that has just finished a facility may still be iterating over the old one.
        facilities = [.. sorted];
    }

    /// <summary>Clears the cached effects of all facilities.</summary>
    internal void ClearFacilityCaches()
    {
        foreach (var facility in facilities)
            facility.clearValueCaches();
    }

    public List<QVFacility> UpgradableFacilities() => facilities.FindAll(static facility => facility.canBeUpgraded());

    /// <summary>Returns the facilities whose construction or upgrade the player can finish at once.</summary>
    public List<QVFacility> HurryableFacilities() =>
        facilities.FindAll(static facility => facility.isBuilding() || facility.isUpgrading());

    /// <summary>Returns how many more facilities the city has room for.</summary>
    public virtual int FacilitySlotsAvailable()
    {
        var isAbandoned = !IsInhabited && !anyFacilitiesUnderConstruction();
        if (isAbandoned) return 1; // so that the city can be settled again

        var people = Math.Ceiling(population);
        var earnedSlots = slotThresholds.Count(threshold => threshold <= people);
        return Math.Max(0, purchasedFacilities + earnedSlots - facilities.Count);
    }

    /// <summary>
    /// Returns the population at which the city has room for another facility, or 0 if the largest cities have no room for more.
    /// Slots bought with premium points don't depend on it.
    /// </summary>
    public double facilityNextThreshold()
    {
        var people = Math.Ceiling(population);
        var usedThresholds = Math.Max(0, facilities.Count - purchasedFacilities);
        for (var index = usedThresholds; index < slotThresholds.Length; index++)
        {
            if (slotThresholds[index] > people) return slotThresholds[index];
        }
        Ashgrove.Log("ERROR: ERROR IN facilityNextThreshold");
        return 0;
    }

    /// <summary>Removes the city from the world.</summary>
    public void Remove()
    {
        var wasRemoved = World.cities.Remove(this);
        if (!wasRemoved) return;

        if (tradeRoutes.Count > 0)
            UserInterface.Current.RefreshRoads();
        NSNotificationCenter.postNotification(QVConstants.QVNotificationSiteRemoved);
    }
}
