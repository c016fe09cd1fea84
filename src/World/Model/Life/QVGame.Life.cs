namespace Verdanova.World;

// How the world and its designed species affect each other.
public sealed partial class QVGame
{
    // The number of slots for designed species that the facilities of the world provide.
    public double aquaticSpeciesSlots() => allCitiesAndMoons(false).Sum(city => city.facilities.Sum(f => f.aquaticSpecies()));
    public double terrestrialSpeciesSlots() =>
        allCitiesAndMoons(false).Sum(city => city.facilities.Sum(f => f.terrestrialSpecies()));

    /// <summary>
    /// Adds the growth that all species caused in the last step. If the tally lists its influences, each species is listed
    /// separately.
    /// </summary>
    void AddGrowthFromSpecies(Tally growth, Effect effect)
    {
        if (!growth.IsItemized)
        {
            growth.Add(Cause.Biosphere, biosphere.GetGrowth(effect));
        }
        else
        {
            foreach (var species in biosphere.allOrganisms())
            {
                growth.Add(Cause.Biosphere, species.GetEffect(effect), species: species);
                if (effect == Effect.Money && species.CanLive)
                    growth.Add(Cause.Conservation, species.conservationCost(), species: species);
            }
        }
    }

    /// <summary>
    /// Applies the effects of all species to the world. People are divided equally among all cities, but the share of empty
    /// cities is lost.
    /// </summary>
    /// <param name="count">The number of increments. All other parameters are rates per minute.</param>
    internal void ApplyBiosphereGrowth(int count, double heat, double oxygen, double people, double income)
    {
        baseHeat += Accumulate(heat, count);
        oxygenContent += Accumulate(oxygen, count);
        money += Accumulate(income, count);
        foreach (var city in cities)
        {
            if (city.IsInhabited)
                city.AddPeople(Accumulate(people, count) / cities.Count);
        }
    }
}
