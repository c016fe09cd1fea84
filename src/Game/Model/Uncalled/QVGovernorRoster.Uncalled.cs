namespace Verdanova.Game;

// Sold for money.
public sealed partial class QVGovernorRoster
{
    public QVGovernor USDDealGovernor()
    {
        RefreshRotatingDeals();
        return QVGovernor.GovernorForType(usdGovernorType);
    }

    /// <summary>What the store knows the pack by.</summary>
    public string USDDealSku() => Setting($"usd_pack_{Tier(usdGovernorType)}_sku", "");
}
