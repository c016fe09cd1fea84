using static Verdanova.World.QVConstants;

namespace Verdanova.World;

public sealed partial class QVGame
{
    // Predicts how high the sea and lava will rise and which cities they will destroy.
    public sealed partial class WorldForecast
    {
        /// <summary>The highest sea level in each interval of the next 24 hours.</summary>
        readonly List<double> highestSeaLevels = [];

        /// <summary>The cities that the sea or lava will reach within 24 hours, soonest first.</summary>
        public List<Danger> LostCities { get; } = [];

        /// <summary>
        /// Finds the highest sea level of each interval and the cities that will be lost. The intervals have to be processed in
        /// order, because a lost city no longer affects the climate, which can save or endanger the next city.
        /// </summary>
        void ForecastSeaAndLava(IReadOnlyList<QVCity> cities)
        {
            var remainingCities = new Queue<QVCity>(cities.OrderBy(static city => city.elevation)); // the lowest city comes first
            for (var intervalEnd = IntervalMinutes; intervalEnd <= MinutesPerDay; intervalEnd += IntervalMinutes)
            {
                // Checking the end of the interval is enough unless a city is lost by then. In that case, check every minute to
                // find out when.
                var isCityLost = IsFirstCityReached(remainingCities, intervalEnd);
                var firstMinute = isCityLost ? intervalEnd - IntervalMinutes + 1 : intervalEnd;

                var highestSeaLevel = 0.0;
                for (var minute = firstMinute; minute <= intervalEnd; minute++)
                {
                    highestSeaLevel = Math.Max(highestSeaLevel, GetPeakSeaLevel(minute));
                    if (IsFirstCityReached(remainingCities, minute))
                        LoseCities(remainingCities, minute);
                }
                highestSeaLevels.Add(highestSeaLevel);
            }
        }

        bool IsFirstCityReached(Queue<QVCity> cities, int minutes) =>
            cities.TryPeek(out var city) && city.heightAboveNadir() < Math.Max(GetPeakSeaLevel(minutes), GetLavaLevel(minutes));

        /// <summary>
        /// Moves the cities that the sea or lava has reached from the queue to <see cref="LostCities"/> and ends their effects.
        /// </summary>
        void LoseCities(Queue<QVCity> remainingCities, int minutes)
        {
            var seaLevel = GetPeakSeaLevel(minutes);
            var lavaLevel = GetLavaLevel(minutes);
            var lostCities = new List<QVCity>();
            while (remainingCities.TryPeek(out var city) && city.heightAboveNadir() < Math.Max(seaLevel, lavaLevel))
            {
                var cause = city.heightAboveNadir() < lavaLevel ? QVFacilityZone.Heat : QVFacilityZone.Water;
                LostCities.Add(new(DangerTarget.Cities, cause, IsRising: true, minutes, City: city));
                lostCities.Add(remainingCities.Dequeue());
            }
            EndEffects(lostCities, minutes);
        }

        /// <summary>Ends all effects of the given cities on the climate at a given time.</summary>
        void EndEffects(List<QVCity> lostCities, int minutes)
        {
            var lostWork = allWork.FindAll(work => lostCities.Exists(city => city == work.City));
            foreach (var effect in climateEffects)
            {
                var growthForecast = GetGrowthForecast(effect);
                growthForecast.ChangeRate(-lostCities.Sum(city => GetGrowthCausedBy(city, effect)), minutes);

                // Cancel out unfinished construction from the time when it would have taken effect.
                foreach (var work in lostWork)
                    growthForecast.ChangeRate(-work.GetChange(effect), Math.Max(minutes, work.MinutesLeft));
            }
            Array.Clear(valuesCached);
        }

        static double GetGrowthCausedBy(QVCity city, Effect effect) =>
            city.facilities.Sum(facility => facility.GetEffect(effect)) + city.effects.totalEffectForZone(effect);

        /// <summary>
        /// Returns the highest sea level of the next 24 hours, even if the sea will have fallen again by the end.
        /// </summary>
        public double GetHighestSeaLevel() => highestSeaLevels.Max();

        /// <summary>
        /// Returns the sea level at a given time. If the temperature passes 300 K within the 15 minutes before that, returns the
        /// peak that the sea reaches when all water is liquid.
        /// </summary>
        public double GetPeakSeaLevel(double minutes)
        {
            var hasSea = GetValue(minutes, QVFacilityZone.Pressure) >= MinPressureForSea;
            if (!hasSea) return GetValue(minutes, QVFacilityZone.Water);

            var earlier = minutes - IntervalMinutes;
            var wasBelowPeakHeat = GetValue(earlier, QVFacilityZone.Heat) < PeakSeaHeat;
            var isBelowPeakHeat = GetValue(minutes, QVFacilityZone.Heat) < PeakSeaHeat;
            var hasPassedPeakHeat = wasBelowPeakHeat != isBelowPeakHeat;
            return hasPassedPeakHeat ? GetTotalWater(earlier) : GetValue(minutes, QVFacilityZone.Water);
        }

        /// <summary>
        /// Returns the time until the sea rises above a height, which must be below <see cref="GetHighestSeaLevel"/>.
        /// </summary>
        public int GetMinutesUntilSeaReaches(double height)
        {
            var interval = highestSeaLevels.FindIndex(level => level > height);
            var intervalStart = interval * IntervalMinutes;
            var intervalEnd = intervalStart + IntervalMinutes;
            for (var minutes = intervalStart + 1; minutes < intervalEnd; minutes++)
            {
                if (GetPeakSeaLevel(minutes) > height) return minutes;
            }
            return intervalEnd;
        }

        /// <summary>Returns the height of the lava at a given time.</summary>
        public double GetLavaLevel(int minutes) => lavaRatio(GetValue(minutes, QVFacilityZone.Heat)) * world.elevationRange;

        /// <summary>
        /// Whether there is too little sea, both now and in 24 hours, because most of the water is ice or vapor. In that case,
        /// the total amount of water is more informative than the sea level.
        /// </summary>
        public bool IsMostWaterIceOrVapor
        {
            get
            {
                var highestSeaLevel = Math.Max(world.seaLevel(), GetValue(MinutesPerDay, QVFacilityZone.Water));
                var hasEnoughSea = highestSeaLevel > world.GetRangeForPeople(QVFacilityZone.Water).Min;
                if (hasEnoughSea) return false;

                var heat = GetValue(MinutesPerDay, QVFacilityZone.Heat);
                var pressure = GetValue(MinutesPerDay, QVFacilityZone.Pressure);
                var liquidShare = seaLevel(heat, pressure, inputBaseSeaLevel: 1);
                return liquidShare < 0.5;
            }
        }
    }
}
