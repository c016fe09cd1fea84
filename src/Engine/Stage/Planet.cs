using System.Numerics;

namespace Verdanova.Engine;

/// <summary>
/// A world with seas, relief, ice, clouds, air and the lights of its cities, for wherever any planet will do. All of it is made
/// from one number.
/// </summary>
public static class Planet
{
    /// <summary>What the ground looks like by height, latitude and moisture; the alpha tells how wet it is.</summary>
    const string Ground = """
        uniform shader Height;
        uniform shader Climate;
        uniform float Sea;
        uniform float Ice;
        uniform float Life;

        half4 paint(Surface s) {
            float height = Height.eval(s.uv).r;
            float3 climate = Climate.eval(s.uv).rgb;
            float wet = smoothstep(0.002, -0.004, height - Sea);
            float rise = max(0, height - Sea) / (1 - Sea);
            float depth = max(0, Sea - height) / max(Sea, 0.01);
            float cold = abs(s.point.y) + rise * 0.35 + (climate.g - 0.5) * 0.16;

            float3 rock = mix(float3(0.34, 0.25, 0.18), float3(0.50, 0.42, 0.34), climate.g);
            float3 sand = mix(float3(0.72, 0.55, 0.36), float3(0.62, 0.42, 0.27), climate.g);
            float3 grass = mix(float3(0.35, 0.42, 0.16), float3(0.13, 0.29, 0.10), climate.r);
            float3 taiga = float3(0.17, 0.25, 0.15);
            float green = Life * smoothstep(0.34, 0.56, climate.r - rise * 0.5 + max(0, cold - 0.45) * 0.5);
            float3 land = mix(sand, mix(grass, taiga, smoothstep(0.5, 0.75, cold)), green);
            land = mix(land, rock, smoothstep(0.28, 0.6, rise));

            float3 water = mix(float3(0.09, 0.36, 0.44), float3(0.02, 0.10, 0.24), smoothstep(0, 0.22, depth));
            water = mix(water, float3(0.01, 0.05, 0.15), smoothstep(0.2, 0.9, depth));
            float3 color = mix(land, water, wet);
            float ice = smoothstep(0, 0.07, cold - 1 + Ice * 0.5 - wet * 0.05);
            color = mix(color, float3(0.90, 0.94, 0.98), ice);
            return half4(half3(color), half(wet * (1 - ice)));
        }
        """;

    /// <summary>Red and green: how the ground rises to the east and north; blue: the lights of cities.</summary>
    const string Relief = """
        uniform shader Height;
        uniform shader Climate;
        uniform float Sea;
        uniform float Cities;

        float ground(float2 uv) { return max(Height.eval(uv).r, Sea); }

        half4 paint(Surface s) {
            float2 d = float2(1.0 / 2048, 1.0 / 1024);
            float slim = max(0.15, sqrt(1 - s.point.y * s.point.y));
            float2 rise = float2(
                (ground(s.uv + float2(d.x, 0)) - ground(s.uv - float2(d.x, 0))) / slim,
                ground(s.uv + float2(0, d.y)) - ground(s.uv - float2(0, d.y)));
            float height = Height.eval(s.uv).r - Sea;
            float town = Cities * Climate.eval(s.uv).b * step(0, height) * smoothstep(0.25, 0.05, height);
            return half4(half2(clamp(0.5 + rise * 4, 0, 1)), half(town), 1);
        }
        """;

    const string Globe = """
        uniform shader Ground;
        uniform shader Relief;
        uniform shader Clouds;
        uniform float Air;

        half4 paint(Surface s) {
            half4 ground = Ground.eval(s.uv);
            half3 relief = Relief.eval(s.uv).rgb;
            float3 normal = tilt(s, (float2(relief.rg) - 0.5) * 2.6);

            // A second look at the clouds, a little towards the sun, tells what lies in their shadow and shapes them.
            float sun = dot(s.normal, toLight);
            float3 east = normalize(float3(-s.point.z, 0, s.point.x) + 1e-6);
            float2 towards = float2(dot(toWorld * east, toLight), dot(toWorld * cross(east, s.point), toLight));
            float cloud = Clouds.eval(s.uv).r;
            float shade = Clouds.eval(s.uv + towards * float2(0.0022, 0.0044)).r;

            float day = smoothstep(-0.12, 0.35, sun);
            float lit = day * max(0, dot(normal, toLight) * 1.15 + 0.04) ;
            float3 color = float3(ground.rgb * ground.rgb) * lit * (1 - 0.6 * shade);

            float3 middle = normalize(toLight + toViewer);
            float glint = pow(max(0, dot(s.normal, middle)), 90) * 0.9 + pow(max(0, dot(s.normal, middle)), 14) * 0.10;
            color += float3(1, 0.86, 0.66) * glint * ground.a * day * (1 - shade);

            float3 dusk = mix(float3(1.0, 0.42, 0.16), float3(1), smoothstep(-0.05, 0.35, sun));
            float body = clamp(0.78 + (cloud - shade) * 1.4, 0.35, 1.1);
            color = mix(color, dusk * (day * max(0, sun * 0.9 + 0.12) * body), cloud * Air);
            color += float3(1, 0.62, 0.28) * relief.b * relief.b * (1 - smoothstep(-0.15, 0.08, sun)) * (1 - cloud * 0.8) * 0.9;

            // The air scatters blue where one looks through much of it.
            float thick = 1 - s.facing;
            float haze = Air * (0.10 + 0.9 * thick * thick * thick) * smoothstep(-0.25, 0.5, sun);
            color = mix(color, float3(0.22, 0.50, 1.0) * (0.25 + 0.75 * day), haze * 0.75);
            return half4(half3(sqrt(color * lightColor)), 1);
        }
        """;

    const string Air = """
        uniform float Air;

        half4 paint(Surface s) {
            float sun = smoothstep(-0.35, 0.65, dot(s.normal, toLight));
            float glow = exp((1 - s.edge) * 38) * 0.75 + exp((1 - s.edge) * 12) * 0.18;
            glow *= smoothstep(1.25, 1.1, s.edge) * sun * Air;
            return half4(half3(mix(float3(0.30, 0.42, 0.95), float3(0.36, 0.66, 1.0), sun) * glow), half(glow * 0.6));
        }
        """;

    static Planet()
    {
        Shaders.Add("Planet.Ground", Ground);
        Shaders.Add("Planet.Relief", Relief);
        Shaders.Add("Planet.Air", Air);
        Shaders.Add("Planet", Globe, new Layer("Ground", "Planet.Ground"), new Layer("Relief", "Planet.Relief"));
    }

    /// <summary>Puts a world on an object: a sphere, with its air around it.</summary>
    public static Sphere Add(Node node, int seed)
    {
        var (height, climate, clouds) = MakeTextures(seed, 2048);
        var material = new Material("Planet");
        material.Set("Height", height);
        material.Set("Climate", climate);
        material.Set("Clouds", clouds);
        material.Set("Sea", 0.5f);
        material.Set("Ice", 0.35f);
        material.Set("Life", 1);
        material.Set("Cities", 1);
        material.Set("Air", 1);
        var air = new Node("air", node).Add<Sphere>();
        air.Material = new Material("Planet.Air");
        air.Material!.Set("Air", 1);
        air.Halo = 0.25f;
        var sphere = node.Add<Sphere>();
        sphere.Material = material;
        return sphere;
    }

    static (Texture Height, Texture Climate, Texture Clouds) MakeTextures(int seed, int width)
    {
        var (land, wind) = (new SphereNoise(seed), new SphereNoise(seed + 1));
        var one = Vector<float>.One;
        var height = ToTexture(width, SphereNoise.Map(width, p =>
        {
            var warp = new SphereNoise.Points(wind.Fractal(p * 1.7f, 3), wind.Fractal(p * 1.7f + new SphereNoise.Points(one * 7, one, one), 3), wind.Fractal(p * 1.7f + new SphereNoise.Points(one, one * 9, one), 3));
            var q = p + warp * 0.35f;
            var continents = land.Fractal(q * 1.35f, 9, 0.55f);
            var mountains = land.Ridges(q * 3.1f, 7);
            var inland = Vector.Min(one, Vector.Max(Vector<float>.Zero, continents * 2.5f));
            return continents * 0.5f + mountains * inland * 0.42f + one * 0.47f;
        }));
        var climate = ToTexture(width / 2, SphereNoise.Map(width / 2, p => land.Fractal(p * 2.2f, 7) * 0.6f + one * 0.5f));
        var clouds = ToTexture(width, SphereNoise.Map(width, p =>
        {
            var warp = new SphereNoise.Points(wind.Fractal(p * 2.2f, 4), wind.Fractal(p * 2.2f + new SphereNoise.Points(one * 3, one, one), 4) * 0.5f, wind.Fractal(p * 2.2f + new SphereNoise.Points(one, one * 5, one), 4));
            var cover = wind.Fractal(p * 2f + warp * 0.7f, 9, 0.58f);
            return Vector.Max(Vector<float>.Zero, (cover - one * 0.02f) * 1.5f);
        }));
        return (height, climate, clouds);
    }

    static Texture ToTexture(int width, float[] map)
    {
        var levels = new byte[map.Length];
        for (var i = 0; i < map.Length; i++) levels[i] = (byte)Math.Clamp(map[i] * 255 + 0.5f, 0, 255);
        var texture = new Texture(width, width / 2, gray: true);
        texture.SetLevels(levels);
        return texture;
    }
}
