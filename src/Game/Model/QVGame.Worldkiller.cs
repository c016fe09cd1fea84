namespace Verdanova.Game;

// The asteroid that may strike.
public sealed partial class QVGame
{
    public void StartWorldkiller() => throw new NotImplementedException();
    public void WorldkillerRescueMission(Action? completionBlock) => throw new NotImplementedException();
    public void WorldkillerAvoided(Action? completionBlock) => throw new NotImplementedException();
    public void WorldkillerImpact() => throw new NotImplementedException();
}
