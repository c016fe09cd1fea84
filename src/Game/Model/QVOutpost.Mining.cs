namespace Verdanova.Game;

public sealed partial class QVOutpost
{
    public double newModulePrice() => throw new NotImplementedException();
    public double outpostRevenue() => throw new NotImplementedException();
    public void incrementWithCount(int iterationCount) => throw new NotImplementedException();
    public override double demolishPrice() => throw new NotImplementedException();
    public override double mapRadius() => throw new NotImplementedException();
    public override double mapLightCount() => throw new NotImplementedException();

    /// <summary>Out of the world.</summary>
    public void Remove()
    {
        if (AppDelegate.currentGame.outposts.Remove(this)) ExamineCityViewController.UpdateSwitchButtons();
    }
}
