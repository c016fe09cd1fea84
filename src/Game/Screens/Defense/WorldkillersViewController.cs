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

    enum DefenseState { Unavailable, Possible, InProgress, Over }

    const float Margin = 20;

    /// <summary>The view below the asteroid's track, and the state of the defense for which it was created.</summary>
    Node? defenseView;
    DefenseState shownState;

    Node area = null!;

    static QVGame QVCurrentGame => QVGame.Current;

    float Width => area.width();
    float Height => area.height();

    static DefenseState CurrentState
    {
        get
        {
            if (!QVCurrentGame.worldkillerTimer.isActive()) return DefenseState.Over;
            if (!QVCurrentGame.orbit.hasBuiltShield) return DefenseState.Unavailable;
            return QVCurrentGame.worldkillerRescueTimer.isActive() ? DefenseState.InProgress : DefenseState.Possible;
        }
    }

    protected override void OnStart()
    {
        area = Scenes.Find("SafeArea")!;
        AddTrack();
        var title = UIKit.AddText(
            area, new(Margin, Scale(14), Width / 2, Scale(26)), QVLocalization.stringForKey("ASTEROID INCOMING!"), Scale(22),
            color: Color.White);
        var countdown = UIKit.AddCountdown(area, new(Margin, Scale(40), Width / 2, Scale(22)),
            QVLocalization.stringForKey("Impact in @time"), QVCurrentGame.worldkillerTimer.nextFireDate(), Scale(17));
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
    float Scale(float length) => length * Height / 405;

    /// <summary>Scales a length like <see cref="Scale"/>, but never makes it smaller.</summary>
    float ScaleUp(float length) => MathF.Max(length, Scale(length));

    /// <summary>
    /// Moves the asteroid, and updates the view when the state of the defense has changed. Closes the screen once the danger is
    /// over and the player has read what happened.
    /// </summary>
    void Refresh()
    {
        var present = CurrentState;
        if (present == DefenseState.Over && Notice.Open.Count == 0)
        {
            goBack();
            return;
        }
        if (!defenseView.Exists() || present != shownState)
            ShowView(present);
        if (shownState == DefenseState.Possible)
            UpdateProjections(); // there may no longer be enough time or money
        UpdateTrack();
    }

    void ShowView(DefenseState state)
    {
        shownState = state;
        defenseView?.DestroyNow();

        var top = Scale(142);
        var pane = UIKit.addImage(Margin, top, Width - 2 * Margin, Height - top - 10, area);
        pane.KeepsAspect = false;
        pane.CornerRadius = 6;
        pane.Color = UIKit.PanelColor.WithAlpha(0.82f);
        defenseView = pane.Node;

        meteor.Node.Active = traveledPath.Node.Active = remainingPath.Node.Active = state != DefenseState.Over;
        rocket.Node.Active = state == DefenseState.InProgress;

        if (state == DefenseState.Unavailable)
            AddUnavailableView(defenseView);
        else if (state == DefenseState.Possible)
            AddPlanView(defenseView);
        else if (state == DefenseState.InProgress)
            AddMissionView(defenseView);
        else
            defenseView.Active = false;
    }

    void AddUnavailableView(Node pane)
    {
        var size = ScaleUp(40);
        var middle = pane.height() / 2;
        var icon = UIKit.addImage((pane.width() - size) / 2, middle - size * 1.6f, size, size, pane);
        icon.Sprite = Assets.Get<Sprite>("Satellite_5");
        icon.Color = QVConstants.QVColorBlueGlow;

        var constructionTime = SatellitesPanel.FormatConstructionTime(QVSatelliteType.PlanetaryDefenseNetwork);
        var text = QVCurrentGame.orbit.IsDefenseTooLate()
            ? QVLocalization.stringForKey("Defense network too late", constructionTime)
            : QVLocalization.stringForKey("Defense network needed");
        var frame = new Rect(Margin, middle - size * 0.4f, pane.width() - 2 * Margin, size * 2);
        UIKit.AddText(pane, frame, text, ScaleUp(17), color: Color.White);
    }
}
