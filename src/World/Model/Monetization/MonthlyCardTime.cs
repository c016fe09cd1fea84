namespace Verdanova.World;

/// <summary>
/// The signal tower, a card for a month: on thirty days on which the player is here it brings something, and then it can be had
/// again. Days are told apart by their number in the month.
/// </summary>
public sealed class MonthlyCardTime : Component
{
    const int Days = 30;
    const string Reward = "OP.10,fastforward.10,credits.1000000", SignalTower = Goods.SignalTower;

    /// <summary>
    /// Its owners also see more of what is sent to them. When its time is over a copy in the cloud may still list it among the worlds.
    /// </summary>
    public static bool IsHeld => Device.Settings.GetString(SignalTower) switch
    {
        "true" => true,
        "false" => false,
        _ => QVArchiver.LoadList(QVConstants.QVAvailablePlanets)?.Contains(SignalTower) == true,
    };

    /// <summary>How often it has brought something, and the day on which it last did.</summary>
    static LineFile Progress => new("TimeAndReward.txt", LineFile.Kind.Number(0, 0, Days), LineFile.Kind.Number(0, 0, 31));

    /// <summary>Which of its days have brought something.</summary>
    static LineFile Obtained => new("obtain.txt", LineFile.Kind.Flag(false).Times(Days));

    protected override void OnStart()
    {
        RestMonthlyCard();
        if (Progress.Exists) Device.Settings.Set(SignalTower, "true"); // these are written a moment later than the tower's files
        IsNeedDailyReward();
    }

    /// <summary>Its first day is today.</summary>
    public static void InitMonthlyCard()
    {
        Obtained.Reset();
        Progress.Write((0, "0"), (1, Numbers.ToInvariantString(Time.Now.Day - 1)));
        Device.Settings.Set(SignalTower, "true");
        Achievement.StorageStatu(Achievement.MonthlyCard);
    }

    /// <summary>Gives what today brings, once.</summary>
    public static void IsNeedDailyReward()
    {
        var (progress, obtained) = (Progress, Obtained);
        if (!IsHeld || !progress.Exists || !obtained.Exists || IsToday(progress) || Given(progress, obtained) is var given && given >= Days) return;
        Give(given + 1);
    }

    /// <summary>On the first day after its last gift it can be had again.</summary>
    public static void RestMonthlyCard()
    {
        var (progress, obtained) = (Progress, Obtained);
        if (!progress.Exists || !obtained.Exists || Given(progress, obtained) < Days || IsToday(progress)) return;
        if (QVArchiver.LoadList(QVConstants.QVAvailablePlanets) is { } worlds)
            QVArchiver.Save([.. worlds.Where(world => world != SignalTower)], QVConstants.QVAvailablePlanets);
        Device.Settings.Set(SignalTower, "false");
        progress.Delete();
        obtained.Delete();
    }

    /// <summary>A file that was damaged has begun anew; the other one still knows.</summary>
    static int Given(LineFile progress, LineFile obtained) => Math.Max(progress[0].intValue(), obtained.Lines.Count(static day => day == "true"));

    static bool IsToday(LineFile progress) => progress[1] == Numbers.ToInvariantString(Time.Now.Day);

    /// <summary>It has just been delivered. Credits need a world: without one the first gift comes later.</summary>
    internal static void Begin(bool showPopup)
    {
        InitMonthlyCard();
        if (QVGame.Current.planetName != "") Give(1, isTold: !showPopup);
        Device.Settings.Set("Close ads", "true");
        Tracking.Log("MonthlyCard");
        if (showPopup) Say("The tower stands", "What the tower brings");
    }

    /// <param name="day">Of thirty.</param>
    static void Give(int day, bool isTold = true) => QVGame.Current.SaveAfter(() =>
    {
        Goods.Deliver(Reward, isTold: false);
        Progress.Write((0, Numbers.ToInvariantString(day)), (1, Numbers.ToInvariantString(Time.Now.Day)));
        Obtained[day - 1] = "true";
        if (isTold) Say("From the signal tower", "The tower's gift", NoticeKind.Aside);
    });

    /// <summary>All of it in one message.</summary>
    static void Say(string title, string text, NoticeKind? kind = null)
    {
        var (message, icon) = (QVLocalization.stringForKey(text, Goods.FormatList(Reward)), Goods.IconOf($"Planets.{SignalTower}"));
        QVGame.Current.AddNotificationPopup(QVLocalization.stringForKey(title), message, icon, kind, shouldShowPopup: false);
        new Notice(QVLocalization.stringForKey(title), message) { Icon = icon, IsMessage = true, Kind = kind }.Show();
    }
}
