namespace Verdanova.Game;

// What a governor changes in a city. There are no effects yet, so all of it is as without a governor.
public sealed partial class QVGovernor
{
    public float constructionCostModifier => 1;
    public float constructionTimeModifier => 1;
    public float upgradeCostModifier => 1;
    public float upgradeTimeModifier => 1;
    public float maintenanceModifier => 1;
    public float heatGrowthModifier => 1;
    public float heatLossModifier => 1;
    public float pressureGrowthModifier => 1;
    public float pressureLossModifier => 1;
    public float oxygenGrowthModifier => 1;
    public float oxygenLossModifier => 1;
    public float waterGrowthModifier => 1;
    public float waterLossModifier => 1;
    public float biomassModifier => 1;
    public float habitationsModifier => 1;
    public float populationModifier => 1;
    public float moneyModifier => 1;
    public float birthrateModifier => 1;
    public float bioConsumptionModifier => 1;
    public float cultureRevModifier => 1;

    /// <summary>A city without a governor gets one who changes nothing.</summary>
    public static QVGovernor GovernorForType(QVGovernorType type)
    {
        if (type == QVGovernorType.Unknown) return new(type);
        return QVArchiver.LoadAll().governorRoster.roster.Find(g => g.type == type) ?? new(type);
    }

    public float ModifierForEffectAndValue(Effect effect, double value) => effect switch
    {
        Effect.Heat => value > 0 ? heatGrowthModifier : heatLossModifier,
        Effect.Pressure => value > 0 ? pressureGrowthModifier : pressureLossModifier,
        Effect.Oxygen => value > 0 ? oxygenGrowthModifier : oxygenLossModifier,
        Effect.Water => value > 0 ? waterGrowthModifier : waterLossModifier,
        Effect.Biomass => biomassModifier,
        Effect.Population => populationModifier,
        Effect.Habitations => habitationsModifier,
        Effect.Money => moneyModifier,
        _ => 1,
    };
}
