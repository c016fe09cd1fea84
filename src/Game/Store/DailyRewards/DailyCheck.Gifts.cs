namespace Verdanova.Game;

// How the gifts of the seven days reach the player.
public sealed partial class DailyCheck
{
    /// <summary>The day for which a video has been begun. It may end on the next one.</summary>
    manyDay promised;

    public void DailyReward(manyDay day)
    {
        if (IsOpen(day)) Give(day, 1);
        else Refuse(day);
    }

    /// <summary>Begins the video. Only when it has been watched the day counts as claimed.</summary>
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

    /// <summary>The video has been watched.</summary>
    public void DoublePromisedReward() => DoubleDailyReward(promised);

    public void DoubleDailyReward(manyDay day)
    {
        if (day is >= manyDay.one and <= manyDay.seven) Give(day, 2);
    }

    /// <summary>Steve comes to everyone, and not alone to those who have watched.</summary>
    public void GovernorCord(bool doubleReward)
    {
        var governors = QVArchiver.LoadAll().governorRoster;
        governors.Give(QVGovernorType.Rare13, 1);
        if (doubleReward) governors.Give(QVGovernorType.Epic1, 1);
    }

    /// <summary>Says it in the player's language. A tap anywhere closes it.</summary>
    public void RewardPrompt(string title, string summary) =>
        new Notice(title, summary) { Icon = AppDelegate.currentGame.factionIcon(), IsMessage = true }.Show();

    /// <summary>A day on which the player was here has a gift for him, also if he didn't fetch it: then it comes on the next one.</summary>
    public void DeliverMissedGift()
    {
        const string LastVisit = "LastVisitInFirstWeek";
        UpdateToday();
        var last = (manyDay)QVArchiver.LoadInt(LastVisit);
        if (last == m_mayDay || signInReward == signInAndDailyReward.signIn) return; // its video may have begun before midnight
        AppDelegate.currentGame.SaveAfter(() =>
        {
            QVArchiver.Save((int)m_mayDay, LastVisit); // first: the hub looks again as soon as something has come
            if (IsOpen(last)) DeliverWithNotice(last);
        });
    }

    void DeliverWithNotice(manyDay day)
    {
        Deliver(day, 1, isTold: false);
        new Notice(QVLocalization.stringForKey("Sign in"), QVLocalization.stringForKey("A gift was left lying", Goods.FormatList(string.Join(',', GiftOf(day)))))
        {
            Icon = AppDelegate.currentGame.factionIcon(),
            IsMessage = true,
            Kind = NoticeKind.Aside,
        }.Show();
    }

    /// <summary>Then the player reads what has come.</summary>
    void Give(manyDay day, int times)
    {
        foreach (var (title, text) in Deliver(day, times)) RewardPrompt(QVLocalization.stringForKey(title), text);
    }

    /// <param name="isTold">Otherwise whoever gives it says so.</param>
    List<(string Title, string Text)> Deliver(manyDay day, int times, bool isTold = true)
    {
        List<(string Title, string Text)> news = [];
        var world = AppDelegate.currentGame;
        world.SaveAfter(() =>
        {
            foreach (var product in GiftOf(day))
                if (Deliver(product, times, isTold) is { } told) news.Add(told);
            record[(int)day - 1] = "false";
            world.saveGame(false);
        });
        Changed?.Invoke();
        return news;
    }

    /// <summary>What the goods themselves don't tell the player is the answer.</summary>
    (string Title, string Text)? Deliver(string product, int times, bool isTold)
    {
        switch (product.Split('.'))
        {
            case ["credits", var amount]:
                var credits = amount.intValue() * times;
                AppDelegate.deliverCredits(credits / 1000, false);
                return ("Resources acquired", QVLocalization.stringForKey("Credits increased").Replace(Notice.Count, Millions(credits / 1_000_000)));
            case ["pack", "governors"]:
                GovernorCord(times > 1);
                return ("Acquired card", QVLocalization.stringForKey(times > 1 ? "Steve and Zhou Xi have come" : "Steve has come"));
            case ["Planets", var planet]:
                AppDelegate.deliverProduct($"com.corvane.verdanova.{product}", true);
                return ("Unlock the planet", QVLocalization.stringForKey("A world as a gift", QVLocalization.NameInSentence(planet)));
            case [var kind, var amount]:
                Goods.Deliver($"{kind}.{amount.intValue() * times}", isTold: isTold);
                break;
        }
        return null;
    }

    /// <summary>Chinese and Japanese count in ten thousands: their text goes on with that word.</summary>
    static string Millions(int millions) =>
        QVLocalization.CurrentLanguage() is not ("ChineseSimplified" or "ChineseTraditional" or "Japanese") ? Numbers.Format(millions)
        : millions < 10 ? $"{millions}百" : $"{millions / 10}千";

    /// <summary>Nobody needs to come back after the last day.</summary>
    void Refuse(manyDay day)
    {
        if (day is >= manyDay.one and < manyDay.seven)
            RewardPrompt(QVLocalization.stringForKey("prompt"), QVLocalization.stringForKey("You have signed in today, please come back tomorrow!"));
    }
}
