namespace Verdanova.World;

// Fixed names of members that have a clearer name, too. The static ones are about the world in play.
public sealed partial class QVFacility
{
    /// <inheritdoc cref="QVGame.FacilityInfos"/>
    public static Dictionary<QVFacilityType, Dictionary<string, string>?> facilities => QVGame.Current.FacilityInfos;

    /// <inheritdoc cref="GetInfo"/>
    public static Dictionary<string, string>? infoForType(QVFacilityType type) => GetInfo(type, QVGame.Current);

    public static float BuildPrice(QVFacilityType type, QVGovernor? governor) => GetBuildPrice(type, governor, QVGame.Current);

    /// <inheritdoc cref="GetBuildTime"/>
    public static int BuildTime(QVFacilityType type, QVGovernor? governor) => GetBuildTime(type, governor, QVGame.Current);

    /// <inheritdoc cref="LocalizedName(QVFacilityType, QVGame)"/>
    public static string LocalizedName(QVFacilityType type) => LocalizedName(type, QVGame.Current);

    /// <inheritdoc cref="GetEffects"/>
    public static List<(string Key, float Value)> effectsList(QVFacilityType type, QVGovernor? governor) =>
        GetEffects(type, governor, QVGame.Current);

    /// <inheritdoc cref="FormatEffects"/>
    public static string effectsForType(QVFacilityType type, string delimiter, QVGovernor? governor, int level, bool addPerMin,
        bool isMoon, bool isUpgrading) =>
        FormatEffects(type, delimiter, governor, level, addPerMin, isMoon, isUpgrading, QVGame.Current);

    /// <summary>Returns whether random events (<see cref="QVEris"/>) can affect the facility. It has to work for that.</summary>
    public bool isErisable() => IsWorking;
}
