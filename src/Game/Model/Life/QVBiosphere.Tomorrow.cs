namespace Verdanova.Game;

// What becomes of designed life within a day, if the world goes where it is heading.
public sealed partial class QVBiosphere
{
    /// <summary>In minutes. Health moves slowly.</summary>
    internal const int Part = 2 * QVGame.Outlook.Part;

    /// <returns>
    /// How much the plants on land feed now and after each part of the day, and who dies out: of hunger, if it could bear the world.
    /// </returns>
    internal (List<double> Food, List<(QVOrganism Species, int Minutes)> Lost) Ahead(QVGame.Outlook outlook)
    {
        var (food, lost) = (new List<double>(), new List<(QVOrganism, int)>());
        var all = allOrganisms().ConvertAll(static species => new Prospect(species));
        var (offered, needed) = (new double[2, 3], new double[2, 3]);
        foreach (var one in all)
            if (one.Needs is var (kind, amount)) needed[one.Terrain, kind] += amount;
        Span<double> figures = stackalloc double[4];
        for (var minutes = 0; ; minutes += Part)
        {
            Array.Clear(offered);
            foreach (var one in all) offered[one.Terrain, one.Gives] += one.Offer;
            food.Add(offered[(int)QVOrganismTerrainType.Land, (int)Support.Plant]);
            if (minutes == QVGame.Day) return (food, lost);
            for (var zone = 0; zone < figures.Length; zone++) figures[zone] = outlook.In(minutes + Part, (QVFacilityZone)zone);
            foreach (var one in all)
                if (one.DiesOut(figures, offered, needed)) lost.Add((one.Species, minutes + Part));
        }
    }

    /// <summary>How well plants on land, and what they live on, would do with it: from 0 to 1, on average.</summary>
    internal double ToleranceOnLand(QVFacilityZone zone, double value) => landMicros.Concat(landPlants)
        .Select(species => Math.Max(0, QVOrganism.ToleranceScore(species.toleranceForZone(zone), value))).DefaultIfEmpty().Average();

    /// <summary>A species whose health moves as in a step, but for a part of the day.</summary>
    sealed class Prospect(QVOrganism species)
    {
        readonly double offer = species.SupportOfferedBase(species.Gives) * (1 + species.conservation) / 100;
        readonly double rate = species.growthRate() * Part;
        readonly double modifiers = species.modifierEffects() - species.predationPenalty();
        double health = species.currentHealth;
        bool isLost = species.IsExtinct;

        public QVOrganism Species => species;
        public int Terrain { get; } = (int)species.terrainType();
        public int Gives { get; } = (int)species.Gives;
        public double Offer => offer * health;
        public (int Kind, double Amount)? Needs { get; } =
            species.tier == QVOrganismTier.Micro ? null : ((int)species.tier - 1, species.SupportRequired((Support)species.tier - 1));

        /// <summary>It may come back later, and go again: only the first time counts.</summary>
        public bool DiesOut(ReadOnlySpan<double> figures, double[,] offered, double[,] needed)
        {
            var support = Needs is not var (kind, amount) ? 1 : amount > 0 ? Math.Min(2, offered[Terrain, kind] / needed[Terrain, kind]) : 0;
            var tolerance = species.ToleranceScore(figures);
            var end = tolerance * support * (modifiers + QVOrganism.Predation(offered[Terrain, Gives], needed[Terrain, Gives])) * (1 + species.conservation) * 100;
            health = tolerance > 0 ? health + Math.Clamp(end - health, -rate, rate) : 0;
            return !isLost && (isLost = Numbers.Round(health) <= 0);
        }
    }
}
