namespace Verdanova.Game;

// Old names for the members of the missions list, which the game itself doesn't use.
public sealed partial class MissionsTableViewController
{
    public float height { get => detailsTop; set => detailsTop = value; }

    public void hideInfoPanel() => CloseDetails();
}
