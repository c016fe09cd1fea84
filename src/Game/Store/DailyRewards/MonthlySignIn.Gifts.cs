namespace Verdanova.Game;

// How the gifts of the calendar reach the player.
public sealed partial class MonthlySignIn
{
    /// <summary>The company of a governor, whoever it may be.</summary>
    const string Governor = "pack.governors";

    /// <summary>Counted from 0. After the thirtieth nothing is open.</summary>
    public int Today => opened[1].intValue();

    public bool IsThere(int gift) => gifts[gift] == "true";

    /// <summary>What the popup offers from now on, also if the next gift is opened while the player looks at it.</summary>
    public void Look()
    {
        index = Math.Min(Today, Days - 1);
        (ContentsGiftBag, number) = index == Today && IsThere(index) ? GiftOf(index) : default;
    }

    public bool IsOpen => ContentsGiftBag != RewardOptions.None;

    /// <summary>Takes the open gift.</summary>
    public void SignIn()
    {
        if (IsOpen) Claim(1);
        else ShowMessage("You have signed in today, please come back tomorrow!");
    }

    /// <summary>Takes it twice after a video. Governors and bags come only once.</summary>
    public void SignInDouble()
    {
        if (!IsOpen) SignIn();
        else if (ContentsGiftBag >= RewardOptions.GovernorsRandomOnce) ShowMessage("Can't double claim");
        else PluginZephra.ActiveRewardVideo(DailyCheck.signInAndDailyReward.monthlySingIn);
    }

    /// <summary>Takes a gift that was missed, after a video.</summary>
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

    /// <summary>The open gift has been taken.</summary>
    public void ClickSignIn()
    {
        if (!IsOpen) return;
        if (index == Today) opened[2] = "false";
        gifts[index] = "false";
        ContentsGiftBag = RewardOptions.None;
        Changed?.Invoke();
    }

    /// <summary>All of it is saved at once.</summary>
    public void SignInReward(RewardOptions ContentsGiftBag, int reward)
    {
        var world = AppDelegate.currentGame;
        governorCordName = "";
        world.SaveAfter(() =>
        {
            foreach (var product in GoodsOf(ContentsGiftBag, reward))
                if (product == Governor) GovernorCord(reward);
                else AppDelegate.deliverProduct(product, false);
            world.saveGame(false);
        });
        if (governorCordName != "") ShowMessage("Congratulations! Successful collection, sir%@", governorCordName);
    }

    /// <summary>As <see cref="AppDelegate.deliverProduct"/> knows them.</summary>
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

    /// <summary>What a gift is, and how much of it. Bags have a name in the place of an amount.</summary>
    public static (RewardOptions Option, int Amount) GiftOf(int gift)
    {
        var entry = ConfigurationTable.Instanc.tableContent[Numbers.ToInvariantString(gift + 1)];
        return (GetRewardOptions(entry[0]), int.TryParse(entry[1], out var amount) ? amount : 0);
    }

    /// <summary>Cards of one governor: each tier is as likely. The last epic one never comes.</summary>
    /// <param name="times">One less than there are cards.</param>
    public void GovernorCord(int times)
    {
        (QVGovernorType First, int Count)[] tiers = [(QVGovernorType.Common1, 20), (QVGovernorType.Rare1, 15), (QVGovernorType.Epic1, 8)];
        var (first, count) = tiers[SeededRandom.Shared.Integer(0, tiers.Length)];
        var governor = first + SeededRandom.Shared.Integer(0, count);
        QVArchiver.LoadAll().governorRoster.Give(governor, times + 1);
        GetGovernorName(governor);
    }

    /// <summary>Adds the name to those who have come.</summary>
    public void GetGovernorName(QVGovernorType gnGovernor)
    {
        if (gnGovernor >= QVGovernorType.Epic9) return;
        governorCordName += $"{(governorCordName == "" ? "" : ",")} {QVLocalization.stringForKey(QVGovernor.GovernorForType(gnGovernor).Name())}";
    }

    static void ShowMessage(string text, params string[] values) =>
        DailyCheck.Instanc.RewardPrompt(QVLocalization.stringForKey("prompt"), QVLocalization.stringForKey(text, values));
}
