namespace Verdanova.Game;

// The column at the right edge with what the player can get today. It is still empty.
public sealed partial class GameViewController
{
    public Node? starterPackButton;

    public void RefreshOffersTable() { }
    public void showTransmissionButton() { }
    public void OnLimitedTimeEventIconClicked() { }
    public void CheckForCompletedLTE(bool isStart) { }
}
