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
        var all = allOrganisms().ConvertAll(static species => new SpeciesForecast(species));
        var offered = new double[2, 3];
        var needed = new double[2, 3]; // by terrain and kind of support
        foreach (var one in all)
        {
            if (one.Kind >= 0)
                needed[one.Terrain, one.Kind] += one.Need;
        }
        Span<double> figures = stackalloc double[4];
        for (var minutes = 0; ;)
        {
            Array.Clear(offered);
            foreach (var one in all)
                offered[one.Terrain, one.Gives] += one.Offer;
            food.Add(offered[(int)QVOrganismTerrainType.Land, (int)Support.Plant]);
            if (minutes == end) return (food, lost);
            minutes += StepMinutes;
            for (var zone = 0; zone < figures.Length; zone++)
                figures[zone] = outlook.GetValue(minutes, (QVFacilityZone)zone);
            foreach (var one in all)
            {
                if (one.DiesOut(figures, offered, needed))
                    lost.Add((one.Species, minutes));
            }
        }
    }

    /// <summary>
    /// Returns how well plants on land and the microorganisms that feed them tolerate a value, as an average from 0 to 1.
    /// </summary>
    internal double ToleranceOnLand(QVFacilityZone zone, double value) => landMicros.Concat(landPlants)
        .Select(species => Math.Max(0, QVOrganism.ToleranceScore(species.toleranceForZone(zone), value))).DefaultIfEmpty()
        .Average();

    /// <summary>
    /// Forecasts the health of one species. It changes by the same rules as in a step of the world, but in longer intervals.
    /// </summary>
    sealed class SpeciesForecast(QVOrganism species)
    {
        readonly double offer = species.SupportOfferedBase(species.Gives) * (1 + species.conservation) / 100;
        readonly double rate = species.growthRate() * StepMinutes;
        readonly double modifiers = 1 + species.effects.totalEffectForZone(Effect.Health);
        readonly bool isHunted = QVGame.Current.difficulty == QVGameDifficulty.Expert;
        double health = species.currentHealth;
        bool isLost = species.IsExtinct;

        public QVOrganism Species => species;
        public int Terrain { get; } = (int)species.terrainType();
        public int Gives { get; } = (int)species.Gives;
        public double Offer => offer * health;

        /// <summary>The index of the <see cref="Support"/> that the species needs, or -1 if it needs none.</summary>
        public int Kind { get; } = (int)species.tier - 1;
        public double Need { get; } = species.tier == QVOrganismTier.Micro
            ? 0
            : species.SupportRequired((Support)species.tier - 1);

        /// <summary>
        /// Advances the species by one interval, and returns whether it dies out. If it recovers and dies out again, only the
        /// first time counts.
        /// </summary>
        public bool DiesOut(ReadOnlySpan<double> figures, double[,] offered, double[,] needed)
        {
            var tolerance = species.ToleranceScore(figures);
            var support = Kind < 0 ? 1 : Need > 0 ? Math.Min(2, offered[Terrain, Kind] / needed[Terrain, Kind]) : 0;
            var predation = isHunted ? QVOrganism.Predation(offered[Terrain, Gives], needed[Terrain, Gives]) : 0;
            var end = tolerance * support * (modifiers + predation) * (1 + species.conservation) * 100;
            health = tolerance > 0 ? health + Math.Clamp(end - health, -rate, rate) : 0;
            return !isLost && (isLost = Numbers.Round(health) <= 0);
        }
    }
}
