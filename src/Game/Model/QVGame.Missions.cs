namespace Verdanova.Game;

// What the player should do next.
public sealed partial class QVGame
{
    public QVMission? NewCurrentMission() => throw new NotImplementedException();
    public void AddMission(QVMission mission) => throw new NotImplementedException();
}
