using System.Collections;
using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;
using Points = Verdanova.Engine.SphereNoise.Points;

namespace Verdanova.Game;

/// <summary>
/// The sky of all worlds: the Milky Way with its dark clouds, and thousands of stars. It is painted in two versions: a sphere all
/// around, and a flat picture of what is straight ahead. Both look the same in that direction.
/// </summary>
static class Starfield
{
    /// <summary>
    /// Half the height of the stage at a distance of 1 from the viewer. Cameras without perspective show the sphere with the same
    /// field of view.
    /// </summary>
    const float Reach = 0.5f;

    /// <summary>
    /// The size of the flat picture, as multiples of the stage height. It covers both the widest and the tallest screen.
    /// </summary>
    static readonly Vector2 flat = new(20 / 9f, 4 / 3f);

    /// <summary>The height of the stage, in units of the sprite with the flat picture.</summary>
    const int Stage = 800;

    const int GasWidth = 1024, Count = 26_000;

    /// <summary>
    /// The axis perpendicular to the Milky Way. It makes the Milky Way run from the upper left of the flat picture to below its
    /// center.
    /// </summary>
    static readonly Vector3 pole = Vector3.Normalize(new(0.52f, 0.8f, 0.2f));

    // The colors of the Milky Way, of nebulae, and of the empty sky. The first two are blends of two colors each.
    static readonly Vector3 haze = new(0.30f, 0.36f, 0.52f), core = new(0.62f, 0.46f, 0.34f);
    static readonly Vector3 glow = new(0.16f, 0.20f, 0.42f), ember = new(0.34f, 0.12f, 0.24f), night = new(0.010f, 0.015f, 0.032f);

    static readonly SKColor[] tints = [new(255, 255, 255), new(190, 210, 255), new(214, 228, 255), new(255, 236, 210), new(255, 205, 165)];

    static readonly Lazy<(byte[] Band, byte[] Nebula, byte[] Hue)> gas = new(MakeGas);

    /// <summary>
    /// The maximum stage height for which the flat picture is painted, in pixels. On larger screens, the picture is scaled up.
    /// </summary>
    const int Finest = 1440;

    static readonly Lock painting = new();
    static Texture? ahead, around;

    /// <summary>Draws the sphere as the sky of a camera.</summary>
    const string Shader = """
        uniform shader Texture;

        half4 paint(Surface s) { return Texture.eval(s.uv); }
        """;

    /// <summary>The name of the flat picture's sprite, and of the node that shows it.</summary>
    const string BackgroundName = "Background Image";

    /// <summary>The name of the material that shows the sphere as the sky of a camera.</summary>
    public const string SkyboxMaterial = "Skybox/Starfield Tycho/Starfield Tycho";

    public static void AddAll()
    {
        Shaders.Add("Starfield", Shader);
        Assets.Add(SkyboxMaterial, () => new Engine.Material("Starfield") { Texture = around ??= PaintAround(4096) });
        AddAhead();
    }

    static void AddAhead() => Assets.Add(BackgroundName, () =>
    {
        Texture? sky = null; // set to the latest picture when the sprite is first drawn
        return new Sprite(flat.X * Stage, flat.Y * Stage, canvas => Draw(sky ??= Newest(), canvas));
    });

    static Texture Newest()
    {
        lock (painting)
            return ahead ??= PaintAhead(Screen.StageHeight);
    }

    static void Draw(Texture sky, SKCanvas canvas)
    {
        var stage = Stage * canvas.TotalMatrix.ScaleY;
        // Screenshots may have more pixels than the window.
        if (Painter.IsFullQuality && sky.Height < HeightFor(stage))
            sky = PaintAhead(stage);
        var isExact = MathF.Abs(sky.Height - flat.Y * stage) < 1;
        canvas.DrawImage(sky.Image, SKRect.Create(flat.X * Stage, flat.Y * Stage),
            isExact ? SKSamplingOptions.Default : new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }

    static bool IsSharp => ahead?.Height == HeightFor(Screen.StageHeight);

    static int HeightFor(float stage) => (int)(flat.Y * Painted(stage));
    static int Painted(float stage) => (int)Math.Min(stage, Finest);

    /// <summary>
    /// Paints the flat picture for the current size of the window. This takes a while, so it should be called on another thread,
    /// before the picture is needed.
    /// </summary>
    public static void Prepare()
    {
        lock (painting)
        {
            if (IsSharp) return;
            ahead = PaintAhead(Screen.StageHeight);
            AddAhead();
        }
    }

    /// <summary>
    /// Adds the flat picture to the scene, far behind everything else. It fills the view of a camera with a size of 0.8.
    /// </summary>
    /// <param name="isDim">
    /// Whether to dim the stars. Use this on screens with a lot of text, where a bright star between letters looks like a dot.
    /// </param>
    public static StageSprite AddBackground(string layer = "Default", bool isDim = false)
    {
        var picture = new Node(BackgroundName) { Layer = layer, LocalPosition = new(0, 0, 50), LocalScale = new(0.2f) }.Add<StageSprite>();
        if (isDim)
            picture.Color = new(0.6f, 0.6f, 0.6f);
        Show(picture, sky => picture.Sprite = sky);
        return picture;
    }

    /// <summary>Adds the flat picture behind everything else on a canvas, for screens without a camera.</summary>
    public static void Fill(Node canvas)
    {
        var view = Node.View("Background", canvas).Add<Image>();
        view.Node.Box.SizeDelta = flat * (Screen.StageHeight / Screen.Width * canvas.Box.Width);
        view.Node.MoveToBack();
        Show(view, sky => view.Sprite = sky);
    }

    /// <summary>
    /// Shows the flat picture, and replaces it when the size of the window has changed. Until the new one is painted, the old one
    /// is scaled.
    /// </summary>
    static void Show(Component view, Action<Sprite?> show)
    {
        show(Assets.Get<Sprite>(BackgroundName));
        view.StartCoroutine(Renew());

        IEnumerator Renew()
        {
            while (true)
            {
                yield return Wait.Until(static () => ahead != null && !IsSharp);
                yield return Wait.Seconds(0.5f); // the player may still be resizing the window
                yield return BackgroundTasks.Run(Prepare);
                show(Assets.Get<Sprite>(BackgroundName));
            }
        }
    }

    /// <summary>
    /// Releases the sphere, which takes a lot of memory and is seldom shown. It is painted again when it is next needed.
    /// </summary>
    public static void ReleaseSkybox()
    {
        around = null;
        AddAll();
    }

    static Texture PaintAhead(float wanted)
    {
        var stage = Painted(wanted);
        var width = (int)(flat.X * stage);
        var height = HeightFor(stage);
        var pixel = Reach * 2 / stage;
        return Paint(width, height, stage / 1080f,
            (x, y) => Vector3.Normalize(new((x - width / 2f) * pixel, (height / 2f - y) * pixel, 1)),
            direction => direction.Z <= 0.1f ? null : (new(width / 2f + direction.X / direction.Z / pixel, height / 2f - direction.Y / direction.Z / pixel), 1));
    }

    static Texture PaintAround(int width)
    {
        var height = width / 2;
        return Paint(width, height, width / 5600f,
            (x, y) =>
            {
                var (up, around) = MathF.SinCos((0.5f - y / height) * MathF.PI);
                var (sin, cos) = MathF.SinCos((x / width - 0.5f) * MathF.Tau);
                return new(cos * around, up, sin * around);
            },
            direction => (new((0.5f + MathF.Atan2(direction.Z, direction.X) / MathF.Tau) * width, (0.5f - MathF.Asin(direction.Y) / MathF.PI) * height),
                1 / MathF.Max(0.05f, MathF.Sqrt(1 - direction.Y * direction.Y))));
    }

    /// <param name="size">The scale of the stars.</param>
    /// <param name="wayTo">Returns the direction in which a pixel is seen.</param>
    /// <param name="placeOf">
    /// Returns the pixel at which a star is seen, and how much it is stretched horizontally there. Null if it isn't in the
    /// picture.
    /// </param>
    static Texture Paint(int width, int height, float size, Func<float, float, Vector3> wayTo, Func<Vector3, (SKPoint, float)?> placeOf)
    {
        // Gas has no fine details, so it is calculated for only every fourth pixel in each direction.
        const int Step = 4;
        var columns = (width - 1) / Step + 2;
        var soft = new Vector3[columns * ((height - 1) / Step + 2)];
        var maps = gas.Value;
        Parallel.For(0, soft.Length / columns, row =>
        {
            for (var column = 0; column < columns; column++)
                soft[row * columns + column] = GasAt(maps, wayTo(column * Step, row * Step));
        });
        var clouds = new Texture(width, height);
        clouds.FillRows((row, pixels) =>
        {
            var y = height - 1 - row;
            var above = y / Step * columns;
            var down = y % Step / (float)Step;
            for (var x = 0; x < width; x++)
            {
                var corner = above + x / Step;
                var right = x % Step / (float)Step;
                var upper = Between(corner, right);
                var lower = Between(corner + columns, right);
                var color = Vector3.Lerp(upper, lower, down);
                // The gas is so dark that steps in its brightness would be visible. Random grain hides them.
                color = color * 255 + new Vector3(Grain(x, y));
                pixels[x] = new((byte)color.X, (byte)color.Y, (byte)color.Z);
            }
        });
        return Texture.Draw(width, height, canvas =>
        {
            canvas.DrawImage(clouds.Image, 0, 0, SKSamplingOptions.Default);
            PaintStars(canvas, placeOf, size);
        });

        Vector3 Between(int corner, float right) => Vector3.Lerp(soft[corner], soft[corner + 1], right);
    }

    static Vector3 GasAt((byte[] Band, byte[] Nebula, byte[] Hue) maps, Vector3 direction)
    {
        var x = (MathF.Atan2(direction.Z, direction.X) / MathF.Tau + 0.5f) * GasWidth - 0.5f;
        var y = (MathF.Asin(Math.Clamp(direction.Y, -1, 1)) / MathF.PI + 0.5f) * GasWidth / 2 - 0.5f;
        var band = Read(maps.Band);
        var nebula = Read(maps.Nebula);
        var hue = Read(maps.Hue);
        return night + Vector3.Lerp(haze, core, Math.Clamp(hue * hue * 1.3f, 0, 1)) * (band * 0.56f)
            + Vector3.Lerp(glow, ember, Math.Clamp(hue * 2 - 0.7f, 0, 1)) * (nebula * nebula * 0.42f);

        float Read(byte[] map)
        {
            var left = (int)MathF.Floor(x);
            var bottom = (int)MathF.Floor(y);
            return float.Lerp(Row(bottom), Row(bottom + 1), y - bottom) / 255;

            float Row(int row) => float.Lerp(At(left, row), At(left + 1, row), x - left);

            float At(int column, int row) => map[Math.Clamp(row, 0, GasWidth / 2 - 1) * GasWidth + (column & GasWidth - 1)];
        }
    }

    /// <summary>Returns a random number from 0 to 1, which is always the same for a pixel.</summary>
    static float Grain(int x, int y)
    {
        var hash = (uint)(x * 374761393 + y * 668265263);
        hash = (hash ^ (hash >> 13)) * 1274126177;
        return (hash >> 8) / (float)(1 << 24);
    }

    static void PaintStars(SKCanvas canvas, Func<Vector3, (SKPoint, float)?> placeOf, float size)
    {
        var random = new Random(5);
        using var paint = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.Plus };
        for (var i = 0; i < Count; i++)
        {
            var direction = Vector3.Normalize(new(Next(), Next(), Next()));
            // A third of the stars are concentrated in the Milky Way.
            if (i % 3 == 0)
                direction = Vector3.Normalize(direction - pole * Vector3.Dot(direction, pole) * 0.85f);
            var light = MathF.Pow(random.NextSingle(), 16);
            var tint = tints[random.Next(tints.Length)];
            if (placeOf(direction) is not var (position, width)) continue;
            canvas.Save();
            canvas.Translate(position);
            canvas.Scale(size * width, size);
            paint.Color = tint.WithAlpha((byte)(46 + 209 * MathF.Sqrt(light)));
            canvas.DrawCircle(0, 0, 0.62f + light * 1.3f, paint);
            if (light > 0.5f)
            {
                using var shine = SKShader.CreateRadialGradient(
                    default, 15 * light, [tint.WithAlpha(100), tint.WithAlpha(18), tint.WithAlpha(0)], [0, 0.3f, 1], SKShaderTileMode.Clamp);
                paint.Shader = shine;
                canvas.DrawCircle(0, 0, 15 * light, paint);
                paint.Shader = null;
            }
            canvas.Restore();
        }

        // Adding several random numbers makes all directions equally likely. With only one for each axis, more stars would be
        // toward the corners of a cube.
        float Next() => random.NextSingle() + random.NextSingle() + random.NextSingle() + random.NextSingle() - 2;
    }

    static (byte[], byte[], byte[]) MakeGas()
    {
        var noise = new SphereNoise(11);
        return (SphereNoise.Map(GasWidth, Band), SphereNoise.Map(GasWidth, Nebula), SphereNoise.Map(GasWidth, Hue));

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        Vector<float> Band(Points p)
        {
            var distance = p.X * pole.X + p.Y * pole.Y + p.Z * pole.Z + noise.Fractal(p * 2.2f, 4) * 0.09f;
            var wide = Vector<float>.One / (Vector<float>.One + distance * distance * 26);
            var stars = wide * wide * (noise.Fractal(p * 3.1f + new Vector3(7), 7, 0.6f) * 0.5f + new Vector<float>(0.62f));
            // Dark dust lies along the middle of the Milky Way, in front of its stars.
            var dust = noise.Ridges(p * 2.7f + new Vector3(3, 1, 9), 7) * 1.5f - new Vector<float>(0.42f);
            var lane = Vector<float>.One / (Vector<float>.One + distance * distance * 190);
            return stars * (Vector<float>.One - Vector.Min(new Vector<float>(0.92f), Vector.Max(Vector<float>.Zero, dust) * lane * 1.5f));
        }

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        Vector<float> Nebula(Points p) => noise.Fractal(p * 1.7f + new Vector3(21, 4, 13), 8, 0.58f) * 0.62f + new Vector<float>(0.30f);

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        Vector<float> Hue(Points p) => noise.Fractal(p * 1.3f + new Vector3(2, 31, 5), 4) * 0.6f + new Vector<float>(0.5f);
    }
}
