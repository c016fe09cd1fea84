using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

// Coroutines that move views. Unless stated otherwise, they stop when the component that started them is destroyed.
public static partial class UIKit
{
    /// <summary>
    /// Moves the upper-left corner of a view to a position. The movement starts and ends slowly. <paramref name="y"/> is a
    /// distance below the parent's top, whether it is positive or negative.
    /// </summary>
    /// <param name="overrideAbs">
    /// Whether positive values of <paramref name="y"/> are above the parent's top instead. The view then also keeps its anchors,
    /// pivot, and scale.
    /// </param>
    public static IEnumerator animateToPosition(float x, float y, float duration, Node? view, bool overrideAbs = false)
    {
        if (view is not { IsDestroyed: false, HasBox: true }) yield break;

        yield return null;
        if (!view.Exists()) yield break;

        // If y equals the height of the view, it means the position just above the parent, but only while the view moves. At the
        // end, the view is placed below the parent's top, as usual.
        if (!overrideAbs && y != view.height())
            y = -MathF.Abs(y);

        var start = view.Box.Position;
        var end = new Vector2(x, y);
        for (var elapsed = 0f; elapsed < duration; elapsed += Time.Step)
        {
            view.Box.Position = start + (end - start) * Curve.SmoothStep(elapsed / duration);
            yield return null;
            if (!view.Exists()) yield break;
        }
        view.Box.Position = end;
        if (!overrideAbs)
            setToRect(new(x, y, view.width(), view.height()), view);
    }

    public static IEnumerator animateTop(float inputValue, float duration, Node? view) =>
        view.Exists() ? animateToPosition(view.left(), inputValue, duration, view) : EmptyCoroutine();

    public static IEnumerator animateLeft(float inputValue, float duration, Node? view) =>
        view.Exists() ? animateToPosition(inputValue, view.top(), duration, view) : EmptyCoroutine();

    // These methods move a view off the screen immediately, and then slide it back to where it was. If hasDelay is true, each
    // view waits a random 0.1 to 0.8 seconds longer than the delay, so that several views don't all arrive at once. The movement
    // itself is then a global coroutine, which always finishes.

    public static IEnumerator animateInFromTop(float duration, Node? view, bool hasDelay = true, float delay = 0) =>
        SlideIn(Axis.Vertical, view, static view => view.setBottom(0), duration, hasDelay, delay);

    public static IEnumerator animateInFromBottom(float duration, Node? view, bool hasDelay = true, float delay = 0) =>
        SlideIn(Axis.Vertical, view, static view => view.setTop(-QVConstants.ScreenHeight("Canvas")), duration, hasDelay, delay);

    public static IEnumerator animateInFromLeft(float duration, Node? view, bool hasDelay = true, float delay = 0)
    {
        return SlideIn(Axis.Horizontal, view, MoveOffScreen, duration, hasDelay, delay);

        static void MoveOffScreen(Node view)
        {
            var marginOfSafeArea = GetRectTransform()?.Position.X ?? 0;
            view.setRight(-marginOfSafeArea);
        }
    }

    public static IEnumerator animateInFromRight(float duration, Node? view, bool hasDelay = true, float delay = 0) =>
        SlideIn(Axis.Horizontal, view, static view => view.setLeft(QVConstants.ScreenWidth("Canvas")), duration, hasDelay, delay);

    /// <summary>
    /// Destroys a view after an animation. The view is renamed immediately, so that a new view can have its name while the old
    /// one is still visible.
    /// </summary>
    /// <param name="animation">The coroutine that moves or fades the view.</param>
    public static void Dismiss(ref Node? view, float duration, IEnumerator animation)
    {
        if (!view.Exists()) return;

        view.Name = "Leaving";
        view.GetOrAdd<CanvasGroup>().IsHitTestVisible = false;
        GlobalCoroutines.Start(animation);
        GlobalCoroutines.Start(animateWithDurationAnimationsCompletion(duration, animations: null, completion: view.Destroy));
        view = null;
    }

    static IEnumerator SlideIn(Axis axis, Node? view, Action<Node> moveOffScreen, float duration, bool hasDelay, float delay)
    {
        if (!view.Exists()) return EmptyCoroutine();

        var position = view.Box.Position;
        moveOffScreen(view);
        if (!hasDelay) return SlideTo(position, axis, view, duration);

        var totalDelay = delay + SeededRandom.Shared.Float(0.1f, 0.8f);
        return animateWithDurationAndDelayAnimationsCompletion(duration, totalDelay, StartToSlide, completion: null);

        void StartToSlide()
        {
            if (view.Exists())
                GlobalCoroutines.Start(SlideTo(position, axis, view, duration));
        }
    }

    /// <summary>
    /// Moves a view to a position along one axis. On the other axis, the view keeps its current position, because it may have
    /// been moved in the meantime.
    /// </summary>
    static IEnumerator SlideTo(Vector2 position, Axis axis, Node view, float duration)
    {
        var x = axis == Axis.Horizontal ? position.X : view.left();
        var y = axis == Axis.Vertical ? position.Y : view.top();

        // With overrideAbs, the view keeps its scale, and can also stay above its parent, from where an earlier call may still be
        // sliding it in.
        return animateToPosition(x, y, duration, view, overrideAbs: true);
    }
}
