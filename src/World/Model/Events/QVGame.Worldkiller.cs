namespace Verdanova.World;

// Asteroids that approach the world. An asteroid hits the world unless the player stops it in time.
public sealed partial class QVGame
{
    /// <summary>Starts the countdown until an asteroid hits the world. With a shield, the player has more time.</summary>
    public void StartWorldkiller()
    {
        var seconds = RKConstants.RKRandBetween(6 * 3600, 12 * 3600);
        if (orbit.hasBuiltShield)
            seconds = (int)(seconds * 1.5f);
        worldkillerTimer = new(seconds, WorldkillerImpact, repeats: false);
        worldkillerTimer.startCountdown();
    }

    /// <summary>Starts a mission to stop the asteroid.</summary>
    public void SendRescueMission(DefensePlan plan)
    {
        worldkillerRescueChance = plan.Chance;
        worldkillerRescueTimer = new((int)plan.Duration, () => WorldkillerRescueMission(null), repeats: false);
        worldkillerRescueTimer.startCountdown();
    }

    /// <summary>Ends the mission to stop the asteroid, and decides whether it was successful.</summary>
    /// <param name="completionBlock">Called when the player closes the notice about the result.</param>
    public void WorldkillerRescueMission(Action? completionBlock)
    {
        worldkillerRescueTimer.stopCountdown();
        var isSuccessful = RKConstants.RKRandPercent(worldkillerRescueChance * 100);
        if (isSuccessful)
            WorldkillerAvoided(completionBlock);
        else
            AnnounceRescueResult("Mission Failed", QVEris.GetStory("Mission Failed"), NoticeKind.Threatening, completionBlock);
    }

    /// <summary>Removes the asteroid, and tells the player that the mission was successful.</summary>
    /// <inheritdoc cref="WorldkillerRescueMission"/>
    public void WorldkillerAvoided(Action? completionBlock)
    {
        Achievement.Unlock(Achievement.AsteroidAverted);
        var story = QVEris.GetStory("Asteroid Averted", WorldNameInSentence());
        AnnounceRescueResult("Asteroid Averted", story, NoticeKind.AsPlanned, completionBlock);
        Tracking.Log("Asteroid Averted", new() { ["Seconds Left"] = worldkillerTimer.SecondsLeft() });

        StopWorldkiller();
        worldkillersCompleted++;
        NSNotificationCenter.postNotification(QVConstants.QVNotificationWorldkillerEnded);
    }

    /// <summary>Lets the asteroid hit the world, and tells the player what was lost.</summary>
    public void WorldkillerImpact()
    {
        StopWorldkiller();
        worldkillersFailed++;
        AnnounceImpact(Devastate());
        NSNotificationCenter.postNotification(QVConstants.QVNotificationWorldkillerEnded);
    }

    void StopWorldkiller()
    {
        worldkillerTimer.stopCountdown();
        worldkillerRescueTimer.stopCountdown();
    }

    /// <summary>Destroys a random part of the places and the research, and changes the climate.</summary>
    ImpactLosses Devastate()
    {
        var cityCount = cities.Count;
        var outpostCount = outposts.Count;
        var researchCount = researchLog.Count;
        var hadElevator = cities.Exists(orbit.IsElevatorBase);

        var facilitiesLost = 0;
        var deaths = 0.0;
        foreach (var city in cities.ToArray())
        {
            var (facilitiesLostInCity, deathsInCity) = Devastate(city);
            facilitiesLost += facilitiesLostInCity;
            deaths += deathsInCity;
        }

        foreach (var outpost in outposts.ToArray())
        {
            if (RKConstants.RKRandPercent(75))
                outpost.Remove();
        }
        RemoveElevatorWithoutBase();

        UserInterface.Current.RefreshCityLights();

        airPressure += RKConstants.RKRandBetween(170000, 200000); // in pascals
        baseHeat += RKConstants.RKRandBetween(-75000, 25000); // in thousandths of a kelvin
        researchLog.RemoveAll(static _ => RKConstants.RKRandPercent(50));
        // The mission for lost worlds stays. Otherwise, the player would be told about the loss again.
        if (!HasAnnouncedLoss)
            ForgetMissions();
        ForgetForecast();
        return new(
            Cities: cityCount - cities.Count,
            Outposts: outpostCount - outposts.Count,
            Facilities: facilitiesLost,
            Research: researchCount - researchLog.Count,
            People: deaths,
            HasLostElevator: hadElevator && !cities.Exists(orbit.IsElevatorBase));
    }

    /// <summary>Destroys a city, or kills more than half of its people and destroys about half of its facilities.</summary>
    static (int FacilitiesLost, double Deaths) Devastate(QVCity city)
    {
        if (RKConstants.RKRandPercent(50))
        {
            var everything = (city.facilities.Count, city.population);
            city.Remove();
            return everything;
        }

        var shareKilled = 0.5 + 0.25 * SeededRandom.Shared.Unit();
        var deaths = Math.Min(city.population, Math.Round(city.population * shareKilled));
        city.changePopulation(-deaths);
        var facilitiesLost = city.facilities.RemoveAll(static _ => RKConstants.RKRandPercent(50));
        return (facilitiesLost, deaths);
    }

    void AnnounceImpact(ImpactLosses losses)
    {
        var placesLost = losses.Cities + losses.Outposts;
        var hasSingular = placesLost == 1 || losses.Facilities == 1;
        var title = QVLocalization.stringForKey("Asteroid Impact");
        var summary = QVEris.GetStory(hasSingular ? "Asteroid Impact, one of a kind" : "Asteroid Impact", WorldNameInSentence(),
            Numbers.Format(placesLost), Numbers.Format(losses.Facilities), QVConstants.QVFormatPopulation(losses.People));
        if (losses.HasLostElevator)
            summary += "\n\n" + QVLocalization.stringForKey("Space elevator is lost with its city");

        new Notice(title, summary)
        {
            Icon = "Icon_Satellites",
            IsTinted = true,
            Kind = NoticeKind.Fatal,
            Yes = new(QVLocalization.stringForKey("Ok"), UserInterface.Current.ClosePlanetaryDefense),
        }.Show();
        AddNotificationPopup(title, summary, iconName: "", NoticeKind.Fatal, shouldShowPopup: false);

        Tracking.Log("Asteroid Impact", new()
        {
            ["Cities Lost"] = losses.Cities,
            ["Outposts Lost"] = losses.Outposts,
            ["Facilities Lost"] = losses.Facilities,
            ["Research Lost"] = losses.Research,
            ["People Lost"] = losses.People,
        });
    }

    /// <param name="title">The key of the title.</param>
    /// <param name="summary">In the player's language.</param>
    /// <param name="completionBlock">
    /// Called when the player closes the notice. Null unless the player has paid to finish the mission early.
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

    /// <summary>The number of things and people that an asteroid has destroyed.</summary>
    /// <param name="HasLostElevator">Whether the city of the space elevator was among them.</param>
    readonly record struct ImpactLosses(
        int Cities, int Outposts, int Facilities, int Research, double People, bool HasLostElevator);
}
