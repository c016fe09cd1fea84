using static Verdanova.Game.QVConstants;

namespace Verdanova.Game;

public sealed partial class QVGame
{
    /// <summary>For all who ask until something changes.</summary>
    Cached<Outlook> outlook;

    /// <param name="more">What might be ordered besides.</param>
    internal Outlook Ahead(params IReadOnlyCollection<QVFacility.Work> more) =>
        more.Count > 0 ? new(this, more) : outlook.Of(this, static world => new(world, []));

    /// <param name="goal">That the mirrors might get.</param>
    internal Outlook AheadAt(double goal) => new(this, [], goal);

    /// <summary>
    /// Where the world will be if nobody changes anything, for each minute of a day. What is being built begins when it is
    /// finished, and what cities do ends when sea or lava reach them. What makes it change is asked for once.
    /// </summary>
    internal sealed class Outlook
    {
        /// <summary>In minutes. Whatever comes is looked for so often.</summary>
        public const int Part = 15;

        /// <summary>How many minutes the evening looks ahead at most.</summary>
        public const int Weekend = 3 * Day;

        readonly QVGame world;
        readonly IReadOnlyCollection<QVFacility.Work> more;
        readonly List<QVFacility.Work> works; // all that is under way, and what might be ordered
        readonly double? mirrors;
        readonly (double Now, List<(double Amount, double After)> Later)?[] changes = new (double, List<(double, double)>)?[(int)Effect.Biomass + 1];
        readonly double?[] figures = new double?[(Day / Part + 1) * 4]; // from heat to water, after each part of the day
        readonly List<double> seas = []; // the highest of each part of the day
        double? appetite;
        (List<double> Food, List<(QVOrganism, int)> Lost)? life;
        List<double>? foodOfDays;

        /// <summary>Goes through the day once. What the first city did may have threatened the next, or kept it dry.</summary>
        public Outlook(QVGame world, IReadOnlyCollection<QVFacility.Work> more, double? goal = null, bool losesCities = true)
        {
            (this.world, this.more, works) = (world, more, [.. more, .. world.UnderWay]);
            mirrors = world.orbit.HeatAt(goal ?? world.orbit.solettaGoal);
            List<QVCity> standing = losesCities ? [.. world.cities.OrderBy(static city => city.elevation)] : [];
            for (var end = Part; end <= Day; end += Part)
            {
                var sea = 0.0;
                for (var minute = IsReached(end) ? end - Part + 1 : end; minute <= end; minute++) // all count where a city is reached
                {
                    sea = Math.Max(sea, SeaAround(minute));
                    if (IsReached(minute)) Lose(standing, minute);
                }
                seas.Add(sea);
            }

            bool IsReached(int minute) => standing.Count > 0 && standing[0].heightAboveNadir() < Math.Max(SeaAround(minute), Lava(minute));
        }

        /// <inheritdoc cref="QVGame.Dangers()"/>
        public List<Danger> Dangers => field ??= world.FindDangers(this);

        /// <summary>One of the five figures of its nature. Thicker air warms, and warmth melts ice. Designed life goes on as it does now.</summary>
        /// <param name="minutes">From now.</param>
        public double In(double minutes, QVFacilityZone zone)
        {
            var part = (int)(minutes / Part);
            return part * Part == minutes && part is > 0 and <= Day / Part && zone <= QVFacilityZone.Water
                ? figures[part * 4 + (int)zone] ??= Compute(minutes, zone)
                : Compute(minutes, zone);
        }

        double Compute(double minutes, QVFacilityZone zone)
        {
            if (minutes <= 0) return world.valueForZone(zone);
            if (zone == QVFacilityZone.Biomass)
                return !world.AreMet(ofAnimals: false, this, minutes) ? 0
                    : world.isUsingBiospheres || !world.canSupportFlora() ? world.biomass
                    : Math.Min(Food(minutes), QVGameMaximumBiomass(world.planetSize));
            var pressure = Math.Max(0, world.airPressure + Comes(Effect.Pressure, minutes));
            if (zone == QVFacilityZone.Pressure) return pressure;
            if (zone == QVFacilityZone.Oxygen) return pressure <= 0 ? 0 : Math.Clamp(world.oxygenContent + Comes(Effect.Oxygen, minutes), 0, 1_000_000); // a share of the air
            var heating = Comes(Effect.Heat, minutes) + naturalHeatFromPressure(pressure) - world.naturalHeatFromPressure();
            // Mirrors stand still where they give as much as all else takes: short of their goal, or beyond it.
            var warmth = world.orbit.MirrorsAhead is { } left && left < minutes ? In(left, QVFacilityZone.Heat) // new ones hold what they find
                : mirrors is { } end ? Reach(end + heating / minutes / QVOrbitSolettaPercentPerMinute)
                : Math.Max(0, world.heat() + heating);
            return zone == QVFacilityZone.Heat ? warmth : seaLevel(warmth, pressure, Water(minutes));

            double Reach(double end) => Math.Max(0, end + (world.heat() - end) * Math.Exp(-QVOrbitSolettaPercentPerMinute * minutes));
        }

        /// <summary>All of it, also what is ice or vapor.</summary>
        public double Water(double minutes) => Math.Max(0, world.baseSeaLevel + Comes(Effect.Water, minutes));

        /// <summary>The highest level of the sea within a day, which needn't be the last.</summary>
        public double HighestSea() => seas.Max();

        /// <returns>After how many minutes, if it does so within the day.</returns>
        public int SeaReaches(double height)
        {
            var before = seas.FindIndex(sea => sea > height) * Part;
            return Enumerable.Range(before + 1, Part).First(minutes => minutes == before + Part || SeaAround(minutes) > height);
        }

        /// <summary>The level of the sea then, or a bit before: on its way between ice and vapor all water is in it.</summary>
        public double SeaAround(double minutes)
        {
            var before = minutes - Part;
            return In(minutes, QVFacilityZone.Pressure) >= LeastPressureForSea
                && In(before, QVFacilityZone.Heat) < SeaHeat != In(minutes, QVFacilityZone.Heat) < SeaHeat
                    ? Water(before) : In(minutes, QVFacilityZone.Water);
        }

        /// <summary>One for each that sea or lava will reach within the day, the soonest first.</summary>
        public List<Danger> LostCities { get; } = [];

        public double Lava(int minutes) => lavaRatio(In(minutes, QVFacilityZone.Heat)) * world.elevationRange;

        /// <summary>All that the cities do which are reached then, and what would be finished there later never begins.</summary>
        void Lose(List<QVCity> standing, int minutes)
        {
            var (sea, lava) = (SeaAround(minutes), Lava(minutes));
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

        /// <summary>There is too little sea today and tomorrow, as most water is ice or vapor. Then all water counts: it can become sea.</summary>
        public bool IsWaterBound =>
            Math.Max(world.seaLevel(), In(Day, QVFacilityZone.Water)) <= world.Bearable(QVFacilityZone.Water).Min
            && seaLevel(In(Day, QVFacilityZone.Heat), In(Day, QVFacilityZone.Pressure), 1) < 0.5;

        /// <summary>The biomass then, if nothing but hunger takes it. There will be more who eat.</summary>
        /// <param name="isAway">For more than a day: who is born in it doesn't eat.</param>
        public double Food(double minutes, bool isAway = false)
        {
            if (world.isUsingBiospheres) return DesignedFood(minutes);
            appetite ??= Tomorrow.Sum(static city => city.City.Eaten(city.Hours[^1].People, city.Hours[^1].Homes) - city.City.naturalPopulationConsumptionRate());
            var natural = world.naturalBiomassGrowthRate() * minutes;
            var left = world.biomass + Comes(Effect.Biomass, minutes) - natural - (isAway ? 0 : appetite.Value * minutes / Day * minutes / 2);
            return left <= 0 ? 0 : left + natural * Math.Min(1, left / world.biomass); // what is eaten doesn't grow any more
        }

        /// <summary>Who dies out within the day where life is designed.</summary>
        public List<(QVOrganism Species, int Minutes)> LostSpecies => Life.Lost;

        double DesignedFood(double minutes)
        {
            var food = minutes <= Day ? Life.Food : foodOfDays ??= world.biosphere.Ahead(this, Weekend).Food;
            var time = Math.Min(minutes, Weekend) / Part;
            var (before, after) = (food[(int)time], food[(int)Math.Ceiling(time)]);
            return QVGameBiosphereRatioDivisor * (before + (after - before) * (time - (int)time));
        }

        (List<double> Food, List<(QVOrganism Species, int Minutes)> Lost) Life => life ??= world.biosphere.Ahead(this, Day);

        /// <summary>Who would die then if nobody could live outside. Whoever has fled from the sea until then needs a home elsewhere.</summary>
        public double Homeless(double minutes)
        {
            var hour = (int)(minutes / 60);
            var (homeless, room, fled) = (0.0, 0.0, 0.0);
            foreach (var (city, hours) in Tomorrow)
            {
                var ((now, homes), (then, _)) = (hours[hour], hours[Math.Min(hour + 1, Day / 60)]);
                var people = now + (then - now) * (minutes / 60 - hour);
                if (LostCities.Exists(lost => lost.City == city && lost.Minutes < minutes)) fled += people;
                else (homeless, room) = (homeless + QVCity.Homeless(people, homes), room + Math.Max(0, homes - people));
            }
            return homeless + Math.Max(0, fled - room);
        }

        (QVCity City, (double People, double Homes)[] Hours)[] Tomorrow =>
            field ??= [.. world.cities.Select(city => (city, city.Tomorrow(more.Where(work => work.City == city))))];

        double Comes(Effect effect, double minutes)
        {
            var (now, later) = Changes(effect);
            var sum = now * minutes;
            foreach (var (amount, after) in later) sum += amount * Math.Max(0, minutes - after);
            return sum;
        }

        /// <summary>Growth a minute, and how much more of it there will be after so many minutes.</summary>
        (double Now, List<(double Amount, double After)> Later) Changes(Effect effect) => changes[(int)effect] ??=
            (world.Growth(effect, isBase: true), [.. works.Select(work => (work.Change(effect), work.Minutes)).Where(static change => change.Item1 != 0)]);
    }
}
