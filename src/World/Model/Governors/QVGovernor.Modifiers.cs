namespace Verdanova.World;

// The factors by which a governor changes what happens in a city.
public sealed partial class QVGovernor
{
    public float heatGrowthModifier => GetModifier(Talent.HeatGrowth);
    public float heatLossModifier => GetModifier(Talent.HeatReduction);
    public float pressureGrowthModifier => GetModifier(Talent.PressureGrowth);
    public float pressureLossModifier => GetModifier(Talent.PressureReduction);
    public float oxygenGrowthModifier => GetModifier(Talent.OxygenGrowth);
    public float oxygenLossModifier => GetModifier(Talent.OxygenReduction);
    public float waterGrowthModifier => GetModifier(Talent.WaterGrowth);
    public float waterLossModifier => GetModifier(Talent.WaterReduction);
    public float biomassModifier => GetModifier(Talent.BiomassGrowth);
    public float habitationsModifier => GetModifier(Talent.Habitations);
    public float populationModifier => GetModifier(Talent.Population);
    public float moneyModifier => GetModifier(Talent.Revenue);
    public float birthrateModifier => GetModifier(Talent.Birthrate);
    public float cultureRevModifier => GetModifier(Talent.CultureRevenue);
    public float maintenanceModifier => GetModifier(Talent.FacilityMaintenance);
    public float bioConsumptionModifier => GetModifier(Talent.BiomassConsumption);
    public float constructionTimeModifier => GetModifier(Talent.ConstructionTime);
    public float constructionCostModifier => GetModifier(Talent.ConstructionCost);
    public float upgradeTimeModifier => GetModifier(Talent.UpgradeTime);
    public float upgradeCostModifier => GetModifier(Talent.UpgradeCost);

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

    float GetModifier(Talent talent)
    {
        if (!Profile.Talents.Contains(talent)) return 1;
        if (CanBeBoosted(talent) && IsPowerActive()) return CurrentRank.Power;
        return modifierForEffectType(gifts[talent].Effect);
    }
}
