namespace Verdanova.Game;

public sealed partial class QVOutpost
{
    public double newModulePrice() => throw new NotImplementedException();
    public double outpostRevenue() => throw new NotImplementedException();
    public void incrementWithCount(int iterationCount) => throw new NotImplementedException();
    public override double demolishPrice() => throw new NotImplementedException();
    public override double mapRadius() => throw new NotImplementedException();
    public override double mapLightCount() => throw new NotImplementedException();
    public void Remove() => throw new NotImplementedException();
}
