namespace Verdanova.Game;

// Delivers the gifts of the first seven days.
public sealed partial class DailyCheck
{
    /// <summary>The day whose gift the current video doubles. The video may end on the next day.</summary>
    manyDay promised;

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
        promised = day;
        PluginZephra.ActiveRewardVideo(signInAndDailyReward.signIn, "SignInAdvertisement");
    }

    /// <summary>Delivers the doubled gift after the player has watched the video.</summary>
    public void DoublePromisedReward() => DoubleDailyReward(promised);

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
        const string LastVisit = "LastVisitInFirstWeek";
        UpdateToday();
        var last = (manyDay)QVArchiver.LoadInt(LastVisit);
        // A video that started before midnight may still double the gift.
        if (last == m_mayDay || signInReward == signInAndDailyReward.signIn) return;
        AppDelegate.currentGame.SaveAfter(() =>
        {
            QVArchiver.Save((int)m_mayDay, LastVisit); // saved first, because a delivery makes the hub call this method again
            if (IsOpen(last))
                DeliverWithNotice(last);
        });
    }

    void DeliverWithNotice(manyDay day)
    {
        Deliver(day, 1, isTold: false);
        new Notice(QVLocalization.stringForKey("Sign in"),
            QVLocalization.stringForKey("A gift was left lying", Goods.FormatList(string.Join(',', GiftOf(day)))))
        {
            Icon = AppDelegate.currentGame.factionIcon(),
            IsMessage = true,
            Kind = NoticeKind.Aside,
        }.Show();
    }

    /// <summary>Delivers a gift, and shows what it has brought.</summary>
    void Give(manyDay day, int times)
    {
        foreach (var (title, text) in Deliver(day, times))
            RewardPrompt(QVLocalization.stringForKey(title), text);
    }

    /// <param name="isTold">Whether the player is told about each product. False if the caller does this.</param>
    List<(string Title, string Text)> Deliver(manyDay day, int times, bool isTold = true)
    {
        List<(string Title, string Text)> news = [];
        var world = AppDelegate.currentGame;
        world.SaveAfter(() =>
        {
            foreach (var product in GiftOf(day))
            {
                if (Deliver(product, times, isTold) is { } told)
                    news.Add(told);
            }
            record[(int)day - 1] = "false";
            world.saveGame(false);
        });
        Changed?.Invoke();
        return news;
    }

    /// <summary>Delivers a product. Returns a message for the player, or null if the delivery has shown one of its own.</summary>
    (string Title, string Text)? Deliver(string product, int times, bool isTold)
    {
        switch (product.Split('.'))
        {
            case ["credits", var amount]:
                var credits = amount.intValue() * times;
                AppDelegate.deliverCredits(credits / 1000, false);
                return ("Resources acquired",
                    QVLocalization.stringForKey("Credits increased")
                    .Replace(Notice.NumberPlaceholder, Millions(credits / 1_000_000)));
            case ["pack", "governors"]:
                GovernorCord(times > 1);
                return ("Acquired card",
                    QVLocalization.stringForKey(times > 1 ? "Steve and Zhou Xi have come" : "Steve has come"));
            case ["Planets", var planet]:
                AppDelegate.deliverProduct($"com.corvane.verdanova.{product}", true);
                return ("Unlock the planet",
                    QVLocalization.stringForKey("A world as a gift", QVLocalization.NameInSentence(planet)));
            case [var kind, var amount]:
                Goods.Deliver($"{kind}.{amount.intValue() * times}", isTold: isTold);
                break;
        }
        return null;
    }

    /// <summary>
    /// Formats a number of millions. Chinese and Japanese count in ten thousands, and the word for that is part of their texts.
    /// </summary>
    static string Millions(int millions) =>
        QVLocalization.CurrentLanguage() is not ("ChineseSimplified" or "ChineseTraditional" or "Japanese")
        ? Numbers.Format(millions)
        : millions < 10 ? $"{millions}百" : $"{millions / 10}千";

    /// <summary>Tells the player to come back tomorrow, except on the last day.</summary>
    void Refuse(manyDay day)
    {
        if (day is >= manyDay.one and < manyDay.seven)
            RewardPrompt(QVLocalization.stringForKey("prompt"),
                QVLocalization.stringForKey("You have signed in today, please come back tomorrow!"));
    }
}
