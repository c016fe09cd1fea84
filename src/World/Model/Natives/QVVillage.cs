namespace Verdanova.World;

public enum NativeTechnologyLevel { StoneAge = 1, BronzeAge, IronAge, PreIndustrial, Industrial }

public enum NativeAggressionLevel { Pacifist = -2, Defensive, Neutral, Aggressive, Hyperaggressive }

public enum NativeReligionType { Athiesm, Animism, Polytheism, Monotheism, Philosophy, Shamanism, AncestorWorship, Dualism }

public enum NativeSocialStructure { Patriarchy, Matriarchy, Gerontocracy, Tribalism, Egalitarianism }

public enum NativeGovernmentStructure
{
    Anarchy, Despotism, Monarchy, Republic, Democracy, Commune, Oligarchy, Theocracy, Plutocracy,
}

public sealed partial class QVVillage : QVSite
{
    public NativeTechnologyLevel techLevel;
    public NativeAggressionLevel aggressionLevel;
    public NativeReligionType religionType;
    public NativeSocialStructure socialStructure;
    public NativeGovernmentStructure governmentStructure;
    public double population;

    /// <summary>The happiness without the influence of the world's climate, from 0 to 1.</summary>
    public float baseHappiness;

    /// <summary>How well the player knows the village, from 0 to 1.</summary>
    public float familiarity;

    /// <summary>The year in which the player made contact.</summary>
    public long firstContacted;
    public bool hasBeenScouted;
    public bool hasBeenContacted;
    public bool hasPeaceTreaty;
    public bool hasTradeTreaty;
    public bool hasDome;
    public bool hasPlague;
    public List<QVNativeMission> missions = [];

    /// <summary>The mission in progress. In a loaded world, a mission without a title means that there is none.</summary>
    public QVNativeMission? currentMission;
    public double originalPopulation;

    /// <summary>
    /// The scientific name of the villagers. Only set if the villages of the world belong to different species.
    /// </summary>
    public string scientificName = "";
    public bool warnedAboutDrowning;

    public QVVillage() { }

    /// <summary>Creates a village with a random culture and population.</summary>
    public QVVillage(string name, double xPos, double yPos, double? knownElevation = null)
        : base(name, xPos, yPos, knownElevation, mustKeepName: true)
    {
        // Each range covers all members of the enumeration.
        techLevel = (NativeTechnologyLevel)RKConstants.RKRandBetween(1, 5);
        aggressionLevel = (NativeAggressionLevel)RKConstants.RKRandBetween(-2, 2);
        religionType = (NativeReligionType)RKConstants.RKRandBetween(0, 7);
        socialStructure = (NativeSocialStructure)RKConstants.RKRandBetween(0, 4);
        governmentStructure = (NativeGovernmentStructure)RKConstants.RKRandBetween(0, 8);

        var stoneAgePopulation = RKConstants.RKRandBetween(100, 250);
        originalPopulation = stoneAgePopulation / 10f * MathF.Pow(10, (int)techLevel); // each level has ten times as many people
        population = originalPopulation;
        baseHappiness = 0.5f;
    }

    /// <summary>The mission in progress, or null if there is none.</summary>
    public QVNativeMission? RunningMission => currentMission?.title is null or "" ? null : currentMission;

    /// <summary>Whether people live here, and the village exists in the world in play.</summary>
    public bool IsInhabited => population >= 1 && World.IsInPlay && World.natives.villages.Contains(this);

    /// <param name="title">The English title, regardless of the player's language.</param>
    public bool HasHadMission(string title, bool mustBeSuccessful)
    {
        if (RunningMission?.IsCalled(title) == true) return true;
        return missions.Exists(mission => mission.IsCalled(title) && (mission.didSucceed || !mustBeSuccessful));
    }

    protected override void OnCopied() => currentMission = null; // chance decides the result, so it can't be forecast

    /// <summary>Returns a new village with the same place, culture, and original population.</summary>
    public QVVillage FreshCopy() => new(name, x, y, elevation)
    {
        techLevel = techLevel,
        aggressionLevel = aggressionLevel,
        religionType = religionType,
        socialStructure = socialStructure,
        governmentStructure = governmentStructure,
        population = originalPopulation,
        originalPopulation = originalPopulation,
    };
}
