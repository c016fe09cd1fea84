namespace Verdanova.Game;

/// <summary>The shaders that draw planets, on globes and on maps.</summary>
static class PlanetShaders
{
    /// <summary>The height of the glowing atmosphere, as a fraction of the globe's radius.</summary>
    public const float AirHeight = 0.16f;

    /// <summary>
    /// Adds fine grain to the ground of a globe, because the maps of worlds don't have such small details. The grain is a
    /// repeating tile that is projected onto the globe from three sides. Its red and green channels hold the slope, and blue the
    /// height.
    /// </summary>
    const string GlobeGrainSource = """
        uniform shader _GrainMap;
        uniform float _Grain;

        // Returns how much narrower the ground is than on the map, which is stretched toward the poles.
        float narrowing(Surface s) { return max(0.15, sqrt(1 - s.point.y * s.point.y)); }

        // Returns the slope of the grain to the east and to the north, and its height.
        float3 grain(Surface s) {
            float3 p = s.point;

            // Each side counts more the more the ground faces it.
            float3 weight = p * p;
            weight *= weight;
            weight /= weight.x + weight.y + weight.z;
            float3 x = _GrainMap.eval(p.yz).rgb - 0.5;
            float3 y = _GrainMap.eval(p.zx + 0.37).rgb - 0.5;
            float3 z = _GrainMap.eval(p.xy + 0.71).rgb - 0.5;
            float3 slope = weight.x * float3(0, x.xy) + weight.y * float3(y.y, 0, y.x) + weight.z * float3(z.xy, 0);
            float height = dot(weight, float3(x.z, y.z, z.z));

            float radius = max(0.02, sqrt(1 - p.y * p.y)); // of the circle of latitude
            float east = (slope.z * p.x - slope.x * p.z) / radius;
            float north = slope.y * radius - p.y * (slope.x * p.x + slope.z * p.z) / radius;
            return float3(east, north, height) * _Grain;
        }

        """;

    /// <summary>Adds fine grain to the map of a place, which shows a small part of the ground up close.</summary>
    const string PlaceGrainSource = """
        uniform shader _GrainMap;
        uniform float _Grain;

        float narrowing(Surface s) { return 1; }

        float3 grain(Surface s) { return (_GrainMap.eval(s.uv).rgb - 0.5) * _Grain; }

        """;

    /// <summary>
    /// Draws the ground and everything that covers it, with slopes lit from the north. The alpha channel has three ranges: 0 to
    /// 0.2 for glowing ground (the lower, the brighter), 0.22 to 0.64 for land (how much it faces west, where 0.5 is level), and
    /// 0.88 to 1 for water (the higher, the smoother).
    /// </summary>
    const string GroundSource = """
        uniform shader Texture;
        uniform shader _HeightMap;
        uniform shader _BumpMap;
        uniform shader _HumidityMap;
        uniform shader _IcePolesMap;
        uniform shader _EmissionMap;
        uniform shader _OceanBumpMap;
        uniform half4 _WaterColor, _ShallowsColor;
        uniform float WaterLevel, BioOpacity, BioSpread, IceLevel, LavaLevel;

        // The height map has only 256 levels. Averaging several pixels smooths the steps between them, which coasts would show.
        float heightAt(float2 uv) {
            float2 a = float2(1.2, 0.4) / float2(2048, 1024), b = float2(-0.4, 1.2) / float2(2048, 1024);
            return (_HeightMap.eval(uv + a).r + _HeightMap.eval(uv - a).r
                + _HeightMap.eval(uv + b).r + _HeightMap.eval(uv - b).r) / 4;
        }

        half4 paint(Surface s) {
            float3 detail = grain(s);
            float grainHeight = detail.z;
            float height = heightAt(s.uv) + grainHeight * 0.02;
            float humidity = _HumidityMap.eval(s.uv).r;
            float warmth = _IcePolesMap.eval(s.uv).r; // 0 where the ground freezes first, usually at the poles
            float cold = 1 - warmth;

            // Ground that is rough on the map also has a rougher grain.
            float4 bump = _BumpMap.eval(s.uv);
            float2 slope = (bump.rg - 0.5) * bump.a / float2(narrowing(s), 1);
            slope += detail.xy * (0.25 + min(0.75, length(slope) * 5));

            float3 color = Texture.eval(s.uv).rgb;
            color *= 1 + grainHeight * 0.5;

            float aboveSea = height - WaterLevel;
            float elevation = max(0, aboveSea) / max(0.05, 1 - WaterLevel); // 0 at the sea, and 1 at the highest point
            float water = WaterLevel > 0 ? smoothstep(0.003, -0.003, aboveSea) : 0;

            // Plants grow first where the ground is low, humid, and warm.
            float comfort = humidity * 1.1 - elevation * 0.9 - max(0, cold - 0.35 * BioSpread) * 0.9 + grainHeight * 0.4;
            float life = min(1, BioOpacity);
            float plantCover = smoothstep(0.75 - life * 0.75, 1.0 - life * 0.62, comfort + 0.25) * min(1, life * 2.5);
            float3 steppe = float3(0.46, 0.47, 0.20);
            float3 forest = mix(float3(0.07, 0.22, 0.06), float3(0.13, 0.24, 0.13), smoothstep(0.5, 0.9, cold));
            float3 plants = mix(steppe, forest, smoothstep(0.25, 0.75, comfort + life * 0.15)) * (1 + grainHeight * 0.9);
            color = mix(color, plants, plantCover * 0.94);

            // Near the coast, the ground shows through the water.
            float depth = max(0, -aboveSea);
            float shallowness = exp(-depth * 38);
            float3 deepWater = _WaterColor.rgb * float3(1, 1.2, 1.5);
            deepWater += float3(0.01, 0.03, 0.06) * (1.5 - smoothstep(0, 0.5, depth));
            deepWater *= 0.85 + humidity * 0.3;
            float3 shallowWater = mix(_ShallowsColor.rgb * float3(0.3, 0.42, 0.48), color, 0.25);
            color = mix(color, mix(deepWater, shallowWater, shallowness * 0.75), water);

            // Ice grows from the coldest ground. High ground freezes first, and water last.
            float iceLimit = max(0, 1 - IceLevel);
            iceLimit += iceLimit * iceLimit * 0.75;
            float resistance = warmth - elevation * 0.22 + water * 0.05 + grainHeight * 0.08;
            float ice = iceLimit > 0 ? smoothstep(0.025, -0.025, resistance - iceLimit) : 0;
            float seaIce = clamp(water * 0.7 + grainHeight * 1.5, 0, 1);
            float3 iceColor = mix(float3(0.90, 0.94, 0.98), float3(0.72, 0.84, 0.93), seaIce);
            color = mix(color, iceColor, ice * 0.96);

            // Lava glows in the cracks of its crust, and along its shores.
            float lava = LavaLevel > 0 ? smoothstep(0.012, -0.012, height - LavaLevel) : 0;
            float crust = smoothstep(0.0, 0.11, abs(grainHeight + (humidity - 0.5) * 0.25));
            color = mix(color, float3(0.13, 0.10, 0.09) * (1 + grainHeight * 2), lava);
            float lavaGlow = lava * (0.10 + 0.75 * (1 - crust) + 0.5 * smoothstep(0.04, 0, LavaLevel - height));
            float groundGlow = _EmissionMap.eval(s.uv).r * (1 - water) * (1 - ice);
            float glow = max(groundGlow, lavaGlow);

            float openWater = water * (1 - ice) * (1 - lava);
            color *= 1 + clamp(slope.y, -0.5, 0.5) * 0.7 * (1 - openWater);

            float facesWest = clamp(-slope.x, -0.5, 0.5);
            float alpha = 0.5 + facesWest * (facesWest > 0 ? 0.28 : 0.56);
            if (openWater > 0.5) alpha = 0.88 + 0.12 * _OceanBumpMap.eval(s.uv).r;
            if (glow > 0.015) alpha = 0.2 - 0.2 * sqrt(min(1, glow));
            return half4(half3(color), half(alpha));
        }
        """;

    /// <summary>
    /// Draws the ground for maps, with light that doesn't depend on the sun. The alpha channel is 1 on land, 0.75 on water, and
    /// 0.5 or less where the ground glows (the lower, the brighter).
    /// </summary>
    const string MapSource = """
        uniform shader Ground;

        half4 paint(Surface s) {
            float4 ground = Ground.eval(s.uv);
            float glow = max(0, 1 - ground.a * 5);
            glow *= glow;
            bool isWater = ground.a > 0.65;
            float slope = isWater ? 0 : max(0.22, ground.a) - 0.5;
            float3 color = ground.rgb * (1 + slope) + float3(1.25, 0.4, 0.05) * glow;

            float alpha = isWater ? 0.75 : 1;
            if (glow > 0) alpha = 0.5 - 0.5 * glow;
            return half4(half3(color), half(alpha));
        }
        """;

    /// <summary>
    /// Draws a map from two textures that are painted in advance, because they depend on neither the light nor the viewer. At
    /// night, only glowing ground and the lamps on land are bright.
    /// </summary>
    const string PaintedMapSource = """
        uniform shader Map;
        uniform shader Lights;
        uniform float _Nighttime;

        half4 paint(Surface s) {
            float4 map = Map.eval(s.uv); // the alpha channel is explained at MapSource
            if (_Nighttime > 0) {
                float glow = max(0, 1 - map.a * 2);
                float land = max(0, map.a * 4 - 3);
                float3 moonlight = mix(float3(0.16, 0.20, 0.32), float3(1), glow);
                map.rgb = map.rgb * moonlight + float3(Lights.eval(s.uv).rgb) * land;
            }
            return half4(half3(map.rgb), 1);
        }
        """;

    /// <summary>Draws the lights of cities, villages, and roads at night.</summary>
    const string LightsSource = """
        uniform shader _CityStaticMap;
        uniform shader _VillageStaticMap;
        uniform shader _Highways;
        uniform half4 _CitiesColor;

        // Roads are black on the map.
        float roadAt(float2 uv) { half4 road = _Highways.eval(uv); return road.a - road.r; }

        // Returns the brightness of the roads. They are distorted, so that they wind.
        float road(float2 uv) {
            float2 angles = uv * float2(6.2831853, 3.1415927); // longitude and latitude, so that the map has no seam
            float2 ripple = float2(sin(angles.y * 31 + 2 * sin(angles.x * 17)), sin(angles.x * 29 + 2 * sin(angles.y * 19)));
            uv += ripple * float2(0.0013, 0.0026);

            // Averages four points around this one, which smooths the edges of the road.
            float2 a = float2(0.35, 0.15) / float2(2048, 1024), b = float2(-0.15, 0.35) / float2(2048, 1024);
            float brightness = (roadAt(uv + a) + roadAt(uv - a) + roadAt(uv + b) + roadAt(uv - b)) / 4;
            return brightness * brightness;
        }

        // The maps define the brightness of an area, and the lamps in it are random. Bright lamps look white.
        half4 paint(Surface s) {
            float2 pixel = floor(s.uv * float2(4096, 2048));
            float chance = fract(sin(dot(pixel, float2(12.9898, 78.233))) * 43758.547); // a random number from 0 to 1
            float lamp = 0.6 + 1.6 * chance * chance * chance;

            float city = _CityStaticMap.eval(s.uv).r;
            float village = _VillageStaticMap.eval(s.uv).r;
            float3 cityColor = mix(_CitiesColor.rgb * _CitiesColor.rgb, float3(1), 0.13);
            float3 villageColor = float3(1, 0.42, 0.12);
            float3 light = cityColor * (city * city * 8 + road(s.uv)) + villageColor * village * village * 3;
            float3 skyglow = cityColor * city * 0.12;
            return half4(half3(1 - exp(-light * lamp - skyglow)), 1);
        }
        """;

    /// <summary>Draws elevations. Higher ground is lighter, and ground under water is blue.</summary>
    const string HeightMapSource = """
        uniform shader Texture;
        uniform float WaterLevel;

        half4 paint(Surface s) {
            float height = Texture.eval(s.uv).r;
            float3 sea = mix(float3(0.02, 0.07, 0.16), float3(0.12, 0.36, 0.60), height / max(0.01, WaterLevel));
            return half4(half3(height < WaterLevel ? sea : float3(height)), 1);
        }
        """;

    const string GlobeSource = """
        uniform shader Ground;
        uniform shader Lights;
        uniform shader _CloudMap;
        uniform shader _MaxTex;
        uniform float CloudLevel, OxygenLevel, _Veil, _Ambient;

        half4 paint(Surface s) {
            // The alpha channel is explained at GroundSource.
            float4 ground = Ground.eval(s.uv);
            float water = max(0, ground.a * 5 - 4);
            float glow = max(0, 1 - ground.a * 5);
            glow *= glow;
            float facesWest = ground.a > 0.5
                ? min(0.28, ground.a * 2 - 1) * smoothstep(0.67, 0.64, ground.a)
                : max(-0.28, ground.a - 0.5);
            float slope = facesWest * -1.8;
            slope *= min(1, s.facing * 5); // near the edge, a pixel covers so many slopes that none of them is visible

            float air = min(1, CloudLevel);
            float sun = dot(s.normal, toLight); // 1 where the sun is in the zenith, and less than 0 at night
            float day = smoothstep(-0.05 - 0.08 * air, 0.10 + 0.15 * air, sun);
            float sunlight = sqrt(max(0, sun * 0.95 + 0.05) * day);

            // Slopes that face the sun are brighter, especially where the sun is low.
            float towardSun = slope * s.slant.x;
            float3 color = ground.rgb
                * clamp(sunlight * (1 + towardSun * 1.2) + towardSun * (2.4 - 1.4 * sunlight) * day, 0.0, 1.5);
            float3 stars = float3(0.10, 0.14, 0.23) * (1 - day) + _Ambient; // keeps the night side from being black
            color += ground.rgb * stars * (1 - slope * 3);

            // Clouds cast shadows on the ground. Thin air only has the thickest clouds.
            float3 cloudMap = _CloudMap.eval(s.uv).rgb; // the slope of the clouds, and their thickness
            float cloudTowardSun = dot(cloudMap.rg - 0.5, s.slant);
            float minThickness = 0.7 * (1 - air) * (1 - air);
            float thickness = clamp((cloudMap.b - minThickness) / (1 - minThickness), 0, 1);
            float cloud = thickness * mix(thickness * 1.2, 1, air) * min(1, air * 8);
            float shadow = 1 - 0.5 * clamp(cloud - cloudTowardSun * 0.5 * air, 0, 1);
            color *= shadow;

            // Water reflects the sun, which has a small glint and a faint wide one around it.
            float glint = max(0, dot(s.normal, toGlint));
            glint *= glint; glint *= glint; glint *= glint; glint *= glint;
            float wideGlint = glint;
            glint *= glint; glint *= glint;
            color += float3(1, 0.84, 0.62) * ((glint * 0.5 + wideGlint * 0.12) * water * shadow * day);
            color += float3(1.25, 0.28, 0.03) * glow + float3(0.3, 0.65, 0.3) * glow * glow * glow;

            float3 sunColor = mix(float3(1.0, 0.55, 0.32), float3(1), smoothstep(-0.05, 0.3, sun)); // red at dusk
            float3 cloudColor = sunColor * (sunlight * (1.04 + cloudTowardSun * 0.7)) + stars * (0.8 + cloudTowardSun);
            color = mix(color, cloudColor, cloud);

            // Lamps on land light up at dusk. Clouds dim them, and so does the air near the edge of the globe.
            float3 lamps = sun < 0.06 ? float3(Lights.eval(s.uv).rgb) : float3(0);
            if (lamps.r > 0) {
                float coast = ground.a;
                if (isNear) { // otherwise, the steps along coasts are too small to be seen
                    float2 a = float2(0.9, 0.3) / float2(4096, 2048), b = float2(-0.3, 0.9) / float2(4096, 2048);
                    coast = (Ground.eval(s.uv + a).a + Ground.eval(s.uv - a).a
                        + Ground.eval(s.uv + b).a + Ground.eval(s.uv - b).a) / 4;
                }
                float night = smoothstep(0.06, -0.08, sun);
                float land = smoothstep(0.87, 0.6, coast);
                color += lamps * (night * land * (1 - 0.8 * cloud) * min(1, s.facing * 2));
            }

            // In dense air, a closed cloud cover hides everything below.
            float3 veil = _Veil > 0 ? float3(_MaxTex.eval(s.uv).rgb) : float3(0);
            color = mix(color, veil * sunColor * sunlight, _Veil);

            // Near the edge of the globe, the air hides the ground. Oxygen makes the air blue.
            float nearEdge = 1 - s.facing;
            float haze = sqrt(air) * (0.06 * air + 0.8 * nearEdge * nearEdge) * smoothstep(-0.2, 0.5, sun);
            float3 dustyAir = mix(float3(0.62, 0.36, 0.22), float3(0.86, 0.68, 0.50), day);
            float3 blueAir = mix(float3(0.45, 0.36, 0.62), float3(0.40, 0.66, 1.0), day);
            float3 airColor = mix(dustyAir, blueAir, clamp(OxygenLevel * 5, 0, 1));
            color = mix(color, mix(airColor, veil * float3(0.95, 0.85, 0.8), _Veil), haze);
            return half4(half3(color * lightColor), 1);
        }
        """;

    const string AtmosphereSource = """
        uniform float _GlowGrow, OxygenLevel, CloudLevel;
        uniform half4 _VeilColor;

        half4 paint(Surface s) {
            float day = smoothstep(-0.4, 0.7, dot(s.normal, toLight));
            float depth = clamp((1.16 - s.edge) / 0.16, 0, 1); // 1 at the ground, and 0 where the air ends
            float density = depth * depth * depth;
            float closedClouds = smoothstep(1.5, 2.0, CloudLevel);
            float strength = max(sqrt(clamp((_GlowGrow - 1) * 40, 0, 1)), closedClouds * 0.7);
            float glow = (density * 0.25 + density * density * density * 0.6) * day * strength;

            // Oxygen makes the air blue.
            float3 blueAir = mix(float3(0.42, 0.36, 0.85), float3(0.38, 0.68, 1.0), day);
            float3 color = mix(float3(0.80, 0.58, 0.40), blueAir, clamp(OxygenLevel * 5, 0, 1));
            color = mix(color, _VeilColor.rgb, closedClouds);
            return half4(half3(color * glow), half(glow * 0.5));
        }
        """;

    /// <summary>
    /// Adds all shaders. Globes and maps are drawn in layers: their shaders read textures that other shaders have painted in
    /// advance (see <see cref="BakedTexture"/>).
    /// </summary>
    public static void AddAll()
    {
        const string GlobeGround = "Planet.Ground", PlaceGround = "Planet.Place", Lights = "Planet.Lights";
        Shaders.Add(GlobeGround, GlobeGrainSource + GroundSource);
        Shaders.Add(PlaceGround, PlaceGrainSource + GroundSource);
        Shaders.Add(Lights, LightsSource);

        Shaders.Add("Custom/PlanetShaderNew", GlobeSource,
            new BakedTexture("Ground", GlobeGround, Width: 4096, Height: 2048),
            new BakedTexture("Lights", Lights, Width: 4096, Height: 2048));
        Shaders.Add("Planet.Awakening", GlobeSource, new BakedTexture("Ground", GlobeGround, IsCached: false));
        Shaders.Add("Brightwell/PlanetGlow", AtmosphereSource);

        const string GlobeMap = "Planet.Map", PlaceMap = "Planet.MiniMap";
        Shaders.Add(GlobeMap, MapSource, new BakedTexture("Ground", GlobeGround));
        // The textures are detailed enough to stay sharp when the player zooms in.
        Shaders.Add("Unlit/PlanetMapShader", PaintedMapSource,
            new BakedTexture("Map", GlobeMap, Width: 4096, Height: 2048),
            new BakedTexture("Lights", Lights, Detail: 2));
        Shaders.Add("Unlit/PlanetHeightShader", HeightMapSource);

        // Maps of places are square.
        Shaders.Add(PlaceMap, MapSource, new BakedTexture("Ground", PlaceGround));
        Shaders.Add("Unlit/PlanetMiniMapShader", PaintedMapSource, new BakedTexture("Map", PlaceMap, Width: 1024, Height: 1024));
    }
}
