namespace Verdanova.World;

public sealed partial class QVGame
{
    // Determines how long the player can stay away before something goes wrong.
    public sealed partial class WorldForecast
    {
        /// <summary>
        /// Returns the first danger to cities, people, or plants in the next three days, or null if there is none. Ignores those
        /// that are in danger within the next 24 hours, because <see cref="Dangers"/> already includes them.
        /// </summary>
        internal Danger? FindLaterDanger()
        {
            const int MinutesBetweenChecks = 60;
            const int SafetyMargin = 30; // in minutes
            if (world.IsLost || world.cities.Count == 0 || IsInDangerToday(DangerTarget.People)) return null;

            var includesCities = LostCities.Count == 0;
            var includesPlants = !world.isUsingBiospheres && world.canSupportFlora() && !IsInDangerToday(DangerTarget.Flora);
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

        bool IsInDangerToday(DangerTarget target) => Dangers.Exists(danger => danger.Target == target);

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
