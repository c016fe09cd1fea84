using System.Numerics;

namespace Verdanova.Game;

/// <summary>The ground of worlds.</summary>
static class Relief
{
    public static Texture Map(string planetName)
    {
        var noise = new SphereNoise(planetName.ConvertToSeed());
        var heights = SphereNoise.Map(2048, p =>
            noise.Fractal(p * 1.3f, 9, 0.55f) * 0.5f + noise.Ridges(p * 4, 7) * 0.2f + new Vector<float>(0.45f));
        var map = new Texture(2048, 1024, gray: true);
        map.SetLevels(Array.ConvertAll(heights, height => (byte)(Math.Clamp(height, 0, 1) * 255 + 0.5f)));
        return map;
    }
}
