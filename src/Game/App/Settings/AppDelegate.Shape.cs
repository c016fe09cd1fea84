using System.Collections;

namespace Verdanova.Game;

// The window has got quite another shape: the open screen is laid out anew for it as soon as the player loses nothing by that.
public sealed partial class AppDelegate
{
    static IEnumerator FollowWindow()
    {
        while (true)
        {
            yield return Wait.Until(static () => Screen.IsOutgrown);
            var shape = (Screen.Size, Screen.Left, Screen.Top);
            yield return Wait.Seconds(0.3f);
            var isDone = shape == (Screen.Size, Screen.Left, Screen.Top); // or the player is still dragging its edge
            if (isDone && Screen.IsOutgrown && IsAtRest()) Scenes.Load(Scenes.Active);
        }
    }

    /// <summary>Nothing is typed or dragged.</summary>
    static bool AreHandsOff => Keyboard.Focus is not { TakesFocus: true } && !Input.IsHeld(MouseButton.Left) && Input.Touches.IsEmpty;

    /// <summary>Nor is anything asked.</summary>
    static bool IsAtRest() => !Scenes.IsChanging && AreHandsOff && Scenes.All<IAnswersKeys>() is [{ MayOpenAnew: true }];
}
