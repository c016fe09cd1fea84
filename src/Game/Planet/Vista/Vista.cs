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
            float2 up = float2(s.uv.x, (s.uv.y - Horizon) / (1 - Horizon));
            half4 land = Land.eval(s.uv);
            half4 clouds = Clouds.eval(up + float2(Clock * 0.0012, 0));
            return half4(land.rgb + (Sky.eval(up).rgb * (1 - clouds.a) + clouds.rgb) * (1 - land.a), 1);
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
            float tide = Tides.eval(s.uv).r;
            // With correct perspective, distant waves would be smaller than pixels. So they are drawn larger, and fade out.
            float down = max(0.0015, Horizon - s.uv.y);
            float2 place = float2(s.uv.x - 0.5, 2) / sqrt(down + 0.08);
            float3 a = Waves.eval(place + float2(Clock * 0.010, Clock * 0.045)).rgb;
            float3 b = Waves.eval(place * 2.3 + float2(-Clock * 0.017, Clock * 0.062)).rgb;
            float near = smoothstep(-0.01, 0.08, down);
            float2 slope = (a.rg + b.rg * 0.7 - 0.85) * near;
            float crest = mix(0.5, a.b * 0.6 + b.b * 0.4, near);
            float3 land = Land.eval(s.uv + slope * float2(0.006, 0.010) * Swell * tide * (1 - Heat * 0.8)).rgb;
            if (Heat > 0) return half4(half3(land * mix(1, 0.72 + 0.6 * crest, tide)), 1);

            float aside = (s.uv.x - Sun) * (16 - 14 * down);
            float3 light = Sunlight.rgb * (exp(-aside * aside) * smoothstep(0.60, 0.82, crest) * (0.35 + 0.65 * near));
            light += smoothstep(0.78, 0.92, crest) * near * max(0, Swell - 1) * 0.5;
            return half4(half3(land * (1 + slope.y * 0.7 * Swell * tide) + light * tide), 1);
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

        var area = VistaPainter.Size * Screen.StageHeight;
        canvas.Translate(MathF.Round((Screen.Width - area.X) / 2), MathF.Round((Screen.Height - area.Y) / 2));
        // A shader takes time for every pixel in its area, even for those that it doesn't change. Therefore, each shader only
        // draws the rows that need it.
        var horizon = MathF.Ceiling(area.Y * (1 - picture.Horizon)) + 3;
        var shore = MathF.Ceiling(area.Y * (1 - picture.Shore));
        Paint(above, 0, horizon);
        Paint(flowing, horizon, MathF.Max(horizon, shore));
        Paint(still, MathF.Max(horizon, shore), area.Y);

        void Paint(Engine.Material part, float top, float bottom)
        {
            if (bottom <= top) return;

            part.Set("Clock", (float)(Time.SinceStart % 100_000));
            paint.Shader = part.ToShader(area);
            if (paint.Shader != null)
                canvas.DrawRect(0, top, area.X, bottom - top, paint);
            paint.Shader = null;
        }
    }

    /// <summary>
    /// Returns a tile of water. Red and green are its slope, and blue is its height. Each wave fits into the tile a whole number
    /// of times, so that the tile can be repeated.
    /// </summary>
    static Texture MakeWaves()
    {
        const int Side = 256, Count = 26;
        var random = new Random(3);
        var waves = new (int X, int Y, float Phase, float Height)[Count];
        for (var i = 0; i < Count; i++)
        {
            var frequency = 2 + i / 3;
            var angle = (random.NextSingle() - 0.5f) * 2.2f;
            var x = (int)MathF.Round(MathF.Sin(angle) * frequency);
            var y = (int)MathF.Round(MathF.Cos(angle) * frequency);
            waves[i] = (x, y, random.NextSingle(), 1f / frequency);
        }

        var texture = new Texture(Side, Side);
        texture.FillRows((row, pixels) =>
        {
            for (var column = 0; column < Side; column++)
            {
                var slopeX = 0f;
                var slopeY = 0f;
                var height = 0f;
                foreach (var wave in waves)
                {
                    var phase = (wave.X * column + wave.Y * row) / (float)Side + wave.Phase;
                    var (sin, cos) = MathF.SinCos(phase * MathF.Tau);
                    slopeX += cos * wave.X * wave.Height;
                    slopeY += cos * wave.Y * wave.Height;
                    height += sin * wave.Height;
                }
                pixels[column] = new(ToByte(slopeX * 0.09f), ToByte(slopeY * 0.09f), ToByte(height * 0.30f));
            }
        });
        return texture;

        // 0 becomes the middle of the range.
        static byte ToByte(float value) => (byte)(Math.Clamp(0.5f + value, 0, 1) * 255);
    }
}
