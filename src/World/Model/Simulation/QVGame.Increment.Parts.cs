namespace Verdanova.World;

// Splits a long step into parts if something important happens during it, so that the effects begin and end on time, as if the
// game had been open.
public sealed partial class QVGame
{
    /// <summary>The minimum length of a part: ten minutes of world time.</summary>
    const int IncrementsPerPart = 300;

    /// <summary>The maximum number of parts in a step. After a very long absence, the parts are longer instead.</summary>
    const int MaxParts = 500;

    /// <summary>
    /// Advances the climate and all places. Splits a long step into parts if something important happens during it.
    /// </summary>
    /// <returns>
    /// All cities and moon bases, including those that were lost in the last part, and the number of people who have died because
    /// living outside became impossible.
    /// </returns>
    (List<QVCity> Places, double Deaths) AdvanceInParts(StepLength step)
    {
        var partCount = ChoosePartCount(step);
        var isSplit = partCount > 1;
        // People who are born during a step don't eat or have children until the next one. If the step is split, count them
        // separately to keep it that way. But if people will die during the step, newborns do eat, as in the forecast that may
        // have warned the player.
        if (isSplit && !WillKillPeople(step.World))
            StartCountingNewborns();

        List<QVCity> places = [];
        var deaths = 0.0;
        var supportedFauna = couldSupportFauna;
        for (var index = 0; index < partCount; index++)
        {
            places = AdvancePart(step.GetPart(index, partCount));

            // Count deaths after each part, because people may be able to live outside again at the end of the step.
            var supportsFauna = canSupportFauna();
            if (supportedFauna && !supportsFauna)
                deaths += HomelessCount;
            supportedFauna = supportsFauna;

            var isLastPart = index == partCount - 1;
            if (!isLastPart)
                EnforceLimits(places, canSupportFlora(), supportsFauna);
        }
        foreach (var city in places)
            city.Newborns = null;
        return (places, deaths);
    }

    void StartCountingNewborns()
    {
        foreach (var city in allCitiesAndMoons(onlySettledMoons: false))
            city.Newborns = 0;
    }

    /// <summary>
    /// Returns the number of parts to split a step into. A long step is split if people die, places are lost, or construction is
    /// finished during it.
    /// </summary>
    int ChoosePartCount(StepLength step)
    {
        if (step.World <= IncrementsPerPart) return 1;

        ClearValueCaches(); // some values may have been cached before the machine went to sleep
        var mustSplit = WillKillPeople(step.World) || WillFinishConstruction(step.Real) || WillFloodPlaces(step.World);
        return mustSplit ? GetMaxPartCount(step.World) : 1;
    }

    static int GetMaxPartCount(int worldIncrements) => Math.Min(worldIncrements / IncrementsPerPart, MaxParts);

    /// <summary>Returns whether people will die during a step because living outside becomes impossible.</summary>
    bool WillKillPeople(int worldIncrements) => GetDangers().Any(danger =>
        danger.Target == DangerTarget.People && danger.MinutesLeft * QVConstants.QVGameIncrementCountPerMin < worldIncrements);

    /// <summary>Returns whether construction that affects the climate or people will be finished during a step.</summary>
    bool WillFinishConstruction(int realIncrements)
    {
        return allCitiesAndMoons(onlySettledMoons: false).Exists(city => city.facilities.Exists(WillFinishFacility))
            || Array.Exists(orbit.ClimateConstructions, WillFinishInOrbit);

        bool WillFinishFacility(QVFacility facility) =>
            facility.PendingLevelChange is { } work && work.MinutesLeft * QVConstants.QVGameIncrementCountPerMin < realIncrements;

        bool WillFinishInOrbit(RKCountdown construction) =>
            construction.isActive() && construction.SecondsLeft() / QVConstants.QVGameIncrementTimeInterval < realIncrements;
    }
}
