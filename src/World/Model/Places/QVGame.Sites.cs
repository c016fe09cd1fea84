namespace Verdanova.World;

// Finds places, facilities, and mines.
public sealed partial class QVGame
{
    public List<QVSite> allSites() => [.. cities, .. outposts];
    public List<QVSite> allVillages() => [.. natives.villages];

    /// <summary>Returns all cities and moons in a new list, so that callers can remove cities while iterating over it.</summary>
    public List<QVCity> allCitiesAndMoons(bool onlySettledMoons)
    {
        return [.. cities, .. orbit.moons.Where(IsIncluded)];

        bool IsIncluded(QVMoon moon)
        {
            var isSettled = moon.population > 0;
            return (isSettled || !onlySettledMoons) && !cities.Contains(moon);
        }
    }

    /// <summary>Returns a random city in which people live, or null if there is none.</summary>
    public QVCity? randomCity(bool includeMoons)
    {
        var places = includeMoons ? allCitiesAndMoons(onlySettledMoons: false) : cities;
        return places.shuffledArray().Find(static city => city.IsInhabited);
    }

    /// <summary>Returns a random facility in an inhabited city or moon, or null if there is none.</summary>
    /// <param name="isDisabled">Whether to look for a facility that is switched off.</param>
    public QVFacility? randomFacility(bool isDisabled) => allCitiesAndMoons(onlySettledMoons: false).shuffledArray()
        .Where(static city => city.IsInhabited)
        .SelectMany(static city => city.facilities.shuffledArray())
        .FirstOrDefault(facility => facility.type != QVFacilityType.Empty && facility.isDisabled == isDisabled);

    /// <summary>Returns all finished facilities in inhabited cities and moons, even those that are switched off.</summary>
    public List<QVFacility> allFacilities()
    {
        var inhabitedPlaces = allCitiesAndMoons(onlySettledMoons: false).Where(static city => city.IsInhabited);
        var facilities = inhabitedPlaces.SelectMany(static city => city.facilities);
        return [.. facilities.Where(static facility => facility.type > QVFacilityType.Empty)];
    }

    public QVOutpost? randomOutpost() => outposts.RandomObject();

    /// <summary>Returns a random mine that isn't depleted, or null if there is none.</summary>
    public QVMine? randomMine() => outposts.shuffledArray()
        .SelectMany(static outpost => outpost.modules.shuffledArray())
        .FirstOrDefault(static mine => !mine.isDepleted);

    /// <summary>Returns the largest city that is close enough to the equator for a space elevator, or null.</summary>
    public QVCity? equatorialCity() => cities.Where(static city => city.isEquatorial()).MaxBy(static city => city.population);

    /// <summary>Returns how many facilities of a type are working.</summary>
    /// <param name="facilityType">The type. <see cref="QVFacilityType.Empty"/> stands for all types.</param>
    public int totalFacilities(QVFacilityType facilityType)
    {
        var countsAllTypes = facilityType == QVFacilityType.Empty;
        var facilities = allCitiesAndMoons(onlySettledMoons: false).SelectMany(static city => city.facilities);
        return facilities.Count(IsIncluded);

        bool IsIncluded(QVFacility facility) => (countsAllTypes || facility.type == facilityType) && facility.IsWorking;
    }

    /// <summary>
    /// Whether any city has room for another facility. If there is no city yet, the first one will have room. Moons don't count,
    /// because facilities on them don't affect the planet.
    /// </summary>
    public bool HasRoomForFacilities => cities.Count == 0 || cities.Exists(static city => city.FacilitySlotsAvailable() > 0);

    /// <summary>
    /// Whether a city or moon has a working spaceport. Without one, the player has no access to the orbit, including the moons.
    /// </summary>
    public bool HasSpaceport => cities.Exists(HasWorkingSpaceport) || orbit.moons.Exists(HasWorkingSpaceport);

    /// <summary>Returns whether a city or outpost has this name. Doesn't check villages and moons.</summary>
    public bool cityExistsWithName(string name) => allSites().Exists(site => site.name == name);

    static bool HasWorkingSpaceport(QVCity city) => city.facilities.Exists(static facility =>
        facility is { type: QVFacilityType.Population3Spaceport, isDisabled: false } && !facility.isBuilding());
}
