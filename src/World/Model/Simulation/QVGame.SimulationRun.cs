namespace Verdanova.World;

public sealed partial class QVGame
{
    /// <summary>
    /// Advances a world by any length of time, divided into parts. Steps and forecasts both use this class, so that a forecast
    /// shows what an absence will bring.
    /// </summary>
    sealed class SimulationRun
    {
        /// <summary>
        /// The usual length of a part. Has to divide a day, because forecasts record the state of the world after 24 hours.
        /// </summary>
        public const int MinutesPerPart = 15;

        const int UsualPart = MinutesPerPart * IncrementsPerMinute;
        const int UsualPartsInThreeDays = 3 * MinutesPerDay / MinutesPerPart;

        /// <summary>
        /// The length of a part when a place is about to be flooded: two minutes. Steps up to this length aren't divided.
        /// </summary>
        const int ShortPart = 2 * IncrementsPerMinute;

        readonly QVGame world;
        readonly StepLength length;

        /// <summary>
        /// The mines that worked at the start, or when <see cref="UpdateMines"/> was last called. They keep paying even if they
        /// run out or are flooded, so that the player doesn't lose money by being away.
        /// </summary>
        QVMine[] mines = [];

        /// <summary>
        /// The last moments before construction or an upgrade is finished or an asteroid may hit the world, and those when power
        /// boosts run out, in increments of the world from the start. A part has to end there, because construction that is
        /// finished during a part counts for all of it.
        /// </summary>
        readonly SortedSet<int> momentsBeforeCompletion = [];

        /// <summary>
        /// The cities whose governors have a power boost at the start or now, and when it runs out, in increments from the start.
        /// </summary>
        readonly List<(QVCity City, int End)> powerBoosts = [];

        /// <summary>The length of the latest part, or 0 if there was none yet.</summary>
        int latestPart;

        // The climate before the latest part, and now.
        SurfaceState previousSurface;
        SurfaceState surface;
        double previousOxygen;
        double oxygen;
        bool supportsFauna;

        /// <param name="start">When the run begins: now for a forecast, or when the player left for an absence.</param>
        public SimulationRun(QVGame world, StepLength length, DateTime start)
        {
            this.world = world;
            this.length = length;
            UpdateMines();
            surface = world.GetSurfaceState();
            oxygen = world.oxygenContent;
            supportsFauna = world.couldSupportFauna;
            if (StepLength.IsLong(length.World))
                CollectPowerBoosts(start);
            if (length.World > ShortPart)
            {
                CollectCompletions();
                MomentBeforeImpact = FindMomentBeforeImpact();
            }
        }

        /// <summary>The number of increments that have passed so far.</summary>
        public int Elapsed { get; private set; }

        /// <summary>
        /// The last moment before an asteroid may hit the world, in increments from the start. Null if that won't happen during
        /// the run.
        /// </summary>
        public int? MomentBeforeImpact { get; }

        /// <summary>All cities and moon bases, including those that were lost in the latest part.</summary>
        public List<QVCity> Places { get; private set; } = [];

        /// <summary>The number of people who have died so far because living outside became impossible.</summary>
        public double Deaths { get; private set; }

        /// <summary>Makes only those mines pay from now on that still work.</summary>
        public void UpdateMines() =>
            mines = [.. world.outposts.SelectMany(static outpost => outpost.modules).Where(static mine => !mine.isDepleted)];

        /// <summary>
        /// Advances the world by one part. Before the next one, the caller has to call <see cref="EnforceLimits"/>.
        /// </summary>
        public void AdvancePart()
        {
            var part = length.GetPart(Elapsed, ChooseEndOfPart());
            if (StepLength.IsLong(length.World))
            {
                world.ClearValueCaches();
                world.clearMineValueCaches();
                world.ForgetForecast();
            }
            foreach (var (city, end) in powerBoosts)
                city.AssumePowerBoost(isActive: Elapsed < end);
            world.RunDownBoosts(part.World);
            foreach (var mine in mines)
                mine.SellOre(part.World);
            Places = world.AdvanceClimateAndPlaces(part);

            Elapsed += part.World;
            latestPart = part.World;
            previousSurface = surface;
            surface = world.GetSurfaceState();
            previousOxygen = oxygen;
            oxygen = world.oxygenContent;
            AddDeaths();
        }

        /// <inheritdoc cref="QVGame.EnforceLimits"/>
        public void EnforceLimits() => world.EnforceLimits(Places, world.canSupportFlora(), supportsFauna);

        /// <summary>
        /// Adds the people without a home to the deaths if living outside has just become impossible. This has to happen after
        /// each part, because people may be able to live outside again at the end.
        /// </summary>
        void AddDeaths()
        {
            var supportedFauna = supportsFauna;
            supportsFauna = world.canSupportFauna();
            if (supportedFauna && !supportsFauna)
                Deaths += world.HomelessCount;
        }

        void CollectCompletions()
        {
            var countdowns = world.allCitiesAndMoons(onlySettledMoons: false)
                .SelectMany(static city => city.facilities)
                .SelectMany(static facility => (RKCountdown[])[facility.constructionTimer, facility.upgradeTimer])
                .Concat(world.orbit.ClimateConstructions)
                .Append(world.worldkillerTimer);
            foreach (var countdown in countdowns)
            {
                if (countdown.isActive())
                    momentsBeforeCompletion.Add(GetMomentBeforeEnd(countdown));
            }
            momentsBeforeCompletion.UnionWith(powerBoosts.Select(static boost => boost.End));
        }

        /// <inheritdoc cref="MomentBeforeImpact"/>
        int? FindMomentBeforeImpact()
        {
            if (!world.worldkillerTimer.isActive()) return null;

            var moment = GetMomentBeforeEnd(world.worldkillerTimer);
            var isDuringRun = moment > 0 && moment < length.World;
            return isDuringRun ? moment : null;
        }

        /// <summary>Returns the last moment before a countdown ends, in increments of the world from the start.</summary>
        int GetMomentBeforeEnd(RKCountdown countdown)
        {
            var realIncrementsLeft = countdown.iterationThreshold - countdown.iterations;
            return length.GetWorldTime(realIncrementsLeft - 1);
        }

        /// <summary>
        /// Finds the power boosts that began before the start. They strengthen their cities until they run out, whether the
        /// player is there or not.
        /// </summary>
        void CollectPowerBoosts(DateTime start)
        {
            world.ClearFacilityCaches(); // the cached effects may include a boost that has run out since then
            foreach (var city in world.allCitiesAndMoons(onlySettledMoons: false))
            {
                var governor = city.Governor();
                var end = world.CountBoostedIncrements(governor, start);
                if (end > 0 || governor.IsPowerActive())
                    powerBoosts.Add((city, end));
            }
        }

        /// <summary>
        /// Returns when the next part has to end, in increments from the start. A part ends early if construction will be
        /// finished, a place will be flooded, or living outside will become impossible.
        /// </summary>
        int ChooseEndOfPart()
        {
            if (length.World <= ShortPart) return length.World;

            // After three days, parts become longer. Otherwise, an absence of years would take seconds to calculate.
            var usualPart = Math.Max(UsualPart, Elapsed / UsualPartsInThreeDays);
            var end = (Elapsed / usualPart + 1) * usualPart;
            end = Math.Min(end, momentsBeforeCompletion.FirstOrDefault(moment => moment > Elapsed, int.MaxValue));
            end = Math.Min(end, Elapsed + CountDryIncrements(end - Elapsed));
            end = Math.Min(end, Elapsed + CountHabitableIncrements(end - Elapsed));
            return Math.Min(end, length.World);
        }

        /// <summary>
        /// Returns for how many increments, up to a maximum, the sea and lava won't reach any place if the surface keeps changing
        /// as it did in the latest part. Returns a short time if they may reach one at any moment.
        /// </summary>
        int CountDryIncrements(int maximum)
        {
            if (world.FindLowestElevation() is not { } lowestElevation) return maximum;
            if (latestPart == 0) return Math.Min(ShortPart, maximum); // it isn't known yet how fast the surface changes

            var dryIncrements = 0;
            while (dryIncrements < maximum && IsDryAfter(dryIncrements + IncrementsPerMinute))
                dryIncrements += IncrementsPerMinute;
            return Math.Clamp(dryIncrements, Math.Min(ShortPart, maximum), maximum);

            bool IsDryAfter(int increments)
            {
                var position = 1 + (double)increments / latestPart;
                var expectedSurface = SurfaceState.Interpolate(previousSurface, surface, position);
                return expectedSurface.GetFloodLevel(world.elevationRange) <= lowestElevation;
            }
        }

        /// <summary>
        /// Returns after how many increments, up to a maximum, living outside will become impossible if the climate keeps
        /// changing as it did in the latest part. A part has to end there, because the facilities of a city stop when everybody
        /// has died.
        /// </summary>
        int CountHabitableIncrements(int maximum)
        {
            if (!supportsFauna || latestPart == 0) return maximum;

            double[] incrementsInRange =
            [
                CountIncrementsInRange(QVFacilityZone.Heat, previousSurface.Heat, surface.Heat),
                CountIncrementsInRange(QVFacilityZone.Pressure, previousSurface.Pressure, surface.Pressure),
                CountIncrementsInRange(QVFacilityZone.Oxygen, previousOxygen, oxygen),
                CountIncrementsInRange(QVFacilityZone.Water, previousSurface.SeaLevel, surface.SeaLevel),
            ];
            return (int)Math.Clamp(incrementsInRange.Min() + 1, 1, maximum);

            double CountIncrementsInRange(QVFacilityZone zone, double previousValue, double value)
            {
                if (value == previousValue) return maximum;

                var range = world.GetSurvivalRange(zone, forFauna: true);
                var limit = value > previousValue ? range.Max : range.Min;
                var changePerIncrement = (value - previousValue) / latestPart;
                return (limit - value) / changePerIncrement;
            }
        }
    }

    SurfaceState GetSurfaceState() => new(heat(), airPressure, baseSeaLevel);
}
