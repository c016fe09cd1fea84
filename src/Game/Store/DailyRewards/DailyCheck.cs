using System.Globalization;
using GiftDay = Verdanova.Game.DailyCheck.manyDay;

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

    /// <summary>The lines of <see cref="firstDateFile"/>.</summary>
    const int YearLine = 0, MonthLine = 1, DayOfMonthLine = 2;

    static DailyCheck? instanc;

    /// <summary>A line for each day: "true" until its gift has been claimed.</summary>
    readonly LineFile unclaimedGifts = new("record.txt", LineFile.LineType.Flag(true).Times(Days));

    /// <summary>The year, month, and day of the first gift, on three lines. 0 if there hasn't been one yet.</summary>
    readonly LineFile firstDateFile = new("currentDate.txt",
        LineFile.LineType.Number(0), LineFile.LineType.Number(0, 1, 12), LineFile.LineType.Number(0, 1, 31));

    /// <summary>Whether all of the seven days have passed since the first gift.</summary>
    bool isWeekOver;

    /// <summary>The purpose of the current video, which decides on its reward.</summary>
    public static signInAndDailyReward signInReward;

    public static DailyCheck Instanc => instanc.Exists()
        ? instanc
        : new Node(nameof(DailyCheck)) { SurvivesSceneChanges = true }.Add<DailyCheck>();

    /// <summary>
    /// Which of the seven days today is, or none of them. The same days of later months count, too, so that the player can still
    /// claim a gift that they have missed.
    /// </summary>
    public GiftDay Today { get; private set; }

    /// <summary>
    /// Whether these gifts take the place of the calendar today. After the first week, this is only the case on days whose gift
    /// the player has missed. It never is once the last gift has been claimed.
    /// </summary>
    public bool ReplacesCalendar => Today != GiftDay.none && IsOpen(GiftDay.seven) && (!isWeekOver || IsOpen(Today));

    /// <summary>Raised when a gift has been claimed.</summary>
    public event Action? Changed;

    protected override void OnCreate() => instanc = this;

    /// <summary>
    /// Updates <see cref="Today"/>. During the first week, it stays the same on February 29, which isn't one of the seven days.
    /// Starts the seven days if they haven't started yet.
    /// </summary>
    public void UpdateToday()
    {
        StartIfNeeded();
        isWeekOver = Time.Now.Date > FindLastDate();
        var day = FindGiftDay(Time.Now.Day);
        if (day != GiftDay.none || isWeekOver)
            Today = day;
    }

    /// <summary>Returns whether the gift for a day hasn't been claimed yet.</summary>
    public bool IsOpen(GiftDay day) => IsGiftDay(day) && unclaimedGifts[GetLine(day)] == "true";

    /// <summary>Returns the gift for a day, as product IDs. If there is none, the only ID is empty.</summary>
    public static string[] GiftOf(GiftDay day) =>
        day == GiftDay.none ? [""] : VNRemoteResources.Instance.Store.Get<string>(PackageOf(day)).Split(',');

    /// <summary>Returns the configuration key of the gift for a day, or an empty text if there is none.</summary>
    public static string PackageOf(GiftDay day) => day == GiftDay.none ? "" : $"starter_pack_{day}";

    /// <summary>
    /// Starts the seven days, unless they have already started. If one of their files is missing, they start again.
    /// </summary>
    void StartIfNeeded()
    {
        var hasStarted = unclaimedGifts.Exists && firstDateFile[MonthLine] != "0" && firstDateFile[DayOfMonthLine] != "0";
        if (hasStarted) return;

        var today = Time.Now;
        firstDateFile.Write(
            (YearLine, Numbers.ToInvariantString(today.Year)),
            (MonthLine, Numbers.ToInvariantString(today.Month)),
            (DayOfMonthLine, Numbers.ToInvariantString(today.Day)));
        unclaimedGifts.Reset();
    }

    /// <summary>Returns the date of the seventh day, or null if the date of the first one is damaged.</summary>
    DateTime? FindLastDate()
    {
        var text = string.Join('-', firstDateFile.Lines);
        var isDate = DateTime.TryParseExact(text, "yyyy-M-d", CultureInfo.InvariantCulture, DateTimeStyles.None, out var date);
        if (!isDate) return null;

        for (var day = GiftDay.two; day <= GiftDay.seven; day++)
        {
            date = date.AddDays(1);
            if (date is { Month: 2, Day: 29 })
                date = date.AddDays(1); // this isn't one of the seven days
        }
        return date;
    }

    /// <summary>
    /// Returns which of the seven days falls on a day of the month, or none. The month isn't compared, so the seven days return
    /// every month. If they began shortly before February 29, they skip it.
    /// </summary>
    GiftDay FindGiftDay(int dayOfMonth)
    {
        const int CommonYear = 2001; // February always has 28 days here
        var daysInFirstMonth = DateTime.DaysInMonth(CommonYear, firstDateFile[MonthLine].intValue());

        var candidate = firstDateFile[DayOfMonthLine].intValue();
        for (var day = GiftDay.one; day <= GiftDay.seven; day++)
        {
            if (candidate == dayOfMonth) return day;
            candidate = candidate >= daysInFirstMonth ? 1 : candidate + 1;
        }
        return GiftDay.none;
    }

    static bool IsGiftDay(GiftDay day) => day is >= GiftDay.one and <= GiftDay.seven;

    /// <summary>Returns the line of a day in <see cref="unclaimedGifts"/>.</summary>
    static int GetLine(GiftDay day) => (int)day - 1;
}
