using Attributes = System.Collections.Generic.Dictionary<string, object>;

namespace Verdanova.Game;

// Collects statistics of the current world, so that many worlds can be compared.
public sealed partial class AppDelegate
{
    /// <summary>The names of the research groups. Each group covers three facility types: 1 to 3, 4 to 6, and so on.</summary>
    static readonly string[] researchFamilies =
        ["temp_d", "temp_i", "pres_d", "pres_i", "oxy_d", "oxy_i", "wat_d", "wat_i", "bio_d", "bio_i", "pop_hab", "pop_grow"];

    /// <summary>Adds the state of the current world to some statistics.</summary>
    public static void AdjustAddPlanetStats(Attributes statsDict)
    {
        var world = currentGame;
        var hasMetFactionGoal = world.MeetsFactionVictoryRequirement();
        var victoryConditionsMet = (world.independence >= 1 ? 1 : 0) + (hasMetFactionGoal ? 1 : 0);
        (string, object)[] stats =
        [
            ("planet_name", world.planetName.ToLowerInvariant()),
            ("planet_id", world.gameID),
            ("planet_faction", world.factionID.ToString()),
            ("planet_increments", Numbers.ToInvariantString(world.increments)),
            ("planet_system", bundleForPlanet(world.planetName).ToString()),
            ("victory", (float)world.independence),
            ("culture_economy", (float)world.economy),
            ("culture_ecopolicy", (float)world.environmentalism),
            ("culture_government", (float)world.politics),
            ("culture_values", (float)world.values),
            ("difficulty", (int)world.difficulty),
            ("using_biospheres", world.isUsingBiospheres ? "true" : "false"),
            ("op_purchased", world.orvexPointsPurchased),
            ("op_balance", QVArchiver.LoadAll().op),
            ("credit_purchased", Numbers.Round(world.moneyPurchased)),
            ("credit_balance", Numbers.Round(world.money)),
            ("cp_earned_total", world.culturePointsAvailable() + world.cultureSpent),
            ("cp_balance", world.culturePointsAvailable()),
            ("habitability_score", Round(world.habitabilityScore(), toMultipleOf: 2)),
            ("habitability_desc", world.habitabilityDesc().ToLowerInvariant()),
            ("pop", Numbers.Round(world.population())),
            ("colonies", world.cities.Count),
            ("outposts", world.outposts.Count),
            ("temp_achieved", Round(world.heatRatio(), toMultipleOf: 0.01f)),
            ("pres_achieved", Round(world.airPressureRatio(), toMultipleOf: 0.01f)),
            ("oxy_achieved", Round(world.oxygenIdealRatio(), toMultipleOf: 0.01f)),
            ("wat_achieved", Round(world.oceanIdealRatio(), toMultipleOf: 0.01f)),
            ("bio_achieved", Round(world.biomassRatio(), toMultipleOf: 0.01f)),
            ("missions_completed", world.completedMissions.Count),
            ("natives_exist", world.natives.villages.Count > 0),
            ("world_killers_failed", world.worldkillersFailed),
            ("world_killers_completed", world.worldkillersCompleted),
            ("AppLanguage", QVLocalization.CurrentLanguage()),
            ("victory_conditions_completed", victoryConditionsMet),
        ];
        foreach (var (key, value) in stats)
            statsDict[key] = value;

        static float Round(double value, float toMultipleOf) => RKConstants.RKRoundByFactor((float)value, toMultipleOf);
    }

    /// <summary>Adds the number of facility types that have been researched in each group.</summary>
    public static void AdjustAddResearchStats(Attributes statsDict)
    {
        const int TypesPerFamily = 3;
        var researchedTypes = currentGame.researchLog.Distinct().Where(static type => type > 0).ToList();
        for (var family = 0; family < researchFamilies.Length; family++)
            statsDict[researchFamilies[family]] = researchedTypes.Count(type => ((int)type - 1) / TypesPerFamily == family);
    }
}
