using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

public static partial class UIKit
{
    /// <summary>Fades a button in and then enables it, or fades it out and then disables it.</summary>
    public static IEnumerator animateButtonActivation(Button? button, float duration, float delay, bool isAppearing)
    {
        if (!button.Exists()) yield break;

        yield return Wait.Seconds(delay);
        if (!button.Exists()) yield break;

        var opacity = isAppearing ? 1 : 0;
        button.Target?.FadeTo(opacity, duration);
        button.Node.GetInChildren<Label>()?.FadeTo(opacity, duration);
        yield return Wait.Seconds(duration);
        if (!button.Exists()) yield break;

        button.Interactable = isAppearing;
        yield return null;
    }

    /// <summary>Moves a view until its bottom edge is at a distance below the parent's top.</summary>
    public static IEnumerator animateBottom(float inputValue, float duration, Node? view) =>
        view.Exists() ? animateToPosition(view.left(), inputValue - view.height(), duration, view) : EmptyCoroutine();

    public static IEnumerator animateRight(float inputValue, float duration, Node? view) =>
        view.Exists() ? animateToPosition(inputValue - view.width(), view.top(), duration, view) : EmptyCoroutine();

    /// <summary>Changes the scale of a view at a constant speed, separately for its width and height.</summary>
    public static IEnumerator animateScale(Node? objectRect, Vector2 newScale, float duration = 1)
    {
        if (!objectRect.Exists()) yield break;

        yield return null;
        if (!objectRect.Exists()) yield break;

        var start = objectRect.LocalScale;
        var step = (newScale - new Vector2(start.X, start.Y)) * (Time.Step / duration);
        for (var elapsed = 0f; elapsed < duration;)
        {
            elapsed += Time.Step;
            var scale = objectRect.LocalScale;
            var x = StopAtEnd(scale.X + step.X, start.X, newScale.X);
            var y = StopAtEnd(scale.Y + step.Y, start.Y, newScale.Y);
            objectRect.LocalScale = new(x, y, 0);
            yield return null;
            if (!objectRect.Exists()) yield break;
        }
        objectRect.LocalScale = new(newScale, 0);

        static float StopAtEnd(float value, float start, float end) =>
            start < end ? MathF.Min(value, end) : MathF.Max(value, end);
    }

    public static IEnumerator animateWithDurationAnimations(float duration, Action? animations) =>
        animateWithDurationAndDelayAnimationsCompletion(duration, 0, animations, null);

    /// <summary>Adds the values of a rectangle to the position and size of a view.</summary>
    public static void adjustRect(Rect rect, Node view)
    {
        var frame = new Rect(
            view.left() + rect.X, view.top() + rect.Y, view.width() + rect.Width, view.height() + rect.Height);
        setToRect(frame, view);
    }
}
