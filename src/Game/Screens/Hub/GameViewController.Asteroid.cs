namespace Verdanova.Game;

// The countdown shown in the lower-right corner while an asteroid ("worldkiller") is approaching.
public sealed partial class GameViewController
{
    Node? asteroidPanel;

    RKCountdownLabel? asteroidCountdown;

    /// <summary>Shows the countdown if an asteroid is approaching. If time is up, the asteroid strikes immediately.</summary>
    /// <param name="showTimer">Whether to show the countdown. False while a panel is open.</param>
    void ShowAsteroidCountdown(bool showTimer)
    {
        HideAsteroidCountdown();
        var timer = QVCurrentGame.worldkillerTimer;
        var isTimeUp = timer.iterations >= timer.iterationThreshold;
        if (timer.isActive() && isTimeUp)
            timer.fire(); // also deactivates the timer

        var hasRoom = showTimer && !isInViewPlanetMode; // the planet view has buttons in that corner
        if (hasRoom && timer.isActive())
            AddAsteroidPanel(timer);
    }

    /// <summary>Slides the countdown off the screen if it's visible.</summary>
    void HideAsteroidCountdown()
    {
        const float Duration = 0.5f;
        UIKit.Dismiss(ref asteroidPanel, Duration, UIKit.animateTop(-Height, Duration, asteroidPanel));
    }

    /// <summary>Adds the countdown below the screen and slides it in.</summary>
    void AddAsteroidPanel(RKCountdown timer)
    {
        const float PanelHeight = 65, Margin = 10;
        var width = Width / 3;
        asteroidPanel = UIKit.addQVButton(Width * 2 / 3, Height, width, PanelHeight, mainCanvas.Node);
        asteroidPanel.Name = "45446"; // tests find the panel by this name
        asteroidPanel.Get<RKButton>()!.Tapped += static () => Scenes.Load(nameof(WorldkillersViewController));

        var lines = new LineStack(Margin, top: 6, width - 2 * Margin);
        var title = asteroidPanel.GetInChildren<Label>()!;
        UIKit.setToRect(lines.AddLine(height: 22), title.Node);
        title.Text = QVLocalization.stringForKey("ASTEROID INCOMING!");
        title.Wraps = false;
        UIKit.setLabelSize(title, 15);

        asteroidCountdown = Node.View("Countdown", asteroidPanel).Add<RKCountdownLabel>();
        UIKit.setToRect(lines.AddLine(height: 30), asteroidCountdown.Node);
        asteroidCountdown.setBaseTextAndTargetDateWithStyle("@time", timer.nextFireDate(), RKDurationStringStyle.Clock);
        asteroidCountdown.IsHitTestVisible = false;

        StartCoroutine(UIKit.animateTop(PanelHeight - Height, 0.5f, asteroidPanel));
    }

    /// <summary>Syncs the countdown with the number of simulation steps left until impact.</summary>
    void UpdateAsteroidCountdown()
    {
        if (asteroidCountdown.Exists() && QVCurrentGame.worldkillerTimer.isActive())
            asteroidCountdown.targetDate = QVCurrentGame.worldkillerTimer.nextFireDate();
    }
}
