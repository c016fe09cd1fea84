using System.Collections;

namespace Verdanova.Game;

// The panels beside the globe. They come one after another; each closes harmlessly when it isn't open.
public sealed partial class GameViewController : QVTableViewDelegate
{
    const string BiospherePanel = "333", GovernorsPanel = "governorsContainer";

    /// <summary>What the open panel is about.</summary>
    public QVSite? selectedCity;

    public QVSatelliteType selectedSatellite;
    public QVOrganism? selectedOrganism;

    public void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        if (tableView.Node.Name == CitiesPanel) CitiesRowTapped(indexPath);
        else if (tableView.Node.Name == ResearchPanel) ResearchRowTapped(indexPath);
        else if (tableView.Node.Name == SatellitesPanel) SatellitesRowTapped(indexPath);
    }

    /// <summary>First the hub's own controls move aside; then the panel is made and fades in; then the player may close it.</summary>
    /// <param name="slot">That of the button that shines meanwhile.</param>
    /// <param name="delay">A part of the transition.</param>
    void OpenPanel(int? slot, float delay, Func<Node> make, Action? ready = null)
    {
        var duration = isAnimated ? transitionSpeed : 0;
        isAnimated = true; // only the one that the player comes back to is there at once
        if (slot is { } place && mainOptionsImage[place] is { IsDestroyed: false } button)
            button.Get<Image>()!.Sprite = Assets.Get<Sprite>("HexButton_Selected");
        StartRoutine(EscDelay());
        ClickDelay(2 * duration);
        SetInput(headerRightButtonObject, false);
        StartRoutine(Open());

        IEnumerator Open()
        {
            yield return Wait.Seconds(duration * delay);
            var panel = make();
            UIKit.setOpacity(panel, 0);
            yield return UIKit.FadeIn(panel, duration);
            SetInput(headerRightButtonObject, true);
            ready?.Invoke();
        }
    }

    /// <summary>It answers to its name no longer: another panel may have it, while this one is still to be seen.</summary>
    bool ClosePanel(string name)
    {
        if (screenCanvas!.Node.Find(name) is not { } panel) return false;
        panel.Name = "Leaving";
        StartRoutine(UIKit.FadeOut(panel, transitionSpeed, shouldDestroy: true));
        return true;
    }

    /// <summary>The same for one that came from below.</summary>
    void LowerPanel(string name, float duration)
    {
        if (mainCanvas!.Node.Find(name) is not { } panel) return;
        panel.Name = "Leaving";
        StartRoutine(UIKit.animateTop(-Height, duration, panel));
        StartRoutine(UIKit.animateWithDurationAnimationsCompletion(duration, null, panel.Destroy));
    }

    /// <summary>A list at the left, below the buttons. What is chosen in it comes here.</summary>
    Node AddPanelList<T>(string controller, string name) where T : QVBaseTableViewController, new()
    {
        var list = new Node(controller).Add<T>();
        list.tableViewDelegate = this;
        list.SetupTableView(0, bottomOfHexButtons, Width / 2, Height + bottomOfHexButtons);
        list.tableView.Node.Name = name;
        return list.tableView.Node;
    }

    /// <summary>The subject of the panel is still to come to this world.</summary>
    void OpenBarePanel(int slot, string name, string text) => OpenPanel(slot, 0.5f, () =>
    {
        var panel = UIKit.addImage(0, -bottomOfHexButtons, Width / 2, Height + bottomOfHexButtons, mainCanvas!.Node);
        (panel.Node.Name, panel.Color) = (name, UIKit.Pane);
        UIKit.AddText(panel.Node, new(30, 0, Width / 2 - 60, panel.Node.height()), QVLocalization.stringForKey(text), 16, letterSpacing: 10);
        return panel.Node;
    });

    public void activateBiosphereView()
    {
        if (QVCurrentGame!.isUsingBiospheres) OpenBarePanel(4, BiospherePanel, "Nobody has studied the life of this world yet.");
        else Refuse("Biospheres Not Supported", "The plants of this world look after themselves. To design living beings one by one, begin a world with biospheres.", "Icon_Genetics");
    }

    public void deactivateBiosphereView() => ClosePanel(BiospherePanel);
    public void activateGovernorsView() => OpenBarePanel(5, GovernorsPanel, "No governor has come to this world yet.");
    public void deactivateGovernorsView() => ClosePanel(GovernorsPanel);

    static void Refuse(string title, string text, string icon) => Tell(title, QVLocalization.stringForKey(text), icon);

    /// <param name="text">In the player's language.</param>
    static void Tell(string title, string text, string icon) =>
        Notice.Say(title, text, icon, isTinted: true);

    /// <summary>Then nothing can be changed, and the player hears why.</summary>
    bool IsPaused() => !QVCurrentGame!.MayAct();
}
