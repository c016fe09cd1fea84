namespace Verdanova.Game;

// Plants and animals come to a world and go again; the first time brings premium points.
public sealed partial class QVGame
{
    /// <summary>As the last step left it, if there was one since the world has been read.</summary>
    bool? wasParadise;

    /// <inheritdoc cref="wasParadise"/>
    List<QVOrganism>? living;

    /// <summary>
    /// Species that have died out and haven't come back for good, and when they were last missing: where many live on a few, these grow
    /// and go again within minutes.
    /// </summary>
    readonly Dictionary<QVOrganism, long> gone = [];

    /// <summary>Of whom the player hasn't read yet.</summary>
    List<QVOrganism> extinct = [];

    bool IsParadiseNow => isParadiseForFaction(QVFaction.Gaians);

    /// <param name="dead">Who has died outside, also if one could live there again by now.</param>
    void TellOfLife(bool hasPlants, bool hasAnimals, double dead)
    {
        if (hasPlants == couldSupportFlora && hasAnimals == couldSupportFauna && dead < 1) return;
        hasAchievedFlora |= couldSupportFlora; // what a world has from the start is no achievement, either
        hasAchievedFauna |= couldSupportFauna;
        // Only generated worlds have a record, in which their other games are remembered.
        var known = QVArchiver.LoadWorld(planetName) ?? new();
        if (hasPlants && !couldSupportFlora)
        {
            Reward(hasAchievedFlora || known.hasAchievedFlora, "habitability_bonus_flora", 10);
            if (HasPlants) Tell(hasAchievedFlora ? plantsBack : plantsArrived, NameWithin());
            else if (!hasAchievedFlora) Tell(plantsPossible, NameWithin());
            hasAchievedFlora = known.hasAchievedFlora = true;
            TrackGain("First Plant Life");
        }
        else if (!hasPlants && couldSupportFlora)
        {
            TakeBackAll(HasPlants ? plantsArrived : plantsPossible, plantsInDanger);
            if (HasPlants && biosphere.Living.Count == 0) Tell(plantsGone, NameWithin(), NameWithin(), WayBackToLife(isForAnimals: false));
            TrackChange();
        }

        if (hasAnimals && !couldSupportFauna)
        {
            Reward(hasAchievedFauna || known.hasAchievedFauna, "habitability_bonus_fauna", 20);
            if (hasAchievedFauna) Tell(animalsBack, NameWithin());
            else Tell(animalsArrived, NameWithin(), hasBeenVictorious ? "" : VictoryGoal());
            hasAchievedFauna = known.hasAchievedFauna = true;
            TrackGain("First Animal Life");
        }
        if (!hasAnimals && couldSupportFauna || dead >= 1)
        {
            Achievement.StorageStatu(Achievement.Collapse);
            if (!hasAnimals) TakeBackAll(animalsArrived, livesInDanger);
            var victims = dead >= 1 ? QVLocalization.stringForKey("Dead, as they had no home: %@", QVConstants.QVFormatPopulation(dead)) : "";
            if (hasAnimals) Tell(Total(static city => city.population) < 1 ? allWereLost : animalsWereGone, NameWithin(), victims);
            else Tell(animalsGone, NameWithin(), NameWithin(), $"{WayBackToLife(isForAnimals: true)}\n{victims}".Trim());
            TrackChange();
            GameService.ReportProgress("Ecological Collapse", 100);
        }
    }

    /// <summary>All designed species that the player will miss. He is warned anew for the others.</summary>
    List<QVOrganism> FindExtinct()
    {
        const int Pause = 60; // others may follow the first at once
        const int Minutes = 30; // at the highest speed it may grow for ten before its health goes where it should
        foreach (var (species, missing) in gone.ToList())
            if (species.IsExtinct) gone[species] = increments;
            else if (increments - missing > Minutes * QVConstants.QVGameIncrementCountPerMin) gone.Remove(species);
        var lost = living!.FindAll(static species => species.IsExtinct);
        if (lost.Count > 0 && Knows(speciesLost, Pause)) return [];
        foreach (var species in lost) gone[species] = increments;
        living = biosphere.Living.FindAll(species => !gone.ContainsKey(species));
        if (lost.Count == 0) return [];
        Remember(speciesLost);
        if (TakeBackAll(speciesInDanger))
            foreach (var what in told.Keys.Where(static what => what is (Endangered.Species, _, _))) told.Remove(what);
        return lost;
    }

    void TellOfExtinction(List<QVOrganism> lost)
    {
        if (lost.Count == 0) return;
        extinct = TakeBackAll(speciesLost) ? [.. extinct.Where(static species => species.IsExtinct), .. lost] : lost;
        Tell(speciesLost, NameWithin(), FirstFew(extinct.ConvertAll(static species => species.name)));
    }

    /// <summary>Only the first time, and not to those who want the world as it was.</summary>
    void TellOfParadise()
    {
        var hadParadise = wasParadise;
        wasParadise = IsParadiseNow;
        if (hadParadise != false || wasParadise != true || factionID == QVFaction.Sons) return;
        var title = QVLocalization.stringForKey(paradise.Title);
        if (!notificationHistory.Exists(entry => entry.ValueForKey("title") == title))
            Tell(paradise, NameWithin(), VictoryTerm(), Numbers.Percent(independence * 100));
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
