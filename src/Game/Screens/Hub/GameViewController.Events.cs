namespace Verdanova.Game;

// The limited-time event: the invitation to it and, on its own world, its milestones and its end.
public sealed partial class GameViewController
{
    /// <summary>
    /// Whether this world belongs to an event, or an event is on now. An event that is on now counts even if it is listed as
    /// expired: the clock must have been ahead when it was listed.
    /// </summary>
    bool HasEvent => QVCurrentGame!.isLTE || QVLimitedTimeEvent.IsOffered(false);

    DateTime EndOfEvent => QVCurrentGame is { isLTE: true, limitedTimeEvent: { } running } ? running.endDate.value : QVLimitedTimeEvent.EndDate();

    /// <summary>
    /// Shows what comes next for the player: the invitation, the offer to load the event's world or, on that world, the
    /// milestones.
    /// </summary>
    public void OnLimitedTimeEventIconClicked()
    {
        var world = AppDelegate.currentGame;
        if (world is { isLTE: true, limitedTimeEvent: { } running })
        {
            if (running.totalRewardCollected) running.ShowVictoryPopup();
            else if (running.IsReadyToDelete()) running.ShowExitPopup();
            else running.CreateMilestonesPopup().show();
            return;
        }
        var (offered, planet) = (QVLimitedTimeEvent.NewWorld().limitedTimeEvent!, QVLimitedTimeEvent.PlanetName());
        if (QVLimitedTimeEvent.HasCompletedEvent(null))
        {
            if (AppDelegate.HasPurchasedPlanet(planet)) offered.Present("completed_description", new(QVLocalization.stringForKey("Ok")));
            else
                offered.Present("purchase_planet_invitation_description",
                    new(QVLocalization.stringForKey("Yes"), () => AppDelegate.addPlanetAndShowPopup(planet, true, true)),
                    new(QVLocalization.stringForKey("No")));
            return;
        }
        var cancel = new Answer(QVLocalization.stringForKey("Cancel"));
        if (AppDelegate.savedGamesOnPlanet(planet).Find(saved =>
            saved.game is { isLTE: true, limitedTimeEvent.leanplumEventId: var id } && id == offered.leanplumEventId) is { } begun)
            begun.game.limitedTimeEvent!.Present("load_current_game_description",
                new(QVLocalization.stringForKey("Load Game"), () => AppDelegate.Open(begun.gameID)), cancel);
        else offered.Present("invitation_description", new(QVLocalization.stringForKey("Start Event"), static () => AppDelegate.ConfirmLeave("Start Event", StartEvent)), cancel);
    }

    /// <summary>Shows the popup that ends an event, if this world belongs to one that is over.</summary>
    /// <param name="allowCollectPopup">Whether to remind the player of rewards. Not needed right after collecting one.</param>
    public void CheckForCompletedLTE(bool allowCollectPopup)
    {
        if (AppDelegate.currentGame is not { isLTE: true, limitedTimeEvent: { } running }) return;
        if (running.totalRewardCollected) running.ShowVictoryPopup(); // again, if the game was closed while the popup was open
        else if (running.IsActive(true)) return;
        else if (running.HasNotBegun) AppDelegate.showPausedPopup();
        else if (!running.AnyAvailableUncollectedRewards()) running.ShowExitPopup();
        else if (allowCollectPopup)
            QVLimitedTimeEvent.CreateHostPopup(running.Host(), QVLocalization.stringForKey("Limited Time Event Over"),
                QVLocalization.stringForKey("Event has ended, rewards are left"),
                new(QVLocalization.stringForKey("Collect Reward"), OnLimitedTimeEventIconClicked), isDismissable: false).Show();
    }

    /// <summary>Starts the event, unless it has ended while the invitation was open.</summary>
    static void StartEvent()
    {
        if (!QVLimitedTimeEvent.IsOffered(true))
        {
            Notice.ShowMessage("Event Over", QVLocalization.stringForKey("Event is over. Stay tuned for the next one!"), AppDelegate.currentGame.factionIcon());
            return;
        }
        AppDelegate.PurgeExpiredLTEGames();
        var world = QVLimitedTimeEvent.NewWorld();
        AppDelegate.setCurrentGame(world, true);
        world.SetupPlanetSpecifics();
        world.limitedTimeEvent!.Init();
        AppDelegate.hexButtonLastTapped = null;
        Scenes.Load(nameof(GameViewController));
    }
}
