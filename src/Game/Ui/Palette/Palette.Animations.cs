using System.Collections;

namespace Verdanova.Game;

// Animations at a constant speed. Times are in seconds. The target position is calculated when a method is called, and the
// starting position when its delay is over.
public sealed partial class Palette
{
    public static void DelayedAction(float delay, Action? animation) =>
        instance.StartCoroutine(RKConstants.ExecuteAfterDelay(delay, animation));

    public static void FadeIn(Node? inputObject, float duration = 0.25f, float delay = 0) =>
        Fade(inputObject, duration, fadeIn: true, shouldDestroy: false, delay, finalAlpha: 1);

    /// <summary>Fades a view out. The view ignores touches immediately, even during the delay.</summary>
    public static void FadeOut(
        Node? inputObject, float duration = 0.25f, float delay = 0, float finalAlpha = 0, bool shouldDestroy = false) =>
        Fade(inputObject, duration, fadeIn: false, shouldDestroy, delay, finalAlpha);

    static void Fade(Node? view, float duration, bool fadeIn, bool shouldDestroy, float delay, float finalAlpha)
    {
        if (!view.Exists())
        {
            Log.Debug("there was no object passed in");
            return;
        }

        var startAlpha = fadeIn ? 0 : 1;
        var group = view.GetOrAdd<CanvasGroup>();
        group.Interactable = fadeIn;
        group.IsHitTestVisible = fadeIn;
        group.Alpha = startAlpha;
        if (fadeIn)
            EnableMainComponent(view, isEnabled: true);
        Animate(view, duration, delay, () => ShowProgress, Finish);

        void ShowProgress(float progress) => group.Alpha = float.Lerp(startAlpha, finalAlpha, progress);

        void Finish()
        {
            EnableMainComponent(view, isEnabled: finalAlpha > 0);
            if (shouldDestroy)
                view.Destroy();
        }
    }

    /// <summary>Enables or disables the view's main component, which isn't needed while the view is invisible.</summary>
    static void EnableMainComponent(Node view, bool isEnabled)
    {
        var component = view.Components.FirstOrDefault(static component => component is not CanvasGroup);
        if (component != null)
            component.Enabled = isEnabled;
    }

    /// <summary>Runs an animation. It ends early if the view is destroyed.</summary>
    /// <param name="delay">
    /// The time before the animation starts, in seconds. 0 waits for the next frame, and null starts it immediately.
    /// </param>
    /// <param name="createAnimation">
    /// Called after the delay. Returns the method that applies the progress of the animation, from 0 to 1.
    /// </param>
    static void Animate(Node view, float duration, float? delay, Func<Action<float>> createAnimation, Action? end = null) =>
        instance.StartCoroutine(RunAnimation(view, duration, delay, createAnimation, end));

    static IEnumerator RunAnimation(Node view, float duration, float? delay, Func<Action<float>> createAnimation, Action? end)
    {
        if (delay is { } seconds)
            yield return Wait.Seconds(seconds);
        if (!view.Exists()) yield break;

        var showProgress = createAnimation();
        for (var elapsed = Time.Step; elapsed < duration; elapsed += Time.Step)
        {
            showProgress(elapsed / duration);
            yield return null;
            if (!view.Exists()) yield break;
        }
        showProgress(1);
        end?.Invoke();
    }
}
