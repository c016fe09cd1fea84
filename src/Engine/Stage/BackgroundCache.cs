using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// Caches the distant props that don't change, such as the stars and the glow around a sun, as a single picture.
/// </summary>
sealed class BackgroundCache
{
    /// <summary>
    /// The number of frames in which props must look the same before they are cached. Sprites only get sharp in the second one.
    /// </summary>
    const int FramesUntilCached = 3;

    SKImage? image;
    int lastState, unchangedFrames;

    /// <summary>
    /// Paints the farthest props from the cache, leaving out a hidden area. Returns how many props these are, or 0 if they aren't
    /// cached yet. <paramref name="props"/> must be sorted from far to near.
    /// </summary>
    public int Paint(SKCanvas canvas, Camera camera, List<Prop> props, SKRect hidden)
    {
        var count = CountUnchanged(camera, props);
        if (count == 0) return 0;

        unchangedFrames++;
        if (unchangedFrames < FramesUntilCached) return 0;

        image ??= PaintImage(camera, props, count);

        var picture = new SKRect(0, 0, camera.PictureSize.X, camera.PictureSize.Y);
        if (hidden.IsEmpty)
        {
            PaintPart(picture);
        }
        else
        {
            PaintPart(picture with { Bottom = hidden.Top });
            PaintPart(picture with { Top = hidden.Bottom });
            PaintPart(hidden with { Left = 0, Right = hidden.Left });
            PaintPart(hidden with { Left = hidden.Right, Right = picture.Right });
        }
        return count;

        void PaintPart(SKRect part)
        {
            if (part.Width > 0 && part.Height > 0)
                canvas.DrawImage(image, part, part, SKSamplingOptions.Default);
        }
    }

    /// <summary>
    /// Returns how many of the farthest props rarely change. Clears the cache if any of them has changed since the last frame.
    /// </summary>
    int CountUnchanged(Camera camera, List<Prop> props)
    {
        var count = 0;
        var hash = new HashCode();
        hash.Add((camera.PictureSize, camera.ScaleAt(1), camera.Background, Painter.GpuContext));

        while (count < props.Count && props[count].StateFor(camera) is { } propState)
        {
            hash.Add(propState);
            count++;
        }

        var newState = hash.ToHashCode();
        if (newState != lastState || count == 0)
            Clear();
        lastState = newState;
        return count;
    }

    public void Clear()
    {
        image?.Dispose();
        image = null;
        unchangedFrames = 0;
    }

    static SKImage PaintImage(Camera camera, List<Prop> props, int count)
    {
        using var surface = Painter.NewSurface((int)camera.PictureSize.X, (int)camera.PictureSize.Y);
        var canvas = surface.Canvas;
        canvas.Clear(camera.Background ?? default);
        for (var i = 0; i < count; i++)
            Stage.Paint(props[i], canvas, camera);
        return surface.Snapshot();
    }
}
