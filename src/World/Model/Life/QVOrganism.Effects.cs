namespace Verdanova.World;

// How a species changes its world, and how its own health changes. Effects are per minute, and depend on the current health.
public sealed partial class QVOrganism
{
    public double heatEffect() => isAlienOrganism ? 0 : GetCurrentEffect(Trait.Heat);
    public double oxygenEffect() => isAlienOrganism ? 0 : GetCurrentEffect(Trait.Oxygen);
    public double populationEffect() => GetCurrentEffect(Trait.Population) * CombineCulture(0, World.politics);

    /// <summary>
    /// Returns the income from the species. It is negative if the species costs money, which native species never do.
    /// </summary>
    public double moneyEffect()
    {
        var money = GetCurrentEffect(Trait.Money) * CombineCulture(World.politics, World.values);
        return isAlienOrganism ? Math.Max(0, money) : money;
    }

    /// <summary>Returns the cost of protecting or culling the species, as a negative amount.</summary>
    public double conservationCost() => -10 * MathF.Abs((float)conservation);

    public double GetEffect(Effect effect) => effect switch
    {
        Effect.Heat => heatEffect(),
        Effect.Oxygen => oxygenEffect(),
        Effect.Population => populationEffect(),
        Effect.Money => moneyEffect(),
        _ => 0,
    };

    double GetCurrentEffect(Trait trait) => staticEffectForKey(trait) * currentHealth / 100;

    /// <summary>
    /// Moves the health toward its projected value, and adds the effects of the species to the totals of the biosphere.
    /// </summary>
    public void incrementWithCount(int iterationCount, QVBiosphere biosphere, bool isFastForward)
    {
        if (heatTolerance.Y == 0 || pressureTolerance.Y == 0 || oxygenTolerance.Y == 0 || waterTolerance.Y == 0)
            updateTolerances();
        if (!CanLive)
        {
            currentHealth = 0; // the species keeps its slot, and recovers when it can survive again
            return;
        }

        var maximum = (double)(float)QVGame.Accumulate(growthRate(), iterationCount);
        var projected = totalProjectedHealth(forceRefresh: StepLength.IsLong(iterationCount));
        currentHealth += Math.Clamp(projected - currentHealth, -maximum, maximum);

        var people = populationEffect();
        biosphere.heatGrowthCounter += heatEffect();
        biosphere.oxygenGrowthCounter += oxygenEffect();
        biosphere.populationGrowthCounter += people;
        biosphere.moneyGrowthCounter += moneyEffect() + conservationCost();
        if (!isFastForward && Numbers.Round(people) != 0)
            biosphere.NetMigration += people; // half a person doesn't count
    }

    public void changeCurrentHealth(double amount) => currentHealth += amount;
}
