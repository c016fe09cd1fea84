namespace Verdanova.World;

// The names, effects, prices, and construction times of all types of facilities.
public sealed partial class QVFacility
{
    public const int TypesInZone = 6;
    const int TierCount = 3;

    sealed record Plan(QVFacilityType Type, string Name, Change[] Effects);

    static readonly Dictionary<QVFacilityType, Plan> plans = Table.Read<QVFacilityType, Plan>("Facilities.txt");

    /// <summary>The facilities that replace others on worlds with designed species.</summary>
    static readonly Dictionary<QVFacilityType, Plan> biospherePlans = Table.Read<QVFacilityType, Plan>("BiosphereFacilities.txt");

    /// <summary>The effects that each type of facility can have on any world, as a flag for each <see cref="Effect"/>.</summary>
    static readonly int[] possibleEffects = FindPossibleEffects();

    /// <summary>
    /// The facilities that take only a minute to research while a tutorial mission on Mars is open, each with
    /// the title of that mission.
    /// </summary>
    static readonly Dictionary<QVFacilityType, string> tutorialMissions = new(QVGame.CourseMissions)
    {
        [QVFacilityType.HeatDecrease1CoolingPlant] = "RESEARCHHotDust",
    };

    /// <summary>Returns the cached entry of a facility for a world. For its contents, see <see cref="CreateInfo"/>.</summary>
    internal static Dictionary<string, string>? GetInfo(QVFacilityType type, QVGame world)
    {
        if (world.FacilityInfos.TryGetValue(type, out var cachedInfo)) return cachedInfo;

        var info = CreateInfo(type, world);
        world.FacilityInfos[type] = info;
        return info;
    }

    /// <summary>
    /// Creates the entry of a facility for a world. It contains the English "name" and "summary", "researchPrice" and
    /// "buildPrice" in thousands of credits, "researchTime" and "buildTime" in seconds, and the amount of each effect under its
    /// key. All values are texts, and <see cref="GetBaseValue"/> reads the numbers. Null if there is no such facility.
    /// </summary>
    static Dictionary<string, string>? CreateInfo(QVFacilityType type, QVGame world)
    {
        if (type == QVFacilityType.Empty) return new() { ["name"] = "(Under Construction)" };

        if (!plans.TryGetValue(type, out var plan))
        {
            ReportMissing(type);
            return null;
        }

        var isForTutorial = IsForTutorial(type, world);
        var usesBiosphere = world.isUsingBiospheres && !isForTutorial; // the tutorial needs the normal Soil Farm
        if (usesBiosphere)
            plan = biospherePlans.GetValueOrDefault(type, plan);

        var tierFactor = 1 << (TierOf(type) - 1); // 1, 2, or 4
        var info = new Dictionary<string, string>
        {
            ["name"] = plan.Name,
            ["summary"] = LanguageTables.GetEnglishOrThrow($"About {plan.Name}"),
            ["researchPrice"] = Numbers.ToInvariantString(1000 * tierFactor), // 1,000 thousand credits, or more for higher tiers
            ["researchTime"] = Numbers.ToInvariantString(isForTutorial ? 60 : 3600 * tierFactor),
            ["buildPrice"] = Numbers.ToInvariantString(250 * tierFactor),
            ["buildTime"] = Numbers.ToInvariantString(1800 * tierFactor),
        };
        foreach (var change in plan.Effects)
        {
            var (effect, amount) = AdaptToDifficulty(change, world.difficulty);
            info.Add(effect.ToKey(), Numbers.ToInvariantString(amount));
        }
        return info;
    }

    static int[] FindPossibleEffects()
    {
        var flags = new int[(int)QVFacilityType.Count];
        foreach (var plan in plans.Values.Concat(biospherePlans.Values))
        {
            foreach (var change in plan.Effects)
            {
                var effect = change.Effect == Effect.Tourism ? Effect.Money : change.Effect;
                flags[(int)plan.Type] |= 1 << (int)effect;
            }
        }
        return flags;
    }

    /// <summary>
    /// Returns whether a type of facility can have an effect. This is much faster than calculating the effect, and most types
    /// have only one or two.
    /// </summary>
    internal static bool CanHave(Effect effect, QVFacilityType type)
    {
        var isKnownType = (uint)type < possibleEffects.Length;
        return isKnownType && (possibleEffects[(int)type] & 1 << (int)effect) != 0;
    }

    public static QVFacilityZone zoneIDForType(QVFacilityType type) => (QVFacilityZone)(((int)type - 1) / TypesInZone);

    /// <summary>Returns the name of the sprite for a facility, which is the icon of its zone.</summary>
    public static string IconOf(QVFacilityType type) => $"Zone_{(int)zoneIDForType(type)}";

    /// <summary>Returns the tier of a facility, from 1 to 3. Higher tiers have larger effects, and cost more.</summary>
    public static int TierOf(QVFacilityType type) => ((int)type - 1) % TierCount + 1;

    /// <summary>Returns a value of the facility's entry, or an empty string if there is none.</summary>
    public string infoObjectForKey(string key) => GetInfo(type, World)?.GetValueOrDefault(key) ?? "";

    public int typeTier() => TierOf(type);
    public QVFacilityZone typeZone() => zoneIDForType(type);

    /// <summary>Returns whether a tutorial mission of a world is about this facility.</summary>
    static bool IsForTutorial(QVFacilityType type, QVGame world) =>
        world.planetName == "Mars" && tutorialMissions.TryGetValue(type, out var mission) && world.HasLesson(mission);

    /// <summary>Adapts an effect: beginners get twice as many homes, and experts earn nothing from tourism.</summary>
    static Change AdaptToDifficulty(Change change, QVGameDifficulty difficulty) => change.Effect switch
    {
        Effect.Habitations when difficulty == QVGameDifficulty.Beginner => change with { Amount = change.Amount * 2 },
        Effect.Tourism => new(Effect.Money, difficulty == QVGameDifficulty.Expert ? 0 : change.Amount),
        _ => change,
    };

    static void ReportMissing(QVFacilityType type)
    {
        Ashgrove.Log($"=================  ERROR: NO FACILITY FOR THAT ID ({type}) =================");
        Tracking.Log("ERROR: Facility Lookup", new() { ["FacilityID"] = $"{type}", ["Scene"] = Scenes.Active });
    }
}
