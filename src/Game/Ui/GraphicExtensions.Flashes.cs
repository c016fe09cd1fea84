using System.Collections;
using System.Runtime.CompilerServices;

namespace Verdanova.Game;

// Changes of colour. Flashes run on the application, so that they end well whatever becomes of the screen.
public static partial class GraphicExtensions
{
    sealed record Flash(Routine Fade, Color Original);

    static readonly ConditionalWeakTable<Label, Flash> flashes = [];

    /// <summary>Lays a light over a view that fades away. The picture stays behind, transparent.</summary>
    public static void AnimateFlash(this Node thisObject, Color color, float duration = 0.25f)
    {
        var light = UIKit.addImage(0, 0, thisObject.width(), thisObject.height(), thisObject);
        light.Color = color;
        Errands.Start(UIKit.FadeOut(light.Node, duration));
    }

    /// <summary>Gives a text another colour, from which it fades back to its own.</summary>
    public static void AnimateTextFlash(this Label thisObject, Color color, float duration = 0.25f)
    {
        var original = thisObject.Color;
        if (flashes.TryGetValue(thisObject, out var running) && running.Fade.IsRunning)
        {
            running.Fade.Stop();
            original = running.Original; // in the middle of a flash the text has a mixed colour
        }
        thisObject.Color = color;
        flashes.AddOrUpdate(thisObject, new(Errands.Start(thisObject.FadeTextColor(original, duration)), original));
    }

    public static IEnumerator FadeCellColor(this Image image, Color target, float duration) => FadeColor(image, target, duration);
    public static IEnumerator FadeTextColor(this Label text, Color target, float duration) => FadeColor(text, target, duration);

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
