namespace Verdanova.Game;

public static class QVGovernorExtensions
{
    /// <summary>All about the governor, and what the player can decide.</summary>
    public static void ShowDetailPopup(this QVGovernor governor) => GovernorPopup.Open(governor);

    /// <summary>Which one is to be governed?</summary>
    public static void ShowCityAssignmentList(this QVGovernor governor) => GovernorCitiesListTableViewController.Ask(governor);
}
