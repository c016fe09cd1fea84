namespace Verdanova.World;

// Asteroids that approach the world. An asteroid hits the world unless the player stops it in time.
public sealed partial class QVGame
{
    public void StartWorldkiller()
    {
        var seconds = RKConstants.RKRandBetween(21600, 43200);
        if (orbit.hasBuiltShield) seconds = (int)(seconds * 1.5f);
        worldkillerTimer = new(seconds, WorldkillerImpact, false);
        worldkillerTimer.startCountdown();
    }

    /// <summary>Starts a mission to stop the asteroid.</summary>
    public void SendRescueMission(DefencePlan plan)
    {
        worldkillerRescueChance = plan.Chance;
        worldkillerRescueTimer = new((int)plan.Duration, () => WorldkillerRescueMission(null), false);
        worldkillerRescueTimer.startCountdown();
    }

    /// <summary>Ends the mission to stop the asteroid, and decides whether it was successful.</summary>
    /// <param name="completionBlock">Called when the player closes the notice about the result.</param>
    public void WorldkillerRescueMission(Action? completionBlock)
    {
        worldkillerRescueTimer.stopCountdown();
        if (RKConstants.RKRandPercent(worldkillerRescueChance * 100)) WorldkillerAvoided(completionBlock);
        else AnnounceRescueResult("Mission Failed", QVEris.Story("Mission Failed"), NoticeKind.Threatening, completionBlock);
    }

    public void WorldkillerAvoided(Action? completionBlock)
    {
        Achievement.StorageStatu(Achievement.AsteroidAverted);
        AnnounceRescueResult("Asteroid Averted", QVEris.Story("Asteroid Averted", NameInSentence()), NoticeKind.AsPlanned, completionBlock);
        Tracking.Log("Asteroid Averted", new() { ["Seconds Left"] = worldkillerTimer.SecondsLeft() });
        StopWorldkiller();
        worldkillersCompleted++;
        NSNotificationCenter.postNotification(QVConstants.QVNotificationWorldkillerEnded);
    }

    public void WorldkillerImpact()
    {
        StopWorldkiller();
        worldkillersFailed++;

        var (cityCount, outpostCount, researchCount) = (cities.Count, outposts.Count, researchLog.Count);
        var (facilitiesLost, dead) = (0, 0.0);
        foreach (var city in cities.ToArray())
        {
            if (RKConstants.RKRandPercent(50))
            {
                facilitiesLost += city.facilities.Count;
                dead += city.population;
                city.Remove();
                continue;
            }
            var killed = Math.Min(city.population, Math.Round(city.population * (0.5 + 0.25 * SeededRandom.Shared.Unit())));
            city.changePopulation(-killed);
            dead += killed;
            facilitiesLost += city.facilities.RemoveAll(_ => RKConstants.RKRandPercent(50));
        }
        foreach (var outpost in outposts.ToArray())
            if (RKConstants.RKRandPercent(75)) outpost.Remove();
        UserInterface.Current.RefreshCityLights();
        airPressure += RKConstants.RKRandBetween(170000, 200000);
        baseHeat += RKConstants.RKRandBetween(-75000, 25000);
        researchLog.RemoveAll(_ => RKConstants.RKRandPercent(50));
        ForgetMissions();

        var (citiesLost, outpostsLost) = (cityCount - cities.Count, outpostCount - outposts.Count);
        var placesLost = citiesLost + outpostsLost;
        var (title, summary) = (QVLocalization.stringForKey("Asteroid Impact"),
            QVEris.Story(placesLost == 1 || facilitiesLost == 1 ? "Asteroid Impact, one of a kind" : "Asteroid Impact",
                NameInSentence(), Numbers.Format(placesLost), Numbers.Format(facilitiesLost), QVConstants.QVFormatPopulation(dead)));
        new Notice(title, summary)
        {
            Icon = "Icon_Satellites",
            IsTinted = true,
            Kind = NoticeKind.Fatal,
            Yes = new(QVLocalization.stringForKey("Ok"), LeaveDefence),
        }.Show();
        AddNotificationPopup(title, summary, "", NoticeKind.Fatal, shouldShowPopup: false);
        Tracking.Log("Asteroid Impact", new()
        {
            ["Cities Lost"] = citiesLost,
            ["Outposts Lost"] = outpostsLost,
            ["Facilities Lost"] = facilitiesLost,
            ["Research Lost"] = researchCount - researchLog.Count,
            ["People Lost"] = dead,
        });
        NSNotificationCenter.postNotification(QVConstants.QVNotificationWorldkillerEnded);

        static void LeaveDefence()
        {
            if (Scenes.Active == "WorldkillersViewController") Scenes.Load("GameViewController");
        }
    }

    void StopWorldkiller()
    {
        worldkillerTimer.stopCountdown();
        worldkillerRescueTimer.stopCountdown();
    }

    /// <param name="completionBlock">
    /// Called when the player closes the notice. <c>null</c> unless the player has paid to finish the mission early.
    /// </param>
    void AnnounceRescueResult(string title, string summary, NoticeKind kind, Action? completionBlock)
    {
        var shownTitle = QVLocalization.stringForKey(title);
        AddHistoryEntry(shownTitle, summary);
        new Notice(shownTitle, summary)
        {
            Icon = "Icon_Satellites",
            IsTinted = true,
            Kind = completionBlock == null ? kind : null,
            IsDismissable = false,
            Yes = new(QVLocalization.stringForKey("Ok"), completionBlock),
        }.Show();
    }
}
