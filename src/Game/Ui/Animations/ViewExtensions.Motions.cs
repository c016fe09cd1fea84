using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

// Moves, rotates, and scales objects of the stage at a constant speed. Each axis is animated separately.
public static partial class ViewExtensions
{
    public static IEnumerator animatePosition(this Node thisObject, Vector3 newPosition, float duration = 1)
    {
        if (!thisObject.Exists()) yield break;
        yield return AnimateValue(newPosition, duration, () => thisObject.Position, value => thisObject.Position = value);
    }

    /// <summary>
    /// Rotates an object to new angles, in degrees. The rotation doesn't take the shortest way: from 350 to 10 degrees, it turns
    /// back by 340.
    /// </summary>
    public static IEnumerator animateRotation(this Node thisObject, Vector3 rotation, float duration)
    {
        var start = thisObject.WorldAngles;
        var step = (rotation - start) * (Time.Step / duration);
        var angles = start; // the object might return other angles that describe the same rotation
        for (var elapsed = 0f; elapsed < duration;)
        {
            elapsed += Time.Step;
            angles = AddStep(angles, step, start, rotation);
            if (thisObject.Exists())
                thisObject.WorldAngles = angles;
            yield return Wait.EndOfFrame;
        }

        if (thisObject.Exists())
            thisObject.WorldAngles = rotation;
    }

    /// <summary>Scales an object to the same factor along all axes.</summary>
    /// <param name="limitZScale">Whether to set the z scale to 0.1 instead, so that the object stays flat.</param>
    public static IEnumerator animateScale(this Node thisObject, float newScale, float duration = 1, bool limitZScale = false)
    {
        if (thisObject.Name == "Background Image")
            newScale *= 0.25f;
        return AnimateValue(new(newScale), duration, () => thisObject.LocalScale, SetScale);

        void SetScale(Vector3 scale) => thisObject.LocalScale = limitZScale ? scale with { Z = 0.1f } : scale;
    }

    public static IEnumerator animateCameraScale(this Camera camera, float newScale, float duration = 1) =>
        AnimateValue(new(newScale), duration, () => new(camera.Size), size => camera.Size = size.X);

    /// <summary>
    /// Changes a value to a target at a constant speed. Each step is added to the current value, so that other code can change it
    /// in the meantime.
    /// </summary>
    static IEnumerator AnimateValue(Vector3 target, float duration, Func<Vector3> getValue, Action<Vector3> setValue)
    {
        var start = getValue();
        var step = (target - start) * (Time.Step / duration);
        for (var elapsed = 0f; elapsed < duration;)
        {
            elapsed += Time.Step;
            setValue(AddStep(getValue(), step, start, target));
            yield return Wait.EndOfFrame;
        }
        setValue(target);
    }

    /// <summary>Adds a step to a value, but doesn't go past the target on any axis.</summary>
    static Vector3 AddStep(Vector3 value, Vector3 step, Vector3 start, Vector3 target)
    {
        var next = value + step;
        for (var axis = 0; axis < 3; axis++)
        {
            var isIncreasing = start[axis] < target[axis];
            next[axis] = isIncreasing ? MathF.Min(next[axis], target[axis]) : MathF.Max(next[axis], target[axis]);
        }
        return next;
    }
}
