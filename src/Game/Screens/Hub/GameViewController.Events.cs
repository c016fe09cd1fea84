namespace Verdanova.Game;

// The limited-time event: the invitation and, on the event's own world, the milestones and the ending.
public sealed partial class GameViewController
{
    /// <summary>The event that this world belongs to, or null if there is none.</summary>
    QVLimitedTimeEvent? CurrentEvent => QVCurrentGame is { isLTE: true } world ? world.limitedTimeEvent : null;

    /// <summary>
    /// Whether this world belongs to an event or an event is currently running. A running event counts even if it's listed as
    /// expired, because the clock must have been ahead when the event was listed.
    /// </summary>
    bool HasEvent => QVCurrentGame.isLTE || QVLimitedTimeEvent.IsOffered(logFailureReasons: false);

    DateTime EventEnd => CurrentEvent?.endDate.value ?? QVLimitedTimeEvent.EndDate();

    /// <summary>
    /// Shows the player's next step in the event: the invitation, the offer to load the event's world, or, on that world, the
    /// milestones.
    /// </summary>
    void ShowEvent()
    {
        if (AppDelegate.currentGame is { isLTE: true, limitedTimeEvent: { } currentEvent })
            ShowEventProgress(currentEvent);
        else if (QVLimitedTimeEvent.HasCompletedEvent(eventID: null))
            ShowEventPlanet();
        else
            ShowInvitation();
    }

    static void ShowEventProgress(QVLimitedTimeEvent currentEvent)
    {
        if (currentEvent.totalRewardCollected)
            currentEvent.ShowVictoryPopup();
        else if (currentEvent.IsReadyToDelete())
            currentEvent.ShowExitPopup();
        else
            currentEvent.CreateMilestonesPopup().show();
    }

    /// <summary>Offers to sell the event's planet to a player who has completed the event, unless they already own it.</summary>
    static void ShowEventPlanet()
    {
        var offeredEvent = QVLimitedTimeEvent.NewWorld().limitedTimeEvent!;
        var planet = QVLimitedTimeEvent.PlanetName();
        if (AppDelegate.HasPurchasedPlanet(planet))
        {
            offeredEvent.ShowText("completed_description", new(QVLocalization.stringForKey("Ok")));
            return;
        }

        var yes = new Answer(QVLocalization.stringForKey("Yes"),
            () => AppDelegate.addPlanetAndShowPopup(planet, showPopup: true, alwaysShowPopup: true));
        var no = new Answer(QVLocalization.stringForKey("No"));
        offeredEvent.ShowText("purchase_planet_invitation_description", yes, no);
    }

    /// <summary>Invites the player to start the event, or to load its world if they've already started the event.</summary>
    static void ShowInvitation()
    {
        var offeredEvent = QVLimitedTimeEvent.NewWorld().limitedTimeEvent!;
        var cancel = new Answer(QVLocalization.stringForKey("Cancel"));
        if (FindStartedWorld(offeredEvent) is { } started)
        {
            var load = new Answer(QVLocalization.stringForKey("Load Game"), () => AppDelegate.Open(started.gameID));
            started.game.limitedTimeEvent!.ShowText("load_current_game_description", load, cancel);
            return;
        }

        var start = new Answer(QVLocalization.stringForKey("Start Event"),
            static () => AppDelegate.ConfirmLeave("Start Event", StartEvent));
        offeredEvent.ShowText("invitation_description", start, cancel);
    }

    /// <summary>Returns the player's saved world for an event, or null if they haven't started the event.</summary>
    static QVSavedGame? FindStartedWorld(QVLimitedTimeEvent offeredEvent)
    {
        var savedWorlds = AppDelegate.savedGamesOnPlanet(QVLimitedTimeEvent.PlanetName());
        return savedWorlds.Find(saved => saved.game is { isLTE: true, limitedTimeEvent: { } savedEvent }
            && savedEvent.leanplumEventId == offeredEvent.leanplumEventId);
    }

    /// <summary>Shows the closing popup of the event that this world belongs to, if the event is over.</summary>
    /// <param name="allowCollectPopup">Whether to remind the player of rewards. False right after one is collected.</param>
    void CheckEventEnd(bool allowCollectPopup)
    {
        if (AppDelegate.currentGame is not { isLTE: true, limitedTimeEvent: { } currentEvent }) return;

        if (currentEvent.totalRewardCollected)
        {
            currentEvent.ShowVictoryPopup(); // shown again if the game was closed while the popup was open
            return;
        }
        if (currentEvent.IsActive(logFailureReasons: true)) return;

        if (currentEvent.HasNotBegun)
            AppDelegate.showPausedPopup();
        else if (!currentEvent.AnyAvailableUncollectedRewards())
            currentEvent.ShowExitPopup();
        else if (allowCollectPopup)
            RemindOfRewards(currentEvent);
    }

    void RemindOfRewards(QVLimitedTimeEvent currentEvent)
    {
        var collect = new Answer(QVLocalization.stringForKey("Collect Reward"), ShowEvent);
        QVLimitedTimeEvent.CreateHostPopup(currentEvent.Host(), QVLocalization.stringForKey("Limited Time Event Over"),
            QVLocalization.stringForKey("Event has ended, rewards are left"), collect, isDismissable: false).Show();
    }

    /// <summary>Starts the event, unless it ended while the invitation was open.</summary>
    static void StartEvent()
    {
        if (!QVLimitedTimeEvent.IsOffered(logFailureReasons: true))
        {
            var text = QVLocalization.stringForKey("Event is over. Stay tuned for the next one!");
            Notice.ShowMessage("Event Over", text, AppDelegate.currentGame.factionIcon());
            return;
        }

        AppDelegate.PurgeExpiredLTEGames();
        var world = QVLimitedTimeEvent.NewWorld();
        AppDelegate.setCurrentGame(world, savePreviousGame: true);
        world.SetupPlanetSpecifics();
        world.limitedTimeEvent!.Init();
        PanelToReopen = null;
        Scenes.Load(nameof(GameViewController));
    }
}
