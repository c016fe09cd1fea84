namespace Verdanova.World;

public sealed partial class QVGame
{
    // Advances a copy of the world, and records what happens to it.
    public sealed partial class WorldForecast
    {
        /// <summary>The copy of the world that lives through the time of the forecast.</summary>
        readonly QVGame futureWorld;
        readonly SimulationRun simulation;

        // The cities, moons, and species at the start, and their copies in the same order.
        readonly List<QVCity> cities;
        readonly List<QVCity> copiedCities;
        readonly List<QVOrganism> species;
        readonly List<QVOrganism> copiedSpecies;

        // All losses recorded so far, including those after the first 24 hours.
        readonly List<Danger> recordedCityLosses = [];
        readonly List<(QVOrganism Species, int Minutes)> recordedExtinctions = [];

        /// <summary>
        /// The value that is the first to kill people by making it impossible to live outside. Hunger counts as biomass. Null if
        /// nobody has died in the part of the forecast that has been calculated so far.
        /// </summary>
        public QVFacilityZone? CauseOfDeath { get; private set; }

        /// <summary>The total income so far, which is negative for a loss.</summary>
        double income;

        /// <summary>A copy of the world as it will be in 24 hours. Null until first needed.</summary>
        QVGame? tomorrow;

        /// <summary>The number of people and homes in 24 hours, for each city and moon that still exists then.</summary>
        readonly Dictionary<QVCity, (double People, double Homes)> populationTomorrow = [];

        /// <summary>The cities that the sea or lava will reach within 24 hours, soonest first.</summary>
        public List<Danger> LostCities
        {
            get
            {
                CalculateUntil(MinutesPerDay);
                return recordedCityLosses.FindAll(static danger => danger.MinutesLeft <= MinutesPerDay);
            }
        }

        /// <summary>The designed species that will die out within 24 hours, with the time left for each.</summary>
        public List<(QVOrganism Species, int Minutes)> LostSpecies
        {
            get
            {
                CalculateUntil(MinutesPerDay);
                return recordedExtinctions.FindAll(static lost => lost.Minutes <= MinutesPerDay);
            }
        }

        Moment LatestMoment => moments[^1];

        /// <summary>The world as it will be in 24 hours.</summary>
        QVGame Tomorrow
        {
            get
            {
                CalculateUntil(MinutesPerDay);
                return tomorrow ??= Sandbox.Run(CopyWorldOfTomorrow);
            }
        }

        /// <summary>Calculates the forecast up to a given time, unless that has already happened.</summary>
        void CalculateUntil(double minutes)
        {
            if (LatestMoment.Minutes < minutes)
                CalculatePartsUntil(minutes);
        }

        /// <summary>
        /// Calculates at least one more part. This is separate from <see cref="CalculateUntil"/>, which is called thousands of
        /// times, because a method with a lambda allocates memory in each call.
        /// </summary>
        void CalculatePartsUntil(double minutes) => Sandbox.Run(() =>
        {
            do
            {
                CalculateNextPart();
            }
            while (LatestMoment.Minutes < minutes);
        });

        void CalculateNextPart()
        {
            if (LatestMoment.Minutes == MinutesPerDay)
                tomorrow ??= CopyWorldOfTomorrow(); // before the next part changes it

            var moneyBefore = futureWorld.money;
            var citiesBefore = futureWorld.cities.ToArray();
            // Draw the same random numbers each time, so that two forecasts only differ if their worlds do.
            SeededRandom.Shared.Seed(simulation.Elapsed);
            simulation.AdvancePart();
            income += futureWorld.money - moneyBefore;
            if (simulation.Deaths >= 1)
                CauseOfDeath ??= futureWorld.FindDeadlyZone(forFauna: true) ?? QVFacilityZone.Biomass;
            simulation.EnforceLimits();

            RecordMoment();
            foreach (var city in citiesBefore.Where(IsLost))
                RecordLoss(city);
            if (world.isUsingBiospheres)
                RecordExtinctions();
            if (LatestMoment.Minutes == MinutesPerDay)
                RecordPopulation();
        }

        void RecordMoment() => moments.Add(new(
            (double)simulation.Elapsed / IncrementsPerMinute,
            futureWorld.GetSurfaceState(),
            futureWorld.oxygenContent,
            futureWorld.biomass,
            futureWorld.biomassRatio(),
            CountFood(),
            Homeless: simulation.Deaths + futureWorld.HomelessCount,
            simulation.Deaths,
            income));

        /// <inheritdoc cref="GetFood"/>
        double CountFood()
        {
            if (futureWorld.isUsingBiospheres) return futureWorld.Food;

            var havePlantsDied = moments.Count > 0 && !futureWorld.canSupportFlora();
            return havePlantsDied ? LatestMoment.Food : futureWorld.biomass;
        }

        bool IsLost(QVCity city) => city is not QVMoon && !futureWorld.cities.Contains(city);

        void RecordLoss(QVCity city)
        {
            var cause = city.elevation < futureWorld.lavaRatio() ? QVFacilityZone.Heat : QVFacilityZone.Water;
            var minutes = (int)Math.Ceiling(LatestMoment.Minutes);
            while (minutes - 1 > moments[^2].Minutes && IsReached(minutes - 1))
                minutes--;
            var original = cities[copiedCities.IndexOf(city)];
            recordedCityLosses.Add(new(DangerTarget.Cities, cause, IsRising: true, minutes, Place: original));

            bool IsReached(int minute) => GetFloodLevel(minute) > city.elevation;
        }

        void RecordExtinctions()
        {
            for (var i = 0; i < species.Count; i++)
            {
                var hasDiedOut = copiedSpecies[i].IsExtinct && !species[i].IsExtinct;
                if (hasDiedOut && !recordedExtinctions.Exists(lost => lost.Species == species[i]))
                    recordedExtinctions.Add((species[i], (int)Math.Ceiling(LatestMoment.Minutes)));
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

        QVGame CopyWorldOfTomorrow()
        {
            var worldOfTomorrow = futureWorld.Copy();
            worldOfTomorrow.ExtractOre(simulation.Elapsed); // closes the mines that have run out
            return worldOfTomorrow;
        }
    }
}
