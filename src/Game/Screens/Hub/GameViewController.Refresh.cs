namespace Verdanova.Game;

// The parts of the main screen that are refreshed every two seconds.
public sealed partial class GameViewController
{
    const float RefreshTime = 2;

    static readonly Color alarm = Color.FromBytes(236, 54, 62);

    /// <summary>Whether the player has won. Answers to popups that are still open can't change that any more.</summary>
    bool hasWon;

    /// <summary>Refreshes the header, the open panel and the buttons. Opens the victory screen when the player has won.</summary>
    public void updateHeaderStats()
    {
        var world = QVCurrentGame = AppDelegate.currentGame;
        var account = QVArchiver.LoadAll();
        headerRightLabel!.Text = QVConstants.QVFormatOrvexPoints(account.op);
        headerLeftLabel!.newMoneyValue(world.money);
        headerLeftLabel.spacing = AmountSpacing;
        if (Width < 600) headerLeftLabel.baseText = Notice.Count; // number only: "Credits" doesn't fit, and the icon shows it
        hasWon |= world.IsVictoryPending();
        if (hasWon && !RKPopupView.IsAnyOpen) // leaving the screen would close an open question unanswered
        {
            AppDelegate.hexButtonLastTapped = null;
            if (AppDelegate.currentWorldSphere.Exists()) AppDelegate.currentWorldSphere.backupScale = 3;
            StartCoroutine(loadVictory());
        }
        if (!flight.Exists() && AppDelegate.adManager.CanOfferReward() && AppDelegate.adManager.isRewardReady) showTransmissionButton();
        if (!world.paused && PanelOf(lastButtonPressed) is { RefreshesPeriodically: true } panel) panel.Refresh();
        if (!buttonsOntopRow) RefreshOffersTable();
        ShowGovernorNews(account.governorRoster);
    }

    /// <summary>Marks the governors button: a red "!" for a free pack, or else the number of possible upgrades.</summary>
    void ShowGovernorNews(QVGovernorRoster roster)
    {
        var button = hexField!.Find("bottomFarRightButton")!;
        button.Find("RedCircle")?.DestroyNow(); // immediately, or a second call in the same frame would find it again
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

    /// <summary>Returns the texts for the player's next goal and the progress towards it.</summary>
    static (string Title, string Progress) Priority(QVGame world)
    {
        var limited = world.isLTE ? world.limitedTimeEvent : null;
        var milestone = limited?.GetFirstUncompletedMilestone();
        if (world.isLTE && (milestone == null || limited!.IsOver))
            return (QVLocalization.stringForKey("Event Complete").InCapitals(), QVLocalization.stringForKey("Collect Your Rewards"));
        if (world.paused) return (QVLocalization.stringForKey("(Game Paused)"), "");
        if (milestone != null) return (QVLimitedTimeEvent.Localize(milestone.title).InCapitals(), Progress(milestone.FirstUncompletedSubgoal()));
        if (world.currentMissions.Count == 0) return (QVLocalization.stringForKey("(none)"), "");
        var mission = world.priorityMission is { missionType: not QVMissionType.Unknown } chosen ? chosen : world.currentMissions[^1];
        return (QVLocalization.stringForKey(mission.title).InCapitals(), Progress(mission));
    }

    /// <summary>Returns the progress as text, or an empty text for a goal with a single step.</summary>
    static string Progress(QVMission? mission) =>
        mission == null || Numbers.Round(mission.successThreshold) == 1 ? "" : mission.ProgressString();
}
