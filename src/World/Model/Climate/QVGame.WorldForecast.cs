namespace Verdanova.World;

public sealed partial class QVGame
{
    /// <summary>
    /// Records what will happen in the next 24 hours if the player changes nothing. A copy of the world lives through this time
    /// by the same rules as the world itself, as soon as somebody asks for the forecast. All times are in minutes from now.
    /// </summary>
    public sealed partial class WorldForecast
    {
        /// <summary>
        /// How far ahead the forecast can look, in minutes. Most callers only ask about the next 24 hours, but players who leave
        /// may be away for longer.
        /// </summary>
        public const int MaxMinutes = 3 * MinutesPerDay;

        readonly QVGame world;

        /// <summary>
        /// The game speed. Construction advances in real time, so it takes longer in the world's time if the speed is high.
        /// </summary>
        readonly int speed;

        /// <summary>The recorded moments, soonest first. The first one is now.</summary>
        readonly List<Moment> moments = [];

        /// <param name="change">Changes the copy of the world, to find out what would happen then.</param>
        /// <param name="speed">The game speed, at least 1.</param>
        public WorldForecast(QVGame world, Action<QVGame>? change = null, int speed = 1)
        {
            this.world = world;
            this.speed = speed;
            futureWorld = world.Copy();
            cities = world.allCitiesAndMoons(onlySettledMoons: false);
            copiedCities = futureWorld.allCitiesAndMoons(onlySettledMoons: false);
            species = world.biosphere.allOrganisms();
            copiedSpecies = futureWorld.biosphere.allOrganisms();

            Sandbox.Run(() => change?.Invoke(futureWorld));
            futureWorld.couldSupportFauna = futureWorld.canSupportFauna();
            simulation = new(futureWorld, StepLength.GetEndless(speed), start: Time.UtcNow);
            Sandbox.Run(RecordMoment);
        }

        /// <inheritdoc cref="QVGame.GetDangers()"/>
        public List<Danger> Dangers => field ??= world.FindDangers(this);

        /// <summary>
        /// The time until farms in orbit feed everybody: 0 if they exist already, or null if they aren't under construction.
        /// </summary>
        public double? MinutesUntilSkyFarm => world.orbit.MinutesUntilSkyFarm * speed;

        /// <summary>Returns a climate value at a given time.</summary>
        public double GetValue(double minutes, QVFacilityZone zone)
        {
            if (minutes <= 0) return world.valueForZone(zone);

            var moment = GetMoment(minutes);
            return zone switch
            {
                QVFacilityZone.Heat => moment.Surface.Heat,
                QVFacilityZone.Pressure => moment.Surface.Pressure,
                QVFacilityZone.Oxygen => moment.Oxygen,
                QVFacilityZone.Water => moment.Surface.SeaLevel,
                _ => moment.Biomass,
            };
        }

        /// <summary>Returns the total amount of water at a given time, including ice and vapor.</summary>
        public double GetTotalWater(double minutes) => GetMoment(minutes).Surface.TotalWater;

        /// <summary>
        /// Returns how much biomass will be left at a given time to feed people who live outside. This ignores plants that die
        /// because of the climate, because people then die of the same cause.
        /// </summary>
        public double GetFood(double minutes) => GetMoment(minutes).Food;

        /// <summary>Returns the biomass at a given time, as a share of the maximum.</summary>
        public double GetBiomassRatio(double minutes) =>
            minutes <= 0 ? world.biomassRatio() : GetMoment(minutes).BiomassRatio;

        /// <summary>
        /// Returns how many people will have no home at a given time, and die if nobody can live outside. Includes those who have
        /// already died by then.
        /// </summary>
        public double CountHomeless(double minutes) => GetMoment(minutes).Homeless;

        /// <summary>Whether people will be able to live outside in 24 hours.</summary>
        public bool CanPeopleLiveOutside => Tomorrow.canSupportFauna();

        /// <summary>Returns how fast a value will grow per minute in 24 hours. Money is in thousands of credits.</summary>
        public double GetGrowth(Effect effect) => Tomorrow.CalculateGrowth(effect, isBase: true);

        /// <summary>Returns how many people and homes a city will have in 24 hours. Both are 0 if it will be lost.</summary>
        public (double People, double Homes) GetPopulation(QVCity city)
        {
            CalculateUntil(MinutesPerDay);
            return populationTomorrow.GetValueOrDefault(city);
        }

        /// <summary>Returns the average income per minute until a given time, in thousands of credits.</summary>
        public double GetAverageIncome(int minutes) => GetMoment(minutes).Income / minutes;

        /// <summary>Returns the time until no money is left, or null if there will be some for the next 24 hours.</summary>
        public int? FindMinuteWithoutMoney() => FindFirstMinute(minute => world.money + GetMoment(minute).Income <= 0);

        /// <summary>Returns the first minute in which a condition is met, or null if it isn't met before the end.</summary>
        /// <param name="condition">Takes a time in minutes.</param>
        public int? FindFirstMinute(Predicate<double> condition, double end = MinutesPerDay)
        {
            CalculateUntil(end);
            for (var i = 1; i < moments.Count && moments[i - 1].Minutes < end; i++)
            {
                var latest = Math.Min(moments[i].Minutes, end);
                if (!condition(latest)) continue;

                // Go back to the minute in which the condition is first met.
                var minute = (int)Math.Ceiling(latest);
                while (minute - 1 > moments[i - 1].Minutes && condition(minute - 1))
                    minute--;
                return minute;
            }
            return null;
        }

        /// <summary>
        /// Returns the time until people without a home die because living outside becomes impossible, or null if nobody will die
        /// within 24 hours.
        /// </summary>
        public int? FindMinuteOfDeath() => FindFirstMinute(minute => GetMoment(minute).Deaths >= 1);

        /// <summary>Returns the state of the world at a given time, interpolated between two recorded moments.</summary>
        Moment GetMoment(double minutes)
        {
            minutes = Math.Clamp(minutes, 0, MaxMinutes);
            CalculateUntil(minutes);
            var next = FindFirstMomentAt(minutes);
            if (next == 0) return moments[0];

            var before = moments[next - 1];
            var after = moments[next];
            return Moment.Interpolate(before, after, (minutes - before.Minutes) / (after.Minutes - before.Minutes));
        }

        /// <summary>
        /// Returns the index of the first recorded moment that isn't before the given time. The forecast has to be calculated up
        /// to that time.
        /// </summary>
        int FindFirstMomentAt(double minutes)
        {
            var low = 0;
            var high = moments.Count - 1;
            while (low < high)
            {
                var middle = (low + high) / 2;
                if (moments[middle].Minutes < minutes)
                    low = middle + 1;
                else
                    high = middle;
            }
            return low;
        }

        /// <summary>The state of the world at one moment of the forecast.</summary>
        /// <param name="Food">See <see cref="GetFood"/>.</param>
        /// <param name="Homeless">See <see cref="CountHomeless"/>.</param>
        /// <param name="Deaths">The number of people who have died because living outside became impossible.</param>
        /// <param name="Income">The total income since the start of the forecast. Negative for a loss.</param>
        readonly record struct Moment(
            double Minutes, SurfaceState Surface, double Oxygen, double Biomass, double BiomassRatio, double Food,
            double Homeless, double Deaths, double Income)
        {
            /// <param name="position">From 0 for the first moment to 1 for the second one.</param>
            public static Moment Interpolate(Moment first, Moment second, double position)
            {
                return new(
                    Get(first.Minutes, second.Minutes), SurfaceState.Interpolate(first.Surface, second.Surface, position),
                    Get(first.Oxygen, second.Oxygen), Get(first.Biomass, second.Biomass),
                    Get(first.BiomassRatio, second.BiomassRatio), Get(first.Food, second.Food),
                    Get(first.Homeless, second.Homeless), Get(first.Deaths, second.Deaths), Get(first.Income, second.Income));

                double Get(double before, double after) => before + (after - before) * position;
            }
        }
    }
}
