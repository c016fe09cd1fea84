namespace Verdanova.Game;

// What each type of facility is, does and costs.
public sealed partial class QVFacility
{
    /// <summary>Entries as they were when first asked for. Whoever changes what they depend on (the world in play, its difficulty,
    /// its biosphere, the language) empties it.</summary>
    public static readonly Dictionary<QVFacilityType, Dictionary<string, string>?> facilities = [];

    public static Dictionary<string, string>? infoForType(QVFacilityType type) => throw new NotImplementedException();
    public static QVFacilityZone zoneIDForType(QVFacilityType type) => (QVFacilityZone)(((int)type - 1) / 6);
    public static float BuildPrice(QVFacilityType type, QVGovernor? governor) => throw new NotImplementedException();
    public static int BuildTime(QVFacilityType type, QVGovernor? governor) => throw new NotImplementedException();
    public string name(bool translate) => throw new NotImplementedException();
    public int typeTier() => ((int)type - 1) % 3 + 1;
    public QVFacilityZone typeZone() => zoneIDForType(type);
    public double maintenanceCost() => throw new NotImplementedException();
}
