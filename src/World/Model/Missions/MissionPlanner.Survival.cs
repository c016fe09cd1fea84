using static Verdanova.World.QVConstants;
using static Verdanova.World.QVGame;
using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

// Suggests the most urgent missions, which keep people alive and the world habitable.
sealed partial class MissionPlanner
{
    /// <summary>The number of minutes until new plants feed people, including the time for research and construction.</summary>
    const int MinutesToGrowPlants = 4 * 60;

    /// <summary>The number of minutes that the player needs to stop a change that a mission has asked for.</summary>
    const int MinutesToStopChange = 60;

    /// <summary>
    /// Returns a mission to avert the first danger in the next 24 hours that the player can do something about. If people will
    /// starve up to four hours after a city is lost, the mission against hunger comes first, because new plants take that long to
    /// grow.
    /// </summary>
    QVMission? ProposeAvertingFirstDanger()
    {
        // People may die of something else even if the player saves the cities. So their dangers come from a forecast in which no
        // city is lost.
        var forecast = world.GetForecast();
        var forecastIfSaved = forecast.LostCities.Count > 0 ? forecast.WithoutFloods : forecast;

        var dangersToCities = FindUrgentDangers(forecast, DangerTarget.Cities);
        var dangersToPeople = FindUrgentDangers(forecastIfSaved, DangerTarget.People);
        var minutesUntilHunger = world.NeedsPlants ? FindMinutesUntilHunger(dangersToPeople) : null;

        return dangersToCities.Concat(dangersToPeople)
            .OrderBy(danger => danger.Target == DangerTarget.Cities
                ? GetDeadlineForCities(danger.MinutesLeft, minutesUntilHunger)
                : danger.MinutesLeft)
            .Select(danger => danger.Target == DangerTarget.Cities
                ? ProposeSavingCities(danger.Zone, forecastIfSaved)
                : ProposeSavingPeople(danger))
            .FirstOrDefault(static mission => mission != null);
    }

    /// <summary>
    /// Returns the dangers to cities or people that the player has to do something about now. A danger can wait if a mission asks
    /// for the change that causes it, because the player will stop that change when the mission is completed.
    /// </summary>
    List<Danger> FindUrgentDangers(WorldForecast forecast, DangerTarget target)
    {
        return forecast.Dangers.FindAll(danger => danger.Target == target && !CanWait(danger));

        bool CanWait(Danger danger) => danger.MinutesLeft > MinutesToStopChange
            && IsChangedByMission(danger.Zone, danger.IsRising)
            && !IsCausedByNativeClimate(danger);
    }

    /// <summary>
    /// Returns whether people would die before a value is back at the native one. Only the Sons of Hephaestus get missions that
    /// lead there.
    /// </summary>
    bool IsCausedByNativeClimate(Danger danger)
    {
        if (!PrefersNativeClimate || danger.Target != DangerTarget.People) return false;

        var nativeValue = world.GetIdealValue(danger.Zone, ofNatives: true);
        return !world.GetSurvivalRange(danger.Zone, forFauna: true).Contains(nativeValue);
    }

    /// <summary>
    /// Returns whether a climate value rises or falls because of a current mission. The sea also falls if a mission asks for a
    /// temperature at which it freezes or evaporates.
    /// </summary>
    /// <param name="isRising">True if the value is rising, or false if it is falling.</param>
    bool IsChangedByMission(QVFacilityZone zone, bool isRising)
    {
        if (HasMissionToChange(zone, isRising)) return true;

        var isSeaFalling = zone == QVFacilityZone.Water && !isRising;
        return isSeaFalling && !IsLosingWater && HasMissionToChange(QVFacilityZone.Heat, isRising: Temperature.Growth > 0);
    }

    /// <summary>Returns whether a current mission asks the player to raise a climate value, or to lower it.</summary>
    /// <param name="isRising">True to look for a mission that raises the value, or false for one that lowers it.</param>
    bool HasMissionToChange(QVFacilityZone zone, bool isRising) =>
        world.currentMissions.Exists(mission => mission.IsToChange(zone, isRising));

    /// <summary>Returns the number of minutes until people starve, or null if they won't.</summary>
    static int? FindMinutesUntilHunger(List<Danger> dangersToPeople)
    {
        foreach (var danger in dangersToPeople)
        {
            if (danger.Zone == QVFacilityZone.Biomass) return danger.MinutesLeft;
        }
        return null;
    }

    /// <summary>
    /// Returns the number of minutes by which a danger to cities is sorted. If the mission against hunger has to come first, this
    /// is at least a minute after people starve.
    /// </summary>
    static int GetDeadlineForCities(int minutesLeft, int? minutesUntilHunger)
    {
        var isHungerMoreUrgent = minutesUntilHunger < minutesLeft + MinutesToGrowPlants;
        return isHungerMoreUrgent ? Math.Max(minutesLeft, minutesUntilHunger!.Value + 1) : minutesLeft;
    }

    /// <summary>Returns a mission to save cities from the sea or lava, or null if they can't be saved.</summary>
    /// <param name="zone">The cause of the danger: water, or heat for lava.</param>
    /// <param name="forecastIfSaved">The forecast if no city were lost.</param>
    QVMission? ProposeSavingCities(QVFacilityZone zone, WorldForecast forecastIfSaved)
    {
        var goal = FindGoal(climate, zone);
        if (zone == QVFacilityZone.Heat) return ProposeHoldingBelow(goal, goal.FaunaRange.Max);

        if (WouldDrainingRaiseSea()) return null;

        // A sea that is too low has to rise, so cities below its ideal level can't be saved. Whether the sea will stop there is
        // only clear if no city is lost, because the normal forecast may flood the one that adds the water.
        var isSeaTooLow = goal.Value < goal.ParadiseRange.Min;
        var staysBelowMaximum = forecastIfSaved.GetHighestSeaLevel() <= goal.ParadiseRange.Max;
        if (isSeaTooLow && staysBelowMaximum) return null;

        return ProposeEndingThaw() ?? ProposeHoldingBelow(goal, goal.ParadiseRange.Max);
    }

    /// <summary>Returns a mission for people who have no home and will no longer be able to live outside.</summary>
    QVMission? ProposeSavingPeople(Danger danger)
    {
        if (danger.Zone == QVFacilityZone.Biomass)
            return world.isUsingBiospheres ? ProposeSavingPlants(danger.MinutesLeft) : ProposeFood();
        if (PrefersNativeClimate)
            return ProposeStabilizingCause(FindGoal(ClimateGoal.GetHabitable(world), danger.Zone));
        return ProposeReversing(FindGoal(climate, danger.Zone), danger.IsRising);
    }

    /// <summary>
    /// Returns a mission to stabilize the temperature if the sea only rises because ice melts, and the world is already warm
    /// enough. A little cooling then helps more than removing water.
    /// </summary>
    QVMission? ProposeEndingThaw()
    {
        var isIceMelting = world.ForecastGrowth(Effect.Water) <= 0 && world.heat() < PeakSeaHeat;
        if (!isIceMelting) return null;

        var isGettingTooWarm = Temperature.Growth > 0 && Temperature.Value >= Temperature.ParadiseRange.Min;
        return isGettingTooWarm ? ProposeStabilizing(Temperature) : null;
    }

    /// <summary>
    /// Returns a mission to build the planetary defense network as soon as the player can pay for it, because it takes longer to
    /// build than an asteroid takes to arrive. Only dangers in the next 24 hours are more urgent, because they are certain.
    /// </summary>
    QVMission? ProposeDefenseNetwork()
    {
        const QVSatelliteType Network = QVSatelliteType.PlanetaryDefenseNetwork;
        if (!world.orbit.CanStartBuilding(Network) || world.orbit.IsDefenseTooLate()) return null;

        var income = world.moneyGrowthStatus();
        if (income < 0) return null; // the player needs the savings to earn money again

        // The mission may first lead to a spaceport. After paying for that, the player has a day to save up for the network.
        var hasMission = world.currentMissions.Exists(static mission => mission.satelliteType == Network);
        var money = hasMission ? world.money + income * QVGame.MinutesPerDay : world.money;
        return money >= world.orbit.priceForSatelliteOfType(Network) ? ProposeSatellite(Network, "Asteroids") : null;
    }

    /// <summary>Returns a mission to build a satellite. The player may have to build a spaceport first.</summary>
    /// <param name="descriptionName">The name of the description, which says what the satellite is for.</param>
    QVMission ProposeSatellite(QVSatelliteType type, string descriptionName)
    {
        var mission = Propose("", ConstructSatellite, 0, 1, descriptionName);
        mission.satelliteType = type;
        mission.UpdateTitle(); // contains the name of the satellite
        return mission;
    }

    /// <summary>Returns a mission to make the world habitable again for plants or people that could live there before.</summary>
    QVMission? ProposeRecovery()
    {
        if (PrefersNativeClimate || world.canSupportFauna()) return null;

        // Reducing ice or vapor also takes air away, so it has to come before the return of the plants.
        var hasLostFlora = world.hasAchievedFlora && !world.canSupportFlora();
        if (hasLostFlora && ProposeDrainingStoredWater() is { } draining) return draining;
        if (world.hasAchievedFauna) return ProposeForFlora() ?? ProposeForFauna();
        return world.hasAchievedFlora ? ProposeForFlora() : null;
    }

    /// <summary>
    /// Returns a mission to keep the world habitable for animals. If they can't live there yet, returns a mission to stabilize a
    /// value that is already right for them, but will be wrong even for plants in 24 hours. Changes that a current mission asks
    /// for are ignored.
    /// </summary>
    QVMission? ProposeKeepingHabitable()
    {
        var isHabitable = world.canSupportFauna();
        if (PrefersNativeClimate && !isHabitable) return null;

        foreach (var goal in climate)
        {
            var isRising = goal.ValueTomorrow > goal.Value;
            var isLeaving = goal.IsLeaving(isHabitable ? goal.FaunaRange : goal.FloraRange);
            if (!isLeaving || IsChangedByMission(goal.Zone, isRising)) continue;
            if (goal.Zone == QVFacilityZone.Water && WouldDrainingRaiseSea()) continue;

            var mission = isHabitable ? ProposeReversing(goal, isRising) : ProposeStabilizingCause(goal);
            if (mission != null) return mission;
        }
        return isHabitable && WillFoodRunOut() ? ProposeFood() : null;
    }

    /// <summary>
    /// Returns a mission to improve a value that people outside barely tolerate, so that a single event, such as a meteor, can't
    /// kill them.
    /// </summary>
    QVMission? ProposeSafetyMargin()
    {
        var hasPeopleOutside = world.HomelessCount >= 1 && world.canSupportFauna();
        if (!hasPeopleOutside || PrefersNativeClimate) return null;

        foreach (var goal in climate)
        {
            if (goal.IsAtEdge && ProposeReaching(goal, goal.ParadiseRange) is { } mission) return mission;
        }
        return null;
    }
}
