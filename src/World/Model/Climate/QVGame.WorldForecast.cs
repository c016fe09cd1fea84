using static Verdanova.World.QVConstants;

namespace Verdanova.World;

public sealed partial class QVGame
{
    /// <summary>Returns a forecast for the next 24 hours.</summary>
    /// <param name="proposedWork">Facility changes to include, even though the player hasn't confirmed them yet.</param>
    public WorldForecast GetForecast(params IReadOnlyCollection<QVFacility.LevelChange> proposedWork) =>
        proposedWork.Count > 0 ? new(this, proposedWork) : forecastCached.Get(this, static world => new(world, []));

    /// <summary>Returns a forecast for another target temperature of the soletta (the mirrors in orbit).</summary>
    internal WorldForecast GetForecastForSolettaGoal(double goal) => new(this, [], goal);

    /// <summary>
    /// Predicts the state of the world over the next 24 hours if the player changes nothing. Construction takes effect when it is
    /// finished. Cities stop affecting the climate when the sea or lava reaches them. All times are in minutes from now.
    /// </summary>
    public sealed partial class WorldForecast
    {
        /// <summary>The length of a forecast interval, in minutes.</summary>
        public const int IntervalMinutes = 15;

        /// <summary>How far ahead some values can be predicted, in minutes, for players who will be away for days.</summary>
        public const int MaxMinutes = 3 * MinutesPerDay;

        const int IntervalsPerDay = MinutesPerDay / IntervalMinutes;

        static readonly Effect[] climateEffects =
            [Effect.Heat, Effect.Pressure, Effect.Oxygen, Effect.Water, Effect.Biomass];

        readonly QVGame world;
        readonly IReadOnlyCollection<QVFacility.LevelChange> proposedWork;

        /// <summary>The proposed work and all construction in progress.</summary>
        readonly List<QVFacility.LevelChange> allWork;

        /// <summary>The target temperature of the soletta, or null if there is no soletta or it is off.</summary>
        readonly double? solettaTargetHeat;

        /// <summary>The growth of each climate value, indexed by <see cref="Effect"/>. Calculated when first needed.</summary>
        readonly GrowthForecast?[] growthForecasts = new GrowthForecast?[climateEffects.Length];

        /// <summary>The cached values at the end of each interval, by interval and <see cref="QVFacilityZone"/>.</summary>
        readonly double?[,] valuesCached = new double?[IntervalsPerDay + 1, vitalZones.Length];

        /// <param name="proposedWork">Facility changes to include, even though the player hasn't confirmed them yet.</param>
        /// <param name="solettaGoal">The target temperature of the soletta, or null to keep the current one.</param>
        /// <param name="losesCities">Whether the sea and lava destroy cities, which ends their effects on the climate.</param>
        public WorldForecast(
            QVGame world, IReadOnlyCollection<QVFacility.LevelChange> proposedWork, double? solettaGoal = null,
            bool losesCities = true)
        {
            this.world = world;
            this.proposedWork = proposedWork;
            allWork = [.. proposedWork, .. world.PendingLevelChanges];
            solettaTargetHeat = world.orbit.GetTargetHeat(solettaGoal ?? world.orbit.solettaGoal);
            ForecastSeaAndLava(losesCities ? world.cities : []);
        }

        /// <inheritdoc cref="QVGame.GetDangers()"/>
        public List<Danger> Dangers => field ??= world.FindDangers(this);

        /// <summary>Returns a climate value at a given time.</summary>
        public double GetValue(double minutes, QVFacilityZone zone)
        {
            if (zone == QVFacilityZone.Biomass) return CalculateValue(minutes, zone);

            // Cache only the values at the end of an interval, because callers request these repeatedly.
            var interval = (int)(minutes / IntervalMinutes);
            var isEndOfInterval = interval * IntervalMinutes == minutes && interval is > 0 and <= IntervalsPerDay;
            if (!isEndOfInterval) return CalculateValue(minutes, zone);
            return valuesCached[interval, (int)zone] ??= CalculateValue(minutes, zone);
        }

        double CalculateValue(double minutes, QVFacilityZone zone)
        {
            if (minutes <= 0) return world.valueForZone(zone);
            if (zone == QVFacilityZone.Biomass) return CalculateBiomass(minutes);

            var pressure = CalculatePressure(minutes);
            return zone switch
            {
                QVFacilityZone.Pressure => pressure,
                QVFacilityZone.Oxygen => CalculateOxygen(minutes, pressure),
                QVFacilityZone.Heat => CalculateHeat(minutes, pressure),
                _ => seaLevel(CalculateHeat(minutes, pressure), pressure, GetTotalWater(minutes)),
            };
        }

        double CalculateBiomass(double minutes)
        {
            if (!world.IsClimateSuitable(forFauna: false, this, minutes)) return 0;

            // The forecast doesn't predict how designed species affect the biomass.
            if (world.isUsingBiospheres || !world.canSupportFlora()) return world.biomass;
            return Math.Min(GetFood(minutes), QVGameMaximumBiomass(world.planetSize));
        }

        double CalculatePressure(double minutes) =>
            Math.Max(0, world.airPressure + GetTotalChange(Effect.Pressure, minutes));

        /// <summary>Returns the amount of oxygen in parts per million, or 0 if there is no air.</summary>
        double CalculateOxygen(double minutes, double pressure)
        {
            if (pressure <= 0) return 0;
            return Math.Clamp(world.oxygenContent + GetTotalChange(Effect.Oxygen, minutes), 0, 1_000_000);
        }

        /// <param name="pressure">The air pressure at that time. Thicker air retains more heat.</param>
        double CalculateHeat(double minutes, double pressure)
        {
            // At first, a new soletta holds the temperature at which it was finished.
            if (world.orbit.MinutesUntilSoletta is { } minutesUntilSoletta && minutesUntilSoletta < minutes)
                return GetValue(minutesUntilSoletta, QVFacilityZone.Heat);

            var heatFromAir = naturalHeatFromPressure(pressure);
            var currentHeatFromAir = world.naturalHeatFromPressure();
            var change = GetTotalChange(Effect.Heat, minutes) + heatFromAir - currentHeatFromAir;
            if (solettaTargetHeat is not { } target) return Math.Max(0, world.heat() + change);

            // Every minute, the soletta closes a fixed share of the gap to its target. The temperature settles where this
            // balances all other changes, a little above or below the target.
            var otherChangesPerMinute = change / minutes;
            var finalHeat = target + otherChangesPerMinute / QVOrbitSolettaPercentPerMinute;
            var remainingShareOfGap = Math.Exp(-QVOrbitSolettaPercentPerMinute * minutes);
            return Math.Max(0, finalHeat + (world.heat() - finalHeat) * remainingShareOfGap);
        }

        /// <summary>Returns the total amount of water at a given time, including ice and vapor.</summary>
        public double GetTotalWater(double minutes) =>
            Math.Max(0, world.baseSeaLevel + GetTotalChange(Effect.Water, minutes));

        /// <summary>Returns how much a climate value will have changed by a given time.</summary>
        double GetTotalChange(Effect effect, double minutes) => GetGrowthForecast(effect).GetTotalUntil(minutes);

        GrowthForecast GetGrowthForecast(Effect effect) => growthForecasts[(int)effect] ??= CreateGrowthForecast(effect);

        GrowthForecast CreateGrowthForecast(Effect effect)
        {
            var forecast = new GrowthForecast(world.CalculateGrowth(effect, isBase: true));
            foreach (var work in allWork)
            {
                var change = work.GetChange(effect);
                if (change != 0)
                    forecast.ChangeRate(change, work.MinutesLeft);
            }
            return forecast;
        }

        /// <summary>Adds up the growth of a value whose growth rate changes over time.</summary>
        /// <param name="currentRate">The growth per minute at the start.</param>
        sealed class GrowthForecast(double currentRate)
        {
            readonly List<(double Amount, double Start)> rateChanges = [];

            /// <summary>Changes the growth per minute by an amount, starting at a given time.</summary>
            public void ChangeRate(double amount, double start) => rateChanges.Add((amount, start));

            public double GetTotalUntil(double minutes)
            {
                var total = currentRate * minutes;
                foreach (var (amount, start) in rateChanges)
                    total += amount * Math.Max(0, minutes - start);
                return total;
            }
        }
    }
}
