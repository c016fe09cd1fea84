namespace Verdanova.Game;

/// <summary>
/// The calendar of 30 gifts that follows the first seven days. A new gift becomes available whenever the player comes back on
/// another day. To get a gift that they missed, the player has to watch a video.
/// </summary>
public sealed partial class MonthlySignIn : Component
{
    public enum RewardOptions
    {
        None, Credits, OP, Fastforward, GovernorsRandomOnce, GiftBagOneRandomQuadratic, GiftBagOne, GiftBagTwo, GiftBagThree,
    }

    /// <summary>A gift of the calendar.</summary>
    /// <param name="Index">The position in the calendar, from 0 to 29.</param>
    /// <param name="Type">The type of the gift, or None if there is nothing to claim.</param>
    /// <param name="Amount">
    /// The amount, or 0 for gift bags, whose contents are always the same. For governors, the number of cards minus 1.
    /// </param>
    public readonly record struct CalendarGift(int Index, RewardOptions Type, int Amount);

    public const int Days = 30;

    /// <summary>The lines of <see cref="currentGift"/>.</summary>
    const int DateLine = 0, IndexLine = 1, IsAvailableLine = 2;

    static readonly Dictionary<string, RewardOptions> rewards = new()
    {
        ["CreditTier_3"] = RewardOptions.Credits,
        ["Currency_OP"] = RewardOptions.OP,
        ["FFTier_1"] = RewardOptions.Fastforward,
        ["GovernorPack_1"] = RewardOptions.GovernorsRandomOnce,
        ["GovernorPack_2"] = RewardOptions.GiftBagOneRandomQuadratic,
        ["oneYuan"] = RewardOptions.GiftBagOne,
        ["Energy gift package One"] = RewardOptions.GiftBagTwo,
        ["Fast forward gift package One"] = RewardOptions.GiftBagThree,
    };

    static MonthlySignIn? instanc;

    /// <summary>
    /// When the current gift became available, its index, and whether it can still be claimed, on three lines. An unreadable
    /// date counts as another day.
    /// </summary>
    readonly LineFile currentGift = new("MonthlySignIn.txt",
        new(static () => "", static text => LineFile.ParseDate(text) != null),
        LineFile.LineType.Number(0, 0),
        LineFile.LineType.Flag(true));

    /// <summary>A line for each gift: "true" until it has been claimed.</summary>
    readonly LineFile unclaimedGifts = new("SignInState.txt", LineFile.LineType.Flag(true).Times(Days));

    public static MonthlySignIn Instanc => instanc.Exists()
        ? instanc
        : new Node(nameof(MonthlySignIn)) { SurvivesSceneChanges = true }.Add<MonthlySignIn>();

    /// <summary>The index of today's gift. After the last gift, this is 30 or more, and there is nothing to claim.</summary>
    public int Today => currentGift[IndexLine].intValue();

    public bool CanClaimTodaysGift => currentGift[IsAvailableLine] == "true";
    public bool HasUnclaimedGifts => unclaimedGifts.Lines.Contains("true");

    /// <summary>Raised when a gift has been claimed.</summary>
    public event Action? Changed;

    protected override void OnCreate() => instanc = this;

    /// <summary>Makes the next gift available if the day of the month has changed.</summary>
    public void SingInThirty()
    {
        if (!currentGift.Exists)
        {
            MakeAvailable(0);
            unclaimedGifts.Reset();
            return;
        }

        var lastDate = LineFile.ParseDate(currentGift[DateLine]);
        if (lastDate?.CountsAsToday() != true)
            MakeAvailable(Today + 1);
    }

    /// <summary>Returns whether a gift hasn't been claimed yet.</summary>
    public bool IsAvailable(int index) => unclaimedGifts[index] == "true";

    /// <summary>Returns a gift from the table.</summary>
    public static CalendarGift GetGift(int index)
    {
        var entry = ConfigurationTable.Instanc.tableContent[Numbers.ToInvariantString(index + 1)];
        var type = GetRewardOptions(entry[0]);
        var hasAmount = int.TryParse(entry[1], out var amount); // gift bags have a label instead
        return new(index, type, hasAmount ? amount : 0);
    }

    public static RewardOptions GetRewardOptions(string options) => rewards.GetValueOrDefault(options);

    void MakeAvailable(int index) => currentGift.Write(
        (DateLine, LineFile.ToInvariantString(Time.Now)),
        (IndexLine, Numbers.ToInvariantString(index)),
        (IsAvailableLine, LineFile.ToInvariantString(index < Days)));
}
