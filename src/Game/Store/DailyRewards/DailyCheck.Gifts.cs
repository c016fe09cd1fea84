using GiftDay = Verdanova.Game.DailyCheck.manyDay;

namespace Verdanova.Game;

// Delivers the gifts of the first seven days.
public sealed partial class DailyCheck
{
    /// <summary>Tells the player about a part of a gift. Both texts are in the player's language.</summary>
    readonly record struct GiftMessage(string Title, string Text);

    /// <summary>The day whose gift the current video doubles. The video may end on the next day.</summary>
    GiftDay doubledDay;

    /// <summary>Claims the gift for a day, or tells the player to come back tomorrow.</summary>
    public void DailyReward(GiftDay day)
    {
        if (IsOpen(day))
            Claim(day, isDoubled: false);
        else
            Refuse(day);
    }

    /// <summary>
    /// Starts a video that doubles the gift of a day. The gift only counts as claimed when the player has watched the video.
    /// </summary>
    public void DoubleDailyRewardAdvertising(GiftDay day)
    {
        if (!IsOpen(day))
        {
            Refuse(day);
            return;
        }
        doubledDay = day;
        PluginZephra.ActiveRewardVideo(signInAndDailyReward.signIn, "SignInAdvertisement");
    }

    /// <summary>Delivers the doubled gift after the player has watched the video.</summary>
    public void DoublePromisedReward() => DoubleDailyReward(doubledDay);

    public void DoubleDailyReward(GiftDay day)
    {
        if (IsGiftDay(day))
            Claim(day, isDoubled: true);
    }

    /// <summary>Gives the player a card for Steve and, if they have watched a video, also one for Zhou Xi.</summary>
    public void GovernorCord(bool doubleReward)
    {
        var governors = QVArchiver.LoadAll().governorRoster;
        governors.Give(QVGovernorType.Rare13, 1);
        if (doubleReward)
            governors.Give(QVGovernorType.Epic1, 1);
    }

    /// <summary>Shows a message. The texts must be translated already.</summary>
    public void RewardPrompt(string title, string summary) =>
        new Notice(title, summary) { Icon = AppDelegate.currentGame.factionIcon(), IsMessage = true }.Show();

    /// <summary>Delivers the gift of the last day on which the player was here, if they didn't claim it then.</summary>
    public void DeliverMissedGift()
    {
        const string LastVisitKey = "LastVisitInFirstWeek";
        UpdateToday();
        var lastVisit = (GiftDay)QVArchiver.LoadInt(LastVisitKey);
        if (lastVisit == Today) return;

        var isVideoPlaying = signInReward == signInAndDailyReward.signIn;
        if (isVideoPlaying) return; // it started before midnight, and may still double the gift

        AppDelegate.currentGame.SaveAfter(() =>
        {
            QVArchiver.Save((int)Today, LastVisitKey); // saved first, because a delivery makes the hub call this method again
            if (IsOpen(lastVisit))
                DeliverWithNotice(lastVisit);
        });
    }

    /// <summary>Delivers a gift, and shows a single notice that lists everything in it.</summary>
    void DeliverWithNotice(GiftDay day)
    {
        Deliver(day, isDoubled: false, showsMessages: false);
        var goods = Goods.FormatList(string.Join(',', GiftOf(day)));
        var text = QVLocalization.stringForKey("A gift was left lying", goods);
        var notice = new Notice(QVLocalization.stringForKey("Sign in"), text)
        {
            Icon = AppDelegate.currentGame.factionIcon(),
            IsMessage = true,
            Kind = NoticeKind.Aside,
        };
        notice.Show();
    }

    /// <summary>Delivers a gift, and shows what it has brought.</summary>
    void Claim(GiftDay day, bool isDoubled)
    {
        foreach (var message in Deliver(day, isDoubled))
            RewardPrompt(message.Title, message.Text);
    }

    /// <summary>Delivers a gift. Returns the messages that the caller has to show.</summary>
    /// <param name="showsMessages">Whether products show messages of their own.</param>
    List<GiftMessage> Deliver(GiftDay day, bool isDoubled, bool showsMessages = true)
    {
        List<GiftMessage> messages = [];
        var world = AppDelegate.currentGame;
        world.SaveAfter(() =>
        {
            foreach (var product in GiftOf(day))
            {
                if (DeliverProduct(product, isDoubled, showsMessages) is { } message)
                    messages.Add(message);
            }
            unclaimedGifts[GetLine(day)] = "false";
            world.SaveChange();
        });

        Changed?.Invoke();
        return messages;
    }

    /// <summary>
    /// Delivers a product. Returns a message that the caller has to show, or null if the product shows one of its own.
    /// </summary>
    /// <param name="product">The product ID, such as "OP.20" or "Planets.Bacchus".</param>
    /// <param name="showsMessage">Whether the product may show a message of its own.</param>
    GiftMessage? DeliverProduct(string product, bool isDoubled, bool showsMessage)
    {
        var multiplier = isDoubled ? 2 : 1;
        switch (product.Split('.'))
        {
            case ["credits", var amount]:
                return DeliverCredits(amount.intValue() * multiplier);
            case ["pack", "governors"]:
                return DeliverGovernorCards(isDoubled);
            case ["Planets", var world]:
                return DeliverWorld(world); // a world can't be doubled
            case [var kind, var amount]:
                Goods.Deliver($"{kind}.{amount.intValue() * multiplier}", isTold: showsMessage);
                return null;
            default:
                return null; // there is no gift for the day
        }
    }

    static GiftMessage DeliverCredits(int credits)
    {
        var thousands = credits / 1000;
        AppDelegate.deliverCredits(thousands, showPopup: false);

        var text = QVLocalization.stringForKey("Credits increased");
        var millions = FormatMillions(credits / 1_000_000);
        return new(QVLocalization.stringForKey("Resources acquired"), text.Replace(Notice.NumberPlaceholder, millions));
    }

    GiftMessage DeliverGovernorCards(bool isDoubled)
    {
        GovernorCord(isDoubled);
        var text = QVLocalization.stringForKey(isDoubled ? "Steve and Zhou Xi have come" : "Steve has come");
        return new(QVLocalization.stringForKey("Acquired card"), text);
    }

    static GiftMessage DeliverWorld(string world)
    {
        AppDelegate.deliverProduct($"com.corvane.verdanova.Planets.{world}", isPurchase: true);
        var text = QVLocalization.stringForKey("A world as a gift", QVLocalization.NameInSentence(world));
        return new(QVLocalization.stringForKey("Unlock the planet"), text);
    }

    /// <summary>
    /// Formats a number of millions. Chinese and Japanese count in ten thousands, and the word for that is part of their texts.
    /// </summary>
    static string FormatMillions(int millions)
    {
        var countsInTenThousands = QVLocalization.CurrentLanguage() is "ChineseSimplified" or "ChineseTraditional" or "Japanese";
        if (!countsInTenThousands) return Numbers.Format(millions);
        return millions < 10 ? $"{millions}百" : $"{millions / 10}千"; // 5百 is 5 million, and 1千 is 10 million
    }

    /// <summary>Tells the player to come back tomorrow, except on the last day.</summary>
    void Refuse(GiftDay day)
    {
        if (!IsGiftDay(day) || day == GiftDay.seven) return;

        var text = QVLocalization.stringForKey("You have signed in today, please come back tomorrow!");
        RewardPrompt(QVLocalization.stringForKey("prompt"), text);
    }
}
