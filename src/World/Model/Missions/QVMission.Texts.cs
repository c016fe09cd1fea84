using static Verdanova.World.QVMissionType;

namespace Verdanova.World;

// What the player reads and sees of it.
public sealed partial class QVMission
{
    static readonly Look plain = new("Icon_Outpost");

    // Two titles: for more and for less of it, or for building one and several.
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

    /// <summary>The name of a sprite.</summary>
    public string MissionIcon() => MyLook.Icon;

    /// <summary>The unit of its numbers.</summary>
    public string GoalTypeKey() => Named(MyLook.Unit);

    /// <summary>Gives it the title of its type.</summary>
    public string GetMissionTitle()
    {
        var isFirst = missionType is ConstructCity or ConstructOutpost or ConstructMine
            ? successThreshold == 1
            : successThreshold > beginningThreshold;
        var template = isFirst ? MyLook.Title : MyLook.OtherTitle ?? MyLook.Title;
        title = template.Contains("%@") ? Named(template) : template; // with a name in it, it is no key any more
        return QVLocalization.stringForKey(title);
    }

    /// <summary>What it is about, and what helps for good from orbit; before that, how to come by room where no city has any.</summary>
    public string Story()
    {
        var story = QVLocalization.stringForKey(description);
        if (isComplete) return story;
        if ((missionType == ChangeBiomass || satelliteType == QVSatelliteType.SkyFarm) && IsMissing(QVSatelliteType.SkyFarm))
        {
            var paragraphs = story.Split("\n\n", 2); // why, and what else there is
            paragraphs[0] += $"\n{QVLocalization.stringForKey("A Sky Farm feeds everybody", RKConstants.Duration(QVGame.Current.orbit.SecondsToBuild(QVSatelliteType.SkyFarm)))}";
            story = string.Join("\n\n", paragraphs);
        }
        if (IsForSoletta && IsMissing(QVSatelliteType.Soletta))
            story += $"\n{QVLocalization.stringForKey("A Soletta keeps the heat")}";
        return AsksForFacilities && !QVGame.Current.HasRoomForFacilities
            ? $"{QVLocalization.stringForKey("No room for another facility")}\n\n{story}"
            : story;
    }

    /// <summary>What matters most begins with all that will end lives by tomorrow. Others have nothing here.</summary>
    public string Danger() => !isComplete && QVGame.Current.currentMissions.LastOrDefault() == this ? QVGame.Current.SummarizeDangers() : "";

    /// <summary>The player can build it, and hasn't begun.</summary>
    static bool IsMissing(QVSatelliteType type) => QVOrbit.CanBuild(type, QVGame.Current)
        && QVGame.Current.orbit is var orbit && !orbit.hasBuiltSatelliteOfType(type) && orbit.constructionTimerForSatelliteOfType(type)?.isActive() != true;

    /// <summary>It holds whatever temperature it finds, but doesn't lead to each.</summary>
    bool IsForSoletta => missionType == StabilizeTemperature || missionType == ChangeTemperature && QVOrbit.IsValidSolettaGoal(successThreshold);

    bool AsksForFacilities => missionType is >= QVMissionType.ChangeTemperature and <= QVMissionType.ChangeHabitations
        or QVMissionType.ReduceIce or QVMissionType.ReduceVapor;

    /// <summary>How much is there of what it takes; or, where there is too much, down to what.</summary>
    public string ProgressString() => missionType == ChangeIndependence
        ? $"{Numbers.Percent(Value)} / {Numbers.Percent(successThreshold)}"
        : $"{Numbers.Format(Value)} {(IsWayBack ? "→" : "/")} {Numbers.Format(successThreshold)}";

    bool IsWayBack => successThreshold < beginningThreshold || missionType is >= StabilizeTemperature and <= StabilizeWater;

    /// <summary>A line for each reward.</summary>
    public string RewardString() => string.Join('\n', Rewards.Select(reward => $"+{Goods.NameOf(reward)}"));

    string[] Rewards => rewardSKUs.Split(',', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>A text in the player's language, with the name of what is to be built.</summary>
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
