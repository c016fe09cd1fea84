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
            var isStillResizing = shape != (Screen.Size, Screen.Left, Screen.Top);
            if (!isStillResizing && Screen.NeedsRelayout)
                FindReloadableScreen()?.Reload();
        }
    }

    /// <summary>Whether the player is neither typing nor dragging anything.</summary>
    static bool IsInputIdle =>
        Keyboard.Focus is not { TakesFocus: true } && !Input.IsHeld(MouseButton.Left) && Input.Touches.IsEmpty;

    /// <summary>
    /// Returns the current screen if it can be reloaded now, or null. An open popup prevents this, unless it comes back by
    /// itself.
    /// </summary>
    static IKeyboardNavigation? FindReloadableScreen()
    {
        if (Scenes.IsLoading || !IsInputIdle) return null;

        var views = Scenes.FindComponents<IKeyboardNavigation>().FindAll(static view => !ComesBackAfterReload(view));
        var isScreenAlone = views.Count == 1;
        return isScreenAlone && views[0].CanReload ? views[0] : null;
    }

    static bool ComesBackAfterReload(IKeyboardNavigation view) =>
        ((Component)view).Node.Get<NoticePopup>() is { ReappearsOnNextScreen: true };
}
