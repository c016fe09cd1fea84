namespace Verdanova.Game;

public static class QVGovernorExtensions
{
    /// <summary>Opens the popup with the governor's details.</summary>
    public static void ShowDetailPopup(this QVGovernor governor) => GovernorPopup.Open(governor);

    /// <summary>Asks the player to choose a city for the governor.</summary>
    public static void ShowCityAssignmentList(this QVGovernor governor) => GovernorCitiesListTableViewController.Open(governor);
}
