using System.Collections;

namespace Verdanova.Game;

public static partial class ViewExtensions
{
    public static IEnumerator FadeCellColor(this Image image, Color target, float duration) => FadeColor(image, target, duration);

    static IEnumerator FadeColor(Graphic graphic, Color target, float duration)
    {
        var start = graphic.Color;
        for (var elapsed = 0f; elapsed < duration;)
        {
            elapsed += Time.Step;
            var (now, part) = (graphic.Color, Time.Step / duration);
            graphic.Color = new(
                now.R + (target.R - start.R) * part, now.G + (target.G - start.G) * part,
                now.B + (target.B - start.B) * part, now.A + (target.A - start.A) * part);
            yield return Wait.EndOfFrame;
        }
        graphic.Color = target;
    }
}
