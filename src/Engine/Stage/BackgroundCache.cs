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
    const int Rest = 3;

    SKImage? image;
    int state, rested;

    /// <summary>
    /// Paints the farthest props from the cache, leaving out a hidden area. Returns how many props these are, or 0 if they aren't
    /// cached yet. <paramref name="props"/> must be sorted from far to near.
    /// </summary>
    public int Paint(SKCanvas canvas, Camera camera, List<Prop> props, SKRect hidden)
    {
        var count = 0;
        var now = new HashCode();
        now.Add((camera.PictureSize, camera.ScaleAt(1), camera.Background, Painter.GpuContext));
        for (; count < props.Count && props[count].StateFor(camera) is { } own; count++)
            now.Add(own);
        var last = state;
        state = now.ToHashCode();
        if (state != last || count == 0)
            Forget();
        if (count == 0 || ++rested < Rest) return 0;

        var all = new SKRect(0, 0, camera.PictureSize.X, camera.PictureSize.Y);
        image ??= Take(camera, props, count);
        if (hidden.IsEmpty)
        {
            Show(all);
        }
        else
        {
            Show(all with { Bottom = hidden.Top });
            Show(all with { Top = hidden.Bottom });
            Show(hidden with { Left = 0, Right = hidden.Left });
            Show(hidden with { Left = hidden.Right, Right = all.Right });
        }
        return count;

        void Show(SKRect part)
        {
            if (part.Width > 0 && part.Height > 0)
                canvas.DrawImage(image, part, part, SKSamplingOptions.Default);
        }
    }

    public void Forget()
    {
        image?.Dispose();
        image = null;
        rested = 0;
    }

    static SKImage Take(Camera camera, List<Prop> props, int count)
    {
        using var surface = Painter.NewSurface((int)camera.PictureSize.X, (int)camera.PictureSize.Y);
        var canvas = surface.Canvas;
        canvas.Clear(camera.Background ?? default);
        for (var i = 0; i < count; i++)
            Stage.Paint(props[i], canvas, camera);
        return surface.Snapshot();
    }
}
