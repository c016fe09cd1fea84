namespace Verdanova.Game;

// Old names for members of the calendar. Tests still use some of them.
public sealed partial class MonthlySignIn
{
    public RewardOptions ContentsGiftBag
    {
        get => offeredGift.Type;
        set => offeredGift = offeredGift with { Type = value };
    }

    public int number { get => offeredGift.Amount; set => offeredGift = offeredGift with { Amount = value }; }
    public int index { get => offeredGift.Index; set => offeredGift = offeredGift with { Index = value }; }

    public RewardOptions signContentsGiftBag
    {
        get => missedGift.Type;
        set => missedGift = missedGift with { Type = value };
    }

    public int signNumber { get => missedGift.Amount; set => missedGift = missedGift with { Amount = value }; }

    public IReadOnlyList<string> content => currentGift.Lines;
    public IReadOnlyList<string> SignInState => unclaimedGifts.Lines;

    public string governorCordName => receivedGovernors.Count == 0 ? "" : FormatReceivedGovernors();

    public void SignInReward(RewardOptions type, int amount) => DeliverGift(type, amount);

    public void ClickSignIn() => MarkOfferedGiftAsClaimed();

    /// <param name="times">The number of cards minus 1.</param>
    public void GovernorCord(int times) => GiveRandomGovernorCards(times + 1);

    /// <summary>Adds a governor to the message about the latest gift.</summary>
    public void GetGovernorName(QVGovernorType gnGovernor)
    {
        if (gnGovernor < QVGovernorType.Epic9)
            receivedGovernors.Add(QVLocalization.stringForKey(QVGovernor.GovernorForType(gnGovernor).Name()));
    }
}
