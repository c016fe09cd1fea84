namespace Verdanova.Game;

public sealed partial class QVGame
{
    bool isChanging, shouldSaveThen;

    /// <summary>Only started worlds are written.</summary>
    public void saveGame(bool shouldUpload)
    {
        saveID = RKConstants.RKRand(99999);
        if (!hasStarted) return;
        if (isChanging)
        {
            shouldSaveThen = true;
            return;
        }
        throw new NotImplementedException();
    }

    /// <summary>
    /// For a change of many steps that ask for saves: they become one at its end. What half a change leaves is no state to come
    /// back to.
    /// </summary>
    public void SaveAfter(Action change)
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
    }
}
