using System.Collections;

namespace Verdanova.Game;

// The window has got another shape: the open screen is laid out anew for it as soon as the player loses nothing by that.
public sealed partial class AppDelegate
{
    static IEnumerator ReloadAfterResize()
    {
        while (true)
        {
            yield return Wait.Until(static () => Screen.NeedsRelayout);
            var shape = (Screen.Size, Screen.Left, Screen.Top);
            yield return Wait.Seconds(0.3f);
            var isDone = shape == (Screen.Size, Screen.Left, Screen.Top); // or the player is still dragging its edge
            if (isDone && Screen.NeedsRelayout && ReloadableScreen is { } screen) screen.Reload();
        }
    }

    /// <summary>Nothing is typed or dragged.</summary>
    static bool IsInputIdle => Keyboard.Focus is not { TakesFocus: true } && !Input.IsHeld(MouseButton.Left) && Input.Touches.IsEmpty;

    /// <summary>The open screen, if nothing is asked either. News comes back by itself.</summary>
    static IKeyboardNavigation? ReloadableScreen => !Scenes.IsLoading && IsInputIdle
        && Scenes.FindComponents<IKeyboardNavigation>().FindAll(static one => ((Component)one).Node.Get<NoticePopup>() is not { ComesBack: true }) is [{ CanReload: true } screen]
            ? screen : null;
}
