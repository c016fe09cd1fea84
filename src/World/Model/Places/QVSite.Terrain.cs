namespace Verdanova.World;

// Where the place lies on the world's height map, and how high.
public partial class QVSite
{
    /// <summary>From 0 to 1, like <see cref="elevation"/>.</summary>
    public static double elevationForXPositionAndYPosition(double xPosition, double yPosition, QVGame game)
    {
        var map = game.planetName == ""
            ? GroundMaps.Heights("Lethe", "")
            : GroundMaps.Heights(game.planetName, game.gameID);
        return ElevationAround(map, xPosition * map.Width, (1 - yPosition) * map.Height);
    }

    public double calculateElevation() => elevationForXPositionAndYPosition(x, y, QVGame.Current);

    /// <summary>That of the nine pixels around a point of a height map, in pixels from its lower left corner.</summary>
    internal static double ElevationAround(Texture map, double x, double y) =>
        ElevationIn(map, new(MathF.Floor((float)(x - 1)), MathF.Floor((float)(y - 1)), 3, 3));

    internal static double ElevationIn(Texture map, Rect area) => map.cropAtRect(area).Average().Red / 255f;

    /// <summary>The part of the world's height map that shows this place.</summary>
    public virtual Texture heightMap()
    {
        var map = GroundMaps.Heights(QVGame.Current.planetName, QVGame.Current.gameID);
        return map.cropAtRect(AreaOn(map));
    }

    /// <summary>The square around this place that its own map shows of a map of the world, in pixels.</summary>
    public Rect AreaOn(Texture map)
    {
        var reach = MathF.Round(map.Width / 1500f * Math.Max(40, (int)(mapRadius() * 0.125)));
        reach = Math.Min(reach, map.Height / 2); // the largest cities of small worlds would see more than there is
        return new((float)(x * map.Width - reach), (float)((1 - y) * map.Height - reach), 2 * reach, 2 * reach);
    }

    /// <summary>In centimetres, like all heights.</summary>
    public double heightAboveNadir() => elevation * QVGame.Current.elevationRange;

    /// <summary>Within a day, if nobody does anything about the sea.</summary>
    public bool WillBeFlooded() => heightAboveNadir() < QVGame.Current.GetForecast().GetHighestSeaLevel();

    /// <summary>Below 0: under water.</summary>
    public double heightAboveSeaLevel() => heightAboveNadir() - QVGame.Current.seaLevel();

    public virtual double demolishPrice() => 0;
    public virtual double mapRadius() => 0;
    public virtual double mapLightCount() => 0;
}
