namespace Verdanova.Game;

// What designed life and its world do for each other.
public sealed partial class QVGame
{
    // How many species the facilities have a place for.
    public double aquaticSpeciesSlots() => allCitiesAndMoons(false).Sum(city => city.facilities.Sum(f => f.aquaticSpecies()));
    public double terrestrialSpeciesSlots() => allCitiesAndMoons(false).Sum(city => city.facilities.Sum(f => f.terrestrialSpecies()));

    /// <summary>What a species brings, from what it is in a minute. Empty cities get their share of the people too, and lose it.</summary>
    internal void AddLife(int count, double heat, double oxygen, double people, double wealth)
    {
        baseHeat += Sum(heat, count);
        oxygenContent += Sum(oxygen, count);
        money += Sum(wealth, count);
        if (Numbers.Round(people) == 0) return;
        foreach (var city in cities)
            if (city.isErisable()) city.changePopulation(Sum(people, count) / cities.Count);
    }
}
