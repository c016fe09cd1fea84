using static Verdanova.World.QVConstants;

namespace Verdanova.World;

public sealed partial class QVGame
{
    // Lets the copy of the world live, and records what happens to it.
    public sealed partial class WorldForecast
    {
        const int IncrementsPerMinute = (int)QVGameIncrementCountPerMin;
        const int IncrementsPerDay = MinutesPerDay * IncrementsPerMinute;

        /// <summary>The copy of the world that lives through the forecast.</summary>
        readonly QVGame copy;

        // The cities, moons, and species at the start, and their copies in the same order.
        readonly List<QVCity> cities;
        readonly List<QVCity> copiedCities;
        readonly List<QVOrganism> species;
        readonly List<QVOrganism> copiedSpecies;

        /// <summary>The copies of the mines that will run out within 24 hours.</summary>
        readonly List<QVMine> minesRunningOut;

        readonly List<Danger> lostCities = [];
        readonly List<(QVOrganism Species, int Minutes)> lostSpecies = [];

        /// <summary>The increments after which construction or an upgrade takes effect.</summary>
        readonly SortedSet<int> turningPoints = [];

        /// <summary>
        /// Whether another forecast asks for this one, to put it into a notice that nobody will see. It then stays at the start,
        /// because every forecast would otherwise ask for the next one.
        /// </summary>
        readonly bool isNested = Sandbox.IsActive;

        /// <summary>The number of increments that the copy has lived so far.</summary>
        int elapsed;
        double deaths;
        double income;
        QVGame? tomorrow;

        /// <summary>The number of people and homes in 24 hours, for each city and moon that still exists then.</summary>
        readonly Dictionary<QVCity, (double People, double Homes)> populationTomorrow = [];

        /// <summary>The cities that the sea or lava will reach within 24 hours, soonest first.</summary>
        public List<Danger> LostCities
        {
            get
            {
                LiveUntil(MinutesPerDay);
                return lostCities.FindAll(static danger => danger.MinutesLeft <= MinutesPerDay);
            }
        }

        /// <summary>The designed species that will die out within 24 hours, with the time left for each.</summary>
        public List<(QVOrganism Species, int Minutes)> LostSpecies
        {
            get
            {
                LiveUntil(MinutesPerDay);
                return lostSpecies.FindAll(static lost => lost.Minutes <= MinutesPerDay);
            }
        }

        /// <summary>The world as it will be in 24 hours.</summary>
        QVGame Tomorrow
        {
            get
            {
                LiveUntil(MinutesPerDay);
                return tomorrow ?? copy;
            }
        }

        /// <summary>Changes the copy as requested, and records its state.</summary>
        void PrepareCopy(Action<QVGame>? change) => Sandbox.Run(() =>
        {
            change?.Invoke(copy);
            foreach (var mine in minesRunningOut)
                mine.resourceQuantity = double.MaxValue; // a mine that runs out during an absence pays until the player returns
            FindTurningPoints();
            Record();
        });

        /// <summary>
        /// Finds out when construction is finished. A part of the forecast has to end right before that, because construction
        /// that is finished during a part counts for all of it.
        /// </summary>
        void FindTurningPoints()
        {
            var countdowns = copiedCities.SelectMany(static city => city.facilities)
                .SelectMany(static facility => (RKCountdown[])[facility.constructionTimer, facility.upgradeTimer])
                .Concat(copy.orbit.ClimateConstructions);
            foreach (var countdown in countdowns)
            {
                if (countdown.isActive())
                    turningPoints.Add(countdown.iterationThreshold - countdown.iterations - 1);
            }
            turningPoints.Add(IncrementsPerDay);
        }

        /// <summary>Lets the copy live until a given time, unless it already has.</summary>
        void LiveUntil(double minutes)
        {
            var end = minutes * IncrementsPerMinute;
            if (isNested || elapsed >= end) return;

            Sandbox.Run(() =>
            {
                while (elapsed < end)
                {
                    LivePart(ChoosePartLength());
                    if (elapsed == IncrementsPerDay)
                        RecordTomorrow();
                }
            });
        }

        /// <summary>Returns the number of increments that the copy should live before its state is recorded again.</summary>
        int ChoosePartLength()
        {
            // More than a minute, because species only react to the latest changes in steps that are longer than that.
            const int ShortPart = 2 * IncrementsPerMinute;
            var length = IsFloodPossible() ? ShortPart : IntervalMinutes * IncrementsPerMinute;
            var nextTurningPoint = turningPoints.FirstOrDefault(point => point > elapsed, int.MaxValue);
            return Math.Min(length, nextTurningPoint - elapsed);
        }

        /// <summary>
        /// Returns whether the sea or lava may reach a place soon. Short parts then tell when, and a sea that only exists for a
        /// few minutes isn't missed.
        /// </summary>
        bool IsFloodPossible()
        {
            if (copy.FindLowestElevation() is not { } lowestElevation) return false;
            if (moments.Count < 2) return true; // it isn't known yet how fast the world changes

            const int MinutesAhead = 2 * IntervalMinutes;
            var before = moments[^2];
            var now = moments[^1];
            var soon = Moment.Interpolate(before, now, 1 + MinutesAhead / (now.Minutes - before.Minutes));
            var highestLava = lavaRatio(Math.Max(now.Heat, soon.Heat));
            return Math.Max(highestLava, GetHighestSeaLevel(now, soon) / world.elevationRange) > lowestElevation;
        }

        /// <summary>Lets the copy live for a number of increments, and records what has happened.</summary>
        void LivePart(int increments)
        {
            var citiesBefore = copy.cities.ToArray();
            var (partIncome, partDeaths) = copy.AdvanceForecast(new(increments, increments));
            elapsed += increments;
            income += partIncome;
            deaths += partDeaths;
            Record();

            foreach (var city in citiesBefore.Where(IsLost))
                RecordLoss(city);
            if (world.isUsingBiospheres)
                RecordExtinctions();
        }

        void Record() => moments.Add(new(
            (double)elapsed / IncrementsPerMinute, copy.heat(), copy.airPressure, copy.oxygenContent, copy.baseSeaLevel,
            copy.biomass, CountFood(), deaths + copy.HomelessCount, deaths, income));

        /// <inheritdoc cref="GetFood"/>
        double CountFood()
        {
            if (copy.isUsingBiospheres) return copy.biomassRatioValue() * QVGameBiosphereRatioDivisor;

            var haveJustDied = moments.Count > 0 && !copy.canSupportFlora();
            return haveJustDied ? moments[^1].Food : copy.biomass;
        }

        void RecordTomorrow()
        {
            foreach (var mine in minesRunningOut)
            {
                mine.isDepleted = true;
                mine.clearValueCaches();
            }
            tomorrow = copy.Copy();
            foreach (var (city, copiedCity) in cities.Zip(copiedCities))
            {
                if (!IsLost(copiedCity))
                    populationTomorrow[city] = (copiedCity.population, copiedCity.habitations);
            }
        }

        bool IsLost(QVCity city) => city is not QVMoon && !copy.cities.Contains(city);

        void RecordLoss(QVCity city)
        {
            var height = city.heightAboveNadir();
            var cause = city.elevation < copy.lavaRatio() ? QVFacilityZone.Heat : QVFacilityZone.Water;
            var minutes = (int)Math.Ceiling(moments[^1].Minutes);
            while (minutes - 1 > moments[^2].Minutes && IsReached(minutes - 1))
                minutes--;
            var original = cities[copiedCities.IndexOf(city)];
            lostCities.Add(new(DangerTarget.Cities, cause, IsRising: true, minutes, City: original));

            bool IsReached(int minute)
            {
                var moment = GetMoment(minute);
                return Math.Max(moment.SeaLevel, lavaRatio(moment.Heat) * world.elevationRange) > height;
            }
        }

        void RecordExtinctions()
        {
            for (var i = 0; i < species.Count; i++)
            {
                var hasDiedOut = copiedSpecies[i].IsExtinct && !species[i].IsExtinct;
                if (hasDiedOut && !lostSpecies.Exists(lost => lost.Species == species[i]))
                    lostSpecies.Add((species[i], (int)Math.Ceiling(moments[^1].Minutes)));
            }
        }
    }
}
