namespace Verdanova.Game;

// The time that is left while an asteroid is on its way, in the lower right corner.
public sealed partial class GameViewController
{
    Node? worldkillerPanel;

    RKCountdownLabel? worldkillerCountdown;

    /// <summary>Anew, if there is an asteroid. One whose time has come strikes.</summary>
    public void activateWorldkillerProgressView(bool showTimer)
    {
        deactivateWorldkillerProgressView();
        var timer = QVCurrentGame!.worldkillerTimer;
        if (timer.isActive() && timer.iterations >= timer.iterationThreshold) timer.fire();
        if (showTimer && timer.isActive() && !isInViewPlanetMode) AddWorldkillerPanel(timer); // it would lie on the buttons there
    }

    public void deactivateWorldkillerProgressView() =>
        UIKit.Dismiss(ref worldkillerPanel, 0.5f, UIKit.animateTop(-Height, 0.5f, worldkillerPanel));

    public void manageWorldkillers() => Scenes.Load(nameof(WorldkillersViewController));

    void AddWorldkillerPanel(RKCountdown timer)
    {
        const float PanelHeight = 65;
        var (left, width) = (Width * 2 / 3, Width / 3);
        var panel = UIKit.addQVButton(left, Height, width, PanelHeight, mainCanvas!.Node);
        (panel.Name, worldkillerPanel) = ("45446", panel);
        var title = panel.GetBelow<Label>()!;
        UIKit.setToRect(new(10, 6, width - 20, 22), title.Node);
        (title.Text, title.Wraps) = (QVLocalization.stringForKey("ASTEROID INCOMING!"), false);
        UIKit.setLabelSize(title, 15);

        worldkillerCountdown = Node.View("Countdown", panel).Add<RKCountdownLabel>();
        UIKit.setToRect(new(10, 28, width - 20, 30), worldkillerCountdown.Node);
        worldkillerCountdown.setBaseTextAndTargetDateWithStyle("@time", timer.nextFireDate(), RKDurationStringStyle.Clock);
        worldkillerCountdown.TakesTouches = false;

        panel.Get<RKButton>()!.Tapped += manageWorldkillers;
        StartRoutine(UIKit.animateTop(PanelHeight - Height, 0.5f, panel));
    }
}
