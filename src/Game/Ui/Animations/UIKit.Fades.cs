using System.Collections;

namespace Verdanova.Game;

// Coroutines that fade views in and out. They stop when the component that started them is destroyed.
public static partial class UIKit
{
    /// <summary>Fades a view in, and then calls an action. The action is called even if the view no longer exists.</summary>
    public static IEnumerator FadeIn(Node? inputObject, float duration = 0.25f, float delay = 0, Action? onCompleteAction = null)
    {
        yield return inputObject.Exists() ? FadeInOut(inputObject, duration, delay, fadeIn: true, shouldDestroy: false) : null;
        onCompleteAction?.Invoke();
    }

    /// <summary>Fades a view out, and then calls an action. The action is called even if the view no longer exists.</summary>
    public static IEnumerator FadeOut(
        Node? inputObject, float duration = 0.25f, float delay = 0, bool shouldDestroy = false, Action? onCompleteAction = null)
    {
        yield return inputObject.Exists() ? FadeInOut(inputObject, duration, delay, fadeIn: false, shouldDestroy) : null;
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
        group.Interactable = fadeIn;
        group.IsHitTestVisible = fadeIn;
        yield return Fade(group, duration, delay, fadeIn, shouldDestroy);
    }

    /// <summary>Fades a <see cref="StageSprite"/> in or out.</summary>
    public static IEnumerator FadeInOutSprite(Node? inputObject, float duration, float delay, bool fadeIn, bool shouldDestroy)
    {
        if (!inputObject.Exists()) yield break;

        var sprite = inputObject.GetOrAdd<StageSprite>();
        yield return Fade(
            sprite, () => sprite.Color.A, opacity => sprite.Color = sprite.Color.WithAlpha(opacity),
            duration, delay, fadeIn, shouldDestroy);
    }

    /// <summary>Repeatedly fades an image out and in until the coroutine is stopped.</summary>
    /// <param name="step">The change in opacity per frame. By default, each fade takes 200 frames.</param>
    internal static IEnumerator Pulse(Image image, float step = 0.005f)
    {
        var isFadingOut = true;
        while (true)
        {
            if (isFadingOut && image.Color.A > 0)
                AddOpacity(image, -step);
            else
                isFadingOut = false;

            if (!isFadingOut && image.Color.A < 1)
                AddOpacity(image, step);
            else
                isFadingOut = true;
            yield return null;
        }
    }

    static void AddOpacity(Image image, float change) => image.Color = image.Color.WithAlpha(image.Color.A + change);

    /// <summary>Makes a view pulse until it is destroyed. Views with the same duration pulse in sync.</summary>
    /// <param name="duration">
    /// The time in which the view becomes opaque, in seconds. It takes just as long to become invisible again.
    /// </param>
    public static IEnumerator animateAlphaBackAndForth(Node inputObject, float duration = 0.4f)
    {
        while (inputObject.Exists())
        {
            var progress = Time.SinceStart / duration % 2; // from 0 to 2, with the view opaque at 1
            var opacity = 1 - Math.Abs(progress - 1);
            inputObject.GetOrAdd<CanvasGroup>().Alpha = Curve.SmoothStep((float)opacity);
            yield return null;
        }
    }

    /// <summary>Fades a view in or out without changing whether it accepts touches.</summary>
    internal static IEnumerator Fade(CanvasGroup group, float duration, float delay, bool fadeIn, bool shouldDestroy) =>
        Fade(group, () => group.Alpha, opacity => group.Alpha = opacity, duration, delay, fadeIn, shouldDestroy);

    /// <summary>
    /// Fades anything that has an opacity. Each step is added to the current opacity, so that other code can change it in the
    /// meantime.
    /// </summary>
    static IEnumerator Fade(
        Component target, Func<float> getOpacity, Action<float> setOpacity,
        float duration, float delay, bool fadeIn, bool shouldDestroy)
    {
        var finalOpacity = fadeIn ? 1 : 0;
        setOpacity(1 - finalOpacity);
        if (delay + duration > 0)
            yield return Wait.Seconds(delay); // otherwise, the fade ends before the next frame
        if (!target.Exists()) yield break;

        for (var elapsed = 0f; elapsed < duration;)
        {
            elapsed += Time.Step;
            var step = Time.Step / duration;
            setOpacity(getOpacity() + (fadeIn ? step : -step));
            yield return null;
            if (!target.Exists()) yield break;
        }
        setOpacity(finalOpacity);
        if (shouldDestroy && !fadeIn)
            target.Node.Destroy();
    }
}
