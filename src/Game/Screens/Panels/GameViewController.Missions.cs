namespace Verdanova.Game;

// The panel of what there is to do.
public sealed partial class GameViewController
{
    const string MissionsPanel = "MissionTable", Darkness = "1970";

    public void activateMissionView() => OpenPanel(slot: null, 1, MakeMissionsPanel, static () =>
    {
        var list = Scenes.First<MissionsTableViewController>()!;
        if (list.currentMissions.Count > 0) list.didSelectRowInTableViewAtIndexPath(list.tableView, new(0, 1));
    });

    public void deactivateMissionsView()
    {
        if (mainCanvas!.Node.Find(MissionsPanel) == null) return;
        Scenes.First<MissionsTableViewController>()!.hideInfoPanel();
        ClosePanel(MissionsPanel);
        BrightenUp();
    }

    Node MakeMissionsPanel()
    {
        BlackBackground();
        var list = new Node("MissionsTableGO").Add<MissionsTableViewController>();
        list.height = -bottomOfHexButtons;
        list.SetupTableView(0, list.height, Width / 2, Height - list.height);
        list.tableView.Node.Name = MissionsPanel;
        return list.tableView.Node;
    }

    /// <summary>Between the world and the whole interface, for panels over all of the screen.</summary>
    public void BlackBackground()
    {
        var (width, height) = (QVConstants.ScreenWidth("Canvas"), QVConstants.ScreenHeight("Canvas"));
        var image = UIKit.addImage(0, 0, width, height, screenCanvas!.Node);
        (image.Node.Name, image.Color) = (Darkness, Color.Black.WithAlpha(0.48f));
        image.Node.MoveToBack();
        StartRoutine(UIKit.FadeIn(image.Node, transitionSpeed));
    }

    void BrightenUp() => ClosePanel(Darkness);
}
