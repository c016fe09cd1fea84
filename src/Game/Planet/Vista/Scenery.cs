using System.Numerics;

namespace Verdanova.Game;

/// <summary>What a place is like: its light, its air, and what covers the ground. Colours are amounts of light, not bytes.</summary>
sealed partial record Scenery
{
    public Vector3 ToSun { get; init; } = Vector3.Normalize(new(-0.40f, 0.185f, 0.88f));
    public Vector3 Sunlight { get; init; } = new(3.7f, 3.1f, 2.4f);

    /// <summary>The width of the sun in the sky, in degrees.</summary>
    public float SunSize { get; init; } = 0.9f;

    public Vector3 Zenith { get; init; }
    public Vector3 Horizon { get; init; }

    /// <summary>How much air there is to be lit by the sun, from 0 (stars are seen by day) to 1.</summary>
    public float Air { get; init; } = 1;

    /// <summary>What the world goes around, if that fills a part of the sky, and how many degrees.</summary>
    public Texture? Giant { get; init; }
    public float GiantSize { get; init; }

    /// <summary>Metres until most of what is seen is air.</summary>
    public float Visibility { get; init; } = 14000;

    /// <summary>From 0 (none) to 1 (no blue is left).</summary>
    public float Clouds { get; init; }
    public Vector3 CloudShade { get; init; } = new(0.30f, 0.32f, 0.38f);

    public Vector3 Rock { get; init; } = new(0.20f, 0.085f, 0.045f);
    public Vector3 Sand { get; init; } = new(0.40f, 0.19f, 0.095f);

    /// <summary>In metres. Far below the valley there is none.</summary>
    public float Sea { get; init; } = -1000;

    /// <summary>How high the waves are, as a part of those on a calm day.</summary>
    public float Swell { get; init; } = 1;

    /// <summary>How high the mountains are, as a part of what they could be.</summary>
    public float Relief { get; init; } = 1;

    /// <summary>How much plants have taken: from about a half on there are trees.</summary>
    public float Green { get; init; }

    public float Snow { get; init; }
    public float Lava { get; init; }

    /// <summary>How bright it is under the domes by itself.</summary>
    public float Lamps { get; init; } = 0.15f;

    /// <summary>How far people have come, from 0 (nobody has built yet) to 3 (a city).</summary>
    public int Town { get; init; }
}
