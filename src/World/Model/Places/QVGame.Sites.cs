using System.Numerics;

namespace Verdanova.World;

// Finds places, facilities, and mines, and checks where new places can be founded.
public sealed partial class QVGame
{
    // The minimum distances between places on a world of normal size, as a share of the map's width. CityDistance applies if at
    // least one of the two places is a city.
    const float CityDistance = 0.08f, OutpostDistance = 0.05f;

    public List<QVSite> allSites() => [.. cities, .. outposts];
    public List<QVSite> allVillages() => [.. natives.villages];

    /// <summary>Returns all cities and moons in a new list, so that callers can remove cities while iterating over it.</summary>
    public List<QVCity> allCitiesAndMoons(bool onlySettledMoons) =>
        [.. cities, .. orbit.moons.Where(m => !cities.Contains(m) && (!onlySettledMoons || m.population > 0))];

    /// <summary>Returns a random city in which people live, or <c>null</c> if there is none.</summary>
    public QVCity? randomCity(bool includeMoons) =>
        (includeMoons ? allCitiesAndMoons(false) : cities).shuffledArray().Find(city => city.isErisable());

    public QVFacility? randomFacility(bool isDisabled) => allCitiesAndMoons(false).shuffledArray()
        .Where(city => city.isErisable())
        .SelectMany(city => city.facilities.shuffledArray())
        .FirstOrDefault(facility => facility.type != QVFacilityType.Empty && facility.isDisabled == isDisabled);

    /// <summary>Returns all finished facilities in inhabited cities and moons, even those that are switched off.</summary>
    public List<QVFacility> allFacilities() => [.. allCitiesAndMoons(false).Where(city => city.isErisable())
        .SelectMany(city => city.facilities).Where(facility => facility.type > QVFacilityType.Empty)];

    public QVOutpost? randomOutpost() => outposts.RandomObject();

    /// <summary>Returns a random mine that isn't depleted, or <c>null</c> if there is none.</summary>
    public QVMine? randomMine() => outposts.shuffledArray()
        .SelectMany(outpost => outpost.modules.shuffledArray()).FirstOrDefault(mine => !mine.isDepleted);

    public QVCity? equatorialCity() => cities.Where(city => city.isEquatorial()).MaxBy(city => city.population);

    /// <summary>Returns how many facilities of a type work. <see cref="QVFacilityType.Empty"/> includes all types.</summary>
    public int totalFacilities(QVFacilityType facilityType) => allCitiesAndMoons(false).SelectMany(city => city.facilities)
        .Count(facility => facility.isErisable() && (facilityType == QVFacilityType.Empty || facility.type == facilityType));

    /// <summary>
    /// Whether any city has room for another facility. If there is no city yet, the first one will have room. Moons don't count,
    /// because facilities on them don't affect the planet.
    /// </summary>
    public bool HasRoomForFacilities => cities.Count == 0 || cities.Exists(static city => city.FacilitySlotsAvailable() > 0);

    public double newCityPrice() => 5000 * cities.Count;
    public double newOutpostPrice() => 1000 * outposts.Count + 1000;

    /// <summary>
    /// Returns 0 if a city or outpost can be founded at this point of the map. Otherwise, returns the reason: 1 for water, 2 for
    /// a city or outpost nearby, 3 for a village nearby, and 4 for lava.
    /// </summary>
    public int canFoundSiteAtCoordinatesXAndY(double xPos, double yPos, bool isCity)
    {
        var neighbour = GetNeighbourError(xPos, yPos, isCity);
        return neighbour == 0 || CanIgnoreDistance(isCity) ? GetGroundError(xPos, yPos) : neighbour;
    }

    /// <summary>
    /// Returns whether a city can be founded close to other places. This is only allowed if the player has no city, and
    /// there is no other land left.
    /// </summary>
    public bool CanIgnoreDistance(bool isCity) => isCity && cities.Count == 0 && HasLand && !HasFreeLand();

    /// <summary>
    /// Returns the minimum distance between an existing place and a new one, as a share of the map's width. Around a village, the
    /// restricted area is a rectangle, which extends by the same share of the map's height.
    /// </summary>
    public double DistanceFrom(QVSite site, bool isCity) =>
        (isCity || site is QVCity ? CityDistance : OutpostDistance) * QVConstants.QVPlanetSizeModifier(planetSize);

    /// <summary>Returns whether there is land for a city that is far enough from all other places.</summary>
    bool HasFreeLand() => Enumerable.Range(0, 100 * 50).Any(place => (place % 100 / 100.0, place / 100 / 50.0) is var (x, y)
        && GetNeighbourError(x, y, isCity: true) == 0 && GetGroundError(x, y) == 0);

    /// <summary>
    /// Returns the places that have to be demolished to make room for a city on the equator, at the location where this affects
    /// the fewest people. The list is empty if there is room already, and <c>null</c> if all of the equator is covered by
    /// water, lava, or villages.
    /// </summary>
    public List<QVSite>? FindEquatorialObstacles()
    {
        const int Columns = 500, Rows = 8;
        var (north, south) = QVCity.EquatorialBelt;
        var sites = CanIgnoreDistance(isCity: true) ? [] : allSites();
        return (from column in Enumerable.Range(0, Columns)
                from row in Enumerable.Range(0, Rows + 1)
                let place = (X: (double)column / Columns, Y: double.Lerp(north, south, (double)row / Rows))
                where !IsNearVillage(place.X, place.Y, isCity: true)
                let obstacles = sites.FindAll(site => IsNear(site, place.X, place.Y, isCity: true))
                orderby obstacles.Sum(static site => (site as QVCity)?.population ?? 0), obstacles.Count
                where GetGroundError(place.X, place.Y) == 0 // checked last, because it takes the longest
                select obstacles).FirstOrDefault();
    }

    int GetGroundError(double xPos, double yPos)
    {
        var elevation = QVSite.elevationForXPositionAndYPosition(xPos, yPos, this);
        return elevation < oceanTotalRatio() ? 1 : elevation < lavaRatio() ? 4 : 0;
    }

    int GetNeighbourError(double xPos, double yPos, bool isCity) =>
        allSites().Exists(site => IsNear(site, xPos, yPos, isCity)) ? 2 : IsNearVillage(xPos, yPos, isCity) ? 3 : 0;

    /// <summary>
    /// Returns whether a new place would be too close to an existing city or outpost. The map is twice as wide as it is high, and
    /// its left and right edges meet.
    /// </summary>
    bool IsNear(QVSite site, double xPos, double yPos, bool isCity)
    {
        var (here, distance) = (new Vector2((float)xPos, (float)(yPos * 0.5)), DistanceFrom(site, isCity));
        for (var turn = -1; turn <= 1; turn++)
            if (distance > Vector2.Distance(here, new((float)(site.x + turn), (float)(site.y * 0.5)))) return true;
        return false;
    }

    bool IsNearVillage(double xPos, double yPos, bool isCity)
    {
        return natives.villages.Exists(village =>
            DistanceFrom(village, isCity) > Math.Max(Distance(xPos, village.x), Distance(yPos, village.y)));

        static float Distance(double a, double b) => MathF.Abs((float)(a - b));
    }

    /// <summary>Returns whether a city or outpost has this name. Villages and moons may share it.</summary>
    public bool cityExistsWithName(string name) => allSites().Exists(site => site.name == name);
}
