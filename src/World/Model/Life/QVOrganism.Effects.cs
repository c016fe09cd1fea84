namespace Verdanova.World;

// How a species changes its world, and how its own health changes. Effects are per minute, and depend on the current health.
public sealed partial class QVOrganism
{
    public double heatEffect() => IsNative ? 0 : GetCurrentEffect(Trait.Heat);
    public double oxygenEffect() => IsNative ? 0 : GetCurrentEffect(Trait.Oxygen);
    public double populationEffect() => GetCurrentEffect(Trait.Population) * CombineCulture(0, World.politics);

    /// <summary>
    /// Returns the income from the species. It is negative if the species costs money, which native species never do.
    /// </summary>
    public double moneyEffect()
    {
        var money = GetCurrentEffect(Trait.Money) * CombineCulture(World.politics, World.values);
        return IsNative ? Math.Max(0, money) : money;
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

    double GetCurrentEffect(Trait trait) => GetEffectAtFullHealth(trait) * currentHealth / 100;

    /// <summary>
    /// Moves the health toward its projected value, and adds the effects of the species to the totals of the biosphere. A species
    /// that can't live in the world loses all of its health instead.
    /// </summary>
    /// <param name="isFastForward">Whether to leave out <see cref="QVBiosphere.NetMigration"/>.</param>
    public void incrementWithCount(int iterationCount, QVBiosphere biosphere, bool isFastForward)
    {
        if (IsAnyToleranceMissing)
            updateTolerances();
        if (!CanLive)
        {
            currentHealth = 0; // the species keeps its slot, and recovers when it can survive again
            return;
        }

        ApproachProjectedHealth(iterationCount);
        AddEffectsTo(biosphere, isFastForward);
    }

    void ApproachProjectedHealth(int iterationCount)
    {
        // The rounding to single precision has to stay, because worlds would develop differently without it.
        var maxChange = (float)QVGame.Accumulate(growthRate(), iterationCount);
        var projectedHealth = totalProjectedHealth(forceRefresh: StepLength.IsLong(iterationCount));
        currentHealth = Math.Max(0, currentHealth); // events can make it negative, which would reverse all effects
        currentHealth += Math.Clamp(projectedHealth - currentHealth, -maxChange, maxChange);
    }

    void AddEffectsTo(QVBiosphere biosphere, bool isFastForward)
    {
        var people = populationEffect();
        biosphere.heatGrowthCounter += heatEffect();
        biosphere.oxygenGrowthCounter += oxygenEffect();
        biosphere.populationGrowthCounter += people;
        biosphere.moneyGrowthCounter += moneyEffect() + conservationCost();

        var movesPeople = Numbers.Round(people) != 0; // half a person doesn't count
        if (movesPeople && !isFastForward)
            biosphere.NetMigration += people;
    }

    /// <summary>Changes the health. The result can be below 0 until the next step clamps it.</summary>
    public void changeCurrentHealth(double amount) => currentHealth += amount;
}
