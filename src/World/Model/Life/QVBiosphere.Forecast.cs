namespace Verdanova.World;

// Forecasts what will happen to the species of a world if the player changes nothing.
public sealed partial class QVBiosphere
{
    const int StepMinutes = QVGame.WorldForecast.IntervalMinutes;

    /// <param name="end">How many minutes to look ahead.</param>
    /// <returns>
    /// The food from plants on land, now and after each interval, and the species that will die out, because they can't survive a
    /// value or because they starve.
    /// </returns>
    internal (List<double> Food, List<(QVOrganism Species, int Minutes)> Lost) Forecast(QVGame.WorldForecast outlook, int end)
    {
        var food = new List<double>();
        var lost = new List<(QVOrganism, int)>();
        var forecasts = allOrganisms().ConvertAll(static species => new SpeciesForecast(species));

        // The support that all species on a terrain offer and need, by terrain and kind of support.
        var offered = new double[2, 3];
        var needed = new double[2, 3];
        foreach (var species in forecasts)
        {
            if (species.NeededKind >= 0)
                needed[species.Terrain, species.NeededKind] += species.Need;
        }

        Span<double> climate = stackalloc double[4];
        var minutes = 0;
        while (true)
        {
            Array.Clear(offered);
            foreach (var species in forecasts)
                offered[species.Terrain, species.OfferedKind] += species.Offer;
            food.Add(offered[(int)QVOrganismTerrainType.Land, (int)Support.Plant]);
            if (minutes == end) return (food, lost);

            minutes += StepMinutes;
            for (var zone = 0; zone < climate.Length; zone++)
                climate[zone] = outlook.GetValue(minutes, (QVFacilityZone)zone);
            foreach (var species in forecasts)
            {
                species.Advance(climate, offered, needed, out var hasDiedOut);
                if (hasDiedOut)
                    lost.Add((species.Species, minutes));
            }
        }
    }

    /// <summary>
    /// Returns how well plants on land and the microorganisms that feed them tolerate a value, as an average from 0 to 1.
    /// </summary>
    internal double ToleranceOnLand(QVFacilityZone zone, double value)
    {
        return landMicros.Concat(landPlants).Select(GetTolerance).DefaultIfEmpty().Average();

        float GetTolerance(QVOrganism species) => Math.Max(0, QVOrganism.ToleranceScore(species.toleranceForZone(zone), value));
    }

    /// <summary>
    /// Forecasts the health of one species. It changes by the same rules as in a step of the world, but in longer intervals.
    /// </summary>
    sealed class SpeciesForecast(QVOrganism species)
    {
        readonly double offerAtFullHealth = species.SupportOfferedBase(species.OfferedSupport) * (1 + species.conservation) / 100;
        readonly double maxChange = species.growthRate() * StepMinutes;
        readonly double modifiers = 1 + species.effects.totalEffectForZone(Effect.Health);
        readonly bool isHunted = species.World.difficulty == QVGameDifficulty.Expert;
        double health = species.currentHealth;
        bool hasEverDiedOut = species.IsExtinct;

        public QVOrganism Species => species;
        public int Terrain { get; } = (int)species.terrainType();

        /// <summary>The index of the <see cref="Support"/> that the species offers.</summary>
        public int OfferedKind { get; } = (int)species.OfferedSupport;
        public double Offer => offerAtFullHealth * health;

        /// <summary>The index of the <see cref="Support"/> that the species needs, or -1 if it needs none.</summary>
        public int NeededKind { get; } = (int)species.tier - 1;
        public double Need { get; } = species.tier == QVOrganismTier.Micro
            ? 0
            : species.SupportRequired((Support)species.tier - 1);

        /// <summary>Advances the species by one interval.</summary>
        /// <param name="hasDiedOut">
        /// Whether the species dies out in this interval. If it recovers and dies out again, only the first time counts.
        /// </param>
        public void Advance(ReadOnlySpan<double> climate, double[,] offered, double[,] needed, out bool hasDiedOut)
        {
            var tolerance = species.ToleranceScore(climate);
            var predation = isHunted
                ? QVOrganism.CalculatePredation(offered[Terrain, OfferedKind], needed[Terrain, OfferedKind])
                : 0;
            var projectedHealth = tolerance * GetSupport(offered, needed) * (modifiers + predation) * (1 + species.conservation)
                * 100;
            health = tolerance > 0 ? health + Math.Clamp(projectedHealth - health, -maxChange, maxChange) : 0;

            hasDiedOut = !hasEverDiedOut && Numbers.Round(health) <= 0;
            hasEverDiedOut |= hasDiedOut;
        }

        /// <summary>Returns the support that the species gets in relation to its needs, from 0 to 2.</summary>
        double GetSupport(double[,] offered, double[,] needed)
        {
            if (NeededKind < 0) return 1;
            return Need > 0 ? Math.Min(2, offered[Terrain, NeededKind] / needed[Terrain, NeededKind]) : 0;
        }
    }
}
