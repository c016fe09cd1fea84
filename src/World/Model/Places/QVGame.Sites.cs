using System.Numerics;

namespace Verdanova.World;

// The places of the world: finding them, and founding new ones.
public sealed partial class QVGame
{
    // What cities and outposts keep from each other on a world of normal size, in widths of the map.
    const float CityDistance = 0.08f, OutpostDistance = 0.05f;

    public List<QVSite> allSites() => [.. cities, .. outposts];
    public List<QVSite> allVillages() => [.. natives.villages];

    /// <summary>A new list, so that a city may go while it is walked.</summary>
    public List<QVCity> allCitiesAndMoons(bool onlySettledMoons) =>
        [.. cities, .. orbit.moons.Where(m => !cities.Contains(m) && (!onlySettledMoons || m.population > 0))];

    /// <summary>One where somebody lives; none if there is none.</summary>
    public QVCity? randomCity(bool includeMoons) =>
        (includeMoons ? allCitiesAndMoons(false) : cities).shuffledArray().Find(city => city.isErisable());

    public QVFacility? randomFacility(bool isDisabled) => allCitiesAndMoons(false).shuffledArray()
        .Where(city => city.isErisable())
        .SelectMany(city => city.facilities.shuffledArray())
        .FirstOrDefault(facility => facility.type != QVFacilityType.Empty && facility.isDisabled == isDisabled);

    /// <summary>Also those that are switched off, but none of deserted cities.</summary>
    public List<QVFacility> allFacilities() => [.. allCitiesAndMoons(false).Where(city => city.isErisable())
        .SelectMany(city => city.facilities).Where(facility => facility.type > QVFacilityType.Empty)];

    public QVOutpost? randomOutpost() => outposts.RandomObject();

    /// <summary>One that works.</summary>
    public QVMine? randomMine() => outposts.shuffledArray()
        .SelectMany(outpost => outpost.modules.shuffledArray()).FirstOrDefault(mine => !mine.isDepleted);

    public QVCity? equatorialCity() => cities.Where(city => city.isEquatorial()).MaxBy(city => city.population);

    /// <summary>Those that work; <see cref="QVFacilityType.Empty"/> counts them all.</summary>
    public int totalFacilities(QVFacilityType facilityType) => allCitiesAndMoons(false).SelectMany(city => city.facilities)
        .Count(facility => facility.isErisable() && (facilityType == QVFacilityType.Empty || facility.type == facilityType));

    /// <summary>In any city, or in the first one. What stands on a moon does nothing to the world below.</summary>
    public bool HasRoomForFacilities => cities.Count == 0 || cities.Exists(static city => city.FacilitySlotsAvailable() > 0);

    public double newCityPrice() => 5000 * cities.Count;
    public double newOutpostPrice() => 1000 * outposts.Count + 1000;

    /// <summary>0: a place may be founded here. 1: it is under water, 2: near a city or outpost, 3: near a village, 4: under lava.</summary>
    public int canFoundSiteAtCoordinatesXAndY(double xPos, double yPos, bool isCity)
    {
        var neighbour = GetNeighbourError(xPos, yPos, isCity);
        return neighbour == 0 || CanIgnoreDistance(isCity) ? GetGroundError(xPos, yPos) : neighbour;
    }

    /// <summary>Who has no city may begin one beside others when a flood has left no place but theirs.</summary>
    public bool CanIgnoreDistance(bool isCity) => isCity && cities.Count == 0 && HasLand && !HasFreeLand();

    /// <summary>What a new place keeps from this one, in widths of the map; from a village as much in heights, too: a square.</summary>
    public double DistanceFrom(QVSite site, bool isCity) =>
        (isCity || site is QVCity ? CityDistance : OutpostDistance) * QVConstants.QVPlanetSizeModifier(planetSize);

    /// <summary>For a city, away from all others.</summary>
    bool HasFreeLand() => Enumerable.Range(0, 100 * 50).Any(place => (place % 100 / 100.0, place / 100 / 50.0) is var (x, y)
        && GetNeighbourError(x, y, isCity: true) == 0 && GetGroundError(x, y) == 0);

    /// <summary>
    /// What would have to go before there can be a city on the equator: as little as possible, nothing if a place is free. None of it
    /// helps where water, lava or villages are.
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
                where GetGroundError(place.X, place.Y) == 0 // this takes longest
                select obstacles).FirstOrDefault();
    }

    int GetGroundError(double xPos, double yPos)
    {
        var elevation = QVSite.elevationForXPositionAndYPosition(xPos, yPos, this);
        return elevation < oceanTotalRatio() ? 1 : elevation < lavaRatio() ? 4 : 0;
    }

    int GetNeighbourError(double xPos, double yPos, bool isCity) =>
        allSites().Exists(site => IsNear(site, xPos, yPos, isCity)) ? 2 : IsNearVillage(xPos, yPos, isCity) ? 3 : 0;

    /// <summary>The map is twice as wide as it is high, and its left and right edges are one.</summary>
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

    /// <summary>Villages and moons may share their names.</summary>
    public bool cityExistsWithName(string name) => allSites().Exists(site => site.name == name);
}
