namespace Verdanova.World;

// How a village fares while the world goes on. Rates are per minute.
public sealed partial class QVVillage
{
    /// <summary>What it feels about those who have come, and about what they do to its world. Under a dome it only feels the first.</summary>
    public float happiness() => hasDome ? baseHappiness : baseHappiness * (float)QVGame.Current.natives.totalToleranceScore();

    /// <summary>What will have driven its people off within a day.</summary>
    public QVFacilityZone[] Threats() =>
        WillBeFlooded() ? [QVFacilityZone.Water] : hasDome ? [] : QVGame.Current.natives.Unbearable(QVGame.MinutesPerDay);

    public double naturalPopulationGrowthRate() =>
        population * QVConstants.QVNativePopulationNaturalGrowthRate * (int)techLevel * (hasPlague ? -3 : 1);

    public double TradeTreatyRevenue() => population * 0.00001 * (int)techLevel;

    public void changePopulation(double amount) => population = Math.Max(0, population + amount);

    // The next step brings them back between 0 and 1.
    public void ChangeHappiness(float amount) => baseHappiness += amount;
    public void ChangeFamiliarity(float amount) => familiarity += amount;

    public void IncrementWithCount(int iterationCount)
    {
        var world = QVGame.Current;
        currentMission?.missionTimer.incrementWithCount(iterationCount);
        if (hasTradeTreaty)
        {
            world.changeMoney(TradeTreatyRevenue() / QVConstants.QVGameIncrementCountPerMin * iterationCount);
            if (happiness() < 0.3f) hasTradeTreaty = false;
        }
        var growth = QVGame.Accumulate(naturalPopulationGrowthRate(), 1);
        if (growth < 0) population *= Math.Pow(Math.Max(0, 1 + growth / population), iterationCount); // a plague leaves some, however long it lasts
        else changePopulation(growth * iterationCount);
        world.CheckVillage(this);
        baseHappiness = Math.Clamp(baseHappiness, 0, 1);
        familiarity = Math.Clamp(familiarity, 0, 1);
    }

    /// <summary>Nobody lives there any more, and a mission there is called off.</summary>
    public void Remove()
    {
        var world = QVGame.Current;
        if (!world.natives.villages.Remove(this)) return;
        world.natives.extinctVillages.AddIfAbsent(this);
        UserInterface.Current.RefreshCityLights();
        RunningMission?.CancelMission();
        NSNotificationCenter.postNotification(QVConstants.QVNotificationSiteRemoved);
    }

    /// <summary>Only the first time.</summary>
    /// <param name="isCelebrated">Not where the player reads in any case how it came to that, and perhaps at what price.</param>
    public void FirstContact(bool isCelebrated = true)
    {
        if (hasBeenContacted) return;
        hasBeenScouted = hasBeenContacted = true;
        ChangeFamiliarity(0.05f);
        firstContacted = QVGame.Current.currentYear();
        if (isCelebrated) QVGame.Current.AnnounceFirstContact(this);
        effects.addEntryWithEffects(QVLocalization.stringForKey("First Contact: %@", QVGame.FormatYear(firstContacted)), new());
        Tracking.Log("NATIVES: First Contact");
    }

    /// <summary>Some of its people found a village that has its ways. None when they find no place for it.</summary>
    public QVVillage? FoundChildVillage()
    {
        var world = QVGame.Current;
        if (world.natives.FoundVillage(world, QVNatives.Places().Take(15)) is not { } child) return null;
        (child.techLevel, child.aggressionLevel, child.religionType) = (techLevel, aggressionLevel, religionType);
        (child.socialStructure, child.governmentStructure) = (socialStructure, governmentStructure);
        (child.scientificName, child.baseHappiness) = (scientificName, baseHappiness);
        child.population = child.originalPopulation = Math.Max((float)population * 0.1f, 10);
        child.effects.addEntryWithEffects(
            QVLocalization.stringForKey("%@: Founded by %@", QVGame.FormatYear(world.currentYear()), name), new());
        return child;
    }
}
