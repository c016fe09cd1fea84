using System.Numerics;

namespace Verdanova.World;

// Checks where new cities and outposts can be founded. The parameter isCity always says whether the new place is a city.
public sealed partial class QVGame
{
    // The minimum distances between places on a world of normal size, as a share of the map's width. CityDistance applies if at
    // least one of the two places is a city.
    const float CityDistance = 0.08f;
    const float OutpostDistance = 0.05f;

    public double newCityPrice() => 5000 * cities.Count;
    public double newOutpostPrice() => 1000 * outposts.Count + 1000;

    /// <summary>
    /// Returns why no city or outpost can be founded at a position, or <see cref="FoundingObstacle.None"/> if one can.
    /// </summary>
    internal FoundingObstacle FindFoundingObstacle(MapPosition position, bool isCity)
    {
        var nearbyObstacle = FindNearbyObstacle(position, isCity);
        var isFarEnough = nearbyObstacle == FoundingObstacle.None || CanIgnoreDistance(isCity);
        return isFarEnough ? FindGroundObstacle(position) : nearbyObstacle;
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
    public double GetMinDistanceFrom(QVSite site, bool isCity)
    {
        var distance = isCity || site is QVCity ? CityDistance : OutpostDistance;
        return distance * QVConstants.QVPlanetSizeModifier(planetSize);
    }

    /// <summary>Returns whether there is land for a city that is far enough from all other places.</summary>
    bool HasFreeLand()
    {
        const int Columns = 100;
        const int Rows = 50;
        for (var row = 0; row < Rows; row++)
        {
            for (var column = 0; column < Columns; column++)
            {
                var position = new MapPosition((double)column / Columns, (double)row / Rows);
                var isFarEnough = FindNearbyObstacle(position, isCity: true) == FoundingObstacle.None;
                if (isFarEnough && IsDryLand(position)) return true;
            }
        }
        return false;
    }

    /// <summary>
    /// Returns the places that have to be demolished to make room for a city on the equator, at the location where this affects
    /// the fewest people. The list is empty if there is room already, and null if all of the equator is covered by
    /// water, lava, or villages.
    /// </summary>
    public List<QVSite>? FindEquatorialObstacles()
    {
        var sites = CanIgnoreDistance(isCity: true) ? [] : allSites();
        var bestCandidates = GetEquatorialPositions()
            .Where(position => !IsNearVillage(position, isCity: true))
            .Select(position => (Position: position, Obstacles: FindObstacles(position)))
            .OrderBy(static candidate => CountPeople(candidate.Obstacles))
            .ThenBy(static candidate => candidate.Obstacles.Count);

        // It takes the longest to check the ground, so this is only done until there is a result.
        foreach (var (position, obstacles) in bestCandidates)
        {
            if (IsDryLand(position)) return obstacles;
        }
        return null;

        List<QVSite> FindObstacles(MapPosition position) => sites.FindAll(site => IsNear(site, position, isCity: true));

        static double CountPeople(List<QVSite> sites) => sites.Sum(static site => (site as QVCity)?.population ?? 0);
    }

    /// <summary>Returns a grid of positions that are close enough to the equator for a space elevator.</summary>
    static IEnumerable<MapPosition> GetEquatorialPositions()
    {
        const int Columns = 500;
        const int Rows = 8;
        var (north, south) = QVCity.EquatorialBelt;
        for (var column = 0; column < Columns; column++)
        {
            for (var row = 0; row <= Rows; row++)
                yield return new((double)column / Columns, double.Lerp(north, south, (double)row / Rows));
        }
    }

    bool IsDryLand(MapPosition position) => FindGroundObstacle(position) == FoundingObstacle.None;

    FoundingObstacle FindGroundObstacle(MapPosition position) =>
        FindGroundObstacle(QVSite.elevationForXPositionAndYPosition(position.X, position.Y, this));

    /// <summary>Returns what covers the ground at an elevation: water, lava, or nothing.</summary>
    public FoundingObstacle FindGroundObstacle(double elevation)
    {
        if (elevation < oceanTotalRatio()) return FoundingObstacle.Water;
        return elevation < lavaRatio() ? FoundingObstacle.Lava : FoundingObstacle.None;
    }

    /// <summary>
    /// Returns whether an existing city, outpost, or village is too close to a new place. If none is, returns
    /// <see cref="FoundingObstacle.None"/>.
    /// </summary>
    FoundingObstacle FindNearbyObstacle(MapPosition position, bool isCity)
    {
        if (allSites().Exists(site => IsNear(site, position, isCity))) return FoundingObstacle.Site;
        return IsNearVillage(position, isCity) ? FoundingObstacle.Village : FoundingObstacle.None;
    }

    /// <summary>
    /// Returns whether a new place would be too close to an existing city or outpost. The map is twice as wide as it is high, and
    /// its left and right edges meet.
    /// </summary>
    bool IsNear(QVSite site, MapPosition position, bool isCity)
    {
        var minDistance = GetMinDistanceFrom(site, isCity);
        var newPlace = new Vector2((float)position.X, (float)(position.Y * 0.5));

        // Beyond its left and right edges, the map repeats itself.
        for (var mapOffset = -1; mapOffset <= 1; mapOffset++)
        {
            var existingPlace = new Vector2((float)(site.x + mapOffset), (float)(site.y * 0.5));
            if (Vector2.Distance(newPlace, existingPlace) < minDistance) return true;
        }
        return false;
    }

    /// <summary>Returns whether a new place would be in the restricted area around a village.</summary>
    bool IsNearVillage(MapPosition position, bool isCity)
    {
        return natives.villages.Exists(RestrictsPosition);

        bool RestrictsPosition(QVVillage village)
        {
            var horizontalDistance = MathF.Abs((float)(position.X - village.x));
            var verticalDistance = MathF.Abs((float)(position.Y - village.y));
            return Math.Max(horizontalDistance, verticalDistance) < GetMinDistanceFrom(village, isCity);
        }
    }
}
