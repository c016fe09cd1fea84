namespace Verdanova.Game;

// Delivers the gifts of the first seven days.
public sealed partial class DailyCheck
{
    /// <summary>The day whose gift the current video doubles. The video may end on the next day.</summary>
    manyDay doubledDay;

    public void DailyReward(manyDay day)
    {
        if (IsOpen(day))
            Give(day, 1);
        else
            Refuse(day);
    }

    /// <summary>
    /// Starts a video that doubles the gift of a day. The gift only counts as claimed when the player has watched the video.
    /// </summary>
    public void DoubleDailyRewardAdvertising(manyDay day)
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

    public void DoubleDailyReward(manyDay day)
    {
        if (day is >= manyDay.one and <= manyDay.seven)
            Give(day, 2);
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
        var lastVisit = (manyDay)QVArchiver.LoadInt(LastVisitKey);
        // A video that started before midnight may still double the gift.
        if (lastVisit == m_mayDay || signInReward == signInAndDailyReward.signIn) return;

        AppDelegate.currentGame.SaveAfter(() =>
        {
            QVArchiver.Save((int)m_mayDay, LastVisitKey); // saved first, because a delivery makes the hub call this method again
            if (IsOpen(lastVisit))
                DeliverWithNotice(lastVisit);
        });
    }

    void DeliverWithNotice(manyDay day)
    {
        Deliver(day, 1, showsMessages: false);
        var goods = Goods.FormatList(string.Join(',', GiftOf(day)));
        var notice = new Notice(QVLocalization.stringForKey("Sign in"),
            QVLocalization.stringForKey("A gift was left lying", goods))
        {
            Icon = AppDelegate.currentGame.factionIcon(),
            IsMessage = true,
            Kind = NoticeKind.Aside,
        };
        notice.Show();
    }

    /// <summary>Delivers a gift, and shows what it has brought.</summary>
    void Give(manyDay day, int times)
    {
        foreach (var (title, text) in Deliver(day, times))
            RewardPrompt(QVLocalization.stringForKey(title), text);
    }

    /// <summary>Delivers a gift. Returns the messages that the caller has to show.</summary>
    /// <param name="showsMessages">Whether products show messages of their own.</param>
    List<(string Title, string Text)> Deliver(manyDay day, int times, bool showsMessages = true)
    {
        List<(string Title, string Text)> messages = [];
        var world = AppDelegate.currentGame;
        world.SaveAfter(() =>
        {
            foreach (var product in GiftOf(day))
            {
                if (Deliver(product, times, showsMessages) is { } message)
                    messages.Add(message);
            }
            record[(int)day - 1] = "false";
            world.saveGame(false);
        });

        Changed?.Invoke();
        return messages;
    }

    /// <summary>Delivers a product. Returns a message for the player, or null if the delivery has shown one of its own.</summary>
    (string Title, string Text)? Deliver(string product, int times, bool showsMessage)
    {
        switch (product.Split('.'))
        {
            case ["credits", var amount]:
                var credits = amount.intValue() * times;
                AppDelegate.deliverCredits(credits / 1000, false);
                var increase = QVLocalization.stringForKey("Credits increased");
                return ("Resources acquired", increase.Replace(Notice.NumberPlaceholder, FormatMillions(credits / 1_000_000)));
            case ["pack", "governors"]:
                GovernorCord(times > 1);
                return ("Acquired card",
                    QVLocalization.stringForKey(times > 1 ? "Steve and Zhou Xi have come" : "Steve has come"));
            case ["Planets", var planet]:
                AppDelegate.deliverProduct($"com.corvane.verdanova.{product}", true);
                return ("Unlock the planet",
                    QVLocalization.stringForKey("A world as a gift", QVLocalization.NameInSentence(planet)));
            case [var kind, var amount]:
                Goods.Deliver($"{kind}.{amount.intValue() * times}", isTold: showsMessage);
                break;
        }
        return null;
    }

    /// <summary>
    /// Formats a number of millions. Chinese and Japanese count in ten thousands, and the word for that is part of their texts.
    /// </summary>
    static string FormatMillions(int millions)
    {
        var countsInTenThousands = QVLocalization.CurrentLanguage() is "ChineseSimplified" or "ChineseTraditional" or "Japanese";
        if (!countsInTenThousands) return Numbers.Format(millions);
        return millions < 10 ? $"{millions}百" : $"{millions / 10}千";
    }

    /// <summary>Tells the player to come back tomorrow, except on the last day.</summary>
    void Refuse(manyDay day)
    {
        if (day is < manyDay.one or >= manyDay.seven) return;

        var text = QVLocalization.stringForKey("You have signed in today, please come back tomorrow!");
        RewardPrompt(QVLocalization.stringForKey("prompt"), text);
    }
}
