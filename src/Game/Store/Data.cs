using static Verdanova.World.LineFile;

namespace Verdanova.Game;

/// <summary>
/// The videos that speed up research. The player can watch five a day, at least three minutes apart. The hub's
/// research panel offers them.
/// </summary>
public sealed class Data : Component
{
    /// <summary>The lines of the file.</summary>
    const int MonthLine = 0, DayLine = 1, CooldownEndLine = 2, CountLine = 3;

    /// <summary>In seconds.</summary>
    const int VideoCooldown = 180, Minute = 60;

    /// <summary>How many of these videos the player has started today.</summary>
    public int researchVideoRewardSecond;

    /// <summary>By how much the current video shortens the research, in seconds.</summary>
    public int reduceSeconds;

    /// <summary>How long the player has to wait for the next video, in whole minutes.</summary>
    public long IntervalDuration;

    /// <summary>The project that the current video shortens, and the hub's views that show its remaining time.</summary>
    public ResearchProject? project;
    public RKCountdownLabel? countdown;
    public RKCountdownProgressBar? progressBar;

    public static Data? Instanc { get; private set; }

    /// <summary>
    /// The file with the date, the end of the waiting time, and the number of videos. The file is read again every time, because
    /// another device may have changed it.
    /// </summary>
    static LineFile File => new("StudyDuration.txt",
        LineType.Number(0),
        LineType.Number(0),
        LineType.Date with { GetInitialValue = static () => ToInvariantString(DateTime.UnixEpoch) },
        LineType.Number(0, 0));

    protected override void OnStart()
    {
        Instanc = this;
        DataFetch();
    }

    /// <summary>Reads how many videos the player has started today, and how long they have to wait for the next one.</summary>
    public void DataFetch()
    {
        var file = File;
        if (!file.Exists) return;

        var lines = file.Lines;
        var isToday = lines[MonthLine].intValue() == Time.Now.Month && lines[DayLine].intValue() == Time.Now.Day;
        researchVideoRewardSecond = isToday ? lines[CountLine].intValue() : 0;
        IntervalDuration = RemainingTime(lines);
    }

    /// <summary>Saves the number of videos, and starts the waiting time.</summary>
    public void DataStorage()
    {
        var now = Time.Now;
        File.Write(
            (MonthLine, Numbers.ToInvariantString(now.Month)),
            (DayLine, Numbers.ToInvariantString(now.Day)),
            (CooldownEndLine, ToInvariantString(now.AddSeconds(VideoCooldown))),
            (CountLine, Numbers.ToInvariantString(researchVideoRewardSecond)));
    }

    /// <summary>
    /// Shortens the project for which the video was started. Called only when the player has watched the video.
    /// </summary>
    public void ShortenProject()
    {
        project?.Shorten(reduceSeconds);
        reduceSeconds = 0;
    }

    /// <summary>Updates the hub's views to show the project's new end.</summary>
    public void RefreshDisplay()
    {
        if (project == null) return;

        progressBar?.setStartDateAndTargetDate(project.StartDate(), project.EndDate());
        if (!countdown.Exists()) return;

        countdown.setBaseTextAndTargetDateWithStyle("@time", project.EndDate(), RKDurationStringStyle.Abbreviated);
        UIKit.setLabelSize(countdown, 17);
        countdown.Alignment = Alignment.MiddleLeft;
    }

    /// <summary>Returns how long the player has to wait for the next video, in minutes.</summary>
    /// <param name="lines">The lines of the file.</param>
    public static long RemainingTime(IReadOnlyList<string> lines)
    {
        // With an extra minute, because the minutes are rounded down.
        var end = ParseDate(lines[CooldownEndLine])!.Value.AddSeconds(Minute);
        var secondsLeft = end.TimeLeft(longest: VideoCooldown + Minute);
        return (long)secondsLeft / Minute;
    }
}
