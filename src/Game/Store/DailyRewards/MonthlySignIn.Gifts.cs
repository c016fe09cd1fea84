namespace Verdanova.Game;

// Delivers the gifts of the 30-day calendar.
public sealed partial class MonthlySignIn
{
    /// <summary>The product ID for the cards of a random governor.</summary>
    const string Governor = "pack.governors";

    /// <summary>
    /// The gift that the popup offers. It doesn't change if the next gift becomes available while the popup is open.
    /// </summary>
    CalendarGift offeredGift;

    /// <summary>The missed gift for which a video is playing.</summary>
    CalendarGift missedGift;

    /// <summary>The names of the governors whose cards were in the latest gift.</summary>
    readonly List<string> receivedGovernors = [];

    /// <summary>Whether the popup offers a gift that the player can claim.</summary>
    public bool IsOpen => offeredGift.Type != RewardOptions.None;

    /// <summary>Offers the current gift, unless it has been claimed. Called whenever the popup shows the calendar.</summary>
    public void OfferCurrentGift()
    {
        var canClaim = Today < Days && IsAvailable(Today);
        offeredGift = canClaim ? GetGift(Today) : default;
    }

    /// <summary>Claims the offered gift, or tells the player to come back tomorrow.</summary>
    public void SignIn()
    {
        if (IsOpen)
            Claim(1);
        else
            ShowMessage("You have signed in today, please come back tomorrow!");
    }

    /// <summary>Starts a video that doubles the offered gift. Governor cards and gift bags can't be doubled.</summary>
    public void SignInDouble()
    {
        var canBeDoubled = offeredGift.Type is RewardOptions.Credits or RewardOptions.OP or RewardOptions.Fastforward;
        if (!IsOpen)
            SignIn();
        else if (!canBeDoubled)
            ShowMessage("Can't double claim");
        else
            PluginZephra.ActiveRewardVideo(DailyCheck.signInAndDailyReward.monthlySingIn);
    }

    /// <summary>Starts a video that earns the player a gift they missed.</summary>
    public void ClaimMissedForVideo(int index)
    {
        missedGift = GetGift(index);
        PluginZephra.ActiveRewardVideo(DailyCheck.signInAndDailyReward.monthlySingInSignature);
    }

    /// <summary>Delivers the offered gift.</summary>
    /// <param name="multiplier">The factor by which the amount is multiplied.</param>
    public void Claim(int multiplier) => AppDelegate.currentGame.SaveAfter(() =>
    {
        DeliverGift(offeredGift.Type, offeredGift.Amount * multiplier);
        MarkOfferedGiftAsClaimed();
    });

    /// <summary>Delivers the missed gift after the player has watched the video.</summary>
    public void ClaimMissed()
    {
        AppDelegate.currentGame.SaveAfter(() =>
        {
            DeliverGift(missedGift.Type, missedGift.Amount);
            unclaimedGifts[missedGift.Index] = "false";
        });
        Changed?.Invoke();
    }

    void MarkOfferedGiftAsClaimed()
    {
        if (!IsOpen) return;

        var isCurrentGift = offeredGift.Index == Today; // the next one may have become available in the meantime
        if (isCurrentGift)
            currentGift[IsAvailableLine] = "false";
        unclaimedGifts[offeredGift.Index] = "false";
        offeredGift = default;
        Changed?.Invoke();
    }

    /// <summary>Delivers a gift. Everything in it is saved together.</summary>
    /// <param name="amount">
    /// The number of credits, premium points, or hours. For the cards of a governor, the number of cards minus 1. Gift bags have
    /// fixed contents.
    /// </param>
    public void DeliverGift(RewardOptions type, int amount)
    {
        var world = AppDelegate.currentGame;
        receivedGovernors.Clear();
        world.SaveAfter(() =>
        {
            foreach (var product in GetProducts(type, amount))
            {
                if (product == Governor)
                    GiveRandomGovernorCards(count: amount + 1);
                else
                    AppDelegate.deliverProduct(product, isPurchase: false);
            }
            world.SaveChange();
        });

        if (receivedGovernors.Count > 0)
            ShowMessage("Congratulations! Successful collection, sir%@", FormatReceivedGovernors());
    }

    /// <summary>Returns the contents of a gift, as product IDs for <see cref="AppDelegate.deliverProduct"/>.</summary>
    public static string[] GetProducts(RewardOptions type, int amount) => type switch
    {
        RewardOptions.Credits => [$"credits.{amount}"],
        RewardOptions.OP => [$"OP.{amount}"],
        RewardOptions.Fastforward => [$"fastforward.{amount}"],
        RewardOptions.GovernorsRandomOnce => [Governor],
        RewardOptions.GiftBagOneRandomQuadratic => [Governor, Governor],
        RewardOptions.GiftBagOne => ["OP.10", "fastforward.10"],
        RewardOptions.GiftBagTwo => ["OP.15", "credits.1500000"],
        RewardOptions.GiftBagThree => ["OP.15", "fastforward.10"],
        _ => [],
    };

    /// <summary>
    /// Gives the player cards for a random governor. All tiers have the same chance. The last epic governor is never chosen.
    /// </summary>
    void GiveRandomGovernorCards(int count)
    {
        (QVGovernorType First, int Count)[] tiers =
        [
            (QVGovernorType.Common1, 20),
            (QVGovernorType.Rare1, 15),
            (QVGovernorType.Epic1, 8),
        ];
        var tier = tiers[SeededRandom.Shared.Integer(0, tiers.Length)];
        var governor = tier.First + SeededRandom.Shared.Integer(0, tier.Count);
        QVArchiver.LoadAll().governorRoster.Give(governor, count);
        receivedGovernors.Add(QVLocalization.stringForKey(QVGovernor.GovernorForType(governor).Name()));
    }

    /// <summary>Returns the names of the received governors, after a space, because the text has none in front of them.</summary>
    string FormatReceivedGovernors() => $" {string.Join(", ", receivedGovernors)}";

    static void ShowMessage(string text, params string[] values) =>
        DailyCheck.Instanc.RewardPrompt(QVLocalization.stringForKey("prompt"), QVLocalization.stringForKey(text, values));
}
