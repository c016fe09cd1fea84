namespace Verdanova.Game;

/// <summary>The store's catalog of products, and its current sale. The game can't start before this is initialized.</summary>
public sealed partial class VNProductManager
{
    sealed record Family(string Id, string[] Ends);

    /// <summary>The IDs of all products.</summary>
    public static IReadOnlyList<string> Products { get; } = [.. Table.Read<Family>("Products.txt").SelectMany(GetProducts)];

    static IEnumerable<string> GetProducts(Family family) => family.Ends.DefaultIfEmpty("").Select(end => family.Id + end);

    VNProductManager() => NXPricingTool.OnPricingToolInitialized += TakeValues;

    public static VNProductManager Instance { get; } = new();

    public static bool PricingToolEnabled => NXPricingTool.GetValue<bool>("enabled");
    public bool Initialized { get; private set; }
    public string PromotionId { get; private set; } = "";
    public string PromotionEndTime { get; private set; } = "";

    public void Initialize()
    {
        NXPricingTool.AddDefault("enabled", true);
        NXPricingTool.AddDefault("op_store_promotion_end_time", "2005_02_09_00_00_00");
        NXPricingTool.AddDefault("op_store_promotion_id", "");
        NXPricingTool.Initialize();
    }

    void TakeValues()
    {
        if (PricingToolEnabled)
        {
            PromotionId = NXPricingTool.GetValue("op_store_promotion_id");
            PromotionEndTime = NXPricingTool.GetValue("op_store_promotion_end_time");
        }
        Initialized = true;
    }
}
