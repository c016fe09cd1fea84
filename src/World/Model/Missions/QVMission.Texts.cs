using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

// The texts and icons of missions.
public sealed partial class QVMission
{
    static readonly Look plain = new("Icon_Outpost");

    // The first title is for an increase, or for a single place to build. The second one is for a decrease, or for several
    // places.
    static readonly Dictionary<QVMissionType, Look> looks = new()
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
        [ChangeCredits] = new("Icon_Outpost", "", "Increase Revenue", "Decrease Revenue"),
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

    Look MyLook => looks.GetValueOrDefault(missionType, plain);

    /// <summary>Returns the name of the mission's sprite.</summary>
    public string MissionIcon() => MyLook.Icon;

    /// <summary>Returns the unit of the values in the mission, in the player's language.</summary>
    public string GoalTypeKey() => Named(MyLook.Unit);

    /// <summary>Sets the title to the one for this type of mission, and returns it in the player's language.</summary>
    public string GetMissionTitle()
    {
        var isFirst = missionType is ConstructCity or ConstructOutpost or ConstructMine
            ? successThreshold == 1
            : successThreshold > beginningThreshold;
        var template = isFirst ? MyLook.Title : MyLook.OtherTitle ?? MyLook.Title;
        title = template.Contains("%@") ? Named(template) : template; // a title with a name in it can't be translated later
        return QVLocalization.stringForKey(title);
    }

    /// <summary>
    /// Returns the description of the mission. Also recommends a Sky Farm or Soletta if one would help. If the mission needs
    /// facilities and no city has room for them, the text begins with what to do about that.
    /// </summary>
    public string Story()
    {
        var story = QVLocalization.stringForKey(description);
        if (isComplete) return story;
        if ((missionType == ChangeBiomass || satelliteType == QVSatelliteType.SkyFarm) && IsMissing(QVSatelliteType.SkyFarm))
        {
            var paragraphs = story.Split("\n\n", 2); // the reason for the mission, and other ways to complete it
            paragraphs[0] += $"\n{QVLocalization.stringForKey("A Sky Farm feeds everybody", RKConstants.Duration(QVGame.Current.orbit.SecondsToBuild(QVSatelliteType.SkyFarm)))}";
            story = string.Join("\n\n", paragraphs);
        }
        if (IsForSoletta && IsMissing(QVSatelliteType.Soletta))
            story += $"\n{QVLocalization.stringForKey("A Soletta keeps the heat")}";
        return AsksForFacilities && !QVGame.Current.HasRoomForFacilities
            ? $"{QVLocalization.stringForKey("No room for another facility")}\n\n{story}"
            : story;
    }

    /// <summary>
    /// Returns a list of what threatens lives within a day, to be shown above the most important mission. Empty for all other
    /// missions.
    /// </summary>
    public string Danger() => !isComplete && QVGame.Current.currentMissions.LastOrDefault() == this ? QVGame.Current.SummarizeDangers() : "";

    /// <summary>Returns whether the player can build a satellite, and hasn't started to.</summary>
    static bool IsMissing(QVSatelliteType type) => QVOrbit.CanBuild(type, QVGame.Current)
        && QVGame.Current.orbit is var orbit && !orbit.hasBuiltSatelliteOfType(type) && orbit.constructionTimerForSatelliteOfType(type)?.isActive() != true;

    /// <summary>
    /// Whether a soletta would help with the mission. It can hold any temperature, but can't reach every temperature.
    /// </summary>
    bool IsForSoletta => missionType == StabilizeTemperature || missionType == ChangeTemperature && QVOrbit.IsValidSolettaGoal(successThreshold);

    bool AsksForFacilities => missionType is >= QVMissionType.ChangeTemperature and <= QVMissionType.ChangeHabitations
        or QVMissionType.ReduceIce or QVMissionType.ReduceVapor;

    /// <summary>
    /// Returns the current value and the goal as text: "3 / 5" if the value has to grow, and "5 → 3" otherwise.
    /// </summary>
    public string ProgressString() => missionType == ChangeIndependence
        ? $"{Numbers.Percent(Value)} / {Numbers.Percent(successThreshold)}"
        : $"{Numbers.Format(Value)} {(IsWayBack ? "→" : "/")} {Numbers.Format(successThreshold)}";

    bool IsWayBack => successThreshold < beginningThreshold || missionType is >= StabilizeTemperature and <= StabilizeWater;

    /// <summary>Returns the rewards as text, with one line for each of them.</summary>
    public string RewardString() => string.Join('\n', Rewards.Select(reward => $"+{Goods.NameOf(reward)}"));

    string[] Rewards => rewardSKUs.Split(',', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Translates a text, and fills in the name of what has to be built.</summary>
    string Named(string template) => missionType switch
    {
        ConstructFacility => QVLocalization.stringForKey(template, QVFacility.LocalizedName(facilityType)),
        ConstructMine => QVLocalization.stringForKey(template, QVLocalization.ToMidSentence(QVMine.nameForResource(mineType))),
        ConstructSatellite => QVLocalization.stringForKey(template,
            QVLocalization.stringForKey(QVOrbit.infoForSatelliteType(satelliteType)?["name"])),
        _ => QVLocalization.stringForKey(template),
    };

    sealed record Look(string Icon, string Unit = "", string Title = "", string? OtherTitle = null);
}
