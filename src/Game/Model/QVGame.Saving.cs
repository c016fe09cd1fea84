namespace Verdanova.Game;

public sealed partial class QVGame
{
    /// <summary>Only started worlds are written.</summary>
    public void saveGame(bool shouldUpload)
    {
        saveID = RKConstants.RKRand(99999);
        if (!hasStarted) return;
        throw new NotImplementedException();
    }
}
