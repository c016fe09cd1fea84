namespace Verdanova.World;

// The height of a place, and the part of the height map that shows it.
public partial class QVSite
{
    /// <summary>Returns the elevation at a point of a world, from 0 to 1.</summary>
    public static double elevationForXPositionAndYPosition(double xPosition, double yPosition, QVGame game)
    {
        var isPlaceholderWorld = game.planetName == "";
        var map = isPlaceholderWorld
            ? GroundMaps.Heights("Lethe", "")
            : GroundMaps.Heights(game.planetName, game.gameID);
        return GetElevationAround(map, xPosition * map.Width, (1 - yPosition) * map.Height);
    }

    public double calculateElevation() => elevationForXPositionAndYPosition(x, y, World);

    /// <summary>
    /// Returns the average elevation of the nine pixels around a point of a height map. The point is in pixels
    /// from the lower-left corner.
    /// </summary>
    internal static double GetElevationAround(Texture map, double x, double y)
    {
        var left = MathF.Floor((float)(x - 1));
        var bottom = MathF.Floor((float)(y - 1));
        return GetAverageElevation(map, new(left, bottom, 3, 3));
    }

    /// <summary>Returns the average elevation of a part of a height map, from 0 to 1.</summary>
    internal static double GetAverageElevation(Texture map, Rect area) => map.cropAtRect(area).Average().Red / 255f;

    /// <summary>Returns the part of the world's height map that shows this place.</summary>
    public virtual Texture heightMap()
    {
        var map = GroundMaps.Heights(World.planetName, World.gameID);
        return map.cropAtRect(GetAreaOn(map));
    }

    /// <summary>Returns the square around this place that its own map shows of a map of the world, in pixels.</summary>
    public Rect GetAreaOn(Texture map)
    {
        const float UsualMapWidth = 1500;
        const int MinReach = 40;
        var reachOnUsualMap = Math.Max(MinReach, (int)(mapRadius() * 0.125));
        var reach = MathF.Round(map.Width / UsualMapWidth * reachOnUsualMap);
        reach = Math.Min(reach, map.Height / 2); // the largest cities on small worlds would exceed the map

        var left = (float)(x * map.Width - reach);
        var bottom = (float)((1 - y) * map.Height - reach);
        return new(left, bottom, 2 * reach, 2 * reach);
    }

    /// <summary>Returns the height above the lowest point of the world, in centimeters.</summary>
    public double heightAboveNadir() => elevation * World.elevationRange;

    /// <summary>Returns whether the sea will reach this place within a day if the player does nothing.</summary>
    public bool WillBeFlooded() => heightAboveNadir() < World.GetForecast().GetHighestSeaLevel();

    /// <summary>Returns the height above the sea, in centimeters. It is negative if the place is under water.</summary>
    public double heightAboveSeaLevel() => heightAboveNadir() - World.seaLevel();

    /// <summary>Returns the price of demolishing this place, in thousands of credits.</summary>
    public virtual double demolishPrice() => 0;

    /// <summary>Returns the size of this place on a map of the world.</summary>
    public virtual double mapRadius() => 0;

    /// <summary>Returns the number of lights that this place has at night.</summary>
    public virtual double mapLightCount() => 0;
}
