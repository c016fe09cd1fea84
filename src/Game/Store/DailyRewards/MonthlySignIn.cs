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

    public const int Days = 30;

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
    readonly LineFile opened = new("MonthlySignIn.txt", new(static () => "", static text => LineFile.ParseDate(text) != null),
        LineFile.LineType.Number(0, 0), LineFile.LineType.Flag(true));

    readonly LineFile gifts = new("SignInState.txt", LineFile.LineType.Flag(true).Times(Days));

    // What the popup has offered since it was last drawn: the current gift, and the missed gift for which a video is playing.
    public RewardOptions ContentsGiftBag, signContentsGiftBag;
    public int number, signNumber;
    public int index, signIndex;

    /// <summary>The names of the governors whose cards the player got last. Starts with a space.</summary>
    public string governorCordName = "";

    public static MonthlySignIn Instanc => instanc.Exists()
        ? instanc
        : new Node(nameof(MonthlySignIn)) { SurvivesSceneChanges = true }.Add<MonthlySignIn>();

    /// <summary>Raised when a gift has been claimed.</summary>
    public event Action? Changed;

    public IReadOnlyList<string> content => opened.Lines;

    /// <summary>A line for each gift: "true" until it has been claimed.</summary>
    public IReadOnlyList<string> SignInState => gifts.Lines;

    protected override void OnCreate() => instanc = this;

    /// <summary>Makes the next gift available if the day of the month has changed.</summary>
    public void SingInThirty()
    {
        if (!opened.Exists)
        {
            Open(0);
            gifts.Reset();
        }
        else if (LineFile.ParseDate(opened[0])?.Day != Time.Now.Day)
        {
            Open(opened[1].intValue() + 1);
        }
    }

    void Open(int gift)
    {
        var isAvailable = gift < Days;
        opened.Write((0, LineFile.ToInvariantString(Time.Now)), (1, Numbers.ToInvariantString(gift)),
            (2, LineFile.ToInvariantString(isAvailable)));
    }

    public static RewardOptions GetRewardOptions(string options) => rewards.GetValueOrDefault(options);
}
