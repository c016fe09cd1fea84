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
    const float HalfViewHeight = 0.5f;

    /// <summary>
    /// The size of the flat picture, as multiples of the stage height. It covers both the widest and the tallest screen.
    /// </summary>
    static readonly Vector2 flatSize = new(20 / 9f, 4 / 3f);

    /// <summary>The height of the stage, in units of the sprite with the flat picture.</summary>
    const int SpriteStageHeight = 800;

    const int GasWidth = 1024, StarCount = 26_000;

    /// <summary>
    /// The axis perpendicular to the Milky Way. It makes the Milky Way run from the upper left of the flat picture to below its
    /// center.
    /// </summary>
    static readonly Vector3 pole = Vector3.Normalize(new(0.52f, 0.8f, 0.2f));

    static readonly Vector3 emptySky = new(0.010f, 0.015f, 0.032f);

    // The colors of the Milky Way and of nebulae are blends of two colors each.
    static readonly Vector3 bluishBand = new(0.30f, 0.36f, 0.52f), reddishBand = new(0.62f, 0.46f, 0.34f);
    static readonly Vector3 blueNebula = new(0.16f, 0.20f, 0.42f), redNebula = new(0.34f, 0.12f, 0.24f);

    static readonly SKColor[] starColors =
        [new(255, 255, 255), new(190, 210, 255), new(214, 228, 255), new(255, 236, 210), new(255, 205, 165)];

    /// <summary>Maps of the whole sky: the brightness of the Milky Way and of nebulae, and the blend of their colors.</summary>
    sealed record GasMaps(byte[] Band, byte[] Nebula, byte[] Hue);

    static readonly Lazy<GasMaps> gasMaps = new(MakeGas);

    /// <summary>
    /// The maximum stage height for which the flat picture is painted, in pixels. On larger screens, the picture is scaled up.
    /// </summary>
    const int MaxStageHeight = 1440;

    static readonly Lock painting = new();
    static Texture? flatPicture, sphere;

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
        Assets.Add(SkyboxMaterial, () => new Engine.Material("Starfield") { Texture = sphere ??= PaintSphere(4096) });
        AddFlatPicture();
    }

    static void AddFlatPicture() => Assets.Add(BackgroundName, () =>
    {
        Texture? sky = null;
        return new Sprite(flatSize.X * SpriteStageHeight, flatSize.Y * SpriteStageHeight, canvas =>
        {
            sky ??= GetFlatPicture(); // the latest picture when the sprite is first drawn
            Draw(sky, canvas);
        });
    });

    static Texture GetFlatPicture()
    {
        lock (painting)
            return flatPicture ??= PaintFlatPicture(Screen.StageHeight);
    }

    static void Draw(Texture sky, SKCanvas canvas)
    {
        var stageHeight = SpriteStageHeight * canvas.TotalMatrix.ScaleY; // in pixels
        // Screenshots may have more pixels than the window.
        if (Painter.IsFullQuality && sky.Height < GetPictureHeight(stageHeight))
            sky = PaintFlatPicture(stageHeight);

        var isExactSize = MathF.Abs(sky.Height - flatSize.Y * stageHeight) < 1;
        var smooth = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        var area = SKRect.Create(flatSize.X * SpriteStageHeight, flatSize.Y * SpriteStageHeight);
        canvas.DrawImage(sky.Image, area, isExactSize ? SKSamplingOptions.Default : smooth);
    }

    static bool IsSharp => flatPicture?.Height == GetPictureHeight(Screen.StageHeight);

    static int GetPictureHeight(float stageHeight) => (int)(flatSize.Y * LimitStageHeight(stageHeight));
    static int LimitStageHeight(float stageHeight) => (int)Math.Min(stageHeight, MaxStageHeight);

    /// <summary>
    /// Paints the flat picture for the current size of the window. This takes a while, so it should be called on another thread,
    /// before the picture is needed.
    /// </summary>
    public static void Prepare()
    {
        lock (painting)
        {
            if (IsSharp) return;

            flatPicture = PaintFlatPicture(Screen.StageHeight);
            AddFlatPicture();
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
        var picture = new Node(BackgroundName)
        {
            Layer = layer,
            LocalPosition = new(0, 0, 50),
            LocalScale = new(0.2f),
        }.Add<StageSprite>();
        if (isDim)
            picture.Color = new(0.6f, 0.6f, 0.6f);
        Show(picture, sky => picture.Sprite = sky);
        return picture;
    }

    /// <summary>Adds the flat picture behind everything else on a canvas, for screens without a camera.</summary>
    public static void Fill(Node canvas)
    {
        var view = Node.View("Background", canvas).Add<Image>();
        view.Node.Box.SizeDelta = flatSize * (Screen.StageHeight / Screen.Width * canvas.Box.Width);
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
        view.StartCoroutine(RepaintAfterResize());

        IEnumerator RepaintAfterResize()
        {
            while (true)
            {
                yield return Wait.Until(static () => flatPicture != null && !IsSharp);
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
        sphere = null;
        AddAll();
    }

    static Texture PaintFlatPicture(float stageHeight)
    {
        var limitedHeight = LimitStageHeight(stageHeight);
        var width = (int)(flatSize.X * limitedHeight);
        var height = GetPictureHeight(limitedHeight);
        var pixelSize = HalfViewHeight * 2 / limitedHeight; // at a distance of 1
        return Paint(width, height, starSize: limitedHeight / 1080f, GetDirection, FindPixel);

        Vector3 GetDirection(float x, float y)
        {
            var right = (x - width / 2f) * pixelSize;
            var up = (height / 2f - y) * pixelSize;
            return Vector3.Normalize(new(right, up, 1));
        }

        StarPixel? FindPixel(Vector3 direction)
        {
            var isInView = direction.Z > 0.1f;
            if (!isInView) return null;

            var x = width / 2f + direction.X / direction.Z / pixelSize;
            var y = height / 2f - direction.Y / direction.Z / pixelSize;
            return new(new(x, y), Stretch: 1);
        }
    }

    static Texture PaintSphere(int width)
    {
        var height = width / 2;
        return Paint(width, height, starSize: width / 5600f, GetDirection, FindPixel);

        Vector3 GetDirection(float x, float y)
        {
            var latitude = (0.5f - y / height) * MathF.PI;
            var longitude = (x / width - 0.5f) * MathF.Tau;
            var (up, horizontal) = MathF.SinCos(latitude);
            var (sin, cos) = MathF.SinCos(longitude);
            return new(cos * horizontal, up, sin * horizontal);
        }

        StarPixel? FindPixel(Vector3 direction)
        {
            var longitude = MathF.Atan2(direction.Z, direction.X);
            var latitude = MathF.Asin(direction.Y);
            var x = (0.5f + longitude / MathF.Tau) * width;
            var y = (0.5f - latitude / MathF.PI) * height;

            // The picture is stretched more and more toward the poles.
            var circumference = MathF.Max(0.05f, MathF.Sqrt(1 - direction.Y * direction.Y));
            return new(new(x, y), Stretch: 1 / circumference);
        }
    }

    /// <summary>The pixel at which a star is seen.</summary>
    /// <param name="Stretch">How much the star is stretched horizontally there.</param>
    readonly record struct StarPixel(SKPoint Position, float Stretch);

    /// <param name="getDirection">Returns the direction in which a pixel is seen.</param>
    /// <param name="findPixel">Returns the pixel at which a star is seen, or null if the star isn't in the picture.</param>
    static Texture Paint(int width, int height, float starSize, Func<float, float, Vector3> getDirection,
        Func<Vector3, StarPixel?> findPixel)
    {
        var gas = PaintGas(width, height, getDirection);
        return Texture.Draw(width, height, canvas =>
        {
            canvas.DrawImage(gas.Image, 0, 0, SKSamplingOptions.Default);
            PaintStars(canvas, findPixel, starSize);
        });
    }

    static Texture PaintGas(int width, int height, Func<float, float, Vector3> getDirection)
    {
        // Gas has no fine details, so it is calculated for only every fourth pixel in each direction.
        const int Step = 4;
        var columns = (width - 1) / Step + 2;
        var rows = (height - 1) / Step + 2;
        var samples = new Vector3[columns * rows];
        var maps = gasMaps.Value;
        Parallel.For(0, rows, row =>
        {
            for (var column = 0; column < columns; column++)
                samples[row * columns + column] = GetGasColor(maps, getDirection(column * Step, row * Step));
        });

        var picture = new Texture(width, height);
        picture.FillRows((rowFromBottom, pixels) =>
        {
            var y = height - 1 - rowFromBottom;
            var firstSample = y / Step * columns;
            var down = y % Step / (float)Step;
            for (var x = 0; x < width; x++)
            {
                var sample = firstSample + x / Step;
                var right = x % Step / (float)Step;
                var upper = Vector3.Lerp(samples[sample], samples[sample + 1], right);
                var lower = Vector3.Lerp(samples[sample + columns], samples[sample + columns + 1], right);
                var color = Vector3.Lerp(upper, lower, down);
                // The gas is so dark that steps in its brightness would be visible. Random grain hides them.
                color = color * 255 + new Vector3(GetGrain(x, y));
                pixels[x] = new((byte)color.X, (byte)color.Y, (byte)color.Z);
            }
        });
        return picture;
    }

    static Vector3 GetGasColor(GasMaps maps, Vector3 direction)
    {
        // The longitude and latitude as fractions of the maps' size, and the position in pixels.
        var longitude = MathF.Atan2(direction.Z, direction.X) / MathF.Tau + 0.5f;
        var latitude = MathF.Asin(Math.Clamp(direction.Y, -1, 1)) / MathF.PI + 0.5f;
        var x = longitude * GasWidth - 0.5f;
        var y = latitude * GasWidth / 2 - 0.5f;

        var band = Read(maps.Band, x, y);
        var nebula = Read(maps.Nebula, x, y);
        var hue = Read(maps.Hue, x, y);
        var bandColor = Vector3.Lerp(bluishBand, reddishBand, Math.Clamp(hue * hue * 1.3f, 0, 1));
        var nebulaColor = Vector3.Lerp(blueNebula, redNebula, Math.Clamp(hue * 2 - 0.7f, 0, 1));
        return emptySky + bandColor * (band * 0.56f) + nebulaColor * (nebula * nebula * 0.42f);
    }

    /// <summary>Returns the value of a gas map at a position between its pixels, from 0 to 1.</summary>
    static float Read(byte[] map, float x, float y)
    {
        var left = (int)MathF.Floor(x);
        var bottom = (int)MathF.Floor(y);
        return float.Lerp(ReadRow(bottom), ReadRow(bottom + 1), y - bottom) / 255;

        float ReadRow(int row) => float.Lerp(GetPixel(left, row), GetPixel(left + 1, row), x - left);

        float GetPixel(int column, int row)
        {
            row = Math.Clamp(row, 0, GasWidth / 2 - 1);
            column &= GasWidth - 1; // the left and right edges of the map meet
            return map[row * GasWidth + column];
        }
    }

    /// <summary>Returns a random number from 0 to 1, which is always the same for a pixel.</summary>
    static float GetGrain(int x, int y)
    {
        var hash = (uint)(x * 374761393 + y * 668265263);
        hash = (hash ^ (hash >> 13)) * 1274126177;
        return (hash >> 8) / (float)(1 << 24);
    }

    static void PaintStars(SKCanvas canvas, Func<Vector3, StarPixel?> findPixel, float size)
    {
        var random = new Random(5);
        using var paint = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.Plus };
        for (var i = 0; i < StarCount; i++)
        {
            var direction = Vector3.Normalize(new(NextCoordinate(), NextCoordinate(), NextCoordinate()));
            // A third of the stars are concentrated in the Milky Way.
            if (i % 3 == 0)
                direction = Vector3.Normalize(direction - pole * Vector3.Dot(direction, pole) * 0.85f);
            var brightness = MathF.Pow(random.NextSingle(), 16); // most stars are faint
            var color = starColors[random.Next(starColors.Length)];
            if (findPixel(direction) is not { } pixel) continue;

            canvas.Save();
            canvas.Translate(pixel.Position);
            canvas.Scale(size * pixel.Stretch, size);
            PaintStar(canvas, paint, color, brightness);
            canvas.Restore();
        }

        // Adding several random numbers makes all directions equally likely. With only one for each axis, more stars would be
        // toward the corners of a cube.
        float NextCoordinate() => random.NextSingle() + random.NextSingle() + random.NextSingle() + random.NextSingle() - 2;
    }

    static void PaintStar(SKCanvas canvas, SKPaint paint, SKColor color, float brightness)
    {
        var radius = 0.62f + brightness * 1.3f;
        var opacity = 46 + 209 * MathF.Sqrt(brightness);
        paint.Color = color.WithAlpha((byte)opacity);
        canvas.DrawCircle(0, 0, radius, paint);

        var hasGlow = brightness > 0.5f;
        if (!hasGlow) return;

        var glowRadius = 15 * brightness;
        SKColor[] glowColors = [color.WithAlpha(100), color.WithAlpha(18), color.WithAlpha(0)];
        using var glow = SKShader.CreateRadialGradient(default, glowRadius, glowColors, [0, 0.3f, 1], SKShaderTileMode.Clamp);
        paint.Shader = glow;
        canvas.DrawCircle(0, 0, glowRadius, paint);
        paint.Shader = null;
    }

    static GasMaps MakeGas()
    {
        var noise = new SphereNoise(11);
        return new(
            Band: SphereNoise.Map(GasWidth, GetMilkyWay),
            Nebula: SphereNoise.Map(GasWidth, GetNebula),
            Hue: SphereNoise.Map(GasWidth, GetHue));

        // The functions use different parts of the same noise, so that their patterns are independent of each other. The other
        // numbers have no physical meaning. They only make the sky look right.

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        Lanes GetMilkyWay(Points p)
        {
            // The distance from the plane of the Milky Way, with irregular edges.
            var distance = p.X * pole.X + p.Y * pole.Y + p.Z * pole.Z + noise.Fractal(p * 2.2f, 4) * 0.09f;
            var distanceSquared = distance * distance;

            var nearPlane = Lanes.One / (1 + distanceSquared * 26);
            var clusters = noise.Fractal(p * 3.1f + new Vector3(7), 7, roughness: 0.6f) * 0.5f + 0.62f;
            var stars = nearPlane * nearPlane * clusters;

            // Dark dust lies along the middle of the Milky Way, in front of its stars.
            var inMiddle = Lanes.One / (1 + distanceSquared * 190);
            var dust = noise.Ridges(p * 2.7f + new Vector3(3, 1, 9), 7) * 1.5f - 0.42f;
            var shade = Vector.Min(new Lanes(0.92f), Vector.Max(Lanes.Zero, dust) * inMiddle * 1.5f);
            return stars * (1 - shade);
        }

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        Lanes GetNebula(Points p) => noise.Fractal(p * 1.7f + new Vector3(21, 4, 13), 8, roughness: 0.58f) * 0.62f + 0.30f;

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        Lanes GetHue(Points p) => noise.Fractal(p * 1.3f + new Vector3(2, 31, 5), 4) * 0.6f + 0.5f;
    }
}
