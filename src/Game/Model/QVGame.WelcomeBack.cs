namespace Verdanova.Game;

// The money earned while the player was away.
public sealed partial class QVGame
{
    public void CollectMoney(double moneyDiff) => throw new NotImplementedException();
}
