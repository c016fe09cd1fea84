namespace Verdanova.Game;

// The way to the event of these days and, on its world, to what it asks for.
public sealed partial class GameViewController
{
    /// <summary>It runs on this world, or these are its days: then it can't have been missed, but by a clock that was ahead.</summary>
    bool HasEvent => QVCurrentGame!.isLTE || QVLimitedTimeEvent.IsOffered(false);

    DateTime EndOfEvent => QVCurrentGame is { isLTE: true, limitedTimeEvent: { } running } ? running.endDate.value : QVLimitedTimeEvent.EndDate();

    /// <summary>What fits now: an invitation, the event's world if there is one, or what has been reached there.</summary>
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
        else offered.Present("invitation_description", new(QVLocalization.stringForKey("Start Event"), static () => AppDelegate.AskToLeave("Start Event", StartEvent)), cancel);
    }

    /// <summary>On an event's world: what comes when it is over.</summary>
    /// <param name="allowCollectPopup">The player is reminded of rewards. Who has just collected one knows.</param>
    public void CheckForCompletedLTE(bool allowCollectPopup)
    {
        if (AppDelegate.currentGame is not { isLTE: true, limitedTimeEvent: { } running }) return;
        if (running.totalRewardCollected) running.ShowVictoryPopup(); // again, if the game was closed over it
        else if (running.IsActive(true)) return;
        else if (running.HasNotBegun) AppDelegate.showPausedPopup();
        else if (!running.AnyAvailableUncollectedRewards()) running.ShowExitPopup();
        else if (allowCollectPopup)
            QVLimitedTimeEvent.CreateHostPopup(running.Host(), QVLocalization.stringForKey("Limited Time Event Over"),
                QVLocalization.stringForKey("Event has ended, rewards are left"),
                new(QVLocalization.stringForKey("Collect Reward"), OnLimitedTimeEventIconClicked), isDismissable: false).Show();
    }

    /// <summary>The player may have thought about it until after its end.</summary>
    static void StartEvent()
    {
        if (!QVLimitedTimeEvent.IsOffered(true))
        {
            Notice.Say("Event Over", QVLocalization.stringForKey("Event is over. Stay tuned for the next one!"), AppDelegate.currentGame.factionIcon());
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
