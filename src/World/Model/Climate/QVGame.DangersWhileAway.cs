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
        return new AbsenceForecast(this).FindFirstDanger();
    }

    /// <summary>Checks the forecast for dangers at regular intervals during an absence.</summary>
    sealed class AbsenceForecast(QVGame world)
    {
        const int MinutesBetweenChecks = 60;

        /// <summary>
        /// In minutes. Construction that is finished during an absence takes effect a few minutes early, so dangers can come
        /// sooner than forecast.
        /// </summary>
        const int SafetyMargin = 30;

        readonly WorldForecast forecast = world.GetForecast();
        readonly double lowestCityHeight = world.cities.Min(static city => city.heightAboveNadir());
        readonly bool canLiveOutsideNow = world.canSupportFauna();

        /// <summary>
        /// Whether any city has no free homes but would keep growing if the climate allowed people to live outside.
        /// </summary>
        readonly bool canCityOutgrowItsHomes = world.cities.Exists(static city => city.IsFull) && world.HasFoodOutside;

        public Danger? FindFirstDanger()
        {
            var areCitiesSafeToday = forecast.LostCities.Count == 0;
            var arePlantsSafeToday = !world.isUsingBiospheres && world.canSupportFlora()
                && !forecast.Dangers.Exists(static danger => danger.Target == DangerTarget.Flora);

            var canLiveOutside = canLiveOutsideNow;
            for (var deadline = 0; deadline < WorldForecast.MaxMinutes; deadline += MinutesBetweenChecks)
            {
                // A danger found here may have begun right after the previous check, so the player has to be back before that.
                var previousCheck = deadline + SafetyMargin;
                var check = previousCheck + MinutesBetweenChecks;

                if (areCitiesSafeToday && check > MinutesPerDay && FindCauseOfFlood(check) is { } cause)
                    return new(DangerTarget.Cities, cause, IsRising: true, deadline);

                // People die only if living outside becomes impossible while some of them have no home.
                if (WillAnyoneBeHomeless(check))
                {
                    var couldLiveOutside = canLiveOutside;
                    canLiveOutside = WillPeopleLiveOutside(check);
                    if (couldLiveOutside && !canLiveOutside) return CreateDanger(DangerTarget.People, deadline, check);
                }

                if (arePlantsSafeToday && !world.IsClimateSuitable(forFauna: false, forecast, check))
                    return CreateDanger(DangerTarget.Flora, deadline, check);
            }
            return null;
        }

        /// <summary>
        /// Returns heat if lava will reach the lowest city, water if the sea will, or null if neither will.
        /// </summary>
        QVFacilityZone? FindCauseOfFlood(int minutes)
        {
            if (forecast.GetLavaLevel(minutes) > lowestCityHeight) return QVFacilityZone.Heat;
            return forecast.GetPeakSeaLevel(minutes) > lowestCityHeight ? QVFacilityZone.Water : null;
        }

        bool WillAnyoneBeHomeless(int minutes)
        {
            // While living outside is impossible, everyone has a home. Once it is possible, full cities outgrow their homes.
            if (!canLiveOutsideNow) return canCityOutgrowItsHomes;
            return forecast.CountHomeless(Math.Min(minutes, MinutesPerDay)) >= 1;
        }

        bool WillPeopleLiveOutside(int minutes) =>
            world.IsClimateSuitable(forFauna: true, forecast, minutes) && !WillPeopleStarve(minutes);

        /// <summary>
        /// Returns whether people will starve. Ignores the first 24 hours, because <see cref="GetDangers"/> already covers them.
        /// </summary>
        bool WillPeopleStarve(int minutes)
        {
            var hasSkyFarm = world.orbit.MinutesUntilSkyFarm <= minutes;
            if (minutes <= MinutesPerDay || hasSkyFarm) return false;
            return world.IsTooLittleFood(forecast.GetFood(minutes, isAway: true));
        }

        /// <param name="deadline">When the player has to be back.</param>
        /// <param name="check">The time of the check that found the danger.</param>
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
