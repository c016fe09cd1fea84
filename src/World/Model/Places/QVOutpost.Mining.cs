namespace Verdanova.World;

// The mines of an outpost, its income, and its prices.
public sealed partial class QVOutpost
{
    public double newModulePrice() => 50 * modules.Count + 50;

    /// <summary>Returns the income per minute, in thousands of credits.</summary>
    public double outpostRevenue() => modules.Sum(static mine => mine.harvestReturnWithCount(QVMine.IncrementsPerMinute));

    /// <summary>
    /// The sea level, in centimeters, at which the first mine would be lost. Mines are lost with their outpost, and depleted
    /// mines don't count. <see cref="double.MaxValue"/> if there are no others.
    /// </summary>
    internal double LowestMineHeight
    {
        get
        {
            var hasMines = modules.Exists(static mine => !mine.isDepleted);
            if (!hasMines) return double.MaxValue;

            var lowestMine = modules.Where(static mine => !mine.isDepleted).Min(static mine => mine.heightAboveNadir());
            return Math.Min(lowestMine, heightAboveNadir());
        }
    }

    /// <summary>Returns the mines that can be upgraded and aren't depleted.</summary>
    public List<QVMine> UpgradableMines() => modules.FindAll(static mine => mine.canBeUpgraded() && !mine.isDepleted);

    public override double demolishPrice() => 500 + modules.Sum(static mine => mine.demolishPrice());
    public override double mapRadius() => QVConstants.QVPlanetSizeModifier(World.planetSize) * 0.05 * 100;
    public override double mapLightCount() => 10 * modules.Sum(static mine => mine.level);

    /// <summary>Removes the outpost from the world.</summary>
    public void Remove()
    {
        var wasRemoved = World.outposts.Remove(this);
        if (wasRemoved)
            NSNotificationCenter.postNotification(QVConstants.QVNotificationSiteRemoved);
    }
}
