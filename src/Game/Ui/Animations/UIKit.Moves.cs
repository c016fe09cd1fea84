using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

// Views on their way. Each is a routine, which the caller starts on what it is to end with.
public static partial class UIKit
{
    /// <summary>Moves the upper left corner, softly at both ends. A positive y is a distance below the parent's top.</summary>
    /// <param name="overrideAbs">Takes the position as it is, and leaves the view's anchors alone.</param>
    public static IEnumerator animateToPosition(float x, float y, float duration, Node? view, bool overrideAbs = false)
    {
        if (view is not { IsDestroyed: false, HasBox: true }) yield break;
        yield return null;
        if (!view.Exists()) yield break;
        // A view that is parked just above its parent stays there on the way.
        if (!overrideAbs && y != view.height()) y = -MathF.Abs(y);
        var (start, end) = (view.Box.Position, new Vector2(x, y));
        for (var elapsed = 0f; elapsed < duration; elapsed += Time.Step)
        {
            view.Box.Position = start + (end - start) * Curve.SmoothStep(elapsed / duration);
            yield return null;
            if (!view.Exists()) yield break;
        }
        view.Box.Position = end;
        if (!overrideAbs) setToRect(new(x, y, view.width(), view.height()), view);
    }

    public static IEnumerator animateTop(float inputValue, float duration, Node? view) =>
        view.Exists() ? animateToPosition(view.left(), inputValue, duration, view) : EmptyCoroutine();

    public static IEnumerator animateLeft(float inputValue, float duration, Node? view) =>
        view.Exists() ? animateToPosition(inputValue, view.top(), duration, view) : EmptyCoroutine();

    // The view is put outside at once and slides back to where it was. With a delay it waits a little longer than asked, each
    // view for itself, so that they don't come all together.

    public static IEnumerator animateInFromTop(float duration, Node? view, bool hasDelay = true, float delay = 0) =>
        SlideIn(Axis.Vertical, view, static view => view.setBottom(0), duration, hasDelay, delay);

    public static IEnumerator animateInFromBottom(float duration, Node? view, bool hasDelay = true, float delay = 0) =>
        SlideIn(Axis.Vertical, view, static view => view.setTop(-QVConstants.ScreenHeight("Canvas")), duration, hasDelay, delay);

    public static IEnumerator animateInFromLeft(float duration, Node? view, bool hasDelay = true, float delay = 0) =>
        SlideIn(Axis.Horizontal, view, static view => view.setRight(-(GetRectTransform()?.Position.X ?? 0)), duration, hasDelay, delay);

    public static IEnumerator animateInFromRight(float duration, Node? view, bool hasDelay = true, float delay = 0) =>
        SlideIn(Axis.Horizontal, view, static view => view.setLeft(QVConstants.ScreenWidth("Canvas")), duration, hasDelay, delay);

    static IEnumerator SlideIn(Axis along, Node? view, Action<Node> park, float duration, bool hasDelay, float delay)
    {
        if (!view.Exists()) return EmptyCoroutine();
        var place = view.Box.Position;
        park(view);
        return hasDelay
            ? animateWithDurationAndDelayAnimationsCompletion(duration, delay + SeededRandom.Shared.Float(0.1f, 0.8f), Begin, null)
            : Move();

        // Across its way the view may have been moved since. Otherwise it is as it was: small, or above its parent, where an earlier
        // call brings it in.
        IEnumerator Move() => animateToPosition(along == Axis.Horizontal ? place.X : view.left(), along == Axis.Vertical ? place.Y : view.top(),
            duration, view, overrideAbs: true);

        void Begin()
        {
            if (view.Exists()) GlobalCoroutines.Start(Move());
        }
    }

    /// <summary>A view leaves and is gone. It answers to its name no longer: another one may have it, while this one is still to be seen.</summary>
    /// <param name="way">How it moves or fades meanwhile.</param>
    public static void Dismiss(ref Node? view, float duration, IEnumerator way)
    {
        if (!view.Exists()) return;
        view.Name = "Leaving";
        view.GetOrAdd<CanvasGroup>().IsHitTestVisible = false;
        GlobalCoroutines.Start(way);
        GlobalCoroutines.Start(animateWithDurationAnimationsCompletion(duration, null, view.Destroy));
        view = null;
    }
}
