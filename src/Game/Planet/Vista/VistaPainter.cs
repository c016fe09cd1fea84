using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;
using static Verdanova.Game.WideMath;

namespace Verdanova.Game;

/// <summary>
/// Paints a valley as it is seen from a hill, with all its light, air and water. It takes a second, and is done once: what
/// moves afterwards is the shader's part.
/// </summary>
sealed partial class VistaPainter
{
    /// <summary>In heights of the stage: the picture fills the widest screen and the highest.</summary>
    public static readonly Vector2 Size = new(20 / 9f, 4 / 3f);

    /// <summary>How far the picture is from the eye, and how far the horizon is above its middle, in heights of the stage.</summary>
    public const float Lens = 1.35f, Horizon = 0.10f;

    /// <summary>In metres.</summary>
    public const float Eye = 47;

    const float Nearest = 14, Farthest = 60000;

    /// <summary>Between two places at which the land is measured, as a part of how far they are.</summary>
    const float LandStep = 0.0022f;

    /// <summary>The player may go there and back: a world that hasn't changed is not painted again, if there was memory to keep it.</summary>
    static readonly WeakReference<VistaPicture?> latest = new(null);

    readonly Scenery scenery;
    readonly Valley valley;
    readonly int width, height;
    readonly float lens, horizon;

    /// <summary>How far away the land behind each pixel is, row by row from the top; 0 is the sky.</summary>
    readonly float[] depths;

    /// <summary>The row at which the sky ends, for each column.</summary>
    readonly float[] skyline;

    VistaPainter(Scenery scenery, int stage)
    {
        this.scenery = scenery;
        valley = new(scenery);
        (width, height) = ((int)(Size.X * stage) / Lanes.Count * Lanes.Count, (int)(Size.Y * stage));
        (lens, horizon) = (Lens * stage, height / 2f - Horizon * stage);
        (depths, skyline) = (new float[width * height], new float[width]);
    }

    /// <param name="stage">Its height in pixels.</param>
    public static VistaPicture Paint(Scenery scenery, int stage)
    {
        if (latest.TryGetTarget(out var known) && known.Scenery == scenery && known.Stage == stage) return known;
        var picture = new VistaPainter(scenery, stage).Paint(stage);
        latest.SetTarget(picture);
        return picture;
    }

    VistaPicture Paint(int stage)
    {
        Parallel.For(0, width / Lanes.Count, column => Measure(column * Lanes.Count));
        var above = (int)horizon + 2;
        var (land, tides) = (new Texture(width, height), new Texture(width, height, gray: true));
        var (sky, clouds) = (new Texture(width, above), new Texture(width, above));
        land.FillRows((row, pixels) => PaintLand(height - 1 - row, pixels, tides.GetGrayRow(row)));
        Soften(land);
        sky.FillRows((row, pixels) => PaintSky(above - 1 - row, pixels));
        if (scenery.Clouds > 0) clouds.FillRows((row, pixels) => PaintClouds(above - 1 - row, pixels));
        var shore = 0;
        while (shore < height && !tides.GetGrayRow(shore).ContainsAnyExcept((byte)0)) shore++;
        var sun = 0.5f + scenery.ToSun.X / scenery.ToSun.Z * lens / width;
        return new(scenery, stage, land, sky, clouds, tides, 1 - horizon / height, shore / (float)height, sun);
    }

    /// <summary>Where on the stage something stands that is seen over a place of the valley.</summary>
    /// <param name="away">From a camera at its usual place.</param>
    public static Vector3 ToStage(Vector3 place, float away) =>
        new Vector3(place.X / place.Z, (place.Y - Eye) / place.Z + Horizon / Lens, 1) * away - new Vector3(0, 0, 10);

    /// <summary>Walks over the land, away from the viewer: what rises above all that is nearer is seen.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Measure(int column)
    {
        var slope = (Numbers(column) - (width / 2f - 0.5f)) * (1 / lens);
        Span<float> rows = stackalloc float[Lanes.Count], last = stackalloc float[Lanes.Count];
        Span<int> open = stackalloc int[Lanes.Count];
        last.Fill(height * 2);
        open.Fill(height - 1);
        var skyline = this.skyline.AsSpan(column, Lanes.Count);
        skyline.Fill(height);
        var (before, step) = (Nearest, 0f);
        for (var z = Nearest; z < Farthest; before = z, z *= 1 + step)
        {
            step = z is > 110 and < 420 ? 0.0008f : LandStep; // the finer where there are walls
            var ground = valley.Height(slope * z, new(z), z / lens);
            (horizon + (Eye - ground) * (lens / z)).CopyTo(rows);
            for (var i = 0; i < rows.Length; i++)
            {
                var (row, from) = (rows[i], last[i]);
                last[i] = row;
                if (row >= skyline[i]) continue;
                skyline[i] = row;
                // A slope rises all the way, a wall is as far away as its top.
                var isSlope = from > row && (from - row) * z / lens <= 3 * (z - before);
                for (; open[i] >= (int)row && open[i] >= 0; open[i]--)
                    depths[open[i] * width + column + i] = isSlope ? float.Lerp(before, z, Math.Clamp((from - open[i]) / (from - row), 0, 1)) : z;
            }
        }
    }

    /// <summary>Through the middle of some pixels, as long as it goes one metre ahead.</summary>
    Vector3Wide WayTo(int x, int row) => new((Numbers(x) - (width / 2f - 0.5f)) * (1 / lens), new((horizon - row - 0.5f) / lens), Lanes.One);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void PaintLand(int row, Span<SKColor> pixels, Span<byte> tides)
    {
        var down = row + 0.5f - horizon;
        var toSea = new Lanes(down > 0.5f ? (Eye - scenery.Sea) * lens / down : float.MaxValue);
        for (var x = 0; x < width; x += Lanes.Count)
        {
            var way = WayTo(x, row);
            var depth = new Lanes(depths, row * width + x);
            depth = Vector.ConditionalSelect(Vector.Equals(depth, Lanes.Zero), new Lanes(float.MaxValue), depth);
            var isSea = Vector.LessThan(toSea, depth);
            var isLand = Vector.BitwiseAnd(Vector.LessThan(depth, new Lanes(float.MaxValue)), ~isSea);
            var covered = Clamp01(row + 1 - new Lanes(skyline, x));
            var color = (Vector3Wide)Vector3.Zero;
            if (Vector.LessThanAny(isLand, Vector<int>.Zero)) color = Ground(way, Vector.ConditionalSelect(isLand, depth, new Lanes(Farthest)));
            if (Vector.LessThanAny(isSea, Vector<int>.Zero))
            {
                color = Vector3Wide.Where(isSea, Sea(way, Vector.Min(toSea, new Lanes(Farthest * 4))), color);
                covered = Vector.ConditionalSelect(isSea, Lanes.One, covered);
            }
            (color, var clear) = Glass(way, Vector.Min(depth, toSea), color * covered);
            if (scenery.Snow == 0)
                for (var i = 0; i < Lanes.Count; i++) if (isSea[i] != 0) tides[x + i] = (byte)(clear[i] * 255);
            covered = 1 - (1 - covered) * clear;
            Write(color * (Lanes.One / Vector.Max(covered, new Lanes(0.004f))), covered, pixels[x..]);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void PaintSky(int row, Span<SKColor> pixels)
    {
        for (var x = 0; x < width; x += Lanes.Count) Write(Sky(WayTo(x, row).Unit), Lanes.One, pixels[x..]);
    }

    /// <summary>The picture goes around: its end is blended into its beginning.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void PaintClouds(int row, Span<SKColor> pixels)
    {
        var seam = width / 4 / Lanes.Count * Lanes.Count;
        for (var x = 0; x < width; x += Lanes.Count)
        {
            var (color, cover) = Clouds(WayTo(x, row).Unit);
            if (x < seam)
            {
                var (other, otherCover) = Clouds(WayTo(x + width, row).Unit);
                var part = Numbers(x) * (1f / seam);
                (color, cover) = (Vector3Wide.Mix(other, color, part), Mix(otherCover, cover, part));
            }
            Write(color, cover, pixels[x..]);
        }
    }

    /// <summary>From amounts of light to bytes, as film does it: what is bright fades to white. Colours are multiplied by the cover.</summary>
    static void Write(Vector3Wide light, Lanes cover, Span<SKColor> pixels)
    {
        cover = Clamp01(cover) * 255;
        var (red, green, blue) = (Tone(light.X), Tone(light.Y), Tone(light.Z));
        for (var i = 0; i < Lanes.Count; i++) pixels[i] = new((byte)red[i], (byte)green[i], (byte)blue[i], (byte)(cover[i] + 0.5f));

        // Whole steps of brightness would be seen in the sky: they are cut at random.
        Lanes Tone(Lanes x)
        {
            x = Vector.Max(Lanes.Zero, x);
            x = x * (x * 2.51f + 0.03f) / (x * (x * 2.43f + 0.59f) + 0.14f);
            return Vector.SquareRoot(Clamp01(x)) * cover + 0.5f;
        }
    }

    /// <summary>Where something near hides something far there are steps: they are blurred by a pixel.</summary>
    void Soften(Texture land)
    {
        var sharp = land.GetPixels();
        land.FillRows((row, pixels) =>
        {
            var fromTop = height - 1 - row;
            if (row == 0 || fromTop == 0) return;
            for (var x = 1; x < width - 1; x++)
            {
                var (place, at) = (fromTop * width + x, row * width + x);
                var depth = depths[place];
                var isEdge = IsApart(place - 1) || IsApart(place + 1) || IsApart(place - width) || IsApart(place + width);
                if (!isEdge || sharp[at].Alpha < 255) continue;
                var (red, green, blue, count) = (0, 0, 0, 0);
                Add(at, 4);
                Add(at - 1, 1);
                Add(at + 1, 1);
                Add(at - width, 1);
                Add(at + width, 1);
                pixels[x] = new((byte)(red / count), (byte)(green / count), (byte)(blue / count), sharp[at].Alpha);

                bool IsApart(int other) => depths[other] != 0 && MathF.Abs(depths[other] - depth) > depth * 0.05f;

                void Add(int other, int weight)
                {
                    var color = sharp[other];
                    if (color.Alpha < 255) return;
                    (red, green, blue, count) = (red + color.Red * weight, green + color.Green * weight, blue + color.Blue * weight, count + weight);
                }
            }
        });
    }

    static float Min(Lanes x)
    {
        var least = x[0];
        for (var i = 1; i < Lanes.Count; i++) least = MathF.Min(least, x[i]);
        return least;
    }
}

/// <summary>What a vista is put together from. Sky and clouds only reach down to the horizon.</summary>
/// <param name="Tides">Where there is water, or what else flows.</param>
/// <param name="Horizon">How high it is, as a part of the picture.</param>
/// <param name="Shore">The same of the lowest water.</param>
/// <param name="Sun">How far to the right it is, in the same way.</param>
sealed record VistaPicture(
    Scenery Scenery, int Stage, Texture Land, Texture Sky, Texture Clouds, Texture Tides, float Horizon, float Shore, float Sun);
