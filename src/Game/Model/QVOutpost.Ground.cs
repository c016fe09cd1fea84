namespace Verdanova.Game;

// The outpost's own map: how high the ground is, and what lies in it.
public sealed partial class QVOutpost
{
    const int MapSize = 500;

    /// <summary>Under a part of the outpost's map as it is shown in a frame, where downwards is negative.</summary>
    public double elevationAtRectFromFrame(Rect rect, Rect sourceFrame)
    {
        var map = heightMap();
        var scale = map.Width / sourceFrame.Width;
        var bottom = sourceFrame.Height + rect.Y - rect.Height;
        return ElevationIn(map, new(scale * rect.X, scale * bottom, scale * rect.Width, scale * rect.Height));
    }

    /// <summary>Bright where there is much of a resource; the rarer it is, the darker. A lost map is drawn anew as it was.</summary>
    public Texture distributionMapForResource(int resourceID)
    {
        var file = ResourceMapFilename(resourceID, siteID);
        if (TextureFiles.Read(file) is { } known) return known;
        Chance.Shared.Seed(siteID.ConvertToSeed() / (resourceID + 1));
        return TextureFiles.Write(file, RKConstants.perlinMapOfSizeAndContrast(MapSize, MapSize, (int)(resourceID * 1.5) + 1, false));
    }

    public static string ResourceMapFilename(int resourceID, string siteID) =>
        $"ResourceDist_{siteID}_{Numbers.Stored(resourceID)}_{AppDelegate.currentGame.gameID}.png";
}
