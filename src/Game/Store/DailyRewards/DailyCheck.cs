namespace Verdanova.Game;

/// <summary>
/// The gifts for the player's first seven days. Each gift can be claimed on its own day, and is doubled if the player
/// watches a video to its end.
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

    /// <summary>A line for each day: "true" until its gift has been claimed.</summary>
    readonly LineFile record = new("record.txt", LineFile.LineType.Flag(true).Times(Days));

    /// <summary>The year, month, and day of the first gift, on three lines. 0 if there hasn't been one yet.</summary>
    readonly LineFile start = new("currentDate.txt", LineFile.LineType.Number(0), LineFile.LineType.Number(0, 1, 12),
        LineFile.LineType.Number(0, 1, 31));

    /// <summary>The purpose of the current video, which decides on its reward.</summary>
    public static signInAndDailyReward signInReward;

    /// <summary>The factor by which the number of governor cards is multiplied.</summary>
    public static int doublereward
    {
        get => QVGovernorRoster.CardMultiplier;
        set => QVGovernorRoster.CardMultiplier = value;
    }

    /// <summary>
    /// Which of the seven days today is, or none of them. If the seven days end while the game is open, this keeps the last value
    /// until the game is closed.
    /// </summary>
    public manyDay m_mayDay;

    public static DailyCheck Instanc => instanc.Exists()
        ? instanc
        : new Node(nameof(DailyCheck)) { SurvivesSceneChanges = true }.Add<DailyCheck>();

    /// <summary>Raised when a gift has been claimed.</summary>
    public event Action? Changed;

    /// <summary>The configuration key of today's gift, or "" if today isn't one of the seven days.</summary>
    public string packageName => PackageOf(m_mayDay);

    protected override void OnCreate() => instanc = this;

    /// <summary>
    /// Starts the seven days, unless they have already started. If one of their files is missing, they start again.
    /// </summary>
    public void init()
    {
        if (record.Exists && start[1] != "0" && start[2] != "0") return;

        var today = Time.Now;
        start.Write((0, Numbers.ToInvariantString(today.Year)), (1, Numbers.ToInvariantString(today.Month)),
            (2, Numbers.ToInvariantString(today.Day)));
        record.Reset();
    }

    /// <summary>
    /// Determines which of the seven days today is. Only the day of the month is compared, so the same dates in
    /// later months count, too.
    /// </summary>
    public void UpdateToday()
    {
        init();
        var dayOfMonth = start[2].intValue();
        const int CommonYear = 2001; // February always has 28 days here
        var daysInMonth = DateTime.DaysInMonth(CommonYear, start[1].intValue());

        for (var day = manyDay.one; day <= manyDay.seven; day++)
        {
            if (dayOfMonth == Time.Now.Day)
            {
                m_mayDay = day;
                return;
            }
            dayOfMonth = dayOfMonth >= daysInMonth ? 1 : dayOfMonth + 1;
        }
    }

    public bool IsOpen(manyDay day) => day is >= manyDay.one and <= manyDay.seven && record[(int)day - 1] == "true";

    public static string PackageOf(manyDay day) => day == manyDay.none ? "" : $"starter_pack_{day}";

    /// <summary>Returns the gift for a day, as product IDs for <see cref="AppDelegate.deliverProduct"/>.</summary>
    public static string[] GiftOf(manyDay day) =>
        NXUtils.GetValue(VNRemoteResources.Instance.Store, PackageOf(day), "").Split(',');
}
