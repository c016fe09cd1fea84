using System.Collections;

namespace Verdanova.Game;

// Views that come and go. Each is a routine, which the caller starts on what it is to end with.
public static partial class UIKit
{
    /// <summary>The action comes at the end, whatever has become of the object.</summary>
    public static IEnumerator FadeIn(Node? inputObject, float duration = 0.25f, float delay = 0, Action? onCompleteAction = null)
    {
        yield return inputObject.Exists() ? FadeInOut(inputObject, duration, delay, true, false) : null;
        onCompleteAction?.Invoke();
    }

    /// <inheritdoc cref="FadeIn"/>
    public static IEnumerator FadeOut(
        Node? inputObject, float duration = 0.25f, float delay = 0, bool shouldDestroy = false, Action? onCompleteAction = null)
    {
        yield return inputObject.Exists() ? FadeInOut(inputObject, duration, delay, false, shouldDestroy) : null;
        onCompleteAction?.Invoke();
    }

    /// <summary>What fades in takes touches from the start, what fades out takes none from the start.</summary>
    public static IEnumerator FadeInOut(Node? inputObject, float duration, float delay, bool fadeIn, bool shouldDestroy)
    {
        if (!inputObject.Exists()) yield break;
        var group = inputObject.GetOrAdd<CanvasGroup>();
        group.Interactable = group.IsHitTestVisible = fadeIn;
        yield return Fade(group, duration, delay, fadeIn, shouldDestroy);
    }

    /// <summary>The same for a picture on the stage.</summary>
    public static IEnumerator FadeInOutSprite(Node? inputObject, float duration, float delay, bool fadeIn, bool shouldDestroy)
    {
        if (!inputObject.Exists()) yield break;
        var picture = inputObject.GetOrAdd<StageSprite>();
        yield return Fade(picture, () => picture.Color.A, alpha => picture.Color = picture.Color.WithAlpha(alpha),
            duration, delay, fadeIn, shouldDestroy);
    }

    /// <summary>Only the opacity changes.</summary>
    internal static IEnumerator Fade(CanvasGroup group, float duration, float delay, bool fadeIn, bool shouldDestroy) =>
        Fade(group, () => group.Alpha, alpha => group.Alpha = alpha, duration, delay, fadeIn, shouldDestroy);

    static IEnumerator Fade(
        Component visible, Func<float> get, Action<float> set, float duration, float delay, bool fadeIn, bool shouldDestroy)
    {
        var end = fadeIn ? 1 : 0;
        set(1 - end);
        if (delay + duration > 0) yield return Wait.Seconds(delay); // what takes no time is done before the next picture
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

    /// <summary>Never ends while the object exists. All that pulse do so together.</summary>
    /// <param name="duration">From invisible to opaque, and back again.</param>
    public static IEnumerator animateAlphaBackAndForth(Node inputObject, float duration = 0.4f)
    {
        while (inputObject.Exists())
        {
            inputObject.GetOrAdd<CanvasGroup>().Alpha = Curve.SmoothStep((float)(1 - Math.Abs(Time.SinceStart / duration % 2 - 1)));
            yield return null;
        }
    }
}
