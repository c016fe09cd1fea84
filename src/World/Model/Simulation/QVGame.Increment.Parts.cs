namespace Verdanova.World;

// Splits a long step into parts, so that everything happens as if the game had been open.
public sealed partial class QVGame
{
    /// <summary>The minimum length of a part: ten minutes of world time.</summary>
    const int IncrementsPerPart = 300;

    /// <summary>The maximum number of parts in a step. After a very long absence, the parts are longer instead.</summary>
    const int MaxParts = 500;

    /// <summary>Advances the climate and all places. Splits a long step into parts.</summary>
    /// <returns>
    /// All cities and moon bases, including those that were lost in the last part, and the number of people who have died because
    /// living outside became impossible.
    /// </returns>
    (List<QVCity> Places, double Deaths) AdvanceInParts(StepLength step)
    {
        var isSplit = step.World > IncrementsPerPart;
        var partCount = isSplit ? Math.Min(step.World / IncrementsPerPart, MaxParts) : 1;
        if (isSplit)
            ClearValueCaches(); // some values may have been cached before the machine went to sleep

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

    /// <summary>Advances this copy of a world by a part of a forecast, by the same rules as a step of the world.</summary>
    /// <returns>
    /// The income during that time, and the number of people who have died because living outside became impossible.
    /// </returns>
    (double Income, double Deaths) AdvanceForecast(StepLength part)
    {
        var supportedFauna = canSupportFauna();
        var moneyBefore = money;
        RunDownBoosts(part.World);
        clearMineValueCaches();
        foreach (var outpost in outposts)
            outpost.incrementWithCount(part.World);
        var places = AdvancePart(part);
        shareOfStepWithBoost = default;

        var income = money - moneyBefore;
        var supportsFauna = canSupportFauna();
        var deaths = supportedFauna && !supportsFauna ? HomelessCount : 0;
        EnforceLimits(places, canSupportFlora(), supportsFauna);
        return (income, deaths);
    }

    void StartCountingNewborns()
    {
        foreach (var city in allCitiesAndMoons(onlySettledMoons: false))
            city.Newborns = 0;
    }

    /// <summary>Returns whether people will die during a step because living outside becomes impossible.</summary>
    bool WillKillPeople(int worldIncrements) => GetDangers().Any(danger =>
        danger.Target == DangerTarget.People && danger.MinutesLeft * QVConstants.QVGameIncrementCountPerMin < worldIncrements);
}
