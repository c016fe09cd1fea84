namespace Verdanova.World;

public sealed partial class QVOutpost
{
    public double newModulePrice() => 50 * modules.Count + 50;

    /// <summary>Money per minute.</summary>
    public double outpostRevenue() => modules.Sum(mine => mine.harvestReturnWithCount(QVMine.Minute));

    /// <summary>How high the first of its mines lies that still have ore. They go with the outpost.</summary>
    internal double LowestMine =>
        modules.Where(static mine => !mine.isDepleted).Select(mine => Math.Min(mine.heightAboveNadir(), heightAboveNadir())).DefaultIfEmpty(double.MaxValue).Min();

    public void incrementWithCount(int iterationCount)
    {
        foreach (var mine in modules) mine.incrementWithCount(iterationCount);
    }

    /// <summary>Those that would gain by it.</summary>
    public List<QVMine> UpgradableMines() => modules.FindAll(mine => mine.canBeUpgraded() && !mine.isDepleted);

    public override double demolishPrice() => 500 + modules.Sum(mine => mine.demolishPrice());
    public override double mapRadius() => QVConstants.QVPlanetSizeModifier(QVGame.Current.planetSize) * 0.05 * 100;
    public override double mapLightCount() => 10 * modules.Sum(mine => mine.level);

    /// <summary>Out of the world.</summary>
    public void Remove()
    {
        if (QVGame.Current.outposts.Remove(this)) NSNotificationCenter.postNotification(QVConstants.QVNotificationSiteRemoved);
    }
}
