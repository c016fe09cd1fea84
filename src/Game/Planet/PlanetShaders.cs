using System.Runtime.CompilerServices;
using System.Numerics;

namespace Verdanova.Game;

/// <summary>What planets look like, on a globe and on maps.</summary>
static class PlanetShaders
{
    /// <summary>How high the air glows, as a part of the radius.</summary>
    public const float AirHeight = 0.16f;

    /// <summary>The colour of the ground; alpha: how it rises to the east.</summary>
    const string Ground = """
        uniform shader Texture;
        uniform shader _HeightMap;
        uniform shader _HumidityMap;
        uniform float WaterLevel, BioOpacity, BioSpread, IceLevel, LavaLevel;

        half4 paint(Surface s) {
            float height = _HeightMap.eval(s.uv).r;
            float3 climate = _HumidityMap.eval(s.uv).rgb;
            float wet = WaterLevel > 0 ? smoothstep(0.002, -0.003, height - WaterLevel) : 0;
            float rise = max(0, height - WaterLevel) / max(0.01, 1 - WaterLevel);
            float depth = max(0, WaterLevel - height) / max(WaterLevel, 0.01);
            float cold = abs(s.point.y) + rise * 0.3 + (climate.g - 0.5) * 0.3;

            float3 grass = mix(float3(0.45, 0.50, 0.22), float3(0.14, 0.30, 0.11), smoothstep(0.45, 0.7, climate.r));
            float green = BioOpacity * smoothstep(0.36, 0.54, climate.r - rise * 0.35 + max(0, cold - 0.4) * 0.5);
            float3 land = mix(float3(Texture.eval(s.uv).rgb), grass, green);

            float3 water = mix(float3(0.10, 0.36, 0.46), float3(0.04, 0.17, 0.35), smoothstep(0, 0.09, depth));
            water = mix(water, float3(0.02, 0.09, 0.24), smoothstep(0.1, 0.6, depth));
            float3 color = mix(land, water, wet);
            float ice = smoothstep(0, 0.06, cold - IceLevel * 1.25);
            color = mix(color, float3(0.93, 0.96, 1), ice);
            color = mix(color, float3(1, 0.35, 0.05), LavaLevel > 0 ? smoothstep(0.02, -0.02, height - LavaLevel) : 0);

            float2 east = float2(0.7 / 2048 / max(0.02, sqrt(1 - s.point.y * s.point.y)), 0);
            float slope = max(_HeightMap.eval(s.uv + east).r, WaterLevel) - max(_HeightMap.eval(s.uv - east).r, WaterLevel);
            return half4(half3(color), half(clamp(0.5 + slope * 8, 0, 1)));
        }
        """;

    const string Globe = """
        uniform shader Ground;
        uniform shader _CloudMap;
        uniform float CloudLevel, OxygenLevel;

        half4 paint(Surface s) {
            float4 ground = Ground.eval(s.uv);
            float sun = dot(s.normal, toLight);
            float day = smoothstep(-0.1, 0.25, sun);
            float soft = sqrt(max(0, sun * 0.95 + 0.05) * day);
            float hill = (ground.a - 0.5) * s.slant.x;
            float cloud = _CloudMap.eval(s.uv).r * min(1, CloudLevel);
            float wet = clamp((ground.b - ground.r) * 8 - 0.8, 0, 1);
            float3 color = ground.rgb * clamp(soft - hill * (2.8 - 1.4 * soft) * day, 0, 1) + float3(0.010, 0.014, 0.030);
            float shine = max(0, dot(s.normal, toGlint));
            shine *= shine; shine *= shine; shine *= shine; shine *= shine;
            color += float3(1, 0.80, 0.55) * (shine * shine * 0.3 * wet * day);
            color = mix(color, float3(soft), cloud);
            float thick = 1 - s.facing;
            float haze = min(1, CloudLevel) * (0.08 + 0.8 * thick * thick) * smoothstep(-0.2, 0.5, sun);
            color = mix(color, mix(float3(0.7, 0.6, 0.5), float3(0.40, 0.66, 1.0), min(1, OxygenLevel * 5)), haze);
            return half4(half3(color * lightColor), 1);
        }
        """;

    const string Air = """
        uniform float _GlowGrow, OxygenLevel;

        half4 paint(Surface s) {
            float sun = smoothstep(-0.4, 0.7, dot(s.normal, toLight));
            float depth = clamp((1.16 - s.edge) / 0.16, 0, 1);
            float glow = depth * depth * depth;
            glow = (glow * 0.25 + glow * glow * glow * 0.6) * sun * clamp((_GlowGrow - 1) * 40, 0, 1);
            return half4(half3(mix(float3(0.7, 0.6, 0.5), float3(0.38, 0.68, 1.0), min(1, OxygenLevel * 5)) * glow), half(glow * 0.5));
        }
        """;

    public static void AddAll()
    {
        Shaders.Add("Planet.Surface", Ground);
        Shaders.Add("Custom/PlanetShaderNew", Globe, new Layer("Ground", "Planet.Surface"));
        Shaders.Add("Brightwell/PlanetGlow", Air);
        Shaders.Add("Unlit/PlanetMapShader", Ground);
        Shaders.Add("Unlit/PlanetMiniMapShader", Ground);
        Assets.Add("HumidityMap", () => Noise(1024, 3));
        Assets.Add("Clouds_Hires", () => Noise(2048, 4));
    }

    static Texture Noise(int width, int seed)
    {
        var noise = new SphereNoise(seed);
        var map = new Texture(width, width / 2, gray: true);
        map.SetLevels(SphereNoise.Map(width, [MethodImpl(MethodImplOptions.AggressiveOptimization)] (p) => noise.Fractal(p * 2.1f, 7, 0.6f) * 0.55f + new Vector<float>(0.45f)));
        return map;
    }
}
