namespace Verdanova.World;

// The height of a place, and the part of the height map that shows it.
public partial class QVSite
{
    /// <summary>Returns the elevation at a point of a world, from 0 to 1.</summary>
    public static double elevationForXPositionAndYPosition(double xPosition, double yPosition, QVGame game)
    {
        var map = game.planetName == ""
            ? GroundMaps.Heights("Lethe", "")
            : GroundMaps.Heights(game.planetName, game.gameID);
        return ElevationAround(map, xPosition * map.Width, (1 - yPosition) * map.Height);
    }

    public double calculateElevation() => elevationForXPositionAndYPosition(x, y, QVGame.Current);

    /// <summary>
    /// Returns the average elevation of the nine pixels around a point of a height map. The point is in pixels
    /// from the lower-left corner.
    /// </summary>
    internal static double ElevationAround(Texture map, double x, double y) =>
        ElevationIn(map, new(MathF.Floor((float)(x - 1)), MathF.Floor((float)(y - 1)), 3, 3));

    internal static double ElevationIn(Texture map, Rect area) => map.cropAtRect(area).Average().Red / 255f;

    /// <summary>Returns the part of the world's height map that shows this place.</summary>
    public virtual Texture heightMap()
    {
        var map = GroundMaps.Heights(QVGame.Current.planetName, QVGame.Current.gameID);
        return map.cropAtRect(AreaOn(map));
    }

    /// <summary>The square around this place that its own map shows of a map of the world, in pixels.</summary>
    public Rect AreaOn(Texture map)
    {
        var reach = MathF.Round(map.Width / 1500f * Math.Max(40, (int)(mapRadius() * 0.125)));
        reach = Math.Min(reach, map.Height / 2); // the largest cities on small worlds would exceed the map
        return new((float)(x * map.Width - reach), (float)((1 - y) * map.Height - reach), 2 * reach, 2 * reach);
    }

    /// <summary>Returns the height above the lowest point of the world, in centimeters.</summary>
    public double heightAboveNadir() => elevation * QVGame.Current.elevationRange;

    /// <summary>Returns whether the sea will reach this place within a day if the player does nothing.</summary>
    public bool WillBeFlooded() => heightAboveNadir() < QVGame.Current.GetForecast().GetHighestSeaLevel();

    /// <summary>Returns the height above the sea, in centimeters. It is negative if the place is under water.</summary>
    public double heightAboveSeaLevel() => heightAboveNadir() - QVGame.Current.seaLevel();

    public virtual double demolishPrice() => 0;
    public virtual double mapRadius() => 0;
    public virtual double mapLightCount() => 0;
}
