namespace Verdanova.World;

// What designed life and its world do for each other.
public sealed partial class QVGame
{
    // How many species the facilities have a place for.
    public double aquaticSpeciesSlots() => allCitiesAndMoons(false).Sum(city => city.facilities.Sum(f => f.aquaticSpecies()));
    public double terrestrialSpeciesSlots() => allCitiesAndMoons(false).Sum(city => city.facilities.Sum(f => f.terrestrialSpecies()));

    /// <summary>What all species together did in the last step; in a list each by itself.</summary>
    void AddLife(Tally growth, Effect effect)
    {
        if (!growth.IsItemized) growth.Add(Cause.Biosphere, biosphere.Growth(effect));
        else
            foreach (var species in biosphere.allOrganisms())
            {
                growth.Add(Cause.Biosphere, species.Amount(effect), species: species);
                if (effect == Effect.Money && species.CanLive) growth.Add(Cause.Conservation, species.conservationCost(), species: species);
            }
    }

    /// <summary>What all species do, by their rates per minute. Empty cities get their share of the people too, and lose it.</summary>
    internal void ApplyBiosphereGrowth(int count, double heat, double oxygen, double people, double wealth)
    {
        baseHeat += Accumulate(heat, count);
        oxygenContent += Accumulate(oxygen, count);
        money += Accumulate(wealth, count);
        foreach (var city in cities)
            if (city.isErisable()) city.Grow(Accumulate(people, count) / cities.Count);
    }
}
