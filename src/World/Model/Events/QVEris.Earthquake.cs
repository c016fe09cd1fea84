namespace Verdanova.World;

// Earthquakes, whose damage depends on their magnitude.
public sealed partial class QVEris
{
    internal Notice? disasterEarthquake()
    {
        if (World.cities.Count < 4) return null;
        if (World.randomCity(includeMoons: true) is not { } city || city is QVMoon) return null;

        var magnitude = 10 - MathF.Sqrt(RKConstants.RKRandBetween(1, 64)); // 2 to 9, and seldom strong
        var damage = magnitude switch
        {
            < 4 => GetStory("Rattling cups"),
            < 5 => GetStory("Shaken shelves"),
            < 6 => DamageOneFacility(city),
            < 7 => DamageFacilities(city, minLevelToSurvive: 2, static level => level - 1),
            < 8 => DamageFacilitiesAndKill(city, minLevelToSurvive: 3, static level => RKConstants.RKRandBetween(1, level - 1)),
            < 9 => DamageFacilitiesAndKill(city, minLevelToSurvive: 4, static _ => 1),
            _ => DestroyCity(city),
        };
        return ReportEvent("Rumble & Roll", GetNameWithinWord(World), city.name, Numbers.Format(magnitude, 1), damage);
    }

    // The following methods damage the city, and return a text about it. A city may have no facilities, such as the regions of
    // Earth.

    static string DamageOneFacility(QVCity city)
    {
        var facility = city.facilities.shuffledArray().Find(static facility => facility.levelMax > 1);
        if (facility == null) return GetStory("Cracked walls");

        var level = facility.levelMax;
        facility.changeLevelMax(level - 1);
        return GetStory("Facility damaged", ToRoman(level), facility.name(translate: true), ToRoman(level - 1));
    }

    static string DamageFacilities(QVCity city, int minLevelToSurvive, Func<int, int> getNewLevel)
    {
        var (damagedCount, destroyedCount) = ShakeFacilities(city, minLevelToSurvive, getNewLevel);
        if (damagedCount + destroyedCount == 0) return GetStory("Cracked walls");

        var destroyed = destroyedCount == 1
            ? Translate(", and 1 was destroyed entirely.")
            : Translate(", and %d were destroyed entirely.", Numbers.Format(destroyedCount));
        return DescribeDamage(damagedCount) + destroyed;
    }

    static string DamageFacilitiesAndKill(QVCity city, int minLevelToSurvive, Func<int, int> getNewLevel)
    {
        var (damagedCount, destroyedCount) = ShakeFacilities(city, minLevelToSurvive, getNewLevel);
        var deaths = Numbers.Format(KillPeople(city, PickPeople(2, city.population * 0.25)));
        if (damagedCount + destroyedCount == 0) return GetStory("Only people killed", deaths);

        var destroyed = destroyedCount == 1
            ? Translate(", 1 was destroyed entirely, and %@ people were killed.", deaths)
            : GetStory("Destroyed and killed", Numbers.Format(destroyedCount), deaths);
        return DescribeDamage(damagedCount) + destroyed;
    }

    static string DestroyCity(QVCity city)
    {
        var people = Numbers.Format(city.population);
        city.facilities.Clear();
        city.habitations = 0;
        city.population = 0;
        city.previousPopulation = 0; // so that the city doesn't count as abandoned
        UserInterface.Current.RefreshRoads();
        return GetStory("A city destroyed", city.name, people);
    }

    /// <summary>Damages or destroys about half of the facilities in a city.</summary>
    /// <param name="minLevelToSurvive">The level below which facilities are destroyed.</param>
    /// <param name="getNewLevel">Returns the level of a damaged facility, given its level before the earthquake.</param>
    static (int DamagedCount, int DestroyedCount) ShakeFacilities(QVCity city, int minLevelToSurvive, Func<int, int> getNewLevel)
    {
        var damagedCount = 0;
        var destroyedCount = 0;
        foreach (var facility in city.facilities.shuffledArray())
        {
            var isHit = RKConstants.RKRand(1) == 1;
            if (!isHit) continue;

            if (facility.levelMax >= minLevelToSurvive)
            {
                facility.changeLevelMax(getNewLevel(facility.levelMax));
                damagedCount++;
            }
            else
            {
                facility.RemoveFromCity();
                destroyedCount++;
            }
        }
        return (damagedCount, destroyedCount);
    }

    static string DescribeDamage(int damagedCount) => damagedCount == 1
        ? Translate("Significant damage was done to 1 facility")
        : Translate("Significant damage was done to %d facilities", Numbers.Format(damagedCount));
}
