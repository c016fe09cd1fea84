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

    /// <summary>The height of a screen on which everything has its normal size.</summary>
    const float NormalHeight = 405;

    /// <summary>The view below the asteroid's track, and the state of the defense for which it was created.</summary>
    Node? defenseView;
    DefenseState shownState;

    /// <summary>The text of the view for a world without a defense network.</summary>
    Label networkText = null!;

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
        AddHeading();
        UIKit.AddCloseButton(area, goBack, isOnPicture: true);
        Repeat(Refresh, delay: 0, period: 0.5f);
    }

    public void goBack()
    {
        AppDelegate.hexButtonLastTapped = null;
        Scenes.Load(nameof(GameViewController));
    }

    /// <summary>Scales a length to the height of the screen.</summary>
    float Scale(float length) => length * Height / NormalHeight;

    /// <summary>Scales a length like <see cref="Scale"/>, but never makes it smaller.</summary>
    float ScaleUp(float length) => MathF.Max(length, Scale(length));

    /// <summary>Adds the title in the upper-left corner, and the time until the impact below it.</summary>
    void AddHeading()
    {
        var titleFrame = new Rect(Margin, Scale(14), Width / 2, Scale(26));
        var title = UIKit.AddText(
            area, titleFrame, QVLocalization.stringForKey("ASTEROID INCOMING!"), Scale(22), color: Color.White);
        title.Alignment = Alignment.MiddleLeft;

        var countdownFrame = new Rect(Margin, Scale(40), Width / 2, Scale(22));
        var impact = QVCurrentGame.worldkillerTimer.nextFireDate();
        var countdown = UIKit.AddCountdown(
            area, countdownFrame, QVLocalization.stringForKey("Impact in @time"), impact, Scale(17));
        countdown.Alignment = Alignment.MiddleLeft;
    }

    /// <summary>
    /// Moves the asteroid, and updates the view when the state of the defense has changed. Closes the screen once the danger is
    /// over and the player has read what happened.
    /// </summary>
    void Refresh()
    {
        var state = CurrentState;
        if (state == DefenseState.Over && Notice.Open.Count == 0)
        {
            goBack();
            return;
        }

        if (!defenseView.Exists() || state != shownState)
            ShowView(state);
        if (state == DefenseState.Possible)
            UpdateProjections(); // there may no longer be enough time or money
        if (state == DefenseState.Unavailable)
            networkText.Text = DescribeMissingNetwork();
        UpdateTrack();
    }

    /// <summary>Replaces the view below the asteroid's track with the one for a state of the defense.</summary>
    void ShowView(DefenseState state)
    {
        shownState = state;
        defenseView?.DestroyNow();
        defenseView = AddPane();
        ShowTrack(state);
        switch (state)
        {
            case DefenseState.Unavailable:
                AddUnavailableView(defenseView);
                break;
            case DefenseState.Possible:
                AddPlanView(defenseView);
                break;
            case DefenseState.InProgress:
                AddMissionView(defenseView);
                break;
            default:
                defenseView.Active = false;
                break;
        }
    }

    /// <summary>Adds the glass pane that fills the screen below the asteroid's track.</summary>
    Node AddPane()
    {
        const float BottomMargin = 10;
        var top = Scale(142);
        var pane = UIKit.addImage(Margin, top, Width - 2 * Margin, Height - top - BottomMargin, area);
        pane.KeepsAspect = false;
        pane.CornerRadius = 6;
        pane.Color = UIKit.PanelColor.WithAlpha(0.82f);
        return pane.Node;
    }

    /// <summary>
    /// Tells the player that the world needs a defense network, and whether there is still time to build one. If the network is
    /// already under construction, tells them when it will be finished.
    /// </summary>
    void AddUnavailableView(Node pane)
    {
        // The icon and the text below it are centered together. The text is twice as high as the icon.
        var iconSize = ScaleUp(40);
        var middle = pane.height() / 2;
        var iconTop = middle - iconSize * 1.6f;
        var textTop = middle - iconSize * 0.4f;

        var icon = UIKit.addImage((pane.width() - iconSize) / 2, iconTop, iconSize, iconSize, pane);
        icon.Sprite = Assets.Get<Sprite>("Satellite_5");
        icon.Color = QVConstants.QVColorBlueGlow;

        var textFrame = new Rect(Margin, textTop, pane.width() - 2 * Margin, iconSize * 2);
        networkText = UIKit.AddText(pane, textFrame, DescribeMissingNetwork(), ScaleUp(17), color: Color.White);
    }

    static string DescribeMissingNetwork()
    {
        var orbit = QVCurrentGame.orbit;
        var minutesLeft = Math.Ceiling(orbit.GetSecondsUntilDefense() / 60.0); // so that the text doesn't change at every step
        var constructionTime = RKConstants.Duration(minutesLeft * 60);
        if (orbit.IsDefenseTooLate()) return QVLocalization.stringForKey("Defense network too late", constructionTime);
        if (!orbit.constructShield.isActive()) return QVLocalization.stringForKey("Defense network needed");

        var name = SatellitesPanel.GetName(QVSatelliteType.PlanetaryDefenseNetwork);
        return $"{name}\n{QVLocalization.stringForKey("Complete in @time").Replace("@time", constructionTime)}";
    }
}
