namespace Verdanova.Game;

// Tells the player when plants or animals can live here, and when they no longer can. The first time earns premium points.
public sealed partial class QVGame
{
    /// <summary>
    /// Whether the world was a paradise after the last step. <c>null</c> before the first step since it was loaded.
    /// </summary>
    bool? wasParadise;

    /// <summary>
    /// The species that were alive after the last step. <c>null</c> before the first step since the world was loaded.
    /// </summary>
    List<QVOrganism>? living;

    /// <summary>
    /// Species that have died out, with the increment at which they were last extinct. They stay here until they have recovered
    /// for good: a species that too many others feed on can come back and die out again within minutes.
    /// </summary>
    readonly Dictionary<QVOrganism, long> gone = [];

    /// <summary>The species in the latest notice of extinction. If it is still unread, the next notice lists them, too.</summary>
    List<QVOrganism> extinct = [];

    bool IsParadiseNow => isParadiseForFaction(QVFaction.Gaians);

    /// <param name="dead">How many people have died outside, even if people can live there again by now.</param>
    void AnnounceLife(bool hasPlants, bool hasAnimals, double dead)
    {
        if (hasPlants == couldSupportFlora && hasAnimals == couldSupportFauna && dead < 1) return;
        hasAchievedFlora |= couldSupportFlora; // life that was there from the start is no achievement
        hasAchievedFauna |= couldSupportFauna;
        // Only generated worlds have a record, which all games on the same world share.
        var known = QVArchiver.LoadWorld(planetName) ?? new();
        if (hasPlants && !couldSupportFlora)
        {
            Reward(hasAchievedFlora || known.hasAchievedFlora, "habitability_bonus_flora", 10);
            if (HasPlants) Announce(hasAchievedFlora ? plantsBack : plantsArrived, NameInSentence());
            else if (!hasAchievedFlora) Announce(plantsPossible, NameInSentence());
            hasAchievedFlora = known.hasAchievedFlora = true;
            TrackGain("First Plant Life");
        }
        else if (!hasPlants && couldSupportFlora)
        {
            TakeBackAll(HasPlants ? plantsArrived : plantsPossible, plantsInDanger);
            if (HasPlants && biosphere.Living.Count == 0) Announce(plantsGone, NameInSentence(), NameInSentence(), DescribeRecoveryStep(isForAnimals: false));
            TrackChange();
        }

        if (hasAnimals && !couldSupportFauna)
        {
            Reward(hasAchievedFauna || known.hasAchievedFauna, "habitability_bonus_fauna", 20);
            if (hasAchievedFauna) Announce(animalsBack, NameInSentence());
            else Announce(animalsArrived, NameInSentence(), hasBeenVictorious ? "" : VictoryGoal());
            hasAchievedFauna = known.hasAchievedFauna = true;
            TrackGain("First Animal Life");
        }
        if (!hasAnimals && couldSupportFauna || dead >= 1)
        {
            Achievement.StorageStatu(Achievement.Collapse);
            if (!hasAnimals) TakeBackAll(animalsArrived, livesInDanger);
            var victims = dead >= 1 ? QVLocalization.stringForKey("Dead, as they had no home: %@", QVConstants.QVFormatPopulation(dead)) : "";
            if (hasAnimals) Announce(Total(static city => city.population) < 1 ? allWereLost : animalsWereGone, NameInSentence(), victims);
            else Announce(animalsGone, NameInSentence(), NameInSentence(), $"{DescribeRecoveryStep(isForAnimals: true)}\n{victims}".Trim());
            TrackChange();
            GameService.ReportProgress("Ecological Collapse", 100);
        }
    }

    /// <summary>
    /// Returns the species that have died out since the last notice. An unread warning about endangered species is withdrawn, and
    /// given again for those that are left.
    /// </summary>
    List<QVOrganism> FindExtinct()
    {
        const int Pause = 60; // in seconds, because other species may die out right after the first
        // World time until a species counts as recovered. At the highest speed its projected health can be ten minutes old, so
        // that it grows for that long before it dies out again.
        const int Minutes = 30;
        foreach (var (species, missing) in gone.ToList())
            if (species.IsExtinct) gone[species] = increments;
            else if (increments - missing > Minutes * QVConstants.QVGameIncrementCountPerMin) gone.Remove(species);
        var lost = living!.FindAll(static species => species.IsExtinct);
        if (lost.Count > 0 && WasWarnedRecently(speciesLost, Pause)) return [];
        foreach (var species in lost) gone[species] = increments;
        living = biosphere.Living.FindAll(species => !gone.ContainsKey(species));
        if (lost.Count == 0) return [];
        Remember(speciesLost);
        if (TakeBackAll(speciesInDanger))
            foreach (var what in lastWarnings.Keys.Where(static what => what is (Endangered.Species, _, _))) lastWarnings.Remove(what);
        return lost;
    }

    void AnnounceExtinction(List<QVOrganism> lost)
    {
        if (lost.Count == 0) return;
        extinct = TakeBackAll(speciesLost) ? [.. extinct.Where(static species => species.IsExtinct), .. lost] : lost;
        Announce(speciesLost, NameInSentence(), FirstFew(extinct.ConvertAll(static species => species.name)));
    }

    /// <summary>
    /// Tells the player the first time that the world becomes a paradise, unless the faction wants it as it was.
    /// </summary>
    void AnnounceParadise()
    {
        var hadParadise = wasParadise;
        wasParadise = IsParadiseNow;
        if (hadParadise != false || wasParadise != true || factionID == QVFaction.Sons) return;
        var title = QVLocalization.stringForKey(paradise.Title);
        if (!notificationHistory.Exists(entry => entry.ValueForKey("title") == title))
            Announce(paradise, NameInSentence(), VictoryTerm(), Numbers.Percent(independence * 100));
    }

    static void Reward(bool hadItBefore, string bonus, int usualPoints)
    {
        if (hadItBefore) return;
        var points = NXUtils.GetValue(VNRemoteResources.Instance.OrvexPoints, bonus, usualPoints);
        Goods.DeliverPoints(points);
    }

    void TrackGain(string achievement)
    {
        Tracking.Log("Habitability Increased",
            new() { ["Planet Name"] = planetName, ["Habitability"] = habitabilityDesc() });
        TrackChange();
        GameService.ReportProgress(achievement, 100);
    }

    void TrackChange() => Track("planet.progress", new() { ["action"] = "habitability_change" });
}
