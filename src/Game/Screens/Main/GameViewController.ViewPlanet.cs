namespace Verdanova.Game;

// A panel moves the hex buttons into a row on top; without one, the corner button leaves the world alone on the screen.
public sealed partial class GameViewController
{
    /// <summary>The buttons shown while only the planet is seen.</summary>
    public Node? ViewPlanetButtonField;

    public bool isInViewPlanetMode, buttonsOntopRow;
    public string? lastButtonPressed;

    public void SetupPauseButton() { }
    public void DeactivateClickedButton(string? button) { }
    public void closeLastView() { }
    public void shiftButtonsUp() { }
    public void ShiftButtonsDown() { }
    public void leftButtonTapped() { }
    public void rightButtonTapped() { }
}
