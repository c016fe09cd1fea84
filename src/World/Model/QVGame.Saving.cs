namespace Verdanova.World;

// How the world gets on the disk: after nearly every change, and every two seconds.
public sealed partial class QVGame
{
    bool isChanging, shouldSaveThen;

    /// <summary>The cloud has brought a newer copy, which is played now. This one must neither cost anything nor be saved over it.</summary>
    bool IsOutdated => Current != this && Current.gameID == gameID;

    /// <summary>Only started worlds are written. Nothing is uploaded here, whatever the caller wishes.</summary>
    public void saveGame(bool shouldUpload)
    {
        saveID = RKConstants.RKRand(99999);
        if (!hasStarted || IsOutdated) return;
        if (isChanging)
        {
            shouldSaveThen = true;
            return;
        }
        lastSavedDate = Time.Now;
        QVArchiver.Save(CreateSavedGame(), gameID);
        updateScore();
    }

    /// <summary>
    /// For a change of many steps that ask for saves: they become one at its end. What half a change leaves is no state to come
    /// back to.
    /// </summary>
    public void SaveAfter(Action change)
    {
        if (isChanging) change(); // a part of a larger one
        else QVArchiver.WriteAfter(() =>
        {
            isChanging = true;
            shouldSaveThen = false;
            try
            {
                change();
            }
            finally
            {
                isChanging = false;
            }
            if (shouldSaveThen) saveGame(false);
        });
        forecastCached.Clear(); // it has been foretold without the change
    }

    QVSavedGame CreateSavedGame() => new()
    {
        game = this,
        savedDate = lastSavedDate,
        gameID = gameID,
        planetName = planetName,
        localizedPlanetName = localizedPlanetName(),
        atmosphereLevel = airPressureRatio(),
        atmosphereColor = oxygenRatio(),
        biosphereLevel = biomassRatio(),
        bioSpraed = biomassSpread(),
        civilizationLevel = populationRatio(),
        cloudLevel = cloudLevel(),
        heatLevel = iceLevel(),
        lavaLevel = lavaRatio(),
        oceanLevel = oceanTotalRatio(),
        scienceLevel = scienceLevel(),
        planetDesc = DescribeWorld(),
        factionID = factionID,
        independence = independence,
        isPaused = isPaused,
        isLimitedTimeEventGame = isLTE,
    };

    /// <summary>What the lists of worlds say about it, in the language of this moment.</summary>
    string DescribeWorld()
    {
        var text = QVLocalization.stringForKey(isUsingBiospheres ? "World with species, in figures" : "World in figures",
            Numbers.Whole(heat()),
            Numbers.Whole(airPressure),
            Numbers.Whole(oxygenContent),
            Numbers.Whole(seaLevel()),
            Numbers.Whole(isUsingBiospheres ? biosphere.allOrganisms().Count : biomass),
            Numbers.Whole(population()),
            QVConstants.QVFormatCurrency(money),
            QVLocalization.stringForKey(difficulty.ToString()),
            VictoryTerm(),
            Numbers.Whole((float)independence * 100),
            QVLocalization.stringForKey(hasBeenVictorious ? "Achieved" : "Not Yet Achieved"));
        return isPaused ? $"{text}\n{QVLocalization.stringForKey("(Game Paused)")}" : text;
    }
}
