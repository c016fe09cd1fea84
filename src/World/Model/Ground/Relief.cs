using System.Numerics;

namespace Verdanova.World;

/// <summary>Calculates the ground of worlds by adding one landform after another.</summary>
public static partial class Relief
{
    public const int MapWidth = 2048;

    static float[] CalculateHeights(Landscape landscape, int width)
    {
        var map = new float[width * width / 2];
        SphereMap.ForEach(width, landscape.Landforms, landscape.Wander, (index, in spot, near) =>
        {
            var ground = Vector<float>.Zero;
            foreach (var landform in near)
                ground = landform.Shape(ground, spot);
            ground = (ground - new Vector<float>(landscape.Lowest)) * (1 / landscape.Range);
            (Vector<float>.One - LimitHeight(Vector<float>.One - LimitHeight(ground))).CopyTo(map, index);
        });
        return map;
    }

    /// <summary>Compresses heights close to 0. Deep ground approaches 0, but never falls below it.</summary>
    static Vector<float> LimitHeight(Vector<float> height)
    {
        var low = new Vector<float>(0.08f);
        return Vector.ConditionalSelect(Vector.LessThan(height, low), low * low / (low * 2 - height), height);
    }

    /// <summary>Returns a height map, where lighter gray is higher.</summary>
    public static Texture CreateMap(Landscape landscape, int width = MapWidth)
    {
        var map = new Texture(width, width / 2, gray: true);
        map.SetGrayValues(Array.ConvertAll(CalculateHeights(landscape, width), height => (byte)(height * 255 + 0.5f)));
        return map;
    }
}
