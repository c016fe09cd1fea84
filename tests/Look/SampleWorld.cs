using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;
using Verdanova.Engine;

namespace Verdanova.Look;

/// <summary>
/// A world with seas, relief, ice, clouds, air and the lights of its cities, for wherever any planet will do. All of it is made
/// from one number.
/// </summary>
static class SampleWorld
{
    /// <summary>
    /// The colour of the ground by height, latitude and moisture. Nothing else is as blue as water or as yellow as cities, and
    /// that is how they are told apart later. Alpha: how the ground rises to the east, along which the sun mostly shines.
    /// </summary>
    const string Ground = """
        uniform shader Height;
        uniform shader Climate;
        uniform float Sea, Ice, Life, Cities;

        half4 paint(Surface s) {
            float height = Height.eval(s.uv).r;
            float3 climate = Climate.eval(s.uv).rgb;
            float wet = smoothstep(0.002, -0.003, height - Sea);
            float rise = max(0, height - Sea) / (1 - Sea);
            float depth = max(0, Sea - height) / max(Sea, 0.01);
            float cold = abs(s.point.y) + rise * 0.45 + (climate.g - 0.5) * 0.3;

            float3 rock = mix(float3(0.36, 0.27, 0.20), float3(0.55, 0.47, 0.39), climate.g);
            float3 sand = mix(float3(0.80, 0.64, 0.43), float3(0.66, 0.44, 0.28), climate.g);
            float3 grass = mix(float3(0.45, 0.50, 0.22), float3(0.14, 0.30, 0.11), smoothstep(0.45, 0.7, climate.r));
            float3 taiga = float3(0.20, 0.27, 0.18);
            float green = Life * smoothstep(0.36, 0.54, climate.r - rise * 0.35 + max(0, cold - 0.4) * 0.5);
            float3 land = mix(sand, mix(grass, taiga, smoothstep(0.5, 0.8, cold)), green);
            land = mix(land, rock, smoothstep(0.3, 0.7, rise + (climate.g - 0.5) * 0.3));

            float3 water = mix(float3(0.10, 0.36, 0.46), float3(0.04, 0.17, 0.35), smoothstep(0, 0.09, depth));
            water = mix(water, float3(0.02, 0.09, 0.24), smoothstep(0.1, 0.6, depth));
            float3 color = mix(land, water, wet);
            float ice = smoothstep(0, 0.06, cold - 1.05 + Ice * 0.5 - wet * 0.04);
            color = mix(color, float3(0.93, 0.96, 1), ice);

            float city = climate.b * (1 - wet) * (1 - ice) * smoothstep(0.3, 0.1, rise) * smoothstep(0.95, 0.7, abs(s.point.y));
            color = mix(color, float3(0.95, 0.66, 0.20), Cities * min(1, city * 3.2));

            // Towards the poles a step to the east is a larger part of the way around.
            float2 east = float2(0.7 / 2048 / max(0.02, sqrt(1 - s.point.y * s.point.y)), 0);
            float slope = max(Height.eval(s.uv + east).r, Sea) - max(Height.eval(s.uv - east).r, Sea);
            return half4(half3(color), half(clamp(0.5 + slope * 8, 0, 1)));
        }
        """;

    /// <summary>Red: how dense the clouds are; green: how they rise to the east.</summary>
    const string Sky = """
        uniform shader Clouds;

        half4 paint(Surface s) {
            float2 east = float2(1.5 / 2048 / max(0.02, sqrt(1 - s.point.y * s.point.y)), 0);
            float slope = Clouds.eval(s.uv + east).r - Clouds.eval(s.uv - east).r;
            return half4(Clouds.eval(s.uv).r, half(clamp(0.5 + slope, 0, 1)), 0, 1);
        }
        """;

    const string Globe = """
        uniform shader Ground;
        uniform shader Sky;
        uniform float Air, Drift;

        half4 paint(Surface s) {
            float4 ground = Ground.eval(s.uv);
            float2 sky = Sky.eval(s.uv + float2(Drift, 0)).rg;

            float sun = dot(s.normal, toLight);
            float day = smoothstep(-0.1, 0.25, sun);
            float light = max(0, sun * 0.95 + 0.05) * day;

            // The side of a hill or cloud that faces the sun is brighter; the clouds' shadow falls behind them.
            float hill = (ground.a - 0.5) * s.slant.x;
            float puff = (sky.g - 0.5) * s.slant.x;
            float cloud = sky.r * Air;
            float shadow = 1 - 0.45 * clamp(cloud + puff * 3, 0, 1);
            float soft = sqrt(light);
            float blue = ground.b - ground.r;
            float wet = clamp(blue * 8 - 0.8, 0, 1);
            float city = clamp(-blue * 4 - 1.65, 0, 1);
            float3 color = mix(ground.rgb, float3(0.40, 0.39, 0.36), city) * (clamp(soft - hill * (2.8 - 1.4 * soft) * day, 0, 1) * shadow);
            color += float3(0.010, 0.014, 0.030);
            float shine = max(0, dot(s.normal, toGlint));
            shine *= shine; shine *= shine; shine *= shine; shine *= shine;
            float broad = shine;
            shine *= shine; shine *= shine;
            color += float3(1, 0.80, 0.55) * ((shine * 0.42 + broad * 0.10) * wet * shadow * day);

            float3 dusk = mix(float3(1.0, 0.50, 0.26), float3(1), smoothstep(-0.05, 0.4, sun));
            color = mix(color, dusk * (soft * (1.04 - puff * 0.9)), cloud);
            color += float3(1, 0.66, 0.32) * (city * (1 - cloud) * smoothstep(0.1, -0.12, sun));

            // Where one looks through much air, it is the air that one sees.
            float thick = 1 - s.facing;
            float haze = Air * (0.08 + 0.8 * thick * thick) * smoothstep(-0.2, 0.5, sun);
            color = mix(color, mix(float3(0.45, 0.36, 0.62), float3(0.40, 0.66, 1.0), day), haze);
            return half4(half3(color * lightColor), 1);
        }
        """;

    const string Glow = """
        uniform float Air;

        half4 paint(Surface s) {
            float sun = smoothstep(-0.4, 0.7, dot(s.normal, toLight));
            float depth = clamp((1.16 - s.edge) / 0.16, 0, 1);
            float glow = depth * depth * depth;
            glow = (glow * 0.25 + glow * glow * glow * 0.6) * sun * Air;
            return half4(half3(mix(float3(0.42, 0.36, 0.85), float3(0.38, 0.68, 1.0), sun) * glow), half(glow * 0.5));
        }
        """;

    sealed record Maps(int Seed, Texture Height, Texture Climate, Texture Clouds);

    static Maps? latest;

    static SampleWorld()
    {
        Shaders.Add("Planet.Ground", Ground);
        Shaders.Add("Planet.Sky", Sky);
        Shaders.Add("Planet.Glow", Glow);
        Shaders.Add("Planet", Globe, new Layer("Ground", "Planet.Ground"), new Layer("Sky", "Planet.Sky"));
    }

    /// <summary>Makes a world. This takes its time, and may be done ahead on another thread.</summary>
    public static Material Make(int seed)
    {
        // Screens that follow each other show the same world.
        var maps = latest;
        if (maps?.Seed != seed) latest = maps = DrawMaps(seed, 2048);
        var material = new Material("Planet");
        material.Set("Height", maps.Height);
        material.Set("Climate", maps.Climate);
        material.Set("Clouds", maps.Clouds);
        material.Set("Sea", 0.5f);
        material.Set("Ice", 0.35f);
        material.Set("Life", 1);
        material.Set("Cities", 1);
        material.Set("Air", 1);
        return material;
    }

    /// <summary>Puts a world on an object: a sphere, with its air around it.</summary>
    public static Sphere Add(Node node, Material world)
    {
        var glow = new Node("glow", node).Add<Sphere>();
        glow.Material = new Material("Planet.Glow");
        glow.Material!.Set("Air", 1);
        glow.Halo = 0.16f;
        var sphere = node.Add<Sphere>();
        sphere.Material = world;
        node.Add<Wind>();
        return sphere;
    }

    /// <summary>Carries the clouds around the world in twenty minutes.</summary>
    sealed class Wind : Component
    {
        protected override void OnFrame() => Node.Get<Sphere>()?.Material?.Set("Drift", (float)(Time.SinceStart / 1200 % 1));
    }

    static Maps DrawMaps(int seed, int width)
    {
        var (land, wind) = (new SphereNoise(seed), new SphereNoise(seed + 1));
        var away = new Vector3(7, 3, 5);
        var (height, clouds) = (SphereNoise.Map(width, Height), SphereNoise.Map(width, Clouds));
        // Forests and cities have no fine shape: half the width will do.
        width /= 2;
        var (moisture, variety, cities) = (SphereNoise.Map(width, Moisture), SphereNoise.Map(width, Variety), SphereNoise.Map(width, Cities));

        var climate = new SKColor[moisture.Length];
        for (var i = 0; i < climate.Length; i++) climate[i] = new(moisture[i], variety[i], cities[i]);
        var climateTexture = new Texture(width, width / 2);
        climateTexture.SetPixels(climate);
        return new Maps(seed, ToTexture(height), climateTexture, ToTexture(clouds));

        // All of it runs once, before the picture: there is no time to find out first that it is worth compiling well.
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        Vector<float> Height(SphereNoise.Points p)
        {
            var bend = Bend(p * 1.9f);
            var continent = land.Fractal(p * 1.25f + bend * 0.14f, 8, 0.6f);
            var belt = Part(wind.At(p * 1.6f + away) * 1.6f, 0.25f);
            return continent * 0.42f + land.Ridges(p * 4.2f + bend * 0.12f, 6) * Part(continent * 3.2f, 0) * belt * 0.5f + new Vector<float>(0.48f);
        }

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        Vector<float> Clouds(SphereNoise.Points p)
        {
            p *= new Vector3(1.6f, 2.6f, 1.6f);
            var cover = land.Fractal(p * 1.3f + Bend(p) * new Vector3(0.9f, 0.4f, 0.9f) + away, 9, 0.64f);
            var dense = Vector.Max(Vector<float>.Zero, cover * 2.6f + new Vector<float>(0.12f));
            return dense * dense * 1.12f / (dense * dense + dense * 0.35f + new Vector<float>(0.36f));
        }

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        Vector<float> Moisture(SphereNoise.Points p) => Part(land.Fractal(p * 2.1f + away, 6, 0.55f) * 0.55f, 0.5f);

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        Vector<float> Variety(SphereNoise.Points p) => Part(wind.Fractal(p * 5f, 5, 0.6f) * 0.5f, 0.5f);

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        Vector<float> Cities(SphereNoise.Points p)
        {
            var people = Part(wind.Fractal(p * 5f + away, 4, 0.6f) * 1.8f, -0.1f);
            var streets = Part(Vector.Abs(land.At(p * 22f)) * -14f, 1) * people * 0.35f;
            return people * (Part(land.At(p * 95f) * 3f, -1.1f) + streets);
        }

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        SphereNoise.Points Bend(SphereNoise.Points p) =>
            new(wind.Fractal(p, 2), wind.Fractal(p + away, 2), wind.Fractal(p + new Vector3(5, 11, 3), 2));

        static Vector<float> Part(Vector<float> value, float more) =>
            Vector.Min(Vector<float>.One, Vector.Max(Vector<float>.Zero, value + new Vector<float>(more)));
    }

    static Texture ToTexture(byte[] map)
    {
        var height = (int)Math.Sqrt(map.Length / 2);
        var texture = new Texture(height * 2, height, gray: true);
        texture.SetLevels(map);
        return texture;
    }
}
