using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// While nothing on the stage moves by more than a pixel from one picture to the next, each paints one half of what a camera sees, the
/// upper or the lower, and shows the other as it was. Nobody sees a difference, and it takes half the work.
/// </summary>
sealed class Turns(Camera camera)
{
    static readonly SKPaint paint = new() { BlendMode = SKBlendMode.Src };

    SKSurface? painted;
    GRRecordingContext? context;
    bool isUpper, wasFinished;
    int count;

    /// <summary>False if everything has to be painted anew.</summary>
    public bool Paint(SKCanvas canvas)
    {
        // All are asked: they compare with what they were when they were asked before.
        var (isCalm, seen) = (true, 0);
        foreach (var light in Stage.Lights) isCalm &= light.IsCalm();
        foreach (var prop in Stage.Props)
            if (camera.Sees(prop.Node))
            {
                isCalm &= prop.IsCalm(camera);
                seen++;
            }
        (isCalm, count) = (isCalm && seen == count, seen);
        if (!isCalm || Painter.IsPatient)
        {
            Forget();
            return false;
        }

        var area = SKRectI.Create((int)camera.PictureSize.X, (int)camera.PictureSize.Y);
        if (painted != null && (context != canvas.Context || painted.Canvas.DeviceClipBounds != area)) Forget();
        if (painted == null) (painted, context) = (Painter.NewSurface(area.Width, area.Height), canvas.Context);
        else if (isUpper = !isUpper) area.Bottom /= 2;
        else area.Top = area.Bottom / 2;
        var target = painted.Canvas;
        target.Save();
        target.ClipRect(area);
        Stage.Paint(target, camera);
        target.Restore();
        painted.Draw(canvas, 0, 0, paint);

        // The other half has yet to show the last detail.
        (Painter.IsFinished, wasFinished) = (Painter.IsFinished && wasFinished, Painter.IsFinished);
        return true;
    }

    public void Forget()
    {
        painted?.Dispose();
        painted = null;
    }
}
