using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// The look of a landscape: its light, its air, and what covers the ground. Colors are linear amounts of light, which may exceed
/// 1.
/// </summary>
sealed partial record Scenery
{
    /// <summary>A height of the sea that is far below the valley.</summary>
    const float NoSea = -1000;

    public Vector3 ToSun { get; init; } = Vector3.Normalize(new(-0.40f, 0.185f, 0.88f));
    public Vector3 Sunlight { get; init; } = new(3.7f, 3.1f, 2.4f);

    /// <summary>The diameter of the sun in the sky, in degrees.</summary>
    public float SunSize { get; init; } = 0.9f;

    public Vector3 Zenith { get; init; }
    public Vector3 Horizon { get; init; }

    /// <summary>The amount of air that scatters sunlight, from 0 (stars are visible during the day) to 1.</summary>
    public float Air { get; init; } = 1;

    /// <summary>The surface of the giant planet that the world orbits, or null if there is none in the sky.</summary>
    public Texture? Giant { get; init; }
    /// <summary>The diameter of the giant planet in the sky, in degrees.</summary>
    public float GiantSize { get; init; }

    /// <summary>The distance at which haze hides most of the view, in meters.</summary>
    public float Visibility { get; init; } = 14000;

    /// <summary>The cloud cover, from 0 (none) to 1 (no blue sky is left).</summary>
    public float Clouds { get; init; }
    public Vector3 CloudShade { get; init; } = new(0.30f, 0.32f, 0.38f);

    public Vector3 Rock { get; init; } = new(0.20f, 0.085f, 0.045f);
    public Vector3 Sand { get; init; } = new(0.40f, 0.19f, 0.095f);

    /// <summary>The height of the sea, in meters.</summary>
    public float Sea { get; init; } = NoSea;

    /// <summary>The height of the waves, as a multiple of that on a calm day.</summary>
    public float Swell { get; init; } = 1;

    /// <summary>The height of the mountains, as a fraction of their full height.</summary>
    public float Relief { get; init; } = 1;

    /// <summary>How much of the ground is covered with plants, from 0 to 1. From 0.6, there are also trees.</summary>
    public float Green { get; init; }

    public float Snow { get; init; }
    public float Lava { get; init; }

    /// <summary>The brightness of the lamps under the domes.</summary>
    public float Lamps { get; init; } = 0.15f;

    /// <summary>How much people have built, from 0 (nothing yet) to 3 (a city).</summary>
    public int Town { get; init; }
}
