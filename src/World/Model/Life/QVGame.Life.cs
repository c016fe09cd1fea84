namespace Verdanova.World;

// How the world and its designed species affect each other.
public sealed partial class QVGame
{
    // The number of slots for designed species that the facilities of the world provide.
    public double aquaticSpeciesSlots() => SumOfFacilities(static facility => facility.aquaticSpecies());
    public double terrestrialSpeciesSlots() => SumOfFacilities(static facility => facility.terrestrialSpecies());

    double SumOfFacilities(Func<QVFacility, double> getValue) =>
        allCitiesAndMoons(onlySettledMoons: false).Sum(city => city.facilities.Sum(getValue));

    /// <summary>
    /// Adds the growth that all species caused in the last step. If the tally lists its influences, each species is listed
    /// separately.
    /// </summary>
    void AddGrowthFromSpecies(ref Tally growth, Effect effect)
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
    /// Divides the people whom species attract equally among all cities, but the share of empty cities is lost. If species drive
    /// people away, removes these people from the cities in the same way.
    /// </summary>
    /// <param name="peoplePerMinute">Negative if people leave.</param>
    internal void ApplyMigration(double peoplePerMinute, int increments)
    {
        foreach (var city in cities)
        {
            if (city.IsInhabited)
                city.AddPeople(Accumulate(peoplePerMinute, increments) / cities.Count);
        }
    }
}
