namespace Verdanova.Game;

// The countdown in the lower right corner while an asteroid is approaching.
public sealed partial class GameViewController
{
    Node? worldkillerPanel;

    RKCountdownLabel? worldkillerCountdown;

    /// <summary>Shows the countdown if an asteroid is approaching. An asteroid whose time is up strikes at once.</summary>
    public void activateWorldkillerProgressView(bool showTimer)
    {
        deactivateWorldkillerProgressView();
        var timer = QVCurrentGame!.worldkillerTimer;
        if (timer.isActive() && timer.iterations >= timer.iterationThreshold) timer.fire();
        // In the planet view, the panel would cover the buttons.
        if (showTimer && timer.isActive() && !isInViewPlanetMode) AddWorldkillerPanel(timer);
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
        var title = panel.GetInChildren<Label>()!;
        UIKit.setToRect(new(10, 6, width - 20, 22), title.Node);
        (title.Text, title.Wraps) = (QVLocalization.stringForKey("ASTEROID INCOMING!"), false);
        UIKit.setLabelSize(title, 15);

        worldkillerCountdown = Node.View("Countdown", panel).Add<RKCountdownLabel>();
        UIKit.setToRect(new(10, 28, width - 20, 30), worldkillerCountdown.Node);
        worldkillerCountdown.setBaseTextAndTargetDateWithStyle("@time", timer.nextFireDate(), RKDurationStringStyle.Clock);
        worldkillerCountdown.IsHitTestVisible = false;

        panel.Get<RKButton>()!.Tapped += manageWorldkillers;
        StartCoroutine(UIKit.animateTop(PanelHeight - Height, 0.5f, panel));
    }
}
