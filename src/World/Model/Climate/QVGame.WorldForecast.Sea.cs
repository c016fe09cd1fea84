using static Verdanova.World.QVConstants;

namespace Verdanova.World;

public sealed partial class QVGame
{
    // Tells how high the sea and lava will rise.
    public sealed partial class WorldForecast
    {
        /// <summary>The forecast for a world in which neither the sea nor lava can reach any city.</summary>
        internal WorldForecast WithoutFloods => field ??= new(world, static copy =>
        {
            foreach (var city in copy.cities)
                city.elevation = QVMoon.UnreachableElevation;
        }, speed);

        /// <summary>The cities that the sea will flood within 24 hours, soonest first.</summary>
        public IEnumerable<Danger> FloodedCities =>
            LostCities.Where(static danger => danger.Zone == QVFacilityZone.Water);

        /// <summary>
        /// Whether there is too little sea, both now and in 24 hours, because most of the water is ice or vapor. In that case,
        /// the total amount of water is more informative than the sea level.
        /// </summary>
        public bool IsMostWaterIceOrVapor
        {
            get
            {
                var tomorrow = GetMoment(MinutesPerDay);
                var highestSeaLevel = Math.Max(world.seaLevel(), tomorrow.Surface.SeaLevel);
                var hasEnoughSea = highestSeaLevel > world.GetRangeForPeople(QVFacilityZone.Water).Min;
                if (hasEnoughSea) return false;

                var liquidShare = seaLevel(tomorrow.Surface.Heat, tomorrow.Surface.Pressure, inputBaseSeaLevel: 1);
                return liquidShare < 0.5;
            }
        }

        /// <summary>
        /// Returns the level of the sea or lava at a given time, whichever is higher, as a share of the elevation range.
        /// </summary>
        internal double GetFloodLevel(double minutes) => GetMoment(minutes).Surface.GetFloodLevel(world.elevationRange);

        /// <summary>
        /// Returns the highest sea level of the next 24 hours, even if the sea will have fallen again by the end.
        /// </summary>
        public double GetHighestSeaLevel()
        {
            CalculateUntil(MinutesPerDay);
            var highest = 0.0;
            for (var i = 1; i < moments.Count && moments[i].Minutes <= MinutesPerDay; i++)
                highest = Math.Max(highest, GetHighestSeaLevel(moments[i - 1].Surface, moments[i].Surface));
            return highest;
        }

        /// <summary>
        /// Returns the places that the sea will reach within 24 hours, soonest first, even if it will only cover them for a
        /// moment.
        /// </summary>
        /// <param name="getHeight">Returns the sea level that is dangerous to a place, in centimeters.</param>
        internal List<Danger> FindFloods<TPlace>(DangerTarget target, List<TPlace> places, Func<TPlace, double> getHeight)
            where TPlace : QVSite
        {
            var highestSeaLevel = GetHighestSeaLevel();
            return [.. places.Where(place => getHeight(place) < highestSeaLevel).OrderBy(getHeight).Select(CreateDanger)];

            Danger CreateDanger(TPlace place) =>
                new(target, QVFacilityZone.Water, IsRising: true, FindMinuteOfFlood(getHeight(place))!.Value, Place: place);
        }

        /// <summary>
        /// Returns the time until the sea rises above a height, or null if it won't within 24 hours.
        /// </summary>
        public int? FindMinuteOfFlood(double height)
        {
            CalculateUntil(MinutesPerDay);
            for (var i = 1; i < moments.Count && moments[i].Minutes <= MinutesPerDay; i++)
            {
                var isFlooded = GetHighestSeaLevel(moments[i - 1].Surface, moments[i].Surface) > height;
                if (isFlooded) return FindMinuteOfFlood(height, moments[i - 1], moments[i]);
            }
            return null;
        }

        /// <summary>Returns the first minute between two moments in which the sea is above a height.</summary>
        int FindMinuteOfFlood(double height, Moment before, Moment after)
        {
            var minute = (int)before.Minutes + 1;
            while (minute < after.Minutes && GetMoment(minute).Surface.SeaLevel <= height)
                minute++;
            return minute;
        }

        /// <summary>
        /// Returns the highest sea level while the surface changes from one state to another. If the temperature passes 300 K,
        /// all water is liquid for a short time.
        /// </summary>
        static double GetHighestSeaLevel(SurfaceState first, SurfaceState second)
        {
            var highest = Math.Max(first.SeaLevel, second.SeaLevel);
            var isFirstBelowPeak = first.Heat < PeakSeaHeat;
            var isSecondBelowPeak = second.Heat < PeakSeaHeat;
            if (isFirstBelowPeak == isSecondBelowPeak) return highest;

            var peak = SurfaceState.Interpolate(first, second, (PeakSeaHeat - first.Heat) / (second.Heat - first.Heat));
            return Math.Max(highest, peak.SeaLevel);
        }
    }
}
