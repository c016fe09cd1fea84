using System.Collections;

namespace Verdanova.Game;

// Evenly from what is to what shall be. Times are in seconds; where a view goes is decided at the call, where it comes from when
// the delay is over.
public sealed partial class Palette
{
    public static void DelayedAction(float delay, Action? animation) =>
        instance.StartCoroutine(RKConstants.ExecuteAfterDelay(delay, animation));

    public static void FadeIn(Node? inputObject, float duration = 0.25f, float delay = 0) => Fade(inputObject, duration, true, false, delay, 1);

    /// <summary>The object takes no touches from now on.</summary>
    public static void FadeOut(Node? inputObject, float duration = 0.25f, float delay = 0, float finalAlpha = 0, bool shouldDestroy = false) =>
        Fade(inputObject, duration, false, shouldDestroy, delay, finalAlpha);

    static void Fade(Node? inputObject, float duration, bool fadeIn, bool shouldDestroy, float delay, float finalAlpha)
    {
        if (!inputObject.Exists())
        {
            Log.Debug("there was no object passed in");
            return;
        }
        var group = inputObject.GetOrAdd<CanvasGroup>();
        group.Interactable = group.IsHitTestVisible = fadeIn;
        var start = group.Alpha = fadeIn ? 0 : 1;
        if (fadeIn) Enable(true);
        Animate(inputObject, duration, delay, () => part => group.Alpha = float.Lerp(start, finalAlpha, part), () =>
        {
            Enable(finalAlpha > 0);
            if (shouldDestroy) inputObject.Destroy();
        });

        // What cannot be seen has nothing to do.
        void Enable(bool isOn)
        {
            if (inputObject.Components.FirstOrDefault(static component => component is not CanvasGroup) is { } first) first.Enabled = isOn;
        }
    }

    /// <summary>Shows part after part of a change, up to 1. It ends with the view.</summary>
    /// <param name="delay">None begins within the call.</param>
    /// <param name="begin">After the delay; what it returns shows a part.</param>
    static void Animate(Node view, float duration, float? delay, Func<Action<float>> begin, Action? end = null)
    {
        instance.StartCoroutine(Run());

        IEnumerator Run()
        {
            if (delay is { } time) yield return Wait.Seconds(time);
            if (!view.Exists()) yield break;
            var show = begin();
            for (var elapsed = Time.Step; elapsed < duration; elapsed += Time.Step)
            {
                show(elapsed / duration);
                yield return null;
                if (!view.Exists()) yield break;
            }
            show(1);
            end?.Invoke();
        }
    }
}
