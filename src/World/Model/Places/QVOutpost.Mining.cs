namespace Verdanova.World;

public sealed partial class QVOutpost
{
    public double newModulePrice() => 50 * modules.Count + 50;

    /// <summary>Returns the income per minute, in thousands of credits.</summary>
    public double outpostRevenue() => modules.Sum(mine => mine.harvestReturnWithCount(QVMine.Minute));

    /// <summary>
    /// The sea level, in centimeters, at which the first mine would be lost. Mines are lost with their outpost, and depleted
    /// mines don't count. <see cref="double.MaxValue"/> if there are no others.
    /// </summary>
    internal double LowestMine =>
        modules.Where(static mine => !mine.isDepleted).Select(mine => Math.Min(mine.heightAboveNadir(), heightAboveNadir())).DefaultIfEmpty(double.MaxValue).Min();

    public void incrementWithCount(int iterationCount)
    {
        foreach (var mine in modules) mine.incrementWithCount(iterationCount);
    }

    /// <summary>Returns the mines that can be upgraded and aren't depleted.</summary>
    public List<QVMine> UpgradableMines() => modules.FindAll(mine => mine.canBeUpgraded() && !mine.isDepleted);

    public override double demolishPrice() => 500 + modules.Sum(mine => mine.demolishPrice());
    public override double mapRadius() => QVConstants.QVPlanetSizeModifier(QVGame.Current.planetSize) * 0.05 * 100;
    public override double mapLightCount() => 10 * modules.Sum(mine => mine.level);

    /// <summary>Removes the outpost from the world.</summary>
    public void Remove()
    {
        if (QVGame.Current.outposts.Remove(this)) NSNotificationCenter.postNotification(QVConstants.QVNotificationSiteRemoved);
    }
}
