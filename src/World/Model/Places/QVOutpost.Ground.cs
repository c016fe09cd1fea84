using System.Numerics;

namespace Verdanova.World;

// The outpost's own maps: the height of the ground, and the distribution of each resource.
public sealed partial class QVOutpost
{
    const int MapSize = 500;

    /// <summary>Returns the average elevation under a part of the outpost's map, from 0 to 1.</summary>
    /// <param name="rect">The frame of that part on the screen. Its y is negative below the upper edge of the map.</param>
    /// <param name="sourceFrame">The frame of the whole map on the screen.</param>
    public double elevationAtRectFromFrame(Rect rect, Rect sourceFrame)
    {
        var map = heightMap();
        var scale = map.Width / sourceFrame.Width;
        var bottom = sourceFrame.Height + rect.Y - rect.Height;
        return ElevationIn(map, new(scale * rect.X, scale * bottom, scale * rect.Width, scale * rect.Height));
    }

    /// <summary>
    /// Returns a map of a resource, which is bright where there is much of it, and darker overall if the resource is rare. If the
    /// file is lost, the original map is generated again.
    /// </summary>
    public Texture distributionMapForResource(int resourceID)
    {
        var file = ResourceMapFilename(resourceID, siteID);
        if (TextureFiles.Read(file) is { Width: MapSize, Height: MapSize } known) return known;
        SeededRandom.Shared.Seed(siteID.ConvertToSeed() / (resourceID + 1));
        return TextureFiles.Write(file, RKConstants.perlinMapOfSizeAndContrast(MapSize, MapSize, (int)(resourceID * 1.5) + 1, false));
    }

    /// <summary>Darkens the resource map around a demolished mine, in proportion to what the mine has extracted.</summary>
    public void DarkenMapAround(QVMine mine)
    {
        const int Reach = 37;
        if (mine.initialResourceQuantity <= 0) return;
        var left = (float)(mine.resourceQuantity / mine.initialResourceQuantity);
        var map = distributionMapForResource((int)mine.resourceID);
        var levels = map.GetGrayValues();
        var center = Vector2.Clamp(new((float)(MapSize * mine.x), (float)(MapSize * (1 + mine.y))), new(Reach), new(MapSize - Reach));
        var (x, y) = ((int)center.X - Reach, (int)center.Y - Reach);
        for (var row = y; row < Math.Min(y + 2 * Reach + 2, MapSize); row++)
            for (var column = x; column < Math.Min(x + 2 * Reach + 2, MapSize); column++)
                if (Vector2.Distance(new(column, row), center) <= Reach)
                    levels[row * MapSize + column] = (byte)(levels[row * MapSize + column] * left);
        var darkened = new Texture(MapSize, MapSize, gray: true);
        darkened.SetGrayValues(levels);
        TextureFiles.Write(ResourceMapFilename((int)mine.resourceID, siteID), darkened);
    }

    public static string ResourceMapFilename(int resourceID, string siteID) =>
        $"ResourceDist_{TextureFiles.Encode(siteID)}_{Numbers.ToInvariantString(resourceID)}_{TextureFiles.Encode(QVGame.Current.gameID)}.png";
}
