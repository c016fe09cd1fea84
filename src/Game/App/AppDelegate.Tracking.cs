using Attributes = System.Collections.Generic.Dictionary<string, object>;

namespace Verdanova.Game;

// What the game counts about how it is played. It stays on this machine.
public sealed partial class AppDelegate
{
    public static void LogCustom(string title, Attributes? attributes = null) => Tracking.Log(title, attributes);

    /// <summary>Adds to the parameters how player and world are doing.</summary>
    public static void AdjustTrackCustomEvent(string eventName, Attributes? parameters, EconomyChange? economyTransaction)
    {
        parameters ??= [];
        AdjustAddPlayerStats(parameters);
        if (currentGame.planetName != "")
        {
            AdjustAddGrowthStats(parameters);
            if (currentGame.isUsingBiospheres) AdjustAddBiosphereStats(parameters);
        }
        Tracking.Tell(eventName, parameters);
    }

    /// <summary>The player has done something in his world.</summary>
    public static void TrackDeed(Deed deed, EconomyChange? change = null)
    {
        var parameters = deed.More ?? [];
        parameters["action"] = deed.Action;
        if (deed.Item != null) parameters["item_name"] = $"{deed.Item}";
        AdjustTrackCustomEvent("kestrin.update", parameters, change);
    }

    public static void AdjustAddPlayerStats(Attributes statsDict)
    {
        statsDict["open_planet_count"] = QVArchiver.CountGames();
        statsDict["completed_planet_count"] = victoryCount();
    }

    /// <summary>Per minute.</summary>
    public static void AdjustAddGrowthStats(Attributes statsDict)
    {
        var world = currentGame;
        statsDict["temp_growth"] = Numbers.Round(world.heatGrowthStatus());
        statsDict["pres_growth"] = Numbers.Round(world.pressureGrowthStatus());
        statsDict["oxy_growth"] = Numbers.Round(world.oxygenGrowthStatus());
        statsDict["wat_growth"] = Numbers.Round(world.waterGrowthStatus());
        statsDict["bio_growth"] = Numbers.Round(world.biomassGrowthStatus());
        statsDict["pop_growth"] = Numbers.Round(world.populationGrowthStatus());
        statsDict["economy_growth"] = Numbers.Round(world.moneyGrowthStatus());
    }

    /// <summary>How much more life of each kind the biosphere could feed.</summary>
    public static void AdjustAddBiosphereStats(Attributes statsDict)
    {
        var life = currentGame.biosphere;
        statsDict["aqua_micro_support"] = Numbers.Round(life.microSupportOfferedForTerrain(QVOrganismTerrainType.Sea));
        statsDict["aqua_algae_support"] = Numbers.Round(life.plantSupportOfferedForTerrain(QVOrganismTerrainType.Sea));
        statsDict["aqua_animal_support"] = Numbers.Round(life.animalSupportOfferedForTerrain(QVOrganismTerrainType.Sea));
        statsDict["terra_micro_support"] = Numbers.Round(life.microSupportOfferedForTerrain(QVOrganismTerrainType.Land));
        statsDict["terra_plant_support"] = Numbers.Round(life.plantSupportOfferedForTerrain(QVOrganismTerrainType.Land));
        statsDict["terra_animal_support"] = Numbers.Round(life.animalSupportOfferedForTerrain(QVOrganismTerrainType.Land));
    }

    public static Attributes AdjustAddOrganismStats(QVOrganism organism, string action) => new()
    {
        ["action"] = action,
        ["kingdom"] = organism.kingdom.ToString(),
        ["phylum"] = organism.phylum.ToString(),
        ["attribute1"] = organism.attribute1.ToString(),
        ["attribute2"] = organism.attribute2.ToString(),
        ["attribute3"] = organism.attribute3.ToString(),
        ["terrain_type"] = organism.terrainType().ToString(),
        ["species_tier"] = organism.tier.ToString(),
    };
}
