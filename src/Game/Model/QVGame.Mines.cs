namespace Verdanova.Game;

public sealed partial class QVGame
{
    public QVOutpost? randomOutpost() => throw new NotImplementedException();
    public QVMine? randomMine() => throw new NotImplementedException();
    public int totalMines(QVMineResource mineType) => throw new NotImplementedException();
    public void clearMineValueCaches() => throw new NotImplementedException();
}
