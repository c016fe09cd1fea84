namespace Verdanova.World;

public sealed partial class QVGame
{
    // Lets the copy of the world live, and records what happens to it.
    public sealed partial class WorldForecast
    {
        const int IncrementsPerMinute = (int)QVConstants.QVGameIncrementCountPerMin;

        /// <summary>The copy of the world that lives through the forecast.</summary>
        readonly QVGame copy;
        readonly SimulationRun run;

        // The cities, moons, and species at the start, and their copies in the same order.
        readonly List<QVCity> cities;
        readonly List<QVCity> copiedCities;
        readonly List<QVOrganism> species;
        readonly List<QVOrganism> copiedSpecies;

        readonly List<Danger> lostCities = [];
        readonly List<(QVOrganism Species, int Minutes)> lostSpecies = [];
        double income;

        /// <summary>A copy of the world as it will be in 24 hours. Null until somebody needs it.</summary>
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
                return tomorrow ??= Sandbox.Run(CopyForTomorrow);
            }
        }

        /// <summary>Lets the copy live until a given time, unless it already has.</summary>
        void LiveUntil(double minutes)
        {
            if (moments[^1].Minutes >= minutes) return;

            Sandbox.Run(() =>
            {
                while (moments[^1].Minutes < minutes)
                    LivePart();
            });
        }

        void LivePart()
        {
            if (moments[^1].Minutes == MinutesPerDay)
                tomorrow ??= CopyForTomorrow(); // before it changes

            var moneyBefore = copy.money;
            var citiesBefore = copy.cities.ToArray();
            run.AdvancePart();
            income += copy.money - moneyBefore;
            run.EnforceLimits();
            Record();

            foreach (var city in citiesBefore.Where(IsLost))
                RecordLoss(city);
            if (world.isUsingBiospheres)
                RecordExtinctions();
            if (moments[^1].Minutes == MinutesPerDay)
                RecordPopulation();
        }

        void Record() => moments.Add(new(
            (double)run.Elapsed / IncrementsPerMinute, copy.GetSurfaceState(), copy.oxygenContent, copy.biomass, CountFood(),
            run.Deaths + copy.HomelessCount, run.Deaths, income));

        /// <inheritdoc cref="GetFood"/>
        double CountFood()
        {
            if (copy.isUsingBiospheres) return copy.biomassRatioValue() * QVConstants.QVGameBiosphereRatioDivisor;

            var haveJustDied = moments.Count > 0 && !copy.canSupportFlora();
            return haveJustDied ? moments[^1].Food : copy.biomass;
        }

        bool IsLost(QVCity city) => city is not QVMoon && !copy.cities.Contains(city);

        void RecordLoss(QVCity city)
        {
            var cause = city.elevation < copy.lavaRatio() ? QVFacilityZone.Heat : QVFacilityZone.Water;
            var minutes = (int)Math.Ceiling(moments[^1].Minutes);
            while (minutes - 1 > moments[^2].Minutes && IsReached(minutes - 1))
                minutes--;
            var original = cities[copiedCities.IndexOf(city)];
            lostCities.Add(new(DangerTarget.Cities, cause, IsRising: true, minutes, City: original));

            bool IsReached(int minute) => GetMoment(minute).Surface.GetFloodLevel(world.elevationRange) > city.elevation;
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

        void RecordPopulation()
        {
            foreach (var (city, copiedCity) in cities.Zip(copiedCities))
            {
                if (!IsLost(copiedCity))
                    populationTomorrow[city] = (copiedCity.population, copiedCity.habitations);
            }
        }

        QVGame CopyForTomorrow()
        {
            var copyForTomorrow = copy.Copy();
            copyForTomorrow.ExtractOre(run.Elapsed); // closes the mines that have run out
            return copyForTomorrow;
        }
    }
}
