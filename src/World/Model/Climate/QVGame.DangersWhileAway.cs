namespace Verdanova.World;

// Determines how long the player can stay away before something goes wrong.
public sealed partial class QVGame
{
    /// <summary>
    /// Returns the first danger to cities, people, or plants in the next three days, or null if there is none. Ignores
    /// cities if any will be lost within 24 hours, and plants if they will die within 24 hours, because <see cref="GetDangers"/>
    /// already includes those dangers.
    /// </summary>
    internal Danger? FindFirstDangerWhileAway()
    {
        if (IsLost || cities.Count == 0) return null;

        var areCitiesSafeToday = GetForecast().LostCities.Count == 0;
        var arePlantsSafeToday = !isUsingBiospheres && canSupportFlora()
            && !GetDangers().Any(static danger => danger.Target == DangerTarget.Flora);
        var absence = new WorldForecast(this, static copy => copy.StartCountingNewborns());
        return absence.FindFirstDanger(areCitiesSafeToday, arePlantsSafeToday);
    }

    public sealed partial class WorldForecast
    {
        /// <summary>Finds the first danger in the next three days by checking the forecast every hour.</summary>
        internal Danger? FindFirstDanger(bool includesCities, bool includesPlants)
        {
            const int MinutesBetweenChecks = 60;
            const int SafetyMargin = 30; // in minutes
            for (var deadline = 0; deadline < MaxMinutes; deadline += MinutesBetweenChecks)
            {
                // A danger found here may have begun right after the previous check, so the player has to be back before that.
                var check = deadline + SafetyMargin + MinutesBetweenChecks;
                var moment = GetMoment(check);
                if (includesCities && lostCities.Count > 0)
                    return new(DangerTarget.Cities, lostCities[0].Zone, IsRising: true, deadline);
                if (moment.Deaths >= 1)
                    return CreateDanger(DangerTarget.People, FindCauseOfDeath(check), deadline, check);
                if (includesPlants && FindDeadlyZone(forFauna: false, check) is { } cause)
                    return CreateDanger(DangerTarget.Flora, cause, deadline, check);
            }
            return null;
        }

        /// <summary>
        /// Returns the value that makes it impossible for people to live outside at a given time. If there is none, returns
        /// biomass, because the cause must be hunger.
        /// </summary>
        internal QVFacilityZone FindCauseOfDeath(int minutes) =>
            FindDeadlyZone(forFauna: true, minutes) ?? QVFacilityZone.Biomass;

        /// <summary>Returns the first value that plants or animals can't survive at a given time, or null.</summary>
        QVFacilityZone? FindDeadlyZone(bool forFauna, int minutes)
        {
            foreach (var zone in vitalZones)
            {
                if (!world.GetSurvivalRange(zone, forFauna, minutes).Contains(GetValue(minutes, zone))) return zone;
            }
            return null;
        }

        /// <param name="deadline">When the player has to be back.</param>
        /// <param name="check">The time of the check that found the danger.</param>
        Danger CreateDanger(DangerTarget target, QVFacilityZone cause, int deadline, int check)
        {
            var isRising = cause != QVFacilityZone.Biomass && GetValue(check, cause) > GetValue(deadline, cause);
            return new(target, cause, isRising, deadline);
        }
    }
}
