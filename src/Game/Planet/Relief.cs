using System.Numerics;

namespace Verdanova.Game;

/// <summary>The ground of worlds.</summary>
static class Relief
{
    public static Texture Map(string planetName)
    {
        var noise = new SphereNoise(planetName.ConvertToSeed());
        var map = new Texture(2048, 1024, gray: true);
        map.SetLevels(SphereNoise.Map(2048, p =>
            noise.Fractal(p * 1.3f, 9, 0.55f) * 0.5f + noise.Ridges(p * 4, 7) * 0.2f + new Vector<float>(0.45f)));
        return map;
    }
}
