using System.Collections;

namespace Verdanova.Game;

// Coroutines that fade views in and out. They stop when the component that started them is destroyed.
public static partial class UIKit
{
    /// <summary>Fades a view in, and then calls an action. The action is called even if the view no longer exists.</summary>
    public static IEnumerator FadeIn(Node? inputObject, float duration = 0.25f, float delay = 0, Action? onCompleteAction = null)
    {
        yield return inputObject.Exists() ? FadeInOut(inputObject, duration, delay, true, false) : null;
        onCompleteAction?.Invoke();
    }

    /// <summary>Fades a view out, and then calls an action. The action is called even if the view no longer exists.</summary>
    public static IEnumerator FadeOut(
        Node? inputObject, float duration = 0.25f, float delay = 0, bool shouldDestroy = false, Action? onCompleteAction = null)
    {
        yield return inputObject.Exists() ? FadeInOut(inputObject, duration, delay, false, shouldDestroy) : null;
        onCompleteAction?.Invoke();
    }

    /// <summary>
    /// Fades a view in or out. A view that fades in accepts touches immediately, even during the delay. One that fades out
    /// ignores them immediately.
    /// </summary>
    public static IEnumerator FadeInOut(Node? inputObject, float duration, float delay, bool fadeIn, bool shouldDestroy)
    {
        if (!inputObject.Exists()) yield break;
        var group = inputObject.GetOrAdd<CanvasGroup>();
        group.Interactable = group.IsHitTestVisible = fadeIn;
        yield return Fade(group, duration, delay, fadeIn, shouldDestroy);
    }

    /// <summary>Fades a <see cref="StageSprite"/> in or out.</summary>
    public static IEnumerator FadeInOutSprite(Node? inputObject, float duration, float delay, bool fadeIn, bool shouldDestroy)
    {
        if (!inputObject.Exists()) yield break;
        var picture = inputObject.GetOrAdd<StageSprite>();
        yield return Fade(picture, () => picture.Color.A, alpha => picture.Color = picture.Color.WithAlpha(alpha),
            duration, delay, fadeIn, shouldDestroy);
    }

    /// <summary>Fades a view in or out without changing whether it accepts touches.</summary>
    internal static IEnumerator Fade(CanvasGroup group, float duration, float delay, bool fadeIn, bool shouldDestroy) =>
        Fade(group, () => group.Alpha, alpha => group.Alpha = alpha, duration, delay, fadeIn, shouldDestroy);

    static IEnumerator Fade(
        Component visible, Func<float> get, Action<float> set, float duration, float delay, bool fadeIn, bool shouldDestroy)
    {
        var end = fadeIn ? 1 : 0;
        set(1 - end);
        if (delay + duration > 0) yield return Wait.Seconds(delay); // otherwise, the fade ends before the next frame
        if (!visible.Exists()) yield break;
        for (var elapsed = 0f; elapsed < duration;)
        {
            elapsed += Time.Step;
            set(get() + (fadeIn ? Time.Step : -Time.Step) / duration);
            yield return null;
            if (!visible.Exists()) yield break;
        }
        set(end);
        if (shouldDestroy && !fadeIn) visible.Node.Destroy();
    }

    /// <summary>Makes a view pulse until it is destroyed. Views with the same duration pulse in sync.</summary>
    /// <param name="duration">
    /// The time in which the view becomes opaque, in seconds. It takes just as long to become invisible again.
    /// </param>
    public static IEnumerator animateAlphaBackAndForth(Node inputObject, float duration = 0.4f)
    {
        while (inputObject.Exists())
        {
            inputObject.GetOrAdd<CanvasGroup>().Alpha = Curve.SmoothStep((float)(1 - Math.Abs(Time.SinceStart / duration % 2 - 1)));
            yield return null;
        }
    }
}
