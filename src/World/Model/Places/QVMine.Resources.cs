namespace Verdanova.World;

// The names and prices of the resources.
public sealed partial class QVMine
{
    sealed record Resource(string Name, string LowercaseName, string Symbol, string Tag, string ValueKey, int UsualValue);

    static readonly Resource[] resources =
    [
        new("Carbon", "carbon", "C", "very common\nvery cheap", "carbon_value", 4),
        new("Iron", "iron", "Fe", "common\ncheap", "iron_value", 8),
        new("Silver", "silver", "Ag", "average\naverage", "silver_value", 33),
        new("Palladium", "palladium", "Pd", "rare\nvaluable", "palladium_value", 60),
        new("Rhodium", "rhodium", "Rh", "very rare\nvery valuable", "rhodium_value", 75),
    ];

    public static string nameForResource(QVMineResource resource) => QVLocalization.stringForKey(Find(resource)?.Name);
    public static string lowercaseNameForResource(QVMineResource resource) => QVLocalization.stringForKey(Find(resource)?.LowercaseName);
    public static string symbolForResource(QVMineResource resource) => QVLocalization.stringForKey(Find(resource)?.Symbol);
    public static string tagForResource(QVMineResource resource) => QVLocalization.stringForKey(Find(resource)?.Tag);

    public static double valueForResource(QVMineResource resource) => Find(resource) is { } found
        ? NXUtils.GetValue(VNRemoteResources.Instance.Mining, found.ValueKey, found.UsualValue) / 100f
        : 0;

    /// <summary>Returns the price per kilogram, in thousands of credits.</summary>
    public static double priceForResource(QVMineResource resource)
    {
        var world = QVGame.Current;
        return world.MineBoost * valueForResource(resource) * (world.difficulty == QVGameDifficulty.Beginner ? 2 : 1) / 30;
    }

    public static double researchPriceforResource(QVMineResource resource) => (int)resource * 2000;

    static Resource? Find(QVMineResource resource) => (uint)resource < resources.Length ? resources[(int)resource] : null;
}
