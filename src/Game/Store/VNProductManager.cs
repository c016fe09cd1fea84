namespace Verdanova.Game;

/// <summary>The store's catalogue. It knows which sale runs, and the start waits for it.</summary>
public sealed class VNProductManager
{
    VNProductManager() => NXPricingTool.OnPricingToolInitialized += TakeValues;

    public static VNProductManager Instance { get; } = new();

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
        if (NXPricingTool.GetValue<bool>("enabled"))
        {
            PromotionId = NXPricingTool.GetValue("op_store_promotion_id");
            PromotionEndTime = NXPricingTool.GetValue("op_store_promotion_end_time");
        }
        Initialized = true;
    }
}
