using System.Collections;

namespace Verdanova.Game;

// Animations at a constant speed. Times are in seconds. The target position is calculated when a method is called, and the
// starting position when its delay is over.
public sealed partial class Palette
{
    public static void DelayedAction(float delay, Action? animation) =>
        instance.StartCoroutine(RKConstants.ExecuteAfterDelay(delay, animation));

    public static void FadeIn(Node? inputObject, float duration = 0.25f, float delay = 0) => Fade(inputObject, duration, true, false, delay, 1);

    /// <summary>Fades a view out. The view ignores touches immediately, even during the delay.</summary>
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

        // Enables or disables the view's main component, which isn't needed while the view is invisible.
        void Enable(bool isOn)
        {
            if (inputObject.Components.FirstOrDefault(static component => component is not CanvasGroup) is { } first) first.Enabled = isOn;
        }
    }

    /// <summary>Runs an animation. It ends early if the view is destroyed.</summary>
    /// <param name="delay">
    /// The time before the animation starts, in seconds. 0 waits for the next frame, and null starts it immediately.
    /// </param>
    /// <param name="begin">
    /// Called after the delay. Returns the method that applies the progress of the animation, from 0 to 1.
    /// </param>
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
