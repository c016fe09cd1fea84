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
        return GetAverageElevation(map, new(scale * rect.X, scale * bottom, scale * rect.Width, scale * rect.Height));
    }

    /// <summary>
    /// Returns a map of a resource, which is bright where there is much of it, and darker overall if the resource is rare. If the
    /// file is lost, the original map is generated again.
    /// </summary>
    public Texture distributionMapForResource(int resourceID)
    {
        var file = GetResourceMapFile(resourceID);
        var savedMap = TextureFiles.Read(file);
        if (savedMap is { Width: MapSize, Height: MapSize }) return savedMap;

        // This seed always gives the same map. It also restarts the random numbers of the rest of the game.
        SeededRandom.Shared.Seed(siteID.ConvertToSeed() / (resourceID + 1));
        var contrast = (int)(resourceID * 1.5) + 1;
        var map = RKConstants.perlinMapOfSizeAndContrast(MapSize, MapSize, contrast, addDetailing: false);
        return TextureFiles.Write(file, map);
    }

    /// <summary>Darkens the resource map around a demolished mine, in proportion to what the mine has extracted.</summary>
    public void DarkenMapAround(QVMine mine)
    {
        if (mine.initialResourceQuantity <= 0) return;

        var resource = (int)mine.resourceID;
        var grayValues = distributionMapForResource(resource).GetGrayValues();
        var remainingShare = (float)(mine.resourceQuantity / mine.initialResourceQuantity);
        var distanceFromBottom = 1 + mine.y; // y is -1 at the bottom of the map
        var position = new Vector2((float)(MapSize * mine.x), (float)(MapSize * distanceFromBottom));
        DarkenCircle(grayValues, position, remainingShare);

        var darkenedMap = new Texture(MapSize, MapSize, gray: true);
        darkenedMap.SetGrayValues(grayValues);
        TextureFiles.Write(GetResourceMapFile(resource), darkenedMap);
    }

    string GetResourceMapFile(int resourceID)
    {
        var site = TextureFiles.Encode(siteID);
        var resource = Numbers.ToInvariantString(resourceID);
        var world = TextureFiles.Encode(World.gameID);
        return $"ResourceDist_{site}_{resource}_{world}.png";
    }

    /// <summary>Multiplies the pixels in a circle by a factor. Near the edge of the map, moves the circle inward.</summary>
    /// <param name="grayValues">The pixels of a map, row by row from the bottom.</param>
    /// <param name="position">The center of the circle, in pixels from the lower-left corner.</param>
    static void DarkenCircle(byte[] grayValues, Vector2 position, float factor)
    {
        const int Radius = 37;
        var center = Vector2.Clamp(position, new(Radius), new(MapSize - Radius));
        var left = (int)center.X - Radius;
        var bottom = (int)center.Y - Radius;
        var right = Math.Min(left + 2 * Radius + 1, MapSize - 1);
        var top = Math.Min(bottom + 2 * Radius + 1, MapSize - 1);

        for (var row = bottom; row <= top; row++)
        {
            for (var column = left; column <= right; column++)
            {
                var isInCircle = Vector2.Distance(new(column, row), center) <= Radius;
                if (!isInCircle) continue;

                var index = row * MapSize + column;
                grayValues[index] = (byte)(grayValues[index] * factor);
            }
        }
    }
}
