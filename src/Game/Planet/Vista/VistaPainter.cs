using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;
using static Verdanova.Game.WideMath;

namespace Verdanova.Game;

/// <summary>
/// Paints a valley as seen from a hill, with its light, air, and water. This takes about a second, and is done only once. The
/// shaders of <see cref="Vista"/> add everything that moves.
/// </summary>
sealed partial class VistaPainter
{
    /// <summary>
    /// The size of the picture, as multiples of the stage height. It covers both the widest and the tallest screen.
    /// </summary>
    public static readonly Vector2 Size = new(20 / 9f, 4 / 3f);

    /// <summary>
    /// The distance from the viewer to the picture, and the height of the horizon above its center, as multiples of the stage
    /// height.
    /// </summary>
    public const float FocalLength = 1.35f, HorizonHeight = 0.10f;

    /// <summary>The height of the viewer's eyes, in meters.</summary>
    public const float EyeHeight = 47;

    /// <summary>The range of distances in which there is land, in meters.</summary>
    const float Nearest = 14, Farthest = 60000;

    /// <summary>The distance at which there is nothing but the sky.</summary>
    const float Infinite = float.MaxValue;

    /// <summary>
    /// The distance between two points at which the terrain is measured, as a fraction of their distance from the viewer.
    /// </summary>
    const float LandStep = 0.0022f;

    /// <summary>
    /// The latest picture. If there is enough memory to keep it, a player who comes back to an unchanged world doesn't have to
    /// wait for it again.
    /// </summary>
    static readonly WeakReference<VistaPicture?> latest = new(null);

    readonly Scenery scenery;
    readonly Valley valley;
    readonly int width, height;

    /// <summary>The distance from the viewer to the picture, in pixels.</summary>
    readonly float focalLength;

    /// <summary>The row of the horizon, counted from the top.</summary>
    readonly float horizon;

    /// <summary>The distance of the land at each pixel in meters, row by row from the top. 0 for the sky.</summary>
    readonly float[] depths;

    /// <summary>The row at which the sky ends in each column.</summary>
    readonly float[] skyline;

    /// <param name="stageHeight">In pixels.</param>
    VistaPainter(Scenery scenery, int stageHeight)
    {
        this.scenery = scenery;
        valley = new(scenery);
        width = (int)(Size.X * stageHeight) / Lanes.Count * Lanes.Count; // whole groups of pixels
        height = (int)(Size.Y * stageHeight);
        focalLength = FocalLength * stageHeight;
        horizon = height / 2f - HorizonHeight * stageHeight;
        depths = new float[width * height];
        skyline = new float[width];
    }

    /// <param name="stageHeight">In pixels.</param>
    public static VistaPicture Paint(Scenery scenery, int stageHeight)
    {
        if (latest.TryGetTarget(out var known) && known.Scenery == scenery && known.StageHeight == stageHeight) return known;

        var picture = new VistaPainter(scenery, stageHeight).Paint(stageHeight);
        latest.SetTarget(picture);
        return picture;
    }

    VistaPicture Paint(int stageHeight)
    {
        Parallel.For(0, width / Lanes.Count, group => MeasureDepths(firstColumn: group * Lanes.Count));

        // Textures count rows from the bottom, but everything else here counts them from the top.
        var land = new Texture(width, height);
        var tides = new Texture(width, height, gray: true);
        land.FillRows((row, pixels) => PaintLand(height - 1 - row, pixels, tides.GetGrayRow(row)));
        Soften(land);

        var skyHeight = (int)horizon + 2;
        var sky = new Texture(width, skyHeight);
        sky.FillRows((row, pixels) => PaintSky(skyHeight - 1 - row, pixels));
        var clouds = new Texture(width, skyHeight);
        if (scenery.Clouds > 0)
            clouds.FillRows((row, pixels) => PaintClouds(skyHeight - 1 - row, pixels));

        return new(scenery, stageHeight, land, sky, clouds, tides,
            Horizon: 1 - horizon / height,
            Shore: CountRowsBelowShore(tides) / (float)height,
            Sun: 0.5f + scenery.ToSun.X / scenery.ToSun.Z * focalLength / width);
    }

    /// <summary>Returns the number of rows at the bottom of the picture in which nothing moves.</summary>
    static int CountRowsBelowShore(Texture tides)
    {
        var count = 0;
        while (count < tides.Height && !tides.GetGrayRow(count).ContainsAnyExcept((byte)0))
            count++;
        return count;
    }

    /// <summary>Returns where on the stage an object has to be to appear at a position in the valley.</summary>
    /// <param name="distance">The distance of the object from a camera in the default position.</param>
    public static Vector3 ToStage(Vector3 position, float distance)
    {
        var x = position.X / position.Z;
        var y = (position.Y - EyeHeight) / position.Z + HorizonHeight / FocalLength;
        var camera = new Vector3(0, 0, -10);
        return new Vector3(x, y, 1) * distance + camera;
    }

    /// <summary>
    /// Finds the visible land in several neighboring columns by moving away from the viewer. Land is visible if it rises above
    /// all nearer land.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void MeasureDepths(int firstColumn)
    {
        // The rows in which the land appears at the current and at the previous distance.
        Span<float> rows = stackalloc float[Lanes.Count], previousRows = stackalloc float[Lanes.Count];
        previousRows.Fill(height * 2);
        // The lowest row of each column whose distance isn't known yet.
        Span<int> openRows = stackalloc int[Lanes.Count];
        openRows.Fill(height - 1);
        var skyline = this.skyline.AsSpan(firstColumn, Lanes.Count);
        skyline.Fill(height);

        var sideways = GetSidewaysDirections(firstColumn);
        var previousZ = Nearest;
        var z = Nearest;
        while (z < Farthest)
        {
            var ground = valley.GetHeight(sideways * z, new(z), minDetail: z / focalLength);
            var rowsOfGround = horizon + (EyeHeight - ground) * (focalLength / z);
            rowsOfGround.CopyTo(rows);

            for (var i = 0; i < rows.Length; i++)
            {
                var row = rows[i];
                var previousRow = previousRows[i];
                previousRows[i] = row;
                var isHidden = row >= skyline[i];
                if (isHidden) continue;

                skyline[i] = row;

                // A slope gets more distant from bottom to top, but all of a wall is as far away as its top.
                var rise = (previousRow - row) * z / focalLength;
                var isSlope = previousRow > row && rise <= 3 * (z - previousZ);
                while (openRows[i] >= (int)row && openRows[i] >= 0)
                {
                    var openRow = openRows[i];
                    var fraction = Math.Clamp((previousRow - openRow) / (previousRow - row), 0, 1);
                    depths[openRow * width + firstColumn + i] = isSlope ? float.Lerp(previousZ, z, fraction) : z;
                    openRows[i]--;
                }
            }

            var hasWalls = z is > 110 and < 420;
            var step = hasWalls ? 0.0008f : LandStep;
            previousZ = z;
            z *= 1 + step;
        }
    }

    /// <summary>Returns how far the line of sight through each column goes to the right for each meter forward.</summary>
    Lanes GetSidewaysDirections(int firstColumn)
    {
        var center = width / 2f - 0.5f;
        return (CountFrom(firstColumn) - center) * (1 / focalLength);
    }

    /// <summary>Returns the directions through the centers of neighboring pixels, as vectors that go one meter forward.</summary>
    Vector3Wide GetDirections(int x, int row)
    {
        var up = (horizon - row - 0.5f) / focalLength;
        return new(GetSidewaysDirections(x), new(up), Lanes.One);
    }

    /// <summary>Returns the size of a pixel at the shortest of several distances, in meters, but at least 5 cm.</summary>
    float GetPixelSize(Lanes depth) => MathF.Max(0.05f, Min(depth) / focalLength);

    /// <summary>
    /// Paints a row of the land, the sea, and the domes. The sky stays transparent. Also fills the row of
    /// <see cref="VistaPicture.Tides"/>.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void PaintLand(int row, Span<SKColor> pixels, Span<byte> tides)
    {
        var belowHorizon = row + 0.5f - horizon;
        var isAboveHorizon = belowHorizon <= 0.5f;
        var seaDepth = new Lanes(isAboveHorizon ? Infinite : (EyeHeight - scenery.Sea) * focalLength / belowHorizon);

        for (var x = 0; x < width; x += Lanes.Count)
        {
            var direction = GetDirections(x, row);
            var landDepth = new Lanes(depths, row * width + x);
            landDepth = Vector.ConditionalSelect(Vector.Equals(landDepth, Lanes.Zero), new Lanes(Infinite), landDepth);
            var isSea = Vector.LessThan(seaDepth, landDepth);
            var isLand = Vector.LessThan(landDepth, new Lanes(Infinite)) & ~isSea;

            // The skyline can run through the middle of a pixel, which is then partly transparent.
            var cover = Clamp01(row + 1 - new Lanes(skyline, x));
            var color = (Vector3Wide)Vector3.Zero;
            if (IsAnySet(isLand))
                color = GetLandColor(direction, Vector.ConditionalSelect(isLand, landDepth, new Lanes(Farthest)));
            if (IsAnySet(isSea))
            {
                var seaColor = GetSeaColor(direction, Vector.Min(seaDepth, new Lanes(Farthest * 4)));
                color = Vector3Wide.Select(isSea, seaColor, color);
                cover = Vector.ConditionalSelect(isSea, Lanes.One, cover);
            }

            (color, var transmittance) = AddDomes(direction, Vector.Min(landDepth, seaDepth), color * cover);
            var isFrozen = scenery.Snow > 0;
            if (!isFrozen)
                AddTides(isSea, transmittance, tides[x..]);

            // Domes also cover a part of the sky. The color is already multiplied by the cover, but Write does that, too. So the
            // color is divided by the cover first.
            cover = 1 - (1 - cover) * transmittance;
            Write(color * (Lanes.One / Vector.Max(cover, new Lanes(0.004f))), cover, pixels[x..]);
        }
    }

    /// <summary>Marks where the sea moves. Behind a dome, the movement is weaker.</summary>
    static void AddTides(Vector<int> isSea, Lanes transmittance, Span<byte> tides)
    {
        for (var i = 0; i < Lanes.Count; i++)
        {
            if (isSea[i] != 0)
                tides[i] = (byte)(transmittance[i] * 255);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void PaintSky(int row, Span<SKColor> pixels)
    {
        for (var x = 0; x < width; x += Lanes.Count)
            Write(GetSkyColor(GetDirections(x, row).Unit), Lanes.One, pixels[x..]);
    }

    /// <summary>
    /// Paints a row of clouds. The clouds drift in a loop, so the end of the picture is blended into its beginning.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void PaintClouds(int row, Span<SKColor> pixels)
    {
        var seamWidth = width / 4 / Lanes.Count * Lanes.Count;
        for (var x = 0; x < width; x += Lanes.Count)
        {
            var (color, cover) = GetClouds(GetDirections(x, row).Unit);
            if (x < seamWidth)
            {
                var (endColor, endCover) = GetClouds(GetDirections(x + width, row).Unit);
                var fraction = CountFrom(x) * (1f / seamWidth);
                color = Vector3Wide.Mix(endColor, color, fraction);
                cover = Mix(endCover, cover, fraction);
            }
            Write(color, cover, pixels[x..]);
        }
    }

    /// <summary>
    /// Converts amounts of light to bytes with a film-like tone curve, in which bright colors fade to white. Colors are
    /// premultiplied by the cover, which becomes their alpha.
    /// </summary>
    static void Write(Vector3Wide light, Lanes cover, Span<SKColor> pixels)
    {
        cover = Clamp01(cover) * 255;
        var red = ToChannel(light.X);
        var green = ToChannel(light.Y);
        var blue = ToChannel(light.Z);
        for (var i = 0; i < Lanes.Count; i++)
            pixels[i] = new((byte)red[i], (byte)green[i], (byte)blue[i], (byte)(cover[i] + 0.5f));

        // Returns the value of a color channel from 0 to 255, plus 0.5 for rounding.
        Lanes ToChannel(Lanes x)
        {
            // Narkowicz's approximation of the ACES tone curve, which many games and films use.
            x = Vector.Max(Lanes.Zero, x);
            var toned = x * (x * 2.51f + 0.03f) / (x * (x * 2.43f + 0.59f) + 0.14f);
            var gammaCorrected = Vector.SquareRoot(Clamp01(toned));
            return gammaCorrected * cover + 0.5f;
        }
    }

    /// <summary>Blurs edges by one pixel where near land hides distant land, because they would be jagged otherwise.</summary>
    void Soften(Texture land)
    {
        var sharp = land.GetPixels();
        land.FillRows((row, pixels) =>
        {
            var rowFromTop = height - 1 - row; // the depths are counted from the top, but textures from the bottom
            if (row == 0 || rowFromTop == 0) return;

            for (var x = 1; x < width - 1; x++)
            {
                var index = row * width + x;
                if (sharp[index].Alpha == 255 && IsEdge(rowFromTop * width + x))
                    pixels[x] = Blur(sharp, index);
            }
        });
    }

    /// <summary>Returns whether a pixel is at a much different distance than one beside it.</summary>
    /// <param name="index">The index of the pixel in <see cref="depths"/>.</param>
    bool IsEdge(int index)
    {
        var depth = depths[index];
        return IsFarFrom(index - 1) || IsFarFrom(index + 1) || IsFarFrom(index - width) || IsFarFrom(index + width);

        bool IsFarFrom(int other) => depths[other] != 0 && MathF.Abs(depths[other] - depth) > depth * 0.05f;
    }

    /// <summary>Returns the average color of a pixel and those beside it, without transparent ones.</summary>
    SKColor Blur(SKColor[] pixels, int index)
    {
        ReadOnlySpan<(int Index, int Weight)> samples =
            [(index, 4), (index - 1, 1), (index + 1, 1), (index - width, 1), (index + width, 1)];
        var red = 0;
        var green = 0;
        var blue = 0;
        var totalWeight = 0;
        foreach (var sample in samples)
        {
            var color = pixels[sample.Index];
            if (color.Alpha < 255) continue;

            red += color.Red * sample.Weight;
            green += color.Green * sample.Weight;
            blue += color.Blue * sample.Weight;
            totalWeight += sample.Weight;
        }
        return new((byte)(red / totalWeight), (byte)(green / totalWeight), (byte)(blue / totalWeight), pixels[index].Alpha);
    }

    static float Min(Lanes x)
    {
        var minimum = x[0];
        for (var i = 1; i < Lanes.Count; i++)
            minimum = MathF.Min(minimum, x[i]);
        return minimum;
    }
}

/// <summary>The layers of a vista. The sky and the clouds only reach down to the horizon.</summary>
/// <param name="Tides">A map of the water or lava that moves. 0 everywhere else.</param>
/// <param name="Horizon">The height of the horizon, from 0 (bottom) to 1 (top).</param>
/// <param name="Shore">The height of the lowest water, from 0 (bottom) to 1 (top).</param>
/// <param name="Sun">The horizontal position of the sun, from 0 (left) to 1 (right).</param>
sealed record VistaPicture(Scenery Scenery, int StageHeight, Texture Land, Texture Sky, Texture Clouds, Texture Tides,
    float Horizon, float Shore, float Sun);
