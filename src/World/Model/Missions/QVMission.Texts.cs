using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

// The texts and icons of missions.
public sealed partial class QVMission
{
    /// <summary>Used for the types of missions that aren't in <see cref="appearances"/>.</summary>
    static readonly Appearance defaultAppearance = new("Icon_Outpost");

    // Used for goals of limited-time events to which all facilities or mines count, whatever their type.
    static readonly Appearance anyFacility = new("Icon_Outpost", Title: "Construct Facility", OtherTitle: "Construct Facilities");
    static readonly Appearance anyMine = new("Icon_Outpost", Title: "Construct Mine", OtherTitle: "Construct Mines");

    static readonly Dictionary<QVMissionType, Appearance> appearances = new()
    {
        [ResearchrThermalDust] = new("Icon_Science"),
        [ResearchrOxygen] = new("Icon_Science"),
        [ResearchrCloudGenerationSystem] = new("Icon_Science"),
        [ResearchrFertileSoil] = new("Icon_Science"),
        [ResearchrCompoundResidentialArea] = new("Icon_Science"),
        [ConstructCity] = new("Zone_5", "cities", "Construct City", "Construct Cities"),
        [ConstructFacility] = new("Icon_Outpost", "%@", "Construct %@"),
        [ConstructOutpost] = new("Icon_Outpost", "outposts", "Construct Outpost", "Construct Outposts"),
        [ConstructMine] = new("Icon_Outpost", "%@", "Construct %@ Mine", "Construct %@ Mines"),
        [ConstructSatellite] = new("Icon_Satellites", "%@", "Construct %@"),
        [ResearchFacility] = new("Icon_Science"),
        [ChangeTemperature] = new("Zone_0", "mK", "Increase Temperature", "Decrease Temperature"),
        [ChangePressure] = new("Zone_1", "Pa", "Increase Pressure", "Decrease Pressure"),
        [ChangeOxygen] = new("Zone_2", "ppm", "Increase Oxygen", "Decrease Oxygen"),
        [ChangeWater] = new("Zone_3", "cm", "Increase Sea Level", "Decrease Sea Level"),
        [ChangeBiomass] = new("Zone_4", "Mt", "Increase Biomass", "Decrease Biomass"),
        [ChangeHabitations] = new("Icon_Outpost", "habitations", "Increase Habitations", "Decrease Habitations"),
        [ChangePopulation] = new("Zone_5", "population", "Increase Population", "Decrease Population"),
        [ChangeCredits] = new("Icon_Outpost", "", "Save Up Credits", "Spend Credits"),
        [ChangeIndependence] = new("Icon_Culture", "Percent to Victory"),
        [StabilizeTemperature] = new("Zone_0", "mK/min", "Stabilize Temperature"),
        [StabilizePressure] = new("Zone_1", "Pa/min", "Stabilize Pressure"),
        [StabilizeOxygen] = new("Zone_2", "ppm/min", "Stabilize Oxygen"),
        [StabilizeWater] = new("Zone_3", "cm/min", "Stabilize Sea Level"),
        [IncreaseRevenue] = new("Icon_Outpost", "c/min", "Increase Revenue"),
        [ReduceIce] = new("Zone_3", "cm", "Increase Ice Levels", "Reduce Ice Levels"),
        [ReduceVapor] = new("Zone_3", "cm", "Increase Vapor Levels", "Reduce Vapor Levels"),
        [ChangeTotalWater] = new("Zone_3", "cm", "Increase Overall Water Level", "Decrease Overall Water Level"),
        [ChangeResearchCount] = new("Icon_Science", "technologies", "Research Technologies"),
    };

    Appearance CurrentAppearance => missionType switch
    {
        ConstructFacility when facilityType == QVFacilityType.Empty => anyFacility,
        ConstructMine when mineType == QVMineResource.Count => anyMine,
        _ => appearances.GetValueOrDefault(missionType, defaultAppearance),
    };

    string[] Rewards => rewardSKUs.Split(',', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>
    /// Whether a soletta would help with the mission. It can hold any temperature, but can't reach every temperature.
    /// </summary>
    bool IsForSoletta =>
        missionType == StabilizeTemperature || missionType == ChangeTemperature && QVOrbit.IsValidSolettaGoal(successThreshold);

    bool IsForSkyFarm => missionType == ChangeBiomass || satelliteType == QVSatelliteType.SkyFarm;

    /// <summary>Whether the player needs facilities in cities to complete the mission.</summary>
    bool IsForFacilities => missionType is >= ChangeTemperature and <= ChangeHabitations or ReduceIce or ReduceVapor;

    /// <summary>Returns the name of the mission's sprite.</summary>
    public string MissionIcon() => CurrentAppearance.Icon;

    /// <summary>Returns the unit of the values in the mission, in the player's language.</summary>
    public string GoalTypeKey() => Translate(CurrentAppearance.Unit);

    /// <summary>Sets the title to the one for this type of mission.</summary>
    internal void UpdateTitle()
    {
        if (missionType == ChangeIndependence)
        {
            title = World.VictoryRoad(); // depends on the world
            return;
        }

        var countsPlaces = missionType is ConstructCity or ConstructFacility or ConstructOutpost or ConstructMine;
        var hasMainTitle = countsPlaces ? successThreshold == 1 : successThreshold > beginningThreshold;
        var mainTitle = CurrentAppearance.Title;
        var template = hasMainTitle ? mainTitle : CurrentAppearance.OtherTitle ?? mainTitle;
        title = template.Contains("%@") ? Translate(template) : template; // a title with a name in it can't be translated later
    }

    /// <summary>
    /// Returns the description of the mission. Also recommends a Sky Farm or Soletta if one would help. If the player first needs
    /// something else, such as room for facilities, the text begins with what to do about that.
    /// </summary>
    public string GetStory()
    {
        var story = QVLocalization.stringForKey(description);
        if (isComplete) return story;

        if (IsForSkyFarm && World.orbit.CanStartBuilding(QVSatelliteType.SkyFarm))
            story = RecommendSkyFarm(story);
        if (IsForSoletta && World.orbit.CanStartBuilding(QVSatelliteType.Soletta))
            story += $"\n{QVLocalization.stringForKey("A Soletta keeps the heat")}";

        var obstacle = FindObstacle();
        return obstacle == null ? story : $"{QVLocalization.stringForKey(obstacle)}\n\n{story}";
    }

    /// <summary>
    /// Returns a list of what threatens lives within a day, to be shown above the most important mission. Empty for all other
    /// missions.
    /// </summary>
    public string DescribeDanger()
    {
        var isMostImportant = World.currentMissions.LastOrDefault() == this;
        return isMostImportant && !isComplete ? World.SummarizeDangers() : "";
    }

    /// <summary>
    /// Returns the current value and the goal as text: "3 / 5" if the value has to grow, and "5 → 3" otherwise.
    /// </summary>
    public string ProgressString()
    {
        if (missionType == ChangeIndependence)
            return $"{Numbers.FormatPercent(Value)} / {Numbers.FormatPercent(successThreshold)}";

        var hasToGrow = successThreshold >= beginningThreshold && !IsForStability;
        return $"{FormatValue()} {(hasToGrow ? "/" : "→")} {Numbers.Format(successThreshold)}";
    }

    /// <summary>
    /// Returns the current value as text. If only a fraction is missing to the goal, rounds the value away from it, so that the
    /// mission doesn't look completed.
    /// </summary>
    public string FormatValue()
    {
        var value = Numbers.Round(Value);
        var looksCompleted = value == Numbers.Round(successThreshold);
        if (looksCompleted && !ShouldComplete())
            value += Math.Sign(Value - successThreshold);
        return Numbers.Format(value);
    }

    /// <summary>Returns the rewards as text, with one line for each of them.</summary>
    public string RewardString() => string.Join('\n', Rewards.Select(static reward => $"+{Goods.NameOf(reward)}"));

    /// <summary>
    /// Returns the key of a text about what the player needs first, such as a spaceport. Returns null if nothing is missing.
    /// </summary>
    string? FindObstacle()
    {
        if (missionType == ConstructSatellite && !World.HasSpaceport) return "Orbit needs a Spaceport";
        return IsForFacilities && !World.HasRoomForFacilities ? "No room for another facility" : null;
    }

    /// <summary>
    /// Adds a recommendation to the first paragraph of a description, which contains the reason for the mission. The other
    /// paragraph contains other ways to complete it.
    /// </summary>
    string RecommendSkyFarm(string story)
    {
        var timeToBuild = RKConstants.Duration(World.orbit.SecondsToBuild(QVSatelliteType.SkyFarm));
        var paragraphs = story.Split("\n\n", 2);
        paragraphs[0] += $"\n{QVLocalization.stringForKey("A Sky Farm feeds everybody", timeToBuild)}";
        return string.Join("\n\n", paragraphs);
    }

    /// <summary>Translates a text, and fills in the name of what has to be built.</summary>
    string Translate(string template) => missionType switch
    {
        ConstructFacility => QVLocalization.stringForKey(template, QVFacility.LocalizedName(facilityType, World)),
        ConstructMine => QVLocalization.stringForKey(template, QVLocalization.ToMidSentence(QVMine.nameForResource(mineType))),
        ConstructSatellite => QVLocalization.stringForKey(template,
            QVLocalization.stringForKey(QVOrbit.FindTexts(satelliteType)?.Name)),
        _ => QVLocalization.stringForKey(template),
    };

    /// <summary>How missions of a certain type are shown. All texts are translation keys.</summary>
    /// <param name="Title">The title for an increase, or for a single place to build.</param>
    /// <param name="OtherTitle">The title for a decrease, or for several places. If null, there is only one title.</param>
    sealed record Appearance(string Icon, string Unit = "", string Title = "", string? OtherTitle = null);
}
