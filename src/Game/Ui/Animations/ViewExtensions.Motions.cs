using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

// Objects of the stage on an even way to a target, axis by axis.
public static partial class ViewExtensions
{
    public static IEnumerator animatePosition(this Node thisObject, Vector3 newPosition, float duration = 1)
    {
        if (thisObject.Exists())
            yield return Approach(newPosition, duration, () => thisObject.Position, place => thisObject.Position = place);
    }

    /// <summary>
    /// Rotates an object to new angles, in degrees. The rotation doesn't take the shortest way: from 350 to 10 degrees, it turns
    /// back by 340.
    /// </summary>
    public static IEnumerator animateRotation(this Node thisObject, Vector3 rotation, float duration)
    {
        // The last angles are stored here, because the object might return other angles that describe the same rotation.
        Vector3? angles = null;
        return Approach(rotation, duration, () => angles ??= thisObject.WorldAngles, Turn);

        void Turn(Vector3 now)
        {
            angles = now;
            if (thisObject.Exists()) thisObject.WorldAngles = now;
        }
    }

    /// <summary>Scales an object to the same factor along all axes.</summary>
    /// <param name="limitZScale">Whether to set the z scale to 0.1 instead, so that the object stays flat.</param>
    public static IEnumerator animateScale(this Node thisObject, float newScale, float duration = 1, bool limitZScale = false)
    {
        if (thisObject.Name == "Background Image") newScale *= 0.25f;
        return Approach(new(newScale), duration, () => thisObject.LocalScale,
            scale => thisObject.LocalScale = limitZScale ? scale with { Z = 0.1f } : scale);
    }

    public static IEnumerator animateCameraScale(this Camera camera, float newScale, float duration = 1) =>
        Approach(new(newScale), duration, () => new(camera.Size), size => camera.Size = size.X);

    /// <summary>
    /// Changes a value to a target at a constant speed. Each step is added to the current value, so that other code can change it
    /// in the meantime. The value never goes past the target.
    /// </summary>
    static IEnumerator Approach(Vector3 target, float duration, Func<Vector3> get, Action<Vector3> set)
    {
        var start = get();
        var step = (target - start) * (Time.Step / duration);
        for (var elapsed = 0f; elapsed < duration;)
        {
            elapsed += Time.Step;
            var next = get() + step;
            for (var axis = 0; axis < 3; axis++)
                next[axis] = start[axis] < target[axis] ? MathF.Min(next[axis], target[axis]) : MathF.Max(next[axis], target[axis]);
            set(next);
            yield return Wait.EndOfFrame;
        }
        set(target);
    }
}
