using System.Collections;

namespace Verdanova.Game;

// Coroutines that call actions at certain times. The "animations" action is called only once, so it has to start other coroutines
// to animate something.
public static partial class UIKit
{
    /// <summary>Calls the first action after the delay, and the second one when the duration has passed, too.</summary>
    public static IEnumerator animateWithDurationAndDelayAnimationsCompletion(
        float duration, float delay, Action? animations, Action? completion)
    {
        yield return Wait.Seconds(delay);
        animations?.Invoke();
        yield return Wait.Seconds(duration);
        completion?.Invoke();
    }

    public static IEnumerator animateWithDurationAnimationsCompletion(float duration, Action? animations, Action? completion) =>
        animateWithDurationAndDelayAnimationsCompletion(duration, delay: 0, animations, completion);

    public static IEnumerator EmptyCoroutine()
    {
        yield break;
    }
}
