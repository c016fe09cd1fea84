namespace Verdanova.World;

// The names, effects, prices, and construction times of all types of facilities.
public sealed partial class QVFacility
{
    sealed record Plan(QVFacilityType Type, string Name, Change[] Effects);

    static readonly Dictionary<QVFacilityType, Plan>
        plans = Table.Read<QVFacilityType, Plan>("Facilities.txt"),
        biospherePlans = Table.Read<QVFacilityType, Plan>("BiosphereFacilities.txt");

    /// <summary>
    /// The facilities that take only a minute to research while a tutorial mission on Mars is open, each with
    /// the title of that mission.
    /// </summary>
    static readonly Dictionary<QVFacilityType, string> courses = new(QVGame.CourseMissions)
    {
        [QVFacilityType.HeatDecrease1CoolingPlant] = "RESEARCHHotDust",
    };

    /// <summary>
    /// A cache for <see cref="infoForType"/>. Clear it after changing what its entries depend on: the world in play, its
    /// difficulty, its tutorial missions, or whether it has designed species.
    /// </summary>
    public static readonly Dictionary<QVFacilityType, Dictionary<string, string>?> facilities = [];

    public static Dictionary<string, string>? infoForType(QVFacilityType type)
    {
        if (!facilities.TryGetValue(type, out var info)) facilities[type] = info = lookupInfoForType(type);
        return info;
    }

    /// <summary>
    /// Creates the entry of a facility for the world in play. It contains the English "name" and "summary",
    /// "researchPrice" and "buildPrice" in thousands of credits, "researchTime" and "buildTime" in seconds, and the amount
    /// of each effect under its key.
    /// </summary>
    public static Dictionary<string, string>? lookupInfoForType(QVFacilityType type)
    {
        if (type == QVFacilityType.Empty) return new() { ["name"] = "(Under Construction)" };
        if (!plans.TryGetValue(type, out var plan)) return Missing(type);

        var world = QVGame.Current;
        var isInCourse = world.planetName == "Mars" && courses.TryGetValue(type, out var mission)
            && world.HasLesson(mission);
        var usesBiosphere = world.isUsingBiospheres && !isInCourse; // the tutorial missions need the normal Soil Farm
        if (usesBiosphere) plan = biospherePlans.GetValueOrDefault(type, plan);

        var scale = 1 << (TierOf(type) - 1);
        var info = new Dictionary<string, string>
        {
            ["name"] = plan.Name,
            ["summary"] = LanguageTables.Wording($"About {plan.Name}"),
            ["researchPrice"] = Numbers.ToInvariantString(1000 * scale),
            ["researchTime"] = Numbers.ToInvariantString(isInCourse ? 60 : 3600 * scale),
            ["buildPrice"] = Numbers.ToInvariantString(250 * scale),
            ["buildTime"] = Numbers.ToInvariantString(1800 * scale),
        };
        foreach (var (effect, amount) in plan.Effects)
        {
            var (key, value) = effect switch
            {
                Effect.Habitations when world.difficulty == QVGameDifficulty.Beginner => (effect, amount * 2),
                Effect.Tourism => (Effect.Money, world.difficulty == QVGameDifficulty.Expert ? 0 : amount),
                _ => (effect, amount),
            };
            info.Add(key.ToKey(), Numbers.ToInvariantString(value));
        }
        return info;
    }

    public const int TypesInZone = 6;

    public static QVFacilityZone zoneIDForType(QVFacilityType type) => (QVFacilityZone)(((int)type - 1) / TypesInZone);

    /// <summary>The sign of its zone.</summary>
    public static string IconOf(QVFacilityType type) => $"Zone_{(int)zoneIDForType(type)}";

    public static int TierOf(QVFacilityType type) => ((int)type - 1) % 3 + 1;

    /// <summary>Returns a value of the facility's entry, or an empty string if there is none.</summary>
    public string infoObjectForKey(string key) => infoForType(type)?.GetValueOrDefault(key) ?? "";

    public int typeTier() => TierOf(type);
    public QVFacilityZone typeZone() => zoneIDForType(type);

    static Dictionary<string, string>? Missing(QVFacilityType type)
    {
        Ashgrove.Log($"=================  ERROR: NO FACILITY FOR THAT ID ({type}) =================");
        Tracking.Log("ERROR: Facility Lookup", new() { ["FacilityID"] = $"{type}", ["Scene"] = Scenes.Active });
        return null;
    }
}
