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

    /// <summary>Returns whether the facility works. Only then can events (<see cref="QVEris"/>) hit it.</summary>
    public bool isErisable() => IsWorking;
}
