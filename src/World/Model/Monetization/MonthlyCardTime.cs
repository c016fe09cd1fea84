namespace Verdanova.World;

/// <summary>
/// The signal tower, which gives the player a reward on 30 days on which they open the game. After that, the player can get
/// another one. To tell days apart, only the day of the month is compared.
/// </summary>
public sealed partial class MonthlyCardTime : Component
{
    const int Days = 30;
    const string Reward = "OP.10,fastforward.10,credits.1000000", SignalTower = Goods.SignalTower;

    /// <summary>
    /// Whether the player has a signal tower. Its owners also receive transmissions automatically. The device setting takes
    /// precedence over the list of worlds, because a copy from the cloud may still contain a tower that is gone.
    /// </summary>
    public static bool IsHeld => Device.Settings.GetString(SignalTower) switch
    {
        "true" => true,
        "false" => false,
        _ => QVArchiver.LoadList(QVConstants.QVAvailablePlanets)?.Contains(SignalTower) == true,
    };

    /// <summary>The number of rewards given so far, and the day of the month of the last one.</summary>
    static LineFile Progress =>
        new("TimeAndReward.txt", LineFile.LineType.Number(0, 0, Days), LineFile.LineType.Number(0, 0, 31));

    /// <summary>For each of the 30 rewards, whether it has been given.</summary>
    static LineFile Obtained => new("obtain.txt", LineFile.LineType.Flag(false).Times(Days));

    protected override void OnStart()
    {
        RemoveAfterLastReward();
        // Unlike the tower's files, the setting is written with a delay, and can be missing after a crash.
        if (Progress.Exists)
            Device.Settings.Set(SignalTower, "true");
        GiveTodaysReward();
    }

    /// <summary>Starts a new series of rewards, beginning today.</summary>
    public static void StartSeries()
    {
        Obtained.Reset();
        Progress.Write((0, "0"), (1, Numbers.ToInvariantString(Time.Now.Day - 1)));
        Device.Settings.Set(SignalTower, "true");
        Achievement.Unlock(Achievement.MonthlyCard);
    }

    /// <summary>Gives the player the reward for today, unless they already have it.</summary>
    public static void GiveTodaysReward()
    {
        var progress = Progress;
        var obtained = Obtained;
        if (!IsHeld || !progress.Exists || !obtained.Exists || IsToday(progress)) return;

        var rewardsGiven = CountRewardsGiven(progress, obtained);
        if (rewardsGiven < Days)
            Give(rewardsGiven + 1);
    }

    /// <summary>Removes the tower on the first day after its last reward, so that the player can get another one.</summary>
    public static void RemoveAfterLastReward()
    {
        var progress = Progress;
        var obtained = Obtained;
        if (!progress.Exists || !obtained.Exists || CountRewardsGiven(progress, obtained) < Days || IsToday(progress)) return;

        if (QVArchiver.LoadList(QVConstants.QVAvailablePlanets) is { } worlds)
            QVArchiver.Save([.. worlds.Where(world => world != SignalTower)], QVConstants.QVAvailablePlanets);
        Device.Settings.Set(SignalTower, "false");
        progress.Delete();
        obtained.Delete();
    }

    /// <summary>
    /// Returns how many rewards have been given. Both files contain this, but a damaged one starts again from the beginning, so
    /// the higher number counts.
    /// </summary>
    static int CountRewardsGiven(LineFile progress, LineFile obtained) =>
        Math.Max(progress[0].intValue(), obtained.Lines.Count(static day => day == "true"));

    static bool IsToday(LineFile progress) => progress[1] == Numbers.ToInvariantString(Time.Now.Day);

    /// <summary>
    /// Starts a tower that has just been delivered. Gives the first reward at once, unless there is no
    /// world to receive the credits.
    /// </summary>
    internal static void Begin(bool showPopup)
    {
        StartSeries();
        if (QVGame.Current.planetName != "")
            Give(1, isTold: !showPopup);
        Device.Settings.Set("Close ads", "true");
        Tracking.Log("MonthlyCard");
        if (showPopup)
            ShowMessage("The tower stands", "What the tower brings");
    }

    /// <param name="day">The number of the reward, from 1 to 30.</param>
    static void Give(int day, bool isTold = true) => QVGame.Current.SaveAfter(() =>
    {
        Goods.Deliver(Reward, isTold: false);
        Progress.Write((0, Numbers.ToInvariantString(day)), (1, Numbers.ToInvariantString(Time.Now.Day)));
        Obtained[day - 1] = "true";
        if (isTold)
            ShowMessage("From the signal tower", "The tower's gift", NoticeKind.Aside);
    });

    /// <summary>Tells the player about the whole reward in one message.</summary>
    static void ShowMessage(string title, string text, NoticeKind? kind = null)
    {
        var message = QVLocalization.stringForKey(text, Goods.FormatList(Reward));
        var icon = Goods.IconOf($"Planets.{SignalTower}");
        QVGame.Current.AddNotificationPopup(QVLocalization.stringForKey(title), message, icon, kind, shouldShowPopup: false);
        new Notice(QVLocalization.stringForKey(title), message) { Icon = icon, IsMessage = true, Kind = kind }.Show();
    }
}
