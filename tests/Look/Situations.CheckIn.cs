using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows the first of the seven days with gifts.</summary>
    public static void CheckIn(HeadlessHost host) => OpenCheckIn(host, day: 1);

    /// <summary>Shows the fourth day. The player has missed the second one.</summary>
    public static void CheckInMissed(HeadlessHost host) => OpenCheckIn(host, day: 4, claimed: [1, 3]);

    public static void CheckInLast(HeadlessHost host) => OpenCheckIn(host, day: 7, claimed: [1, 2, 3, 4, 5, 6]);

    /// <summary>Shows the third day after its gift has been claimed.</summary>
    public static void CheckInDone(HeadlessHost host) => OpenCheckIn(host, day: 3, claimed: [1, 2, 3]);

    /// <summary>Shows the hub on the day after a visit during which the player didn't claim the gift.</summary>
    public static void CheckInForgotten(HeadlessHost host)
    {
        var world = CreateFirstWorld();
        OpenHub(host, world);
        host.Clock.Advance(TimeSpan.FromDays(1));
        OpenHub(host, world);
    }

    public static void Calendar(HeadlessHost host) => OpenCalendar(host, "11", missed: [3, 4, 9]);

    /// <summary>Shows a day with a bag, which can't be doubled.</summary>
    public static void CalendarBag(HeadlessHost host) => OpenCalendar(host, "21", missed: []);

    /// <summary>Shows the calendar after all its days have passed.</summary>
    public static void CalendarOver(HeadlessHost host) => OpenCalendar(host, "34", missed: [7, 29]);

    /// <summary>Shows the notice about the daily points.</summary>
    public static void DailyPoints(HeadlessHost host)
    {
        OpenHub(host, CreateFirstWorld());
        Ask(host, static _ => QVArchiver.DailyRewards().ShowDailyRewardPopup(30, 1));
    }

    static void OpenCheckIn(HeadlessHost host, int day, params int[] claimed)
    {
        var firstDay = Time.Now.AddDays(1 - day);
        WriteLines("currentDate.txt", [$"{firstDay.Year}", $"{firstDay.Month}", $"{firstDay.Day}"]);
        WriteLines("record.txt", Enumerable.Range(1, 7).Select(i => claimed.Contains(i) ? "false" : "true"));
        OpenHub(host, CreateFirstWorld());
        DailyCheck.Instanc.UpdateToday();
        Ask(host, static hub => hub.ShowSignInPopup());
    }

    static void OpenCalendar(HeadlessHost host, string today, int[] missed)
    {
        WriteLines("MonthlySignIn.txt", [LineFile.ToInvariantString(Time.Now), today, "true"]);
        WriteLines("SignInState.txt",
            Enumerable.Range(0, 30).Select(i => i >= int.Parse(today) || missed.Contains(i) ? "true" : "false"));
        OpenHub(host, CreateFirstWorld());
        Ask(host, static hub => hub.SignInOnThirty());
    }

    static void WriteLines(string file, IEnumerable<string> lines) =>
        Archiver.SyncSaveFile(Archiver.ArchivePath() + file, string.Concat(lines.Select(static line => line + "\n")));
}
