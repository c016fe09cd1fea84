namespace Verdanova.World;

// The factors by which a governor changes what happens in a city.
public sealed partial class QVGovernor
{
    public float heatGrowthModifier => Modifier(Talent.HeatGrowth);
    public float heatLossModifier => Modifier(Talent.HeatReduction);
    public float pressureGrowthModifier => Modifier(Talent.PressureGrowth);
    public float pressureLossModifier => Modifier(Talent.PressureReduction);
    public float oxygenGrowthModifier => Modifier(Talent.OxygenGrowth);
    public float oxygenLossModifier => Modifier(Talent.OxygenReduction);
    public float waterGrowthModifier => Modifier(Talent.WaterGrowth);
    public float waterLossModifier => Modifier(Talent.WaterReduction);
    public float biomassModifier => Modifier(Talent.BiomassGrowth);
    public float habitationsModifier => Modifier(Talent.Habitations);
    public float populationModifier => Modifier(Talent.Population);
    public float moneyModifier => Modifier(Talent.Revenue);
    public float birthrateModifier => Modifier(Talent.Birthrate);
    public float cultureRevModifier => Modifier(Talent.CultureRevenue);
    public float maintenanceModifier => Modifier(Talent.FacilityMaintenance);
    public float bioConsumptionModifier => Modifier(Talent.BiomassConsumption);
    public float constructionTimeModifier => Modifier(Talent.ConstructionTime);
    public float constructionCostModifier => Modifier(Talent.ConstructionCost);
    public float upgradeTimeModifier => Modifier(Talent.UpgradeTime);
    public float upgradeCostModifier => Modifier(Talent.UpgradeCost);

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

    float Modifier(Talent talent)
    {
        if (!Profile.Talents.Contains(talent)) return 1;
        if (CanBeBoosted(talent) && IsPowerActive()) return CurrentRank.Power;
        return modifierForEffectType(gifts[talent].Effect);
    }
}
