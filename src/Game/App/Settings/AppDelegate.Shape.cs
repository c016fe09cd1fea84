using System.Collections;

namespace Verdanova.Game;

// The window has got another shape: the open screen is laid out anew for it as soon as the player loses nothing by that.
public sealed partial class AppDelegate
{
    static IEnumerator FollowWindow()
    {
        while (true)
        {
            yield return Wait.Until(static () => Screen.IsMisshapen);
            var shape = (Screen.Size, Screen.Left, Screen.Top);
            yield return Wait.Seconds(0.3f);
            var isDone = shape == (Screen.Size, Screen.Left, Screen.Top); // or the player is still dragging its edge
            if (isDone && Screen.IsMisshapen && AtRest is { } screen) screen.OpenAnew();
        }
    }

    /// <summary>Nothing is typed or dragged.</summary>
    static bool AreHandsOff => Keyboard.Focus is not { TakesFocus: true } && !Input.IsHeld(MouseButton.Left) && Input.Touches.IsEmpty;

    /// <summary>The open screen, if nothing is asked either. News comes back by itself.</summary>
    static IAnswersKeys? AtRest => !Scenes.IsChanging && AreHandsOff
        && Scenes.All<IAnswersKeys>().FindAll(static one => ((Component)one).Node.Get<NoticePopup>() is not { ComesBack: true }) is [{ MayOpenAnew: true } screen]
            ? screen : null;
}
