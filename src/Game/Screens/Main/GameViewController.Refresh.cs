namespace Verdanova.Game;

// What changes every two seconds.
public sealed partial class GameViewController
{
    const float RefreshTime = 2;

    static readonly Color alarm = Color.FromBytes(236, 54, 62);

    /// <summary>Whatever the last answers still change.</summary>
    bool hasWon;

    /// <summary>It is here that a victory is noticed.</summary>
    public void updateHeaderStats()
    {
        var world = QVCurrentGame = AppDelegate.currentGame;
        var account = QVArchiver.LoadAll();
        headerRightLabel!.Text = QVConstants.QVFormatOrvexPoints(account.op);
        headerLeftLabel!.newMoneyValue(world.money);
        headerLeftLabel.spacing = AmountSpacing;
        if (Width < 600) headerLeftLabel.baseText = Notice.Count; // there is no room for more, and the icon says what it is
        hasWon |= world.HasWon();
        if (hasWon && !RKPopupView.IsAnyOpen) // a question would go with this screen, unanswered
        {
            AppDelegate.hexButtonLastTapped = null;
            if (AppDelegate.currentWorldSphere.Exists()) AppDelegate.currentWorldSphere.backupScale = 3;
            StartRoutine(loadVictory());
        }
        if (!flight.Exists() && AppDelegate.adManager.CanOfferReward() && AppDelegate.adManager.isRewardReady) showTransmissionButton();
        if (!world.paused && PanelOf(lastButtonPressed) is { FollowsTime: true } panel) panel.Refresh();
        if (!buttonsOntopRow) RefreshOffersTable();
        ShowGovernorNews(account.governorRoster);
    }

    /// <summary>A free pack, or else how many governors could be better.</summary>
    void ShowGovernorNews(QVGovernorRoster roster)
    {
        var button = hexField!.Find("bottomFarRightButton")!;
        button.Find("RedCircle")?.DestroyNow(); // a badge has its place among the children
        var badge = BadgeOf(button);
        badge.Text = "";
        if (!roster.CanBuyFreePack())
        {
            var count = roster.GovernorsAwaitingUpgrade(false);
            if (count > 0) badge.Text = QVConstants.QVAddPlusIfNecessary(count);
        }
        else if (!buttonsOntopRow)
        {
            var circle = Palette.AddImage(0, 10, 16, 16, button, Assets.Get<Sprite>("Circle"));
            (circle.Node.Name, circle.Color) = ("RedCircle", alarm);
            Palette.AddText(0, 0, 16, 16, circle.Node, "!").Color = Color.White;
            circle.Node.setLeft(button.width() / 2 - 8);
        }
    }

    public void updateMenuStats()
    {
        var world = QVCurrentGame!;
        headerLabel!.Text = world.localizedPlanetName().InCapitals();
        dateLabel!.Text = world.currentDate();
        habitabilityDesc!.Text = QVLocalization.stringForKey(world.habitabilityDesc()).InCapitals();
        (priorityDesc!.Text, priorityProgress!.Text) = Priority(world);
        populationDesc!.Text = QVConstants.QVFormatPopulation(world.population());
        ShowCulturePoints();
    }

    /// <summary>What the player should do next, and how far that is.</summary>
    static (string Title, string Progress) Priority(QVGame world)
    {
        var limited = world.isLTE ? world.limitedTimeEvent : null;
        var milestone = limited?.GetFirstUncompletedMilestone();
        if (world.isLTE && (milestone == null || limited!.IsOver))
            return (QVLocalization.stringForKey("Event Complete").InCapitals(), QVLocalization.stringForKey("Collect Your Rewards"));
        if (world.paused) return (QVLocalization.stringForKey("(Game Paused)"), "");
        if (milestone != null) return (QVLimitedTimeEvent.Shown(milestone.title).InCapitals(), Progress(milestone.FirstUncompletedSubgoal()));
        if (world.currentMissions.Count == 0) return (QVLocalization.stringForKey("(none)"), "");
        var mission = world.priorityMission is { missionType: not QVMissionType.Unknown } chosen ? chosen : world.currentMissions[^1];
        return (QVLocalization.stringForKey(mission.title).InCapitals(), Progress(mission));
    }

    /// <summary>None for a goal that is reached at once.</summary>
    static string Progress(QVMission? mission) =>
        mission == null || Numbers.Round(mission.successThreshold) == 1 ? "" : mission.ProgressString();
}
