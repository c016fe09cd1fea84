namespace Verdanova.World;

// Tells the player when the world becomes habitable or uninhabitable for plants (flora) or for animals and people (fauna).
public sealed partial class QVGame
{
    /// <summary>Whether the world was a paradise after the last step. Null until the first step after loading.</summary>
    bool? wasParadise;

    /// <summary>The species that were alive after the last step. Null until the first step after loading.</summary>
    List<QVOrganism>? livingSpecies;

    /// <summary>
    /// The species that have died out recently, with the increment in which they were last extinct. If too many others feed on a
    /// species, it can recover and die out again within minutes. This list ensures that the player is told only once.
    /// </summary>
    readonly Dictionary<QVOrganism, long> recentlyExtinct = [];

    /// <summary>
    /// The species in the latest notice about extinctions. If the player hasn't read it, the next notice includes them again.
    /// </summary>
    List<QVOrganism> announcedExtinctions = [];

    /// <summary>When the player was last told about extinctions.</summary>
    Stamp extinctionsAnnounced;

    bool IsParadiseNow => isParadiseForFaction(QVFaction.Gaians);

    /// <summary>Tells the player if the world has become habitable or uninhabitable since the last step.</summary>
    /// <param name="deaths">
    /// The number of people who died because living outside became impossible during the step, even if it is possible again now.
    /// </param>
    void AnnounceHabitability(bool supportsFlora, bool supportsFauna, double deaths)
    {
        var hasAnyoneDied = deaths >= 1;
        var hasChanged = supportsFlora != couldSupportFlora || supportsFauna != couldSupportFauna;
        if (!hasChanged && !hasAnyoneDied) return;

        // The player gets no bonus for life that was possible from the start, even if it disappears and returns.
        hasAchievedFlora |= couldSupportFlora;
        hasAchievedFauna |= couldSupportFauna;

        // Games on the same generated world share a record, so that each bonus is paid only once. Other worlds have none.
        var record = QVArchiver.LoadWorld(planetName) ?? new();
        if (supportsFlora && !couldSupportFlora)
            AnnounceFlora(record);
        if (!supportsFlora && couldSupportFlora)
            AnnounceLossOfFlora();
        if (supportsFauna && !couldSupportFauna)
            AnnounceFauna(record);

        var hasLostFauna = !supportsFauna && couldSupportFauna;
        if (hasLostFauna || hasAnyoneDied)
            AnnounceCollapse(supportsFauna, deaths);
    }

    /// <summary>Tells the player that plants can live here, and awards premium points the first time.</summary>
    void AnnounceFlora(QVGeneratedWorld record)
    {
        if (!hasAchievedFlora && !record.hasAchievedFlora)
            DeliverBonus("habitability_bonus_flora");

        if (HasPlantSpecies)
            Announce(hasAchievedFlora ? News.PlantsReturned : News.FirstPlants, WorldNameInSentence());
        else if (!hasAchievedFlora)
            Announce(News.PlantsPossible, WorldNameInSentence());

        hasAchievedFlora = true;
        record.hasAchievedFlora = true;
        TrackAchievement("First Plant Life");
    }

    void AnnounceLossOfFlora()
    {
        WithdrawAll(HasPlantSpecies ? News.FirstPlants : News.PlantsPossible);
        if (HasPlantSpecies && biosphere.Living.Count == 0)
        {
            var nextStep = MissionPlanner.DescribeRecoveryStep(this, forFauna: false);
            Announce(News.PlantsDied, WorldNameInSentence(), WorldNameInSentence(), nextStep);
        }
        TrackHabitabilityChange();
    }

    /// <summary>Tells the player that people can live outside, and awards premium points the first time.</summary>
    void AnnounceFauna(QVGeneratedWorld record)
    {
        if (!hasAchievedFauna && !record.hasAchievedFauna)
            DeliverBonus("habitability_bonus_fauna");

        if (hasAchievedFauna)
            Announce(News.HabitableAgain, WorldNameInSentence());
        else
            Announce(News.Habitable, WorldNameInSentence(), hasBeenVictorious ? "" : VictoryGoal());

        hasAchievedFauna = true;
        record.hasAchievedFauna = true;
        TrackAchievement("First Animal Life");
    }

    /// <summary>Tells the player that living outside has become impossible and how many people have died as a result.</summary>
    /// <param name="supportsFauna">Whether living outside is already possible again.</param>
    void AnnounceCollapse(bool supportsFauna, double deaths)
    {
        Achievement.Unlock(Achievement.Collapse);
        var deathsText = deaths < 1
            ? ""
            : QVLocalization.stringForKey("Dead, as they had no home: %@", QVConstants.QVFormatPopulation(deaths));

        if (supportsFauna)
        {
            var hasSurvivors = SumOfPlaces(static city => city.population) >= 1;
            Announce(hasSurvivors ? News.TemporaryCollapse : News.CollapseWithoutSurvivors, WorldNameInSentence(), deathsText);
        }
        else
        {
            WithdrawAll(News.Habitable);
            var nextStep = MissionPlanner.DescribeRecoveryStep(this, forFauna: true);
            Announce(News.Collapse, WorldNameInSentence(), WorldNameInSentence(), $"{nextStep}\n{deathsText}".Trim());
        }

        TrackHabitabilityChange();
        GameService.ReportProgress("Ecological Collapse", 100);
    }

    /// <summary>
    /// Tells the player which species have died out, if any. If the previous notice is still unread, the new one replaces it.
    /// </summary>
    void AnnounceExtinctions()
    {
        var newlyExtinct = UpdateExtinctions();
        if (newlyExtinct.Count == 0) return;

        ForgetForecast(); // it counts these species among those in danger
        extinctionsAnnounced = Stamp.Now;
        var wasLastNoticeUnread = WithdrawAll(News.SpeciesLost);
        List<QVOrganism> unreadExtinctions = wasLastNoticeUnread
            ? announcedExtinctions.FindAll(static species => species.IsExtinct)
            : [];
        announcedExtinctions = [.. unreadExtinctions, .. newlyExtinct];

        var names = announcedExtinctions.ConvertAll(static species => species.name);
        Announce(News.SpeciesLost, WorldNameInSentence(), FormatFirstFew(names));
    }

    /// <summary>
    /// Updates the lists of living and extinct species, and returns those that have died out since the last notice. For a minute
    /// after each notice, returns none, so that the next notice can list several species at once.
    /// </summary>
    List<QVOrganism> UpdateExtinctions()
    {
        const int SecondsBetweenNotices = 60;
        UpdateRecentlyExtinct();
        var newlyExtinct = livingSpecies!.FindAll(static species => species.IsExtinct);
        if (newlyExtinct.Count > 0 && extinctionsAnnounced.Age < SecondsBetweenNotices) return [];

        foreach (var species in newlyExtinct)
            recentlyExtinct[species] = increments;
        livingSpecies = biosphere.Living.FindAll(species => !recentlyExtinct.ContainsKey(species));
        return newlyExtinct;
    }

    /// <summary>Updates the increments in <see cref="recentlyExtinct"/> and removes species that have recovered.</summary>
    void UpdateRecentlyExtinct()
    {
        // Half an hour of world time. At the highest speed, a species can grow for ten minutes before it dies out again, because
        // its projected health is updated only once per minute of real time.
        const int RecoveryIncrements = 30 * (int)QVConstants.QVGameIncrementCountPerMin;
        foreach (var (species, lastExtinct) in recentlyExtinct.ToList())
        {
            if (species.IsExtinct)
                recentlyExtinct[species] = increments;
            else if (increments - lastExtinct > RecoveryIncrements)
                recentlyExtinct.Remove(species);
        }
    }

    /// <summary>
    /// Tells the player when the world first becomes a paradise. The Sons of Hephaestus aren't told, because they don't want one.
    /// </summary>
    void AnnounceParadise()
    {
        var isParadise = IsParadiseNow;
        var hasBecomeParadise = isParadise && wasParadise == false;
        wasParadise = isParadise;
        if (!hasBecomeParadise || factionID == QVFaction.Sons) return;

        var wasAnnounced = notificationHistory.Exists(static entry =>
            QVLocalization.IsInAnyLanguage(entry.ValueForKey("title"), News.Paradise.Title));
        if (wasAnnounced) return;

        Announce(News.Paradise, WorldNameInSentence(), VictoryTerm(), Numbers.FormatPercent(independence * 100));
    }

    /// <summary>Gives the player premium points.</summary>
    /// <param name="setting">The key of the setting for the number of points.</param>
    static void DeliverBonus(string setting) => Goods.DeliverPoints(VNRemoteResources.Instance.OrvexPoints.Get<int>(setting));

    void TrackAchievement(string achievement)
    {
        Tracking.Log("Habitability Increased",
            new() { ["Planet Name"] = planetName, ["Habitability"] = habitabilityDesc() });
        TrackHabitabilityChange();
        GameService.ReportProgress(achievement, 100);
    }

    void TrackHabitabilityChange() => Track("planet.progress", new() { ["action"] = "habitability_change" });
}
