using System.Collections;

namespace Verdanova.Game;

public static partial class ViewExtensions
{
    public static IEnumerator FadeCellColor(this Image image, Color target, float duration) => FadeColor(image, target, duration);

    /// <summary>
    /// Changes the color of an image or text at a constant speed. Each step is added to the current color, so that other code can
    /// change it in the meantime.
    /// </summary>
    static IEnumerator FadeColor(Graphic graphic, Color target, float duration)
    {
        var start = graphic.Color;
        for (var elapsed = 0f; elapsed < duration;)
        {
            elapsed += Time.Step;
            var fraction = Time.Step / duration;
            var color = graphic.Color;
            graphic.Color = new(
                color.R + (target.R - start.R) * fraction,
                color.G + (target.G - start.G) * fraction,
                color.B + (target.B - start.B) * fraction,
                color.A + (target.A - start.A) * fraction);
            yield return Wait.EndOfFrame;
        }
        graphic.Color = target;
    }
}
