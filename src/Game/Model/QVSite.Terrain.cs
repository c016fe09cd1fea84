namespace Verdanova.Game;

public partial class QVSite
{
    public static double elevationForXPositionAndYPosition(double xPosition, double yPosition, QVGame game) => throw new NotImplementedException();
    public double calculateElevation() => elevationForXPositionAndYPosition(x, y, AppDelegate.currentGame);
    public virtual Texture heightMap() => throw new NotImplementedException();

    /// <summary>In centimetres, like all heights.</summary>
    public double heightAboveNadir() => elevation * AppDelegate.currentGame.elevationRange;

    /// <summary>Below 0: under water.</summary>
    public double heightAboveSeaLevel() => heightAboveNadir() - AppDelegate.currentGame.seaLevel();

    public virtual double demolishPrice() => 0;
    public virtual double mapRadius() => 0;
    public virtual double mapLightCount() => 0;
}
