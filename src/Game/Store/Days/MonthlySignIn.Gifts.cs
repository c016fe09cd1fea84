namespace Verdanova.Game;

// How the gifts of the calendar reach the player.
public sealed partial class MonthlySignIn
{
    public bool IsThere(int gift) => gifts[gift] == "true";

    /// <summary>Governors and bags are never doubled.</summary>
    public static bool CanDouble(RewardOptions option) =>
        option is RewardOptions.Credits or RewardOptions.OP or RewardOptions.Fastforward;

    /// <summary>Takes the open gift, once or, for a video that has been watched, twice.</summary>
    public void Claim(int times)
    {
        SignInReward(ContentsGiftBag, number * times);
        ClickSignIn();
    }

    /// <summary>Takes a gift that was missed. Its video has been watched.</summary>
    public void ClaimMissed()
    {
        SignInReward(signContentsGiftBag, signNumber);
        gifts[signIndex] = "false";
        Changed?.Invoke();
    }

    /// <summary>The open gift has been taken. The next one may have been opened while the player looked at it.</summary>
    public void ClickSignIn()
    {
        if (ContentsGiftBag == RewardOptions.None) return;
        if (opened[1].intValue() == index) opened[2] = "false";
        gifts[index] = "false";
        Changed?.Invoke();
    }

    public void SignInReward(RewardOptions ContentsGiftBag, int reward)
    {
        var world = AppDelegate.currentGame;
        governorCordName = "";
        world.SaveAfter(() =>
        {
            if (GoodsOf(ContentsGiftBag, reward) is { } goods) AppDelegate.deliverProduct(goods, false);
            for (var cards = CardsIn(ContentsGiftBag); cards > 0; cards--) GovernorCord(reward);
            world.saveGame(false);
        });
        if (governorCordName != "")
            DailyCheck.Instanc.RewardPrompt(QVLocalization.stringForKey("prompt"),
                QVLocalization.stringForKey("Congratulations! Successful collection, sir%@", governorCordName));
    }

    /// <summary>As <see cref="AppDelegate.deliverProduct"/> knows them; none where governors come.</summary>
    public static string? GoodsOf(RewardOptions option, int amount) => option switch
    {
        RewardOptions.Credits => $"credits.{amount}",
        RewardOptions.OP => $"OP.{amount}",
        RewardOptions.Fastforward => $"fastforward.{amount}",
        RewardOptions.GiftBagOne => "OP.10,fastforward.10",
        RewardOptions.GiftBagTwo => "OP.15,credits.1500000",
        RewardOptions.GiftBagThree => "OP.15,fastforward.10",
        _ => null,
    };

    /// <summary>How many governors come.</summary>
    public static int CardsIn(RewardOptions option) => option switch
    {
        RewardOptions.GovernorsRandomOnce => 1,
        RewardOptions.GiftBagOneRandomQuadratic => 2,
        _ => 0,
    };

    /// <summary>Cards of one governor, whoever it may be: each tier is as likely. The last epic one never comes.</summary>
    /// <param name="times">One less than there are cards.</param>
    public void GovernorCord(int times)
    {
        (QVGovernorType First, int Count)[] tiers = [(QVGovernorType.Common1, 20), (QVGovernorType.Rare1, 15), (QVGovernorType.Epic1, 8)];
        var (first, count) = tiers[Chance.Shared.Integer(0, tiers.Length)];
        var governor = first + Chance.Shared.Integer(0, count);
        QVArchiver.LoadAll().governorRoster.Give(governor, times + 1);
        GetGovernorName(governor);
    }

    /// <summary>Adds the name to those who have come.</summary>
    public void GetGovernorName(QVGovernorType gnGovernor)
    {
        if (gnGovernor < QVGovernorType.Epic9) governorCordName += $" {QVLocalization.stringForKey(QVGovernor.GovernorForType(gnGovernor).Name())}";
    }
}
