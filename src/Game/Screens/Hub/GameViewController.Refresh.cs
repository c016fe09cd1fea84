namespace Verdanova.Game;

// The parts of the main screen that are refreshed every two seconds.
public sealed partial class GameViewController
{
    /// <summary>In seconds.</summary>
    const float RefreshInterval = 2;

    /// <summary>The name used to find the red "!" on a hex button.</summary>
    const string AlarmMarkName = "RedCircle";

    static readonly Color alarmColor = Color.FromBytes(236, 54, 62);

    /// <summary>Whether the player has won. Stays true no matter how the player responds to popups that are still open.</summary>
    bool hasWon;

    /// <summary>Starts refreshing the controls periodically.</summary>
    void StartRefreshing()
    {
        Repeat(RefreshControls, delay: 0, period: RefreshInterval);
        RefreshTexts(); // the first frame must not show placeholders
        Repeat(RefreshTexts, delay: RefreshInterval, period: RefreshInterval);
        Repeat(SkipSilentTutorialSteps, delay: RefreshInterval, period: RefreshInterval);
    }

    /// <summary>
    /// Refreshes the credits and points in the header, the open panel, and the buttons. Also announces transmissions, and opens
    /// the victory screen if the player has won.
    /// </summary>
    void RefreshControls()
    {
        QVCurrentGame = AppDelegate.currentGame;
        var account = QVArchiver.LoadAll();
        ShowMoney(QVCurrentGame.money, account.op);
        UpdateSpeedButton(); // the world stops by itself when its limited-time event ends
        CheckVictory();
        AnnounceTransmission();
        RefreshPanel();
        if (!isPanelOpen)
            RefreshShortcuts();
        ShowGovernorNews(account.governorRoster);
    }

    void ShowMoney(double credits, int points)
    {
        const float NarrowScreen = 600;
        pointsLabel.Text = QVConstants.QVFormatOrvexPoints(points);
        creditsLabel.newMoneyValue(credits);
        creditsLabel.spacing = AmountSpacing;
        if (Width < NarrowScreen)
            creditsLabel.baseText = Notice.NumberPlaceholder; // only the number, because "Credits" doesn't fit
    }

    /// <summary>Opens the victory screen if the player has won and no popup is open.</summary>
    void CheckVictory()
    {
        if (QVCurrentGame.IsVictoryPending())
            hasWon = true;
        if (!hasWon || RKPopupView.IsAnyOpen) return;

        PanelToReopen = null;
        if (AppDelegate.currentWorldSphere.Exists())
            AppDelegate.currentWorldSphere.backupScale = GlobePlace.AtEdge.Scale;
        StartCoroutine(OpenVictoryScreen());
    }

    /// <summary>Announces a transmission if a reward is ready, except during the flight to a new world.</summary>
    void AnnounceTransmission()
    {
        var videos = AppDelegate.adManager;
        if (!flightLayer.Exists() && videos.CanOfferReward() && videos.isRewardReady)
            showTransmissionButton();
    }

    /// <summary>Refreshes the open panel if it shows values that change over time.</summary>
    void RefreshPanel()
    {
        if (!QVCurrentGame.paused && CurrentPanel is { RefreshesPeriodically: true } panel)
            panel.Refresh();
    }

    /// <summary>Marks the governors button with a "!" for a free pack, or else with the number of available upgrades.</summary>
    void ShowGovernorNews(QVGovernorRoster roster)
    {
        var button = hexLayer.Find(HexNames.Governors)!;
        button.Find(AlarmMarkName)?.DestroyNow(); // immediately, or a second call in the same frame would find it again
        var badge = GetBadge(button);
        badge.Text = "";

        if (roster.CanBuyFreePack())
        {
            if (!isPanelOpen) // while a panel is open, the button shows only its icon
                AddAlarmMark(button);
            return;
        }

        var upgradeCount = roster.GovernorsAwaitingUpgrade(mustBeUnlocked: false);
        if (upgradeCount > 0)
            badge.Text = QVConstants.QVAddPlusIfNecessary(upgradeCount);
    }

    /// <summary>Adds a red circle with a "!" to a hex button.</summary>
    static void AddAlarmMark(Node button)
    {
        const float Size = 16;
        var circle = Palette.AddImage(0, 10, Size, Size, button, Assets.Get<Sprite>("Circle"));
        circle.Node.Name = AlarmMarkName;
        circle.Color = alarmColor;
        Palette.AddText(0, 0, Size, Size, circle.Node, "!").Color = Color.White;
        circle.Node.setLeft((button.width() - Size) / 2);
    }

    /// <summary>Refreshes the world's name and date, the status labels, and the number of culture points.</summary>
    internal void RefreshTexts()
    {
        var world = QVCurrentGame;
        titleLabel.Text = world.localizedPlanetName().InCapitals();
        dateLabel.Text = world.currentDate();
        habitabilityValue.Text = QVLocalization.stringForKey(world.habitabilityDesc()).InCapitals();
        var (goal, progress) = GetPriority(world);
        priorityValue.Text = goal;
        priorityProgress.Text = progress;
        populationValue.Text = QVConstants.QVFormatPopulation(world.population());
        ShowCulturePoints();
    }

    /// <summary>Returns the player's next goal and the progress toward it, as text.</summary>
    static (string Goal, string Progress) GetPriority(QVGame world)
    {
        var milestone = world.isLTE ? world.limitedTimeEvent?.GetFirstUncompletedMilestone() : null;
        var isEventComplete = world.isLTE && (milestone == null || world.limitedTimeEvent!.IsOver);
        if (isEventComplete)
        {
            var eventComplete = QVLocalization.stringForKey("Event Complete").InCapitals();
            return (eventComplete, QVLocalization.stringForKey("Collect Your Rewards"));
        }

        if (world.paused)
            return (QVLocalization.stringForKey("(Game Paused)"), "");
        if (milestone != null)
        {
            var title = QVLimitedTimeEvent.Localize(milestone.title).InCapitals();
            return (title, FormatProgress(milestone.FirstUncompletedSubgoal()));
        }
        if (world.currentMissions.Count == 0)
            return (QVLocalization.stringForKey("(none)"), "");

        var mission = GetPriorityMission(world);
        return (QVLocalization.stringForKey(mission.title).InCapitals(), FormatProgress(mission));
    }

    /// <summary>Returns the mission that the player chose as their priority, or the latest mission if they chose none.</summary>
    static QVMission GetPriorityMission(QVGame world)
    {
        var hasChosenMission = world.priorityMission is { missionType: not QVMissionType.Unknown };
        return hasChosenMission ? world.priorityMission! : world.currentMissions[^1];
    }

    /// <summary>Returns a mission's progress as text, or an empty string if there is no mission or only one step.</summary>
    static string FormatProgress(QVMission? mission)
    {
        var hasSeveralSteps = mission != null && Numbers.Round(mission.successThreshold) != 1;
        return hasSeveralSteps ? mission!.ProgressString() : "";
    }
}
