using System.Collections;

namespace Verdanova.Game;

// What moves here goes on whatever becomes of the one who began it.
public sealed partial class Palette
{
    public static void DelayedAction(float delay, Action? animation)
    {
        instance.StartRoutine(DelayAction());

        IEnumerator DelayAction()
        {
            yield return Wait.Seconds(delay);
            animation?.Invoke();
        }
    }

    public static void FadeIn(Node? inputObject, float duration = 0.25f, float delay = 0) =>
        instance.StartRoutine(UIKit.FadeInOut(inputObject, duration, delay, true, false));

    public static void FadeOut(Node? inputObject, float duration = 0.25f, float delay = 0, bool shouldDestroy = false) =>
        instance.StartRoutine(UIKit.FadeInOut(inputObject, duration, delay, false, shouldDestroy));
}
