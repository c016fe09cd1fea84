using static Verdanova.Game.QVConstants;

namespace Verdanova.Game;

public sealed partial class QVGame
{
    /// <summary>The forecast that all callers share until something changes.</summary>
    Cached<WorldForecast> cachedForecast;

    /// <summary>Returns a forecast for the next day.</summary>
    /// <param name="more">Work that the player might order, to see what would come of it.</param>
    internal WorldForecast GetForecast(params IReadOnlyCollection<QVFacility.LevelChange> more) =>
        more.Count > 0 ? new(this, more) : cachedForecast.Of(this, static world => new(world, []));

    /// <summary>Returns a forecast with another target temperature for the soletta (mirrors in orbit).</summary>
    internal WorldForecast GetForecastForSolettaGoal(double goal) => new(this, [], goal);

    /// <summary>
    /// A forecast of the world for the next day, if the player changes nothing. All times are in minutes from now. Construction
    /// counts from when it is finished, and a city's effects end when the sea or lava reaches it. Growth rates are only
    /// calculated once.
    /// </summary>
    internal sealed class WorldForecast
    {
        /// <summary>The interval, in minutes, at which the forecast looks for dangers.</summary>
        public const int StepMinutes = 15;

        /// <summary>The longest time, in minutes, that a forecast looks ahead. It is used when the player leaves.</summary>
        public const int MaxMinutes = 3 * Day;

        readonly QVGame world;
        readonly IReadOnlyCollection<QVFacility.LevelChange> more;
        readonly List<QVFacility.LevelChange> works; // all work in progress, and what the player might order
        readonly double? mirrors;
        readonly (double Now, List<(double Amount, double After)> Later)?[] changes = new (double, List<(double, double)>)?[(int)Effect.Biomass + 1];
        readonly double?[] figures = new double?[(Day / StepMinutes + 1) * 4]; // cached heat, pressure, oxygen and water by interval
        readonly List<double> seas = []; // the highest sea level of each interval
        double? appetite;
        (List<double> Food, List<(QVOrganism, int)> Lost)? life;
        List<double>? foodOfDays;

        /// <summary>
        /// Goes through the day in order, because the loss of one city's facilities can endanger the next city or save it.
        /// </summary>
        public WorldForecast(QVGame world, IReadOnlyCollection<QVFacility.LevelChange> more, double? goal = null, bool losesCities = true)
        {
            (this.world, this.more, works) = (world, more, [.. more, .. world.PendingLevelChanges]);
            mirrors = world.orbit.GetTargetHeat(goal ?? world.orbit.solettaGoal);
            List<QVCity> standing = losesCities ? [.. world.cities.OrderBy(static city => city.elevation)] : [];
            for (var end = StepMinutes; end <= Day; end += StepMinutes)
            {
                var sea = 0.0;
                // If the sea or lava reaches a city in this interval, check every minute of it. Otherwise the last one is enough.
                for (var minute = IsReached(end) ? end - StepMinutes + 1 : end; minute <= end; minute++)
                {
                    sea = Math.Max(sea, SeaLevelAround(minute));
                    if (IsReached(minute)) Lose(standing, minute);
                }
                seas.Add(sea);
            }

            bool IsReached(int minute) => standing.Count > 0 && standing[0].heightAboveNadir() < Math.Max(SeaLevelAround(minute), Lava(minute));
        }

        /// <inheritdoc cref="QVGame.Dangers()"/>
        public List<Danger> Dangers => field ??= world.FindDangers(this);

        /// <summary>
        /// Returns the value that a zone will have at a given time. Thicker air warms the world, and warmth melts ice. Designed
        /// species are assumed to have the same effects as now.
        /// </summary>
        /// <param name="minutes">From now.</param>
        public double GetValue(double minutes, QVFacilityZone zone)
        {
            var part = (int)(minutes / StepMinutes);
            return part * StepMinutes == minutes && part is > 0 and <= Day / StepMinutes && zone <= QVFacilityZone.Water
                ? figures[part * 4 + (int)zone] ??= Compute(minutes, zone)
                : Compute(minutes, zone);
        }

        double Compute(double minutes, QVFacilityZone zone)
        {
            if (minutes <= 0) return world.valueForZone(zone);
            if (zone == QVFacilityZone.Biomass)
                return !world.AreNeedsMet(ofAnimals: false, this, minutes) ? 0
                    : world.isUsingBiospheres || !world.canSupportFlora() ? world.biomass
                    : Math.Min(Food(minutes), QVGameMaximumBiomass(world.planetSize));
            var pressure = Math.Max(0, world.airPressure + GetAccumulatedChange(Effect.Pressure, minutes));
            if (zone == QVFacilityZone.Pressure) return pressure;
            // Oxygen is a share of the air, in parts per million. Without air there is none.
            if (zone == QVFacilityZone.Oxygen) return pressure <= 0 ? 0 : Math.Clamp(world.oxygenContent + GetAccumulatedChange(Effect.Oxygen, minutes), 0, 1_000_000);
            var heating = GetAccumulatedChange(Effect.Heat, minutes) + naturalHeatFromPressure(pressure) - world.naturalHeatFromPressure();
            // New mirrors hold the temperature that they find when they are finished. Existing ones stop short of their target,
            // or beyond it, where their output balances everything else that changes the temperature.
            var warmth = world.orbit.MinutesUntilSoletta is { } left && left < minutes ? GetValue(left, QVFacilityZone.Heat)
                : mirrors is { } end ? Reach(end + heating / minutes / QVOrbitSolettaPercentPerMinute)
                : Math.Max(0, world.heat() + heating);
            return zone == QVFacilityZone.Heat ? warmth : seaLevel(warmth, pressure, Water(minutes));

            double Reach(double end) => Math.Max(0, end + (world.heat() - end) * Math.Exp(-QVOrbitSolettaPercentPerMinute * minutes));
        }

        /// <summary>Returns the amount of all water at a given time, including ice and vapor.</summary>
        public double Water(double minutes) => Math.Max(0, world.baseSeaLevel + GetAccumulatedChange(Effect.Water, minutes));

        /// <summary>Returns the highest sea level of the next day. The sea may have fallen again by its end.</summary>
        public double HighestSea() => seas.Max();

        /// <summary>Returns when the sea will rise above a height. Only valid if it does so within the day.</summary>
        public int MinutesUntilSeaReaches(double height)
        {
            var before = seas.FindIndex(sea => sea > height) * StepMinutes;
            return Enumerable.Range(before + 1, StepMinutes).First(minutes => minutes == before + StepMinutes || SeaLevelAround(minutes) > height);
        }

        /// <summary>
        /// Returns the sea level at a given time, or its peak shortly before: when the temperature passes 300 K, all water is
        /// liquid for a moment.
        /// </summary>
        public double SeaLevelAround(double minutes)
        {
            var before = minutes - StepMinutes;
            return GetValue(minutes, QVFacilityZone.Pressure) >= MinPressureForSea
                && GetValue(before, QVFacilityZone.Heat) < PeakSeaHeat != GetValue(minutes, QVFacilityZone.Heat) < PeakSeaHeat
                    ? Water(before) : GetValue(minutes, QVFacilityZone.Water);
        }

        /// <summary>The cities that the sea or lava will reach within the day, soonest first.</summary>
        public List<Danger> LostCities { get; } = [];

        public double Lava(int minutes) => lavaRatio(GetValue(minutes, QVFacilityZone.Heat)) * world.elevationRange;

        /// <summary>
        /// Removes the cities that the sea or lava has reached at a given time. Their effects end, and construction there that
        /// isn't finished by then never counts.
        /// </summary>
        void Lose(List<QVCity> standing, int minutes)
        {
            var (sea, lava) = (SeaLevelAround(minutes), Lava(minutes));
            var cities = standing.TakeWhile(city => city.heightAboveNadir() < Math.Max(sea, lava)).ToList();
            standing.RemoveRange(0, cities.Count);
            LostCities.AddRange(cities.Select(city =>
                new Danger(Endangered.Cities, city.heightAboveNadir() < lava ? QVFacilityZone.Heat : QVFacilityZone.Water, IsRising: true, minutes, City: city)));
            var begun = works.FindAll(work => cities.Exists(city => city == work.City));
            for (var effect = Effect.Heat; effect <= Effect.Biomass; effect++)
            {
                var later = Changes(effect).Later;
                later.Add((-cities.Sum(city => city.facilities.Sum(facility => facility.Amount(effect)) + city.effects.totalEffectForZone(effect)), minutes));
                later.AddRange(begun.Select(work => (-work.Change(effect), Math.Max(minutes, work.Minutes))));
            }
            Array.Clear(figures);
        }

        /// <summary>
        /// Whether there is too little sea today and tomorrow because most of the water is ice or vapor. Callers then look at the
        /// total amount of water instead, because it can become sea.
        /// </summary>
        public bool IsMostWaterIceOrVapor =>
            Math.Max(world.seaLevel(), GetValue(Day, QVFacilityZone.Water)) <= world.Bearable(QVFacilityZone.Water).Min
            && seaLevel(GetValue(Day, QVFacilityZone.Heat), GetValue(Day, QVFacilityZone.Pressure), 1) < 0.5;

        /// <summary>
        /// Returns the biomass at a given time if plants only die because people eat them. This includes that a growing
        /// population eats more.
        /// </summary>
        /// <param name="isAway">Whether the player is away for more than a day. People born during that time don't eat.</param>
        public double Food(double minutes, bool isAway = false)
        {
            if (world.isUsingBiospheres) return DesignedFood(minutes);
            appetite ??= Tomorrow.Sum(static city => city.City.GetBiomassConsumption(city.Hours[^1].People, city.Hours[^1].Homes) - city.City.naturalPopulationConsumptionRate());
            var natural = world.naturalBiomassGrowthRate() * minutes;
            var left = world.biomass + GetAccumulatedChange(Effect.Biomass, minutes) - natural - (isAway ? 0 : appetite.Value * minutes / Day * minutes / 2);
            return left <= 0 ? 0 : left + natural * Math.Min(1, left / world.biomass); // eaten plants don't grow any more
        }

        /// <summary>The designed species that will die out within the day, and when.</summary>
        public List<(QVOrganism Species, int Minutes)> LostSpecies => Life.Lost;

        double DesignedFood(double minutes)
        {
            var food = minutes <= Day ? Life.Food : foodOfDays ??= world.biosphere.Forecast(this, MaxMinutes).Food;
            var time = Math.Min(minutes, MaxMinutes) / StepMinutes;
            var (before, after) = (food[(int)time], food[(int)Math.Ceiling(time)]);
            return QVGameBiosphereRatioDivisor * (before + (after - before) * (time - (int)time));
        }

        (List<double> Food, List<(QVOrganism Species, int Minutes)> Lost) Life => life ??= world.biosphere.Forecast(this, Day);

        /// <summary>
        /// Returns how many people will have no home at a given time, and would die if nobody could live outside. People who have
        /// fled from the sea or lava only count if there are no free homes for them in other cities.
        /// </summary>
        public double CountHomeless(double minutes)
        {
            var hour = (int)(minutes / 60);
            var (homeless, room, fled) = (0.0, 0.0, 0.0);
            foreach (var (city, hours) in Tomorrow)
            {
                var ((now, homes), (then, _)) = (hours[hour], hours[Math.Min(hour + 1, Day / 60)]);
                var people = now + (then - now) * (minutes / 60 - hour);
                if (LostCities.Exists(lost => lost.City == city && lost.Minutes < minutes)) fled += people;
                else (homeless, room) = (homeless + QVCity.CountHomeless(people, homes), room + Math.Max(0, homes - people));
            }
            return homeless + Math.Max(0, fled - room);
        }

        (QVCity City, (double People, double Homes)[] Hours)[] Tomorrow =>
            field ??= [.. world.cities.Select(city => (city, city.ForecastPopulation(more.Where(work => work.City == city))))];

        double GetAccumulatedChange(Effect effect, double minutes)
        {
            var (now, later) = Changes(effect);
            var sum = now * minutes;
            foreach (var (amount, after) in later) sum += amount * Math.Max(0, minutes - after);
            return sum;
        }

        /// <summary>Returns the current growth per minute, and its later changes with their times.</summary>
        (double Now, List<(double Amount, double After)> Later) Changes(Effect effect) => changes[(int)effect] ??=
            (world.Growth(effect, isBase: true), [.. works.Select(work => (work.Change(effect), work.Minutes)).Where(static change => change.Item1 != 0)]);
    }
}
