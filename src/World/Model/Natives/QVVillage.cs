namespace Verdanova.World;

public enum NativeTechnologyLevel { StoneAge = 1, BronzeAge, IronAge, PreIndustrial, Industrial }

public enum NativeAggressionLevel { Pacifist = -2, Defensive, Neutral, Aggressive, Hyperaggressive }

public enum NativeReligionType { Athiesm, Animism, Polytheism, Monotheism, Philosophy, Shamanism, AncestorWorship, Dualism }

public enum NativeSocialStructure { Patriarchy, Matriarchy, Gerontocracy, Tribalism, Egalitarianism }

public enum NativeGovernmentStructure { Anarchy, Despotism, Monarchy, Republic, Democracy, Commune, Oligarchy, Theocracy, Plutocracy }

public sealed partial class QVVillage : QVSite
{
    public NativeTechnologyLevel techLevel;
    public NativeAggressionLevel aggressionLevel;
    public NativeReligionType religionType;
    public NativeSocialStructure socialStructure;
    public NativeGovernmentStructure governmentStructure;
    public double population;

    /// <summary>Before the state of the world is counted in.</summary>
    public float baseHappiness;

    /// <summary>How well it is known, from 0 to 1.</summary>
    public float familiarity;
    public long firstContacted;
    public bool hasBeenScouted;
    public bool hasBeenContacted;
    public bool hasPeaceTreaty;
    public bool hasTradeTreaty;
    public bool hasDome;
    public bool hasPlague;
    public List<QVNativeMission> missions = [];

    /// <summary>One without a title is none: that is how "none" comes back from a save.</summary>
    public QVNativeMission? currentMission;
    public double originalPopulation;

    /// <summary>Only where not all villages of a world are of one species.</summary>
    public string scientificName = "";
    public bool warnedAboutDrowning;

    public QVVillage() { }

    /// <summary>A village with ways of its own.</summary>
    public QVVillage(string name, double xPos, double yPos, double? knownElevation = null) : base(Own(name), xPos, yPos, knownElevation)
    {
        techLevel = (NativeTechnologyLevel)RKConstants.RKRandBetween(1, 5);
        aggressionLevel = (NativeAggressionLevel)RKConstants.RKRandBetween(-2, 2);
        religionType = (NativeReligionType)RKConstants.RKRandBetween(0, 7);
        socialStructure = (NativeSocialStructure)RKConstants.RKRandBetween(0, 4);
        governmentStructure = (NativeGovernmentStructure)RKConstants.RKRandBetween(0, 8);
        population = originalPopulation = RKConstants.RKRandBetween(100, 250) / 10f * MathF.Pow(10, (int)techLevel);
        baseHappiness = 0.5f;
    }

    /// <summary>None where there is none, also when it has come back from a save.</summary>
    public QVNativeMission? RunningMission => currentMission?.title is null or "" ? null : currentMission;

    public bool IsInhabited => population >= 1 && QVGame.Current.natives.villages.Contains(this);

    /// <param name="title">In English, whatever the player reads.</param>
    public bool HasHadMission(string title, bool mustBeSuccessful) => RunningMission?.IsCalled(title) == true
        || missions.Exists(mission => (mission.didSucceed || !mustBeSuccessful) && mission.IsCalled(title));

    /// <summary>As it was when it was founded.</summary>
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

    /// <summary>The people who live there have named it.</summary>
    static string Own(string name)
    {
        RandomPlanetName.Instanc.notAutomaticCreation = true;
        return name;
    }
}
