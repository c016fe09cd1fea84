namespace Verdanova.Game;

public sealed partial class QVGovernor
{
    /// <summary>All about the governor, and what the player can decide.</summary>
    public void ShowDetailPopup() => GovernorPopup.Open(this);

    /// <summary>Which one is to be governed?</summary>
    public void ShowCityAssignmentList() => GovernorCitiesListTableViewController.Ask(this);
}
