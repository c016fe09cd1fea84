namespace Verdanova.World;

// Saves the world. This happens after almost every change, and at every step.
public sealed partial class QVGame
{
    bool isChanging, shouldSaveThen;

    /// <summary>
    /// Whether a newer copy from the cloud has replaced this world. The player must no longer pay for anything in this one, and
    /// saving it would overwrite the newer copy.
    /// </summary>
    bool IsOutdated => !IsInPlay && Current.gameID == gameID;

    /// <summary>Saves the world after a change, and forgets the forecast, which doesn't include the change.</summary>
    public void SaveChange()
    {
        ForgetForecast();
        Save();
    }

    /// <summary>Saves the world if it has started. During <see cref="SaveAfter"/>, waits until the end of the change.</summary>
    void Save()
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
    /// Makes a change, and saves the world at most once at its end, no matter how often the change asks for it. This way, a
    /// half-finished change is never saved.
    /// </summary>
    public void SaveAfter(Action change)
    {
        if (isChanging)
        {
            change(); // part of a larger change, which saves at its end
        }
        else
        {
            QVArchiver.WriteAfter(() =>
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
                if (shouldSaveThen)
                    SaveChange();
            });
        }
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

    /// <summary>Returns the description for lists of saved worlds, in the current language.</summary>
    string DescribeWorld()
    {
        var text = QVLocalization.stringForKey(isUsingBiospheres ? "World with species, in figures" : "World in figures",
            Numbers.Format(heat()),
            Numbers.Format(airPressure),
            Numbers.Format(oxygenContent),
            Numbers.Format(seaLevel()),
            Numbers.Format(isUsingBiospheres ? biosphere.allOrganisms().Count : biomass),
            Numbers.Format(population()),
            QVConstants.QVFormatCurrency(money),
            QVLocalization.stringForKey(difficulty.ToString()),
            VictoryTerm(),
            Numbers.Format(independence * 100),
            QVLocalization.stringForKey(hasBeenVictorious ? "Achieved" : "Not Yet Achieved"));
        return isPaused ? $"{text}\n{QVLocalization.stringForKey("(Game Paused)")}" : text;
    }
}
