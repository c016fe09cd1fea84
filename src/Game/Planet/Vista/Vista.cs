using System.Numerics;
using SkiaSharp;

namespace Verdanova.Game;

/// <summary>
/// Draws a landscape behind everything else on the stage. Clouds drift, and water and lava move, but the rest stands still.
/// </summary>
sealed class Vista : Prop
{
    /// <summary>Draws the part above the horizon: mountains in front of clouds, and clouds in front of the sky.</summary>
    const string Above = """
        uniform shader Land;
        uniform shader Sky;
        uniform shader Clouds;
        uniform float Clock, Horizon;

        half4 paint(Surface s) {
            // The pictures of the sky and the clouds begin at the horizon.
            float2 skyPoint = float2(s.uv.x, (s.uv.y - Horizon) / (1 - Horizon));
            half4 clouds = Clouds.eval(skyPoint + float2(Clock * 0.0012, 0));
            half3 cloudySky = Sky.eval(skyPoint).rgb * (1 - clouds.a) + clouds.rgb;
            half4 land = Land.eval(s.uv);
            return half4(land.rgb + cloudySky * (1 - land.a), 1);
        }
        """;

    /// <summary>Draws the part from the horizon down to the lowest water. Waves distort the reflections in the water.</summary>
    const string Flowing = """
        uniform shader Land;
        uniform shader Tides;
        uniform shader Waves;
        uniform float Clock, Horizon, Sun, Swell, Heat;
        uniform half4 Sunlight;

        half4 paint(Surface s) {
            float tide = Tides.eval(s.uv).r; // 0 on land, where nothing moves
            float belowHorizon = max(0.0015, Horizon - s.uv.y);
            float nearness = smoothstep(-0.01, 0.08, belowHorizon);

            // With correct perspective, distant waves would be smaller than pixels. So they are drawn larger, and fade out.
            float2 position = float2(s.uv.x - 0.5, 2) / sqrt(belowHorizon + 0.08);
            float3 largeWaves = Waves.eval(position + float2(Clock * 0.010, Clock * 0.045)).rgb;
            float3 smallWaves = Waves.eval(position * 2.3 + float2(-Clock * 0.017, Clock * 0.062)).rgb;
            float2 slope = (largeWaves.rg + smallWaves.rg * 0.7 - 0.85) * nearness;
            float height = mix(0.5, largeWaves.b * 0.6 + smallWaves.b * 0.4, nearness);

            float2 distortion = slope * float2(0.006, 0.010) * Swell * tide * (1 - Heat * 0.8);
            float3 color = Land.eval(s.uv + distortion).rgb;
            bool isLava = Heat > 0;
            if (isLava) return half4(half3(color * mix(1, 0.72 + 0.6 * height, tide)), 1);

            // The sun glitters on the crests below it. In a storm, all crests have foam.
            float besideSun = (s.uv.x - Sun) * (16 - 14 * belowHorizon);
            float glitter = exp(-besideSun * besideSun) * smoothstep(0.60, 0.82, height) * (0.35 + 0.65 * nearness);
            float foam = smoothstep(0.78, 0.92, height) * nearness * max(0, Swell - 1) * 0.5;
            float3 light = Sunlight.rgb * glitter + foam;
            return half4(half3(color * (1 + slope.y * 0.7 * Swell * tide) + light * tide), 1);
        }
        """;

    const string Still = """
        uniform shader Land;

        half4 paint(Surface s) { return Land.eval(s.uv); }
        """;

    static readonly SKPaint paint = new() { BlendMode = SKBlendMode.Src };

    static readonly Lazy<Texture> waves = new(MakeWaves);

    readonly Engine.Material above = new("Vista.Above"), flowing = new("Vista.Flowing"), still = new("Vista.Still");

    VistaPicture? picture;

    public static void AddAll()
    {
        Shaders.Add("Vista.Above", Above);
        Shaders.Add("Vista.Flowing", Flowing);
        Shaders.Add("Vista.Still", Still);
    }

    public void Show(VistaPicture picture)
    {
        this.picture = picture;
        var scenery = picture.Scenery;
        foreach (var part in new[] { above, flowing, still })
        {
            part.Set("Land", picture.Land);
            part.Set("Horizon", picture.Horizon);
        }

        above.Set("Sky", picture.Sky);
        above.Set("Clouds", picture.Clouds);

        flowing.Set("Tides", picture.Tides);
        flowing.Set("Waves", waves.Value);
        flowing.SetScale("Waves", new(2));
        flowing.Set("Sun", picture.Sun);
        flowing.Set("Swell", scenery.Swell);
        flowing.Set("Heat", scenery.Lava);
        flowing.Set("Sunlight",
            new Color(scenery.Sunlight.X, scenery.Sunlight.Y, scenery.Sunlight.Z) * new Color(0.28f, 0.28f, 0.28f));
    }

    protected override void OnDestroy()
    {
        foreach (var part in new[] { above, flowing, still })
            part.ReleaseResources();
    }

    /// <summary>Returns the maximum distance, so that everything else is drawn in front.</summary>
    public override float DistanceFrom(Camera camera) => float.MaxValue;

    public override void Paint(SKCanvas canvas, Camera camera)
    {
        if (picture == null) return;

        // The picture may be larger than the screen.
        var size = VistaPainter.Size * Screen.StageHeight;
        canvas.Translate(MathF.Round((Screen.Width - size.X) / 2), MathF.Round((Screen.Height - size.Y) / 2));

        // A shader takes time for every pixel in its area, even for those that it doesn't change. Therefore, each shader only
        // draws the rows that need it.
        var horizon = MathF.Ceiling(size.Y * (1 - picture.Horizon)) + 3;
        var shore = MathF.Max(horizon, MathF.Ceiling(size.Y * (1 - picture.Shore)));
        PaintRows(canvas, above, size, top: 0, bottom: horizon);
        PaintRows(canvas, flowing, size, top: horizon, bottom: shore);
        PaintRows(canvas, still, size, top: shore, bottom: size.Y);
    }

    static void PaintRows(SKCanvas canvas, Engine.Material part, Vector2 pictureSize, float top, float bottom)
    {
        if (bottom <= top) return;

        part.Set("Clock", (float)(Time.SinceStart % 100_000));
        paint.Shader = part.ToShader(pictureSize);
        if (paint.Shader != null)
            canvas.DrawRect(0, top, pictureSize.X, bottom - top, paint);
        paint.Shader = null;
    }

    /// <summary>
    /// Returns a tile of water, which can be repeated. Red and green are the slope of the water, and blue is its height.
    /// </summary>
    static Texture MakeWaves()
    {
        const int Side = 256;
        var waves = CreateWaves();
        var texture = new Texture(Side, Side);
        texture.FillRows((row, pixels) =>
        {
            for (var column = 0; column < Side; column++)
                pixels[column] = GetWaterColor(waves, column / (float)Side, row / (float)Side);
        });
        return texture;
    }

    /// <summary>A wave that fits into the tile of water a whole number of times.</summary>
    /// <param name="X">The number of times in the horizontal direction.</param>
    /// <param name="Y">The number of times in the vertical direction.</param>
    readonly record struct Wave(int X, int Y, float Phase, float Height);

    /// <summary>Returns random waves from long and high ones to short and low ones, all in roughly the same direction.</summary>
    static Wave[] CreateWaves()
    {
        var random = new Random(3);
        var waves = new Wave[26];
        for (var i = 0; i < waves.Length; i++)
        {
            var frequency = 2 + i / 3;
            var angle = (random.NextSingle() - 0.5f) * 2.2f;
            var x = (int)MathF.Round(MathF.Sin(angle) * frequency);
            var y = (int)MathF.Round(MathF.Cos(angle) * frequency);
            waves[i] = new(x, y, Phase: random.NextSingle(), Height: 1f / frequency);
        }
        return waves;
    }

    /// <summary>Returns the color of the tile of water at a position, whose coordinates are from 0 to 1.</summary>
    static SKColor GetWaterColor(Wave[] waves, float x, float y)
    {
        var slopeX = 0f;
        var slopeY = 0f;
        var height = 0f;
        foreach (var wave in waves)
        {
            var phase = wave.X * x + wave.Y * y + wave.Phase;
            var (sin, cos) = MathF.SinCos(phase * MathF.Tau);
            slopeX += cos * wave.X * wave.Height;
            slopeY += cos * wave.Y * wave.Height;
            height += sin * wave.Height;
        }
        return new(ToByte(slopeX * 0.09f), ToByte(slopeY * 0.09f), ToByte(height * 0.30f));

        // 0 becomes the middle of the range.
        static byte ToByte(float value) => (byte)(Math.Clamp(0.5f + value, 0, 1) * 255);
    }
}
