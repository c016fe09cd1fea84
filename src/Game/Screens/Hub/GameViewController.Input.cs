using System.Collections;

namespace Verdanova.Game;

// Handles the back key and locks the controls during transitions.
public sealed partial class GameViewController : IKeyboardNavigation
{
    bool IKeyboardNavigation.GoBack() => GoBack();

    /// <summary>
    /// Handles the back key (Escape) by closing whatever is on top. Returns false during the tutorial or if nothing is open.
    /// </summary>
    bool GoBack()
    {
        var isWheelOpen = speedWheel.Exists();
        var isAnythingOpen = isPanelOpen || isWheelOpen || isInViewPlanetMode;
        if (!isAnythingOpen || !AppDelegate.hasCompletedTutorial()) return false;
        if (!canUseEsc) return true;

        AppDelegate.hasPassedWelcomeBack = true;
        if (isPanelOpen)
            ClosePanelOrViewPlanet(); // closes the panel, or just the details shown in it
        else if (isWheelOpen)
            CloseWheel();
        else if (photoMode.Exists())
            deactivatePhotoMode();
        else
            returnFromPlanetView();
        return true;
    }

    /// <summary>Disables the back key for a second so that it can't close a panel that is still opening.</summary>
    public IEnumerator EscDelay()
    {
        canUseEsc = false;
        yield return Wait.Seconds(1);
        canUseEsc = true;
    }

    /// <summary>Temporarily locks the controls so that double taps and taps on moving buttons have no effect.</summary>
    internal void LockControls(float seconds)
    {
        SetControlsEnabled(false);
        Animate(nameof(LockControls), RunWithDelay(seconds, () => SetControlsEnabled(true)));
    }

    void SetControlsEnabled(bool areEnabled)
    {
        SetInputEnabled(headerBar, areEnabled);
        SetInputEnabled(hexLayer, areEnabled);
        SetInputEnabled(priorityValue.Node, areEnabled);
        SetInputEnabled(speedButton, areEnabled);
        SetInputEnabled(cornerButton, areEnabled);
    }

    /// <summary>Enables or disables the hex buttons and the buttons that open and close the planet view.</summary>
    /// <param name="delay">The time to wait before the change, in seconds.</param>
    void SetNavigationEnabled(bool areEnabled, float delay)
    {
        StartCoroutine(RunWithDelay(delay, () =>
        {
            SetInputEnabled(mainCanvas.Node.Find(PlanetButtonNames.Close), areEnabled);
            SetInputEnabled(hexLayer, areEnabled);
            SetInputEnabled(cornerButton, areEnabled);
        }));
    }

    /// <summary>Sets whether a view and all views within it respond to input.</summary>
    internal static void SetInputEnabled(Node? view, bool isEnabled)
    {
        if (view.Exists())
            view.GetOrAdd<CanvasGroup>().IsHitTestVisible = isEnabled;
    }
}
