namespace Verdanova.World;

// Finds out how long a player who is about to leave can stay away.
public sealed partial class QVGame
{
    /// <summary>
    /// Returns the first danger to cities, people or plants in the next three days, or <c>null</c> if there is none. Leaves out
    /// cities and plants if some are in danger within 24 hours, because <see cref="GetDangers"/> includes them already.
    /// </summary>
    internal Danger? FindFirstDangerWhileAway()
    {
        if (IsLost || cities.Count == 0) return null;
        return new AbsenceForecast(this).FindFirstDanger();
    }

    /// <summary>Looks for dangers at regular times during an absence.</summary>
    sealed class AbsenceForecast(QVGame world)
    {
        const int MinutesBetweenChecks = 60;

        /// <summary>
        /// In minutes. Construction that is finished during an absence takes effect some minutes too soon, so a danger can come
        /// earlier than forecast.
        /// </summary>
        const int SafetyMargin = 30;

        readonly WorldForecast forecast = world.GetForecast();
        readonly double lowestCityHeight = world.cities.Min(static city => city.heightAboveNadir());
        readonly bool canLiveOutsideNow = world.canSupportFauna();

        /// <summary>Whether a city without free homes would grow if the climate allowed people to live outside.</summary>
        readonly bool canCityOutgrowItsHomes = world.cities.Exists(static city => city.IsFull) && world.HasFoodOutside;

        public Danger? FindFirstDanger()
        {
            var areCitiesSafeToday = forecast.LostCities.Count == 0;
            var arePlantsSafeToday = !world.isUsingBiospheres && world.canSupportFlora()
                && !forecast.Dangers.Exists(static danger => danger.Target == DangerTarget.Plants);

            var canLiveOutside = canLiveOutsideNow;
            for (var deadline = 0; deadline < WorldForecast.MaxMinutes; deadline += MinutesBetweenChecks)
            {
                // What this check finds can have happened at any time since the previous one. So the player has to be back by the
                // deadline, which is before both.
                var previousCheck = deadline + SafetyMargin;
                var check = previousCheck + MinutesBetweenChecks;

                if (areCitiesSafeToday && check > MinutesPerDay && FindCauseOfFlood(check) is { } cause)
                    return new(DangerTarget.Cities, cause, IsRising: true, deadline);

                // People only die if living outside becomes impossible while some of them have no home.
                if (WillAnyoneBeHomeless(check))
                {
                    var couldLiveOutside = canLiveOutside;
                    canLiveOutside = WillPeopleLiveOutside(check);
                    if (couldLiveOutside && !canLiveOutside) return CreateDanger(DangerTarget.People, deadline, check);
                }

                if (arePlantsSafeToday && !world.IsClimateSuitable(forFauna: false, forecast, check))
                    return CreateDanger(DangerTarget.Plants, deadline, check);
            }
            return null;
        }

        /// <summary>
        /// Returns heat if lava will reach the lowest city, water if the sea will, or <c>null</c> if neither will.
        /// </summary>
        QVFacilityZone? FindCauseOfFlood(int minutes)
        {
            if (forecast.GetLavaLevel(minutes) > lowestCityHeight) return QVFacilityZone.Heat;
            return forecast.GetPeakSeaLevel(minutes) > lowestCityHeight ? QVFacilityZone.Water : null;
        }

        bool WillAnyoneBeHomeless(int minutes)
        {
            // Everybody has a home as long as living outside is impossible. Once it is possible, full cities grow.
            if (!canLiveOutsideNow) return canCityOutgrowItsHomes;
            return forecast.CountHomeless(Math.Min(minutes, MinutesPerDay)) >= 1;
        }

        bool WillPeopleLiveOutside(int minutes) =>
            world.IsClimateSuitable(forFauna: true, forecast, minutes) && !WillPeopleStarve(minutes);

        /// <summary>
        /// Whether people will starve after the first 24 hours. Earlier hunger is already part of <see cref="GetDangers"/>.
        /// </summary>
        bool WillPeopleStarve(int minutes)
        {
            var hasSkyFarm = world.orbit.MinutesUntilSkyFarm <= minutes;
            if (minutes <= MinutesPerDay || hasSkyFarm) return false;
            return world.IsTooLittleFood(forecast.GetFood(minutes, isAway: true));
        }

        /// <param name="deadline">When the player has to be back.</param>
        /// <param name="check">When people or plants will have died.</param>
        Danger CreateDanger(DangerTarget target, int deadline, int check)
        {
            var cause = FindCauseOfDeath(IsSurvivable);
            if (cause == QVFacilityZone.Biomass) return new(target, cause, IsRising: false, deadline);

            var isRising = forecast.GetValue(check, cause) > forecast.GetValue(deadline, cause);
            return new(target, cause, isRising, deadline);

            bool IsSurvivable(QVFacilityZone zone)
            {
                var range = world.GetSurvivalRange(zone, forFauna: target == DangerTarget.People, check);
                return range.Contains(forecast.GetValue(check, zone));
            }
        }
    }
}
