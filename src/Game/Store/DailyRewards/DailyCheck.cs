namespace Verdanova.Game;

/// <summary>
/// The player's first seven days. Each has a gift for whoever comes on that very day: as it is, or twice as much for who watches a
/// video to its end.
/// </summary>
public sealed partial class DailyCheck : Component
{
    public enum manyDay { none, one, two, three, four, five, six, seven }

    public enum signInAndDailyReward
    {
        none, signIn, dailyReward, transmittingInformation, SpecialAdvertisement, research, monthlySingIn, monthlySingInSignature,
    }

    const int Days = 7;

    static DailyCheck? instanc;

    /// <summary>A line for each day: "true" as long as its gift hasn't been claimed.</summary>
    readonly LineFile record = new("record.txt", LineFile.Kind.Flag(true).Times(Days));

    /// <summary>The year, month and day of the first one. 0 is none.</summary>
    readonly LineFile start = new("currentDate.txt", LineFile.Kind.Number(0), LineFile.Kind.Number(0, 1, 12), LineFile.Kind.Number(0, 1, 31));

    /// <summary>What the next video that is watched is for.</summary>
    public static signInAndDailyReward signInReward;

    /// <summary>How many cards of a governor come in the place of one.</summary>
    public static int doublereward
    {
        get => QVGovernorRoster.CardMultiplier;
        set => QVGovernorRoster.CardMultiplier = value;
    }

    /// <summary>Today, or the last day of the seven on which the player was here since the game was started.</summary>
    public manyDay m_mayDay;

    public static DailyCheck Instanc => instanc.Exists()
        ? instanc
        : new Node(nameof(DailyCheck)) { SurvivesSceneChanges = true }.Add<DailyCheck>();

    /// <summary>A day has been claimed.</summary>
    public event Action? Changed;

    /// <summary>Where the configuration has today's gift; "" while today is none of the seven days.</summary>
    public string packageName => PackageOf(m_mayDay);

    protected override void OnCreate() => instanc = this;

    /// <summary>The seven days begin, unless they have. Without one of its files they begin anew.</summary>
    public void init()
    {
        if (record.Exists && start[1] != "0" && start[2] != "0") return;
        var today = Time.Now;
        start.Write((0, Numbers.ToInvariantString(today.Year)), (1, Numbers.ToInvariantString(today.Month)), (2, Numbers.ToInvariantString(today.Day)));
        record.Reset();
    }

    /// <summary>Only days of the month are compared, so the same days of a later month are the seven again.</summary>
    public void UpdateToday()
    {
        init();
        var (day, last) = (start[2].intValue(), DateTime.DaysInMonth(2001, start[1].intValue())); // February never has 29
        for (var i = manyDay.one; i <= manyDay.seven; i++, day = day >= last ? 1 : day + 1)
            if (day == Time.Now.Day)
            {
                m_mayDay = i;
                return;
            }
    }

    public bool IsOpen(manyDay day) => day is >= manyDay.one and <= manyDay.seven && record[(int)day - 1] == "true";

    public static string PackageOf(manyDay day) => day == manyDay.none ? "" : $"starter_pack_{day}";

    /// <summary>What a day brings: goods, as <see cref="AppDelegate.deliverProduct"/> knows them.</summary>
    public static string[] GiftOf(manyDay day) => NXUtils.GetValue(VNRemoteResources.Instance.Store, PackageOf(day), "").Split(',');
}
