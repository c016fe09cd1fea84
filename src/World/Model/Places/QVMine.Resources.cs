namespace Verdanova.World;

// The names and prices of the resources.
public sealed partial class QVMine
{
    /// <summary>The number of kilograms that <see cref="valueForResource"/> is the price of.</summary>
    internal const int KgPerValue = 30;

    /// <param name="Tag">The translation key of a text that says how common and how valuable the resource is.</param>
    /// <param name="ValueKey">The key of the setting for the value, which is in hundredths.</param>
    sealed record Resource(string Name, string LowercaseName, string Symbol, string Tag, string ValueKey);

    /// <summary>The resources in the order of <see cref="QVMineResource"/>.</summary>
    static readonly Resource[] resources =
    [
        new("Carbon", "carbon", "C", "very common\nvery cheap", "carbon_value"),
        new("Iron", "iron", "Fe", "common\ncheap", "iron_value"),
        new("Silver", "silver", "Ag", "average\naverage", "silver_value"),
        new("Palladium", "palladium", "Pd", "rare\nvaluable", "palladium_value"),
        new("Rhodium", "rhodium", "Rh", "very rare\nvery valuable", "rhodium_value"),
    ];

    public static string nameForResource(QVMineResource resource) => QVLocalization.stringForKey(Find(resource)?.Name);

    public static string lowercaseNameForResource(QVMineResource resource) =>
        QVLocalization.stringForKey(Find(resource)?.LowercaseName);

    public static string symbolForResource(QVMineResource resource) => QVLocalization.stringForKey(Find(resource)?.Symbol);

    public static string tagForResource(QVMineResource resource) => QVLocalization.stringForKey(Find(resource)?.Tag);

    /// <summary>
    /// Returns the usual price of <see cref="KgPerValue"/> kilograms, in thousands of credits, or 0 if there is no such resource.
    /// </summary>
    public static double valueForResource(QVMineResource resource)
    {
        if (Find(resource) is not { } found) return 0;
        return VNRemoteResources.Instance.Mining.Get<int>(found.ValueKey) / 100f;
    }

    public static double researchPriceforResource(QVMineResource resource) => (int)resource * 2000;

    static Resource? Find(QVMineResource resource)
    {
        var index = (int)resource;
        return index >= 0 && index < resources.Length ? resources[index] : null;
    }
}
