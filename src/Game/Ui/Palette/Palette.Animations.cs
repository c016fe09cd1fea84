using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

// Evenly from what is to what shall be. Times are in seconds; where a view goes is decided at the call, where it comes from when
// the delay is over.
public sealed partial class Palette
{
    public static void DelayedAction(float delay, Action? animation) =>
        instance.StartRoutine(RKConstants.ExecuteAfterDelay(delay, animation));

    public static void AnimateToPosition(Node inputObject, float duration, float x, float y, float delay = 0) =>
        Animate(inputObject, duration, delay, () =>
        {
            var (box, start) = (inputObject.Box, inputObject.Box.Position);
            return part => box.Position = Vector2.Lerp(start, new(x, y), part);
        });

    public static void AnimateByDistance(Node inputObject, float duration, float xDistance, float yDistance, float delay = 0) =>
        AnimateToPosition(inputObject, duration, inputObject.Left() + xDistance, inputObject.Bottom() + yDistance, delay);

    public static void AnimateTop(Node inputObject, float y, float duration, float delay = 0) =>
        AnimateBottom(inputObject, y - inputObject.GetHeight(), duration, delay);

    public static void AnimateBottom(Node inputObject, float y, float duration, float delay = 0) =>
        AnimateToPosition(inputObject, duration, inputObject.Left(), y, delay);

    public static void AnimateLeft(Node inputObject, float x, float duration, float delay = 0) =>
        AnimateToPosition(inputObject, duration, x, inputObject.Bottom(), delay);

    public static void AnimateRight(Node inputObject, float x, float duration, float delay = 0) =>
        AnimateLeft(inputObject, x - inputObject.GetWidth(), duration, delay);

    public static void AnimateCenter(Node inputObject, float x, float y, float duration, float delay = 0) =>
        AnimateToPosition(inputObject, duration, inputObject.GetHalfWidth() + x, inputObject.GetHalfHeight() + y, delay);

    // From beyond the edge of the screen, or of the parent where that isn't the safe area.
    public static void AnimateInFromLeft(Node inputObject, float duration, float delay = 0) =>
        AnimateInFrom(inputObject, duration, delay, x: (IsOnSafeArea(inputObject) ? -inputObject.Parent!.Left() : 0) - inputObject.GetWidth());

    public static void AnimateInFromRight(Node inputObject, float duration, float delay = 0) =>
        AnimateInFrom(inputObject, duration, delay, x: Beyond(inputObject).X);

    public static void AnimateInFromTop(Node inputObject, float duration, float delay = 0) =>
        AnimateInFrom(inputObject, duration, delay, y: Beyond(inputObject).Y);

    public static void AnimateInFromBottom(Node inputObject, float duration, float delay = 0) =>
        AnimateInFrom(inputObject, duration, delay,
            y: IsOnSafeArea(inputObject) ? -inputObject.Parent!.Bottom() - inputObject.GetHeight() : -inputObject.Parent!.Height());

    public static void AnimateSize(Node inputObject, float x, float y, float duration, float delay = 0) =>
        Animate(inputObject, duration, delay, () =>
        {
            var (box, start) = (inputObject.Box, inputObject.Box.SizeDelta);
            SetPivot(inputObject, new(0.5f)); // it grows about its middle
            return part => box.SizeDelta = Vector2.Lerp(start, new(x, y), part);
        }, () => SetPivot(inputObject, Vector2.Zero));

    public static void AnimateWidth(Node inputObject, float x, float duration, float delay = 0) =>
        AnimateSize(inputObject, x, inputObject.Height(), duration, delay);

    public static void AnimateHeight(Node inputObject, float y, float duration, float delay = 0) =>
        AnimateSize(inputObject, inputObject.Width(), y, duration, delay);

    public static void AnimateWidthMultiplyer(Node inputObject, float x, float duration, float delay = 0) =>
        AnimateWidth(inputObject, inputObject.Width() * x, duration, delay);

    public static void AnimateHeightMultiplyer(Node inputObject, float y, float duration, float delay = 0) =>
        AnimateHeight(inputObject, inputObject.Height() * y, duration, delay);

    /// <summary>Angle by angle, never the shorter way round. What isn't square lies a little higher or lower meanwhile.</summary>
    public static void AnimateRotation(Node inputObject, Vector3 finalRotation, float duration, float delay = 0)
    {
        Animate(inputObject, duration, delay, () =>
        {
            var start = inputObject.LocalAngles;
            Shift(0.5f);
            return part => inputObject.LocalAngles = Vector3.Lerp(start, finalRotation, part);
        }, () => Shift(0));

        void Shift(float pivot)
        {
            inputObject.Box.Position += new Vector2((pivot - inputObject.Box.Pivot.X) * inputObject.Width());
            inputObject.Box.Pivot = new(pivot);
        }
    }

    public static void FadeIn(Node? inputObject, float duration = 0.25f, float delay = 0) => Fade(inputObject, duration, true, false, delay, 1);

    /// <summary>The object takes no touches from now on.</summary>
    public static void FadeOut(Node? inputObject, float duration = 0.25f, float delay = 0, float finalAlpha = 0, bool shouldDestroy = false) =>
        Fade(inputObject, duration, false, shouldDestroy, delay, finalAlpha);

    public static void FadeOutImage(Image image, float duration, float delay)
    {
        var start = image.Color.A;
        if (start <= 0) return;
        if (duration <= 0) Show(1);
        else Animate(image.Node, duration, delay, () => Show);

        void Show(float part) => image.Color = image.Color.WithAlpha(start * (1 - part));
    }

    /// <summary>By an angle, which may be more than a full turn.</summary>
    public static void RotateImageAnimated(Image image, float angle, float duration, float delay)
    {
        if (angle == 0) return;
        Animate(image.Node, duration, delay, () =>
        {
            var start = image.Node.LocalAngles;
            return part => image.Node.LocalAngles = start with { Z = start.Z + angle * part };
        });
    }

    /// <summary>Adds to the colour that the text has, so that others may change it meanwhile.</summary>
    public static void AnimateColor(Label property, Color target, float duration = 1)
    {
        var (start, before) = (property.Color, 0f);
        Animate(property.Node, duration, null, () => part =>
        {
            var (now, more) = (property.Color, part - before);
            before = part;
            property.Color = part == 1 ? target : new(
                now.R + (target.R - start.R) * more, now.G + (target.G - start.G) * more,
                now.B + (target.B - start.B) * more, now.A + (target.A - start.A) * more);
        });
    }

    static void Fade(Node? inputObject, float duration, bool fadeIn, bool shouldDestroy, float delay, float finalAlpha)
    {
        if (!inputObject.Exists())
        {
            Log.Debug("there was no object passed in");
            return;
        }
        var group = inputObject.GetOrAdd<CanvasGroup>();
        group.Interactable = group.TakesTouches = fadeIn;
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

    static void AnimateInFrom(Node view, float duration, float delay, float? x = null, float? y = null)
    {
        var target = view.Box.Position;
        view.Box.Position = new(x ?? target.X, y ?? target.Y);
        AnimateToPosition(view, duration, target.X, target.Y, delay);
    }

    static bool IsOnSafeArea(Node view) => view.Parent?.Name == "SafeArea";

    /// <summary>Where the room beyond the right and the upper edge begins.</summary>
    static Vector2 Beyond(Node view) =>
        IsOnSafeArea(view) ? GetCanvas().Node.Box.SizeDelta - view.Parent!.Box.Position : view.Parent!.Box.SizeDelta;

    /// <summary>Shows part after part of a change, up to 1. It ends with the view.</summary>
    /// <param name="delay">None begins within the call.</param>
    /// <param name="begin">After the delay; what it returns shows a part.</param>
    static void Animate(Node view, float duration, float? delay, Func<Action<float>> begin, Action? end = null)
    {
        instance.StartRoutine(Run());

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
