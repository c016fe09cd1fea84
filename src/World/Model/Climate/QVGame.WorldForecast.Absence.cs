namespace Verdanova.World;

public sealed partial class QVGame
{
    // Determines how long the player can stay away before something goes wrong.
    public sealed partial class WorldForecast
    {
        /// <summary>
        /// Returns the first danger to cities, people, or plants in the next three days, or null if there is none. The time left
        /// is in full hours, and ends at least half an hour before the danger begins. Targets that are in danger within the next
        /// 24 hours are ignored, because <see cref="Dangers"/> already includes them.
        /// </summary>
        internal Danger? FindLaterDanger()
        {
            const int MinutesBetweenChecks = 60;
            const int SafetyMargin = 30; // in minutes
            if (world.cities.Count == 0 || IsInDangerToday(DangerTarget.People)) return null;

            for (var deadline = 0; deadline < MaxMinutes; deadline += MinutesBetweenChecks)
            {
                // The danger may have begun at any time since the previous check. Therefore, the player has to be back half an
                // hour before that check.
                var previousCheck = deadline + SafetyMargin;
                var check = previousCheck + MinutesBetweenChecks;
                if (FindLaterDangerUntil(check) is { } danger) return danger with { MinutesLeft = deadline };
            }
            return null;
        }

        /// <summary>Returns a danger that has come true by a given time, or null if there is none.</summary>
        Danger? FindLaterDangerUntil(int minutes)
        {
            CalculateUntil(minutes);
            var areCitiesSafeToday = LostCities.Count == 0;
            if (areCitiesSafeToday && recordedCityLosses.Count > 0) return recordedCityLosses[0];

            if (GetMoment(minutes).Deaths >= 1)
                return world.CreateDanger(this, DangerTarget.People, CauseOfDeath!.Value, minutes);

            var arePlantsSafeToday = !world.isUsingBiospheres && world.canSupportFlora() && !IsInDangerToday(DangerTarget.Flora);
            var deadlyZone = arePlantsSafeToday ? FindZoneDeadlyToPlants(minutes) : null;
            return deadlyZone == null ? null : world.CreateDanger(this, DangerTarget.Flora, deadlyZone.Value, minutes);
        }

        bool IsInDangerToday(DangerTarget target) => Dangers.Exists(danger => danger.Target == target);

        /// <summary>Returns the climate value that kills plants at a given time, or null if they survive.</summary>
        QVFacilityZone? FindZoneDeadlyToPlants(int minutes)
        {
            foreach (var zone in vitalZones)
            {
                if (!world.GetSurvivalRange(zone, forFauna: false).Contains(GetValue(minutes, zone))) return zone;
            }
            return null;
        }
    }
}
