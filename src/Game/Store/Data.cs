using static Verdanova.World.LineFile;

namespace Verdanova.Game;

/// <summary>
/// The videos that speed up research: up to five a day, three minutes apart. The hub offers them.
/// </summary>
public sealed class Data : Component
{
    const int Month = 0, Day = 1, Pause = 2, Count = 3;

    /// <summary>In seconds. A minute that has begun counts as a whole one.</summary>
    const int VideoCooldown = 180, Minute = 60;

    /// <summary>How many were watched today.</summary>
    public int researchVideoRewardSecond;

    /// <summary>What the video that was begun last is worth, once it has been watched.</summary>
    public int reduceSeconds;

    /// <summary>Whole minutes until the next one may be watched.</summary>
    public long IntervalDuration;

    /// <summary>What is sped up, and where the hub shows it.</summary>
    public ResearchProject? project;
    public RKCountdownLabel? countdown;
    public RKCountdownProgressBar? progressBar;

    public static Data? Instanc { get; private set; }

    /// <summary>Read anew each time: another device may have gone on with it.</summary>
    static LineFile File => new("StudyDuration.txt", Kind.Number(0), Kind.Number(0),
        Kind.Date with { First = static () => ToInvariantString(DateTime.UnixEpoch) }, Kind.Number(0, 0));

    protected override void OnStart()
    {
        Instanc = this;
        DataFetch();
    }

    /// <summary>A new day begins with none watched.</summary>
    public void DataFetch()
    {
        var file = File;
        if (!file.Exists) return;
        var lines = file.Lines;
        var isToday = (lines[Month].intValue(), lines[Day].intValue()) == (Time.Now.Month, Time.Now.Day);
        (researchVideoRewardSecond, IntervalDuration) = (isToday ? lines[Count].intValue() : 0, RemainingTime(lines));
    }

    /// <summary>With a pause from now on.</summary>
    public void DataStorage()
    {
        var now = Time.Now;
        File.Write((Month, Numbers.ToInvariantString(now.Month)), (Day, Numbers.ToInvariantString(now.Day)), (Pause, ToInvariantString(now.AddSeconds(VideoCooldown))),
            (Count, Numbers.ToInvariantString(researchVideoRewardSecond)));
    }

    /// <summary>Takes the time off the project for which the video was. One that was not watched takes nothing off.</summary>
    public void ShortenProject()
    {
        project?.Shorten(reduceSeconds);
        reduceSeconds = 0;
    }

    /// <summary>The hub shows the project's new end.</summary>
    public void RefreshDisplay()
    {
        if (project == null) return;
        progressBar?.setStartDateAndTargetDate(project.StartDate(), project.EndDate());
        if (!countdown.Exists()) return;
        countdown.setBaseTextAndTargetDateWithStyle("@time", project.EndDate(), RKDurationStringStyle.Abbreviated);
        UIKit.setLabelSize(countdown, 17);
        countdown.Alignment = Alignment.MiddleLeft;
    }

    public static long RemainingTime(IReadOnlyList<string> lines) =>
        (long)DateIn(lines[Pause])!.Value.AddSeconds(Minute).TimeLeft(VideoCooldown + Minute) / Minute;
}
