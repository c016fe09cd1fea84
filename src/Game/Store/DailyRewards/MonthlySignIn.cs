namespace Verdanova.Game;

/// <summary>
/// The calendar that follows the first seven days. Whoever comes on another day than the last time finds the next of thirty gifts
/// open. Those that were missed can still be had for a video.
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

    /// <summary>When the last gift was opened, which one that was, counted from 0, and whether it is still there. An unreadable date is another day.</summary>
    readonly LineFile opened = new("MonthlySignIn.txt", new(static () => "", static text => LineFile.DateIn(text) != null),
        LineFile.Kind.Number(0, 0), LineFile.Kind.Flag(true));

    readonly LineFile gifts = new("SignInState.txt", LineFile.Kind.Flag(true).Times(Days));

    // What the popup offers, until it is drawn anew: the open gift, and the one whose video is watched.
    public RewardOptions ContentsGiftBag, signContentsGiftBag;
    public int number, signNumber;
    public int index, signIndex;

    /// <summary>The governors whose cards came last, after a blank.</summary>
    public string governorCordName = "";

    public static MonthlySignIn Instanc => instanc.Exists()
        ? instanc
        : new Node(nameof(MonthlySignIn)) { SurvivesSceneChanges = true }.Add<MonthlySignIn>();

    /// <summary>A gift has been taken.</summary>
    public event Action? Changed;

    public IReadOnlyList<string> content => opened.Lines;

    /// <summary>A line for each gift: "true" as long as it is there.</summary>
    public IReadOnlyList<string> SignInState => gifts.Lines;

    protected override void OnCreate() => instanc = this;

    /// <summary>Opens the next gift if this is another day of the month.</summary>
    public void SingInThirty()
    {
        if (!opened.Exists)
        {
            Open(0);
            gifts.Reset();
        }
        else if (LineFile.DateIn(opened[0])?.Day != Time.Now.Day) Open(opened[1].intValue() + 1);
    }

    void Open(int gift) => opened.Write((0, LineFile.ToInvariantString(Time.Now)), (1, Numbers.ToInvariantString(gift)), (2, LineFile.ToInvariantString(gift < Days)));

    public static RewardOptions GetRewardOptions(string options) => rewards.GetValueOrDefault(options);
}
