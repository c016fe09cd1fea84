namespace Verdanova.World;

// What a species does to its world, a minute and in its present health, and how that health moves.
public sealed partial class QVOrganism
{
    public double heatEffect() => isAlienOrganism ? 0 : InPresentHealth(Trait.Heat);
    public double oxygenEffect() => isAlienOrganism ? 0 : InPresentHealth(Trait.Oxygen);
    public double populationEffect() => InPresentHealth(Trait.Population) * Culture(0, QVGame.Current.politics);

    /// <summary>Natives cost nothing.</summary>
    public double moneyEffect()
    {
        var money = InPresentHealth(Trait.Money) * Culture(QVGame.Current.politics, QVGame.Current.values);
        return isAlienOrganism ? Math.Max(0, money) : money;
    }

    /// <summary>Never above 0.</summary>
    public double conservationCost() => -10 * MathF.Abs((float)conservation);

    public double Amount(Effect effect) => effect switch
    {
        Effect.Heat => heatEffect(),
        Effect.Oxygen => oxygenEffect(),
        Effect.Population => populationEffect(),
        Effect.Money => moneyEffect(),
        _ => 0,
    };

    double InPresentHealth(Trait trait) => staticEffectForKey(trait) * currentHealth / 100;

    /// <summary>Its health moves, and what it does from now on is added to what all others do.</summary>
    public void incrementWithCount(int iterationCount, QVBiosphere biosphere, bool isFastForward)
    {
        if (heatTolerance.Y == 0 || pressureTolerance.Y == 0 || oxygenTolerance.Y == 0 || waterTolerance.Y == 0) updateTolerances();
        if (!CanLive)
        {
            currentHealth = 0; // its place stays taken, and it comes back when the world can bear it again
            return;
        }
        var most = (double)(float)QVGame.Accumulate(growthRate(), iterationCount);
        var projected = totalProjectedHealth(forceRefresh: QVBiosphere.IsLong(iterationCount));
        currentHealth += Math.Clamp(projected - currentHealth, -most, most);

        var people = populationEffect();
        biosphere.heatGrowthCounter += heatEffect();
        biosphere.oxygenGrowthCounter += oxygenEffect();
        biosphere.populationGrowthCounter += people;
        biosphere.moneyGrowthCounter += moneyEffect() + conservationCost();
        if (!isFastForward && Numbers.Round(people) != 0) biosphere.NetMigration += people; // half a person doesn't move
    }

    public void changeCurrentHealth(double amount) => currentHealth += amount;
}
