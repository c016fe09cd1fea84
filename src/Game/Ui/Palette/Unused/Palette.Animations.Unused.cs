using System.Numerics;

namespace Verdanova.Game;

public sealed partial class Palette
{
    public static void AnimateToPosition(Node inputObject, float duration, float x, float y, float delay = 0) =>
        Animate(inputObject, duration, delay, () =>
        {
            var box = inputObject.Box;
            var start = box.Position;
            return fraction => box.Position = Vector2.Lerp(start, new(x, y), fraction);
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

    // These methods slide a view in from outside the screen or, if its parent isn't the safe area, from outside the parent.
    public static void AnimateInFromLeft(Node inputObject, float duration, float delay = 0) =>
        AnimateInFrom(inputObject, duration, delay, x: GetVisibleArea(inputObject).X - inputObject.GetWidth());

    public static void AnimateInFromRight(Node inputObject, float duration, float delay = 0) =>
        AnimateInFrom(inputObject, duration, delay, x: GetVisibleArea(inputObject).Right);

    public static void AnimateInFromTop(Node inputObject, float duration, float delay = 0) =>
        AnimateInFrom(inputObject, duration, delay, y: GetVisibleArea(inputObject).Top);

    public static void AnimateInFromBottom(Node inputObject, float duration, float delay = 0)
    {
        var area = GetVisibleArea(inputObject);
        var distance = IsOnSafeArea(inputObject) ? inputObject.GetHeight() : area.Height;
        AnimateInFrom(inputObject, duration, delay, y: area.Y - distance);
    }

    static void AnimateInFrom(Node view, float duration, float delay, float? x = null, float? y = null)
    {
        var target = view.Box.Position;
        view.Box.Position = new(x ?? target.X, y ?? target.Y);
        AnimateToPosition(view, duration, target.X, target.Y, delay);
    }

    /// <summary>
    /// Returns the area that a view slides into, measured from the lower-left corner of its parent. If the parent is the safe
    /// area, this is the whole screen. Otherwise, it is the parent.
    /// </summary>
    static Rect GetVisibleArea(Node view)
    {
        var parent = view.Parent!.Box;
        if (!IsOnSafeArea(view)) return new(0, 0, parent.SizeDelta.X, parent.SizeDelta.Y);

        var screen = GetCanvas().Node.Box.SizeDelta;
        return new(-parent.Position.X, -parent.Position.Y, screen.X, screen.Y);
    }

    static bool IsOnSafeArea(Node view) => view.Parent?.Name == "SafeArea";

    /// <param name="x">The width at the end of the animation.</param>
    /// <param name="y">The height at the end of the animation.</param>
    public static void AnimateSize(Node inputObject, float x, float y, float duration, float delay = 0)
    {
        var finalSize = new Vector2(x, y);
        Animate(inputObject, duration, delay, CreateAnimation, ResetPivot);

        Action<float> CreateAnimation()
        {
            var box = inputObject.Box;
            var initialSize = box.SizeDelta;
            SetPivot(inputObject, new(0.5f)); // so that the view grows from its middle
            return progress => box.SizeDelta = Vector2.Lerp(initialSize, finalSize, progress);
        }

        void ResetPivot() => SetPivot(inputObject, Vector2.Zero);
    }

    public static void AnimateWidth(Node inputObject, float x, float duration, float delay = 0) =>
        AnimateSize(inputObject, x, inputObject.Height(), duration, delay);

    public static void AnimateHeight(Node inputObject, float y, float duration, float delay = 0) =>
        AnimateSize(inputObject, inputObject.Width(), y, duration, delay);

    public static void AnimateWidthMultiplyer(Node inputObject, float x, float duration, float delay = 0) =>
        AnimateWidth(inputObject, inputObject.Width() * x, duration, delay);

    public static void AnimateHeightMultiplyer(Node inputObject, float y, float duration, float delay = 0) =>
        AnimateHeight(inputObject, inputObject.Height() * y, duration, delay);

    /// <summary>
    /// Rotates a view around its middle. Each angle changes at a constant speed, even if the other direction is shorter. During
    /// the animation, a view that isn't square is a little too high or too low.
    /// </summary>
    public static void AnimateRotation(Node inputObject, Vector3 finalRotation, float duration, float delay = 0)
    {
        Animate(inputObject, duration, delay, CreateAnimation, ResetPivot);

        Action<float> CreateAnimation()
        {
            var initialRotation = inputObject.LocalAngles;
            MovePivot(0.5f);
            return progress => inputObject.LocalAngles = Vector3.Lerp(initialRotation, finalRotation, progress);
        }

        void ResetPivot() => MovePivot(0);

        void MovePivot(float pivot)
        {
            var distance = (pivot - inputObject.Box.Pivot.X) * inputObject.Width(); // also used for y
            inputObject.Box.Position += new Vector2(distance);
            inputObject.Box.Pivot = new(pivot);
        }
    }

    public static void FadeOutImage(Image image, float duration, float delay)
    {
        var startOpacity = image.Color.A;
        if (startOpacity <= 0) return;

        if (duration <= 0)
            ShowProgress(1);
        else
            Animate(image.Node, duration, delay, () => ShowProgress);

        void ShowProgress(float progress) => image.Color = image.Color.WithAlpha(startOpacity * (1 - progress));
    }

    /// <summary>Rotates an image by an angle in degrees, which can be more than a full turn.</summary>
    public static void RotateImageAnimated(Image image, float angle, float duration, float delay)
    {
        if (angle == 0) return;

        Animate(image.Node, duration, delay, () =>
        {
            var start = image.Node.LocalAngles;
            return fraction => image.Node.LocalAngles = start with { Z = start.Z + angle * fraction };
        });
    }

    /// <summary>
    /// Changes the color of a text. Each step is added to the current color, so that other code can change it in the meantime.
    /// </summary>
    public static void AnimateColor(Label property, Color target, float duration = 1)
    {
        var start = property.Color;
        var lastFraction = 0f;
        Animate(property.Node, duration, delay: null, () => ShowProgress);

        void ShowProgress(float fraction)
        {
            var step = fraction - lastFraction;
            lastFraction = fraction;
            property.Color = fraction == 1 ? target : AddStep(property.Color, step);
        }

        Color AddStep(Color color, float step) => new(
            color.R + (target.R - start.R) * step,
            color.G + (target.G - start.G) * step,
            color.B + (target.B - start.B) * step,
            color.A + (target.A - start.A) * step);
    }

    /// <summary>Changes the pivot of a view without moving the view.</summary>
    static void SetPivot(Node view, Vector2 pivot)
    {
        view.Box.Position += (pivot - view.Box.Pivot) * view.Box.SizeDelta;
        view.Box.Pivot = pivot;
    }
}
