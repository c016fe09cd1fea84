namespace Verdanova.Game;

/// <summary>
/// The screen about an asteroid that is heading for the world. Depending on the state of the defense, the player learns what is
/// missing, plans a mission, or follows the mission that is under way.
/// </summary>
public sealed partial class WorldkillersViewController : Component, IBackNavigation, QVSegmentedControlDelegate
{
    /// <summary>
    /// The position and size of the globe on this screen. The asteroid approaches it from the left edge of the screen.
    /// </summary>
    internal static readonly Framing GlobeFraming = new(Radius: 0.4f, new(0.47f, 0.27f), Light: 0.9f, Detail: 1);

    enum Defence { Missing, Possible, UnderWay, Over }

    const float Margin = 20;

    /// <summary>The view below the asteroid's track, and the state of the defense for which it was created.</summary>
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
            area, new(Margin, Scaled(14), Width / 2, Scaled(26)), QVLocalization.stringForKey("ASTEROID INCOMING!"), Scaled(22),
            color: Color.White);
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

    /// <summary>Scales a length to the height of the screen. Lengths are meant for the usual height of 405 units.</summary>
    float Scaled(float length) => length * Height / 405;

    /// <summary>Scales a length like <see cref="Scaled"/>, but never makes it smaller.</summary>
    float ScaledUp(float length) => MathF.Max(length, Scaled(length));

    /// <summary>
    /// Moves the asteroid, and updates the view when the state of the defense has changed. Closes the screen once the danger is
    /// over and the player has read what happened.
    /// </summary>
    void Refresh()
    {
        var present = CurrentState;
        if (present == Defence.Over && Notice.Open.Count == 0)
        {
            goBack();
            return;
        }
        if (!defenceView.Exists() || present != shown)
            Show(present);
        if (shown == Defence.Possible)
            UpdateProjections(); // there may no longer be enough time or money
        PlaceOnTrack();
    }

    void Show(Defence defence)
    {
        shown = defence;
        defenceView?.DestroyNow();
        var top = Scaled(142);
        var pane = UIKit.addImage(Margin, top, Width - 2 * Margin, Height - top - 10, area);
        pane.KeepsAspect = false;
        pane.CornerRadius = 6;
        pane.Color = UIKit.PanelColor.WithAlpha(0.82f);
        defenceView = pane.Node;
        meteor.Node.Active = trail.Node.Active = way.Node.Active = defence != Defence.Over;
        rocket.Node.Active = defence == Defence.UnderWay;
        if (defence == Defence.Missing)
            AddObstacle(defenceView);
        else if (defence == Defence.Possible)
            AddPlan(defenceView);
        else if (defence == Defence.UnderWay)
            AddMission(defenceView);
        else
            defenceView.Active = false;
    }

    void AddObstacle(Node pane)
    {
        var size = ScaledUp(40);
        var middle = pane.height() / 2;
        var icon = UIKit.addImage((pane.width() - size) / 2, middle - size * 1.6f, size, size, pane);
        icon.Sprite = Assets.Get<Sprite>("Satellite_5");
        icon.Color = QVConstants.QVColorBlueGlow;
        UIKit.AddText(pane, new(Margin, middle - size * 0.4f, pane.width() - 2 * Margin, size * 2),
            QVCurrentGame.orbit.IsDefenseTooLate()
                ? QVLocalization.stringForKey("Defense network too late",
                    SatellitesPanel.FormatConstructionTime(QVSatelliteType.PlanetaryDefenseNetwork))
                : QVLocalization.stringForKey("Defense network needed"), ScaledUp(17), color: Color.White);
    }
}
