using static Verdanova.World.QVConstants;

namespace Verdanova.World;

public sealed partial class QVGame
{
    // How high the sea and lava will rise, and which cities they will destroy.
    public sealed partial class WorldForecast
    {
        /// <summary>The highest sea level of each interval of the day.</summary>
        readonly List<double> highestSeaLevels = [];

        /// <summary>The cities that the sea or lava will reach within the day, soonest first.</summary>
        public List<Danger> LostCities { get; } = [];

        /// <summary>
        /// Finds the highest sea level of each interval, and the cities that will be lost. This has to go through the day in
        /// order: a lost city no longer affects the climate, which can save the next city or endanger it.
        /// </summary>
        void ForecastSeaAndLava(IReadOnlyList<QVCity> cities)
        {
            var remainingCities = new Queue<QVCity>(cities.OrderBy(static city => city.elevation)); // the lowest city comes first
            for (var intervalEnd = IntervalMinutes; intervalEnd <= MinutesPerDay; intervalEnd += IntervalMinutes)
            {
                // Looking at the last minute is enough, unless a city is lost by then. In that case, find out when exactly.
                var isCityLost = IsFirstCityReached(remainingCities, intervalEnd);
                var firstMinute = isCityLost ? intervalEnd - IntervalMinutes + 1 : intervalEnd;

                var highestSeaLevel = 0.0;
                for (var minute = firstMinute; minute <= intervalEnd; minute++)
                {
                    highestSeaLevel = Math.Max(highestSeaLevel, GetPeakSeaLevel(minute));
                    if (IsFirstCityReached(remainingCities, minute)) LoseCities(remainingCities, minute);
                }
                highestSeaLevels.Add(highestSeaLevel);
            }
        }

        bool IsFirstCityReached(Queue<QVCity> cities, int minutes) =>
            cities.TryPeek(out var city) && city.heightAboveNadir() < Math.Max(GetPeakSeaLevel(minutes), GetLavaLevel(minutes));

        /// <summary>Removes the cities that the sea or lava has reached from the queue, and ends their effects.</summary>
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

        /// <summary>Removes all effects of the given cities on the climate, from a given time on.</summary>
        void EndEffects(List<QVCity> lostCities, int minutes)
        {
            var lostWork = allWork.FindAll(work => lostCities.Exists(city => city == work.City));
            foreach (var effect in climateEffects)
            {
                var growthForecast = GetGrowthForecast(effect);
                growthForecast.ChangeRate(-lostCities.Sum(city => GetGrowthCausedBy(city, effect)), minutes);

                // Construction that would be finished later is canceled out at that time, so that it never has an effect.
                foreach (var work in lostWork) growthForecast.ChangeRate(-work.Change(effect), Math.Max(minutes, work.Minutes));
            }
            Array.Clear(valuesCached);
        }

        static double GetGrowthCausedBy(QVCity city, Effect effect) =>
            city.facilities.Sum(facility => facility.Amount(effect)) + city.effects.totalEffectForZone(effect);

        /// <summary>Returns the highest sea level of the next 24 hours. The sea can be lower again at the end.</summary>
        public double GetHighestSeaLevel() => highestSeaLevels.Max();

        /// <summary>
        /// Returns the sea level at a given time. If the temperature has passed 300 K in the 15 minutes before, returns the peak
        /// at that moment instead, when all water was liquid.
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
        /// Returns when the sea will rise above a height. Only call this for heights below <see cref="GetHighestSeaLevel"/>.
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

        /// <summary>Returns the height that lava will reach at a given time.</summary>
        public double GetLavaLevel(int minutes) => lavaRatio(GetValue(minutes, QVFacilityZone.Heat)) * world.elevationRange;

        /// <summary>
        /// Whether there is too little sea now and in 24 hours because most of the water is ice or vapor. The total amount of
        /// water then says more about the world than its sea level.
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
