using Attributes = System.Collections.Generic.Dictionary<string, object>;

namespace Verdanova.World;

// Adds statistics to tracked events.
public sealed partial class QVGame
{
    /// <summary>Tracks an event, and adds statistics about the player and this world to its parameters.</summary>
    public void Track(string title, Attributes parameters)
    {
        AddPlayerStats(parameters);
        if (planetName != "")
        {
            AddGrowthStats(parameters);
            if (isUsingBiospheres)
                AddBiosphereStats(parameters);
        }
        Tracking.RaiseTracked(title, parameters);
    }

    public void Track(TrackedAction action)
    {
        var parameters = action.More ?? [];
        parameters["action"] = action.Action;
        if (action.Item != null)
            parameters["item_name"] = $"{action.Item}";
        Track("kestrin.update", parameters);
    }

    public static void AddPlayerStats(Attributes statsDict)
    {
        statsDict["open_planet_count"] = QVArchiver.CountGames();
        statsDict["completed_planet_count"] = QVArchiver.VictoryHistory().Count();
    }

    /// <summary>Adds the growth of each value, per minute.</summary>
    public void AddGrowthStats(Attributes statsDict)
    {
        statsDict["temp_growth"] = Numbers.Round(heatGrowthStatus());
        statsDict["pres_growth"] = Numbers.Round(pressureGrowthStatus());
        statsDict["oxy_growth"] = Numbers.Round(oxygenGrowthStatus());
        statsDict["wat_growth"] = Numbers.Round(waterGrowthStatus());
        statsDict["bio_growth"] = Numbers.Round(biomassGrowthStatus());
        statsDict["pop_growth"] = Numbers.Round(populationGrowthStatus());
        statsDict["economy_growth"] = Numbers.Round(moneyGrowthStatus());
    }

    /// <summary>Adds the support that species offer, by terrain and kind.</summary>
    public void AddBiosphereStats(Attributes statsDict)
    {
        statsDict["aqua_micro_support"] = Numbers.Round(biosphere.microSupportOfferedForTerrain(QVOrganismTerrainType.Sea));
        statsDict["aqua_algae_support"] = Numbers.Round(biosphere.plantSupportOfferedForTerrain(QVOrganismTerrainType.Sea));
        statsDict["aqua_animal_support"] = Numbers.Round(biosphere.animalSupportOfferedForTerrain(QVOrganismTerrainType.Sea));
        statsDict["terra_micro_support"] = Numbers.Round(biosphere.microSupportOfferedForTerrain(QVOrganismTerrainType.Land));
        statsDict["terra_plant_support"] = Numbers.Round(biosphere.plantSupportOfferedForTerrain(QVOrganismTerrainType.Land));
        statsDict["terra_animal_support"] = Numbers.Round(biosphere.animalSupportOfferedForTerrain(QVOrganismTerrainType.Land));
    }
}
