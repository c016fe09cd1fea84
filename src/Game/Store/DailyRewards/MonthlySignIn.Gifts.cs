namespace Verdanova.Game;

// Delivers the gifts of the 30-day calendar.
public sealed partial class MonthlySignIn
{
    /// <summary>The product ID for the cards of a random governor.</summary>
    const string Governor = "pack.governors";

    /// <summary>The index of today's gift. After the last gift, this is 30 or more, and there is nothing to claim.</summary>
    public int Today => opened[1].intValue();

    public bool IsAvailable(int gift) => gifts[gift] == "true";

    /// <summary>
    /// Remembers what the popup offers, so that this doesn't change if the next gift becomes available while the popup is open.
    /// </summary>
    public void Look()
    {
        index = Math.Min(Today, Days - 1);
        var canClaim = index == Today && IsAvailable(index);
        (ContentsGiftBag, number) = canClaim ? GiftOf(index) : default;
    }

    public bool IsOpen => ContentsGiftBag != RewardOptions.None;

    /// <summary>Claims the current gift, or tells the player to come back tomorrow.</summary>
    public void SignIn()
    {
        if (IsOpen)
            Claim(1);
        else
            ShowMessage("You have signed in today, please come back tomorrow!");
    }

    /// <summary>Starts a video that doubles the current gift. Governor cards and gift bags can't be doubled.</summary>
    public void SignInDouble()
    {
        if (!IsOpen)
            SignIn();
        else if (ContentsGiftBag >= RewardOptions.GovernorsRandomOnce)
            ShowMessage("Can't double claim");
        else
            PluginZephra.ActiveRewardVideo(DailyCheck.signInAndDailyReward.monthlySingIn);
    }

    /// <summary>Starts a video that earns the player a gift they missed.</summary>
    public void ClaimMissedForVideo(int gift)
    {
        signIndex = gift;
        (signContentsGiftBag, signNumber) = GiftOf(gift);
        PluginZephra.ActiveRewardVideo(DailyCheck.signInAndDailyReward.monthlySingInSignature);
    }

    public void Claim(int times) => AppDelegate.currentGame.SaveAfter(() =>
    {
        SignInReward(ContentsGiftBag, number * times);
        ClickSignIn();
    });

    public void ClaimMissed()
    {
        AppDelegate.currentGame.SaveAfter(() =>
        {
            SignInReward(signContentsGiftBag, signNumber);
            gifts[signIndex] = "false";
        });
        Changed?.Invoke();
    }

    /// <summary>Marks the current gift as claimed.</summary>
    public void ClickSignIn()
    {
        if (!IsOpen) return;

        if (index == Today)
            opened[2] = "false";
        gifts[index] = "false";
        ContentsGiftBag = RewardOptions.None;
        Changed?.Invoke();
    }

    /// <summary>Delivers a gift. Everything in it is saved together.</summary>
    public void SignInReward(RewardOptions ContentsGiftBag, int reward)
    {
        var world = AppDelegate.currentGame;
        governorCordName = "";
        world.SaveAfter(() =>
        {
            foreach (var product in GoodsOf(ContentsGiftBag, reward))
            {
                if (product == Governor)
                    GovernorCord(reward);
                else
                    AppDelegate.deliverProduct(product, false);
            }
            world.saveGame(false);
        });

        if (governorCordName != "")
            ShowMessage("Congratulations! Successful collection, sir%@", governorCordName);
    }

    /// <summary>Returns the contents of a gift, as product IDs for <see cref="AppDelegate.deliverProduct"/>.</summary>
    public static string[] GoodsOf(RewardOptions option, int amount) => option switch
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
    /// Returns the type and the amount of a gift. The amount is 0 for gift bags, which have a label instead
    /// of an amount in the table.
    /// </summary>
    public static (RewardOptions Option, int Amount) GiftOf(int gift)
    {
        var entry = ConfigurationTable.Instanc.tableContent[Numbers.ToInvariantString(gift + 1)];
        return (GetRewardOptions(entry[0]), int.TryParse(entry[1], out var amount) ? amount : 0);
    }

    /// <summary>
    /// Gives the player cards for a random governor. All tiers have the same chance. The last epic governor is never chosen.
    /// </summary>
    /// <param name="times">The number of cards minus 1.</param>
    public void GovernorCord(int times)
    {
        (QVGovernorType First, int Count)[] tiers =
        [
            (QVGovernorType.Common1, 20),
            (QVGovernorType.Rare1, 15),
            (QVGovernorType.Epic1, 8),
        ];
        var tier = tiers[SeededRandom.Shared.Integer(0, tiers.Length)];
        var governor = tier.First + SeededRandom.Shared.Integer(0, tier.Count);
        QVArchiver.LoadAll().governorRoster.Give(governor, times + 1);
        GetGovernorName(governor);
    }

    /// <summary>Adds a governor's name to the message for the player.</summary>
    public void GetGovernorName(QVGovernorType gnGovernor)
    {
        if (gnGovernor >= QVGovernorType.Epic9) return;

        if (governorCordName != "")
            governorCordName += ",";
        var name = QVGovernor.GovernorForType(gnGovernor).Name();
        governorCordName += $" {QVLocalization.stringForKey(name)}";
    }

    static void ShowMessage(string text, params string[] values) =>
        DailyCheck.Instanc.RewardPrompt(QVLocalization.stringForKey("prompt"), QVLocalization.stringForKey(text, values));
}
