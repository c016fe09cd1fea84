namespace Verdanova.World;

// The culture of the world. The player earns a culture point whenever the population reaches a certain level, and spends it
// to move one of the sliders.
public sealed partial class QVGame
{
    // The populations that earn a culture point: 100, 250, 500, then 1, 2.5, and 5 times each power of ten,
    // and then ever larger steps.
    static readonly long[] levels =
    [
        100, 250, 500,
        .. ((long[])[1000, 10000, 100000, 1000000, 10000000])
            .SelectMany(static power => (long[])[power, power * 5 / 2, power * 5]),
        .. GetMultiples(100_000_000, 1, 10),
        .. GetMultiples(1_000_000_000, 2, 20),
        .. GetMultiples(10_000_000_000, 3, 10),
        .. GetMultiples(100_000_000_000, 2, 10),
        .. GetMultiples(1_000_000_000_000, 2, 10),
        .. GetMultiples(10_000_000_000_000, 2, 10),
        .. GetMultiples(100_000_000_000_000, 2, 10),
    ];

    public void changeCultureEconomySpendPoint(double amount, bool spendsPoint) =>
        Move(ref economy, amount, spendsPoint, "Economy");
    public void changeCulturePoliticsSpendPoint(double amount, bool spendsPoint) =>
        Move(ref politics, amount, spendsPoint, "Politics");
    public void changeCultureValuesSpendPoint(double amount, bool spendsPoint) =>
        Move(ref values, amount, spendsPoint, "Values");
    public void changeCultureEnvironmentalismSpendPoint(double amount, bool spendsPoint) =>
        Move(ref environmentalism, amount, spendsPoint, "Environmentalism");

    public void changeCultureIndependenceSpendPoint(double amount, bool spendsPoint)
    {
        Move(ref independence, amount, spendsPoint, "Independence", min: 0);
        lastIndependenceIncrement = increments;
    }

    // The academy in orbit makes all changes free except for independence.
    public void changeCultureEconomy(double amount) => changeCultureEconomySpendPoint(amount, !orbit.hasBuiltAcademy);
    public void changeCulturePolitics(double amount) => changeCulturePoliticsSpendPoint(amount, !orbit.hasBuiltAcademy);
    public void changeCultureValues(double amount) => changeCultureValuesSpendPoint(amount, !orbit.hasBuiltAcademy);
    public void changeCultureEnvironmentalism(double amount) =>
        changeCultureEnvironmentalismSpendPoint(amount, !orbit.hasBuiltAcademy);
    public void changeCultureIndependence(double amount) => changeCultureIndependenceSpendPoint(amount, spendsPoint: true);

    public int cultureRemainingFromPopulation()
    {
        var people = Math.Ceiling(population());
        var levelsReached = levels.Count(level => people >= level);
        return Math.Max(0, levelsReached - cultureSpent);
    }

    public int culturePointsAvailable() => cultureRemainingFromPopulation() + cultureBonus;

    public int culturePointsUntilIndependence() => (int)MathF.Round((1 - (float)independence) / 0.05f);

    /// <summary>
    /// Returns the population that earns the next culture point, or 0 if there are no more to earn. If the population has shrunk,
    /// it has to grow beyond all levels whose points are already spent.
    /// </summary>
    public double cultureNextThreshold()
    {
        var people = Math.Ceiling(population());
        return levels.Where((level, i) => level > people && i >= cultureSpent).FirstOrDefault();
    }

    /// <summary>Spends a culture point. Bonus points are spent first.</summary>
    internal void SpendCulturePoint()
    {
        if (cultureBonus > 0)
            cultureBonus--;
        else
            cultureSpent++;
    }

    void Move(ref double slider, double amount, bool spendsPoint, string name, double min = -1)
    {
        if (spendsPoint)
            SpendCulturePoint();
        slider = RKConstants.RKMinMax(min, slider + amount, 1);
        Tracking.Log("Culture Point Spent", new() { ["Planet Name"] = planetName, ["Type"] = name });
    }

    static IEnumerable<long> GetMultiples(long step, int first, int last) =>
        Enumerable.Range(first, last - first + 1).Select(i => i * step);
}
