namespace Verdanova.World;

/// <summary>The achievements, their rewards, and which of the rewards the player has collected.</summary>
public static partial class Achievement
{
    // The positions of achievements in the table.
    public const int Rhodium = 0, GoldCards = 1, Crime = 2, Spaceport = 3, OrbitalMirror = 4, IceLauncher = 5, CoralReef = 6;
    public const int Creche = 7, SevenDays = 8, FifteenDays = 9, ThirtyDays = 10, MonthlyCard = 11, AllWorlds = 12, Picture = 13;
    public const int Tutorial = 14, AbandonedCity = 15, TimeTraveler = 16, Meteor = 17, Wonder = 18, Collapse = 19;
    public const int AsteroidAverted = 20, FloodedCity = 21, Assassin = 22;

    public enum ClaimStatus { None, Available, Received }

    /// <summary>
    /// An achievement with one or two rewards. All texts are in English, and are translated when they are shown.
    /// </summary>
    /// <param name="Name">The title of the achievement, which is also the name of its icon.</param>
    /// <param name="Reward">The name of the reward's icon, which stands for the kind of reward.</param>
    public sealed record Entry(string Name, string Condition, string Words, string Reward, int Amount, string SecondReward = "",
        int SecondAmount = 0)
    {
        public IEnumerable<(string Kind, int Amount)> Rewards =>
            SecondReward == "" ? [(Reward, Amount)] : [(Reward, Amount), (SecondReward, SecondAmount)];
    }

    public static readonly List<Entry> table = Table.Read<Entry>("Achievements.txt");

    /// <summary>
    /// The achievements that the player gets to see. The time traveler is left out, because no event triggers it yet.
    /// </summary>
    public static readonly int[] Reachable = [.. Enumerable.Range(0, table.Count).Where(static i => i != TimeTraveler)];

    static LineFile? file;

    /// <summary>The saved status of each achievement, in the order of the table.</summary>
    static LineFile States =>
        file ??= new("pathClaimStatus.txt", LineFile.LineType.OneOf(Enum.GetNames<ClaimStatus>()).Times(table.Count));

    /// <summary>Reads the file again, or creates it if there is none.</summary>
    /// <returns>Whether it has been created.</returns>
    public static bool ReloadOrCreate()
    {
        file = null;
        if (States.Exists) return false;

        States.Reset();
        return true;
    }

    public static IReadOnlyList<string> claimStatus => States.Lines;

    /// <summary>The first achievement whose reward can be collected now, or -1 if there is none.</summary>
    public static int FirstUnclaimed => Array.IndexOf([.. claimStatus], nameof(ClaimStatus.Available));

    public static ClaimStatus StatusOf(int i) => Enum.Parse<ClaimStatus>(claimStatus[i]);

    /// <summary>Lets the player collect the reward of an achievement, unless they have done so already.</summary>
    public static void Unlock(int i)
    {
        if (StatusOf(i) == ClaimStatus.None)
            States[i] = nameof(ClaimStatus.Available);
    }

    /// <summary>Marks the reward of an achievement as collected.</summary>
    public static void MarkCollected(int i) => States[i] = nameof(ClaimStatus.Received);
}
