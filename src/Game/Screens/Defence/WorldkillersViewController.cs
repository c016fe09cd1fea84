namespace Verdanova.Game;

/// <summary>
/// An asteroid on its way to the world, and what can be done about it: nothing yet, plan a mission, or wait for the one that has
/// set out.
/// </summary>
public sealed partial class WorldkillersViewController : Component, IBackNavigation, QVSegmentedControlDelegate
{
    /// <summary>Where the world is seen. The asteroid comes to it from the left edge of the screen.</summary>
    internal static readonly Framing GlobeFraming = new(Radius: 0.4f, new(0.47f, 0.27f), Light: 0.9f, Detail: 1);

    enum Defence { Missing, Possible, UnderWay, Over }

    const float Margin = 20;

    /// <summary>What can be done now, as it is shown.</summary>
    Node? defenceView;
    Defence shown;

    Node area = null!;

    static QVGame QVCurrentGame => QVGame.Current;

    float Width => area.width();
    float Height => area.height();

    static Defence CurrentState => QVCurrentGame switch
    {
        { worldkillerTimer: var impact } when !impact.isActive() => Defence.Over,
        { orbit.hasBuiltShield: false } => Defence.Missing,
        { worldkillerRescueTimer: var mission } when mission.isActive() => Defence.UnderWay,
        _ => Defence.Possible,
    };

    protected override void OnStart()
    {
        area = Scenes.Find("SafeArea")!;
        AddTrack();
        var title = UIKit.AddText(
            area, new(Margin, Scaled(14), Width / 2, Scaled(26)), QVLocalization.stringForKey("ASTEROID INCOMING!"), Scaled(22), color: Color.White);
        var countdown = UIKit.AddCountdown(area, new(Margin, Scaled(40), Width / 2, Scaled(22)),
            QVLocalization.stringForKey("Impact in @time"), QVCurrentGame.worldkillerTimer.nextFireDate(), Scaled(17));
        title.Alignment = countdown.Alignment = Alignment.MiddleLeft;
        UIKit.AddCloseButton(area, goBack, isOnPicture: true);
        Repeat(Refresh, 0, 0.5f);
    }

    public void goBack()
    {
        AppDelegate.hexButtonLastTapped = null;
        Scenes.Load(nameof(GameViewController));
    }

    /// <summary>A length on a screen of the usual height.</summary>
    float Scaled(float length) => length * Height / 405;

    /// <summary>The same, but never smaller than it is there.</summary>
    float ScaledUp(float length) => MathF.Max(length, Scaled(length));

    /// <summary>The asteroid comes closer, missions end. When it is over there is nothing left to do here but to read how it went.</summary>
    void Refresh()
    {
        var present = CurrentState;
        if (present == Defence.Over && Notice.Open.Count == 0)
        {
            goBack();
            return;
        }
        if (!defenceView.Exists() || present != shown) Show(present);
        if (shown == Defence.Possible) UpdateProjections(); // time and money may have run short
        PlaceOnTrack();
    }

    void Show(Defence defence)
    {
        shown = defence;
        defenceView?.DestroyNow();
        var top = Scaled(142);
        var pane = UIKit.addImage(Margin, top, Width - 2 * Margin, Height - top - 10, area);
        (pane.KeepsAspect, pane.CornerRadius, pane.Color) = (false, 6, UIKit.PanelColor.WithAlpha(0.82f));
        defenceView = pane.Node;
        meteor.Node.Active = trail.Node.Active = way.Node.Active = defence != Defence.Over;
        rocket.Node.Active = defence == Defence.UnderWay;
        if (defence == Defence.Missing) AddObstacle(defenceView);
        else if (defence == Defence.Possible) AddPlan(defenceView);
        else if (defence == Defence.UnderWay) AddMission(defenceView);
        else defenceView.Active = false;
    }

    void AddObstacle(Node pane)
    {
        var (size, middle) = (ScaledUp(40), pane.height() / 2);
        var sign = UIKit.addImage((pane.width() - size) / 2, middle - size * 1.6f, size, size, pane);
        (sign.Sprite, sign.Color) = (Assets.Get<Sprite>("Satellite_5"), QVConstants.QVColorBlueGlow);
        UIKit.AddText(pane, new(Margin, middle - size * 0.4f, pane.width() - 2 * Margin, size * 2),
            QVCurrentGame.orbit.IsDefenceTooLate()
                ? QVLocalization.stringForKey("Defense network too late", SatellitesPanel.TimeToBuild(QVSatelliteType.PlanetaryDefenseNetwork))
                : QVLocalization.stringForKey("Defense network needed"), ScaledUp(17), color: Color.White);
    }
}
