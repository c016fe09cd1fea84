using System.Collections;

namespace Verdanova.Game;

// Reloads the current screen after the window has changed its shape. Waits until the player isn't typing,
// dragging, or reading a popup.
public sealed partial class AppDelegate
{
    static IEnumerator ReloadAfterResize()
    {
        while (true)
        {
            yield return Wait.Until(static () => Screen.NeedsRelayout);
            var shape = (Screen.Size, Screen.Left, Screen.Top);
            yield return Wait.Seconds(0.3f);
            var isDone = shape == (Screen.Size, Screen.Left, Screen.Top); // otherwise, the window is still being resized
            if (isDone && Screen.NeedsRelayout && ReloadableScreen is { } screen)
                screen.Reload();
        }
    }

    /// <summary>Whether the player is neither typing nor dragging anything.</summary>
    static bool IsInputIdle =>
        Keyboard.Focus is not { TakesFocus: true } && !Input.IsHeld(MouseButton.Left) && Input.Touches.IsEmpty;

    /// <summary>
    /// The current screen if it can be reloaded now, or null. An open popup prevents this, unless it comes back by itself.
    /// </summary>
    static IKeyboardNavigation? ReloadableScreen => !Scenes.IsLoading && IsInputIdle
        && Scenes.FindComponents<IKeyboardNavigation>()
            .FindAll(static one => ((Component)one).Node.Get<NoticePopup>() is not { ReappearsOnNextScreen: true }) is [{ CanReload: true } screen]
            ? screen : null;
}
