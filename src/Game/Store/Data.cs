using System.Globalization;

namespace Verdanova.Game;

/// <summary>
/// The videos that speed up research: up to five a day, three minutes apart. The hub offers them.
/// </summary>
public sealed class Data : Component
{
    const string FileName = "StudyDuration.txt";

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

    protected override void OnStart()
    {
        Instanc = this;
        DataFetch();
    }

    /// <summary>Reads the state of the day. A damaged file counts as none at all: nothing watched, no pause.</summary>
    public void DataFetch()
    {
        var path = Archiver.ArchivePath() + FileName;
        if (!File.Exists(path)) return;
        try
        {
            var lines = File.ReadAllLines(path);
            var isToday = lines[0] == Numbers.Stored(Time.Now.Month) && lines[1] == Numbers.Stored(Time.Now.Day);
            (researchVideoRewardSecond, IntervalDuration) = (isToday ? lines[3].intValue() : 0, RemainingTime(lines));
        }
        catch (Exception error)
        {
            Log.Error(error, FileName);
            (researchVideoRewardSecond, IntervalDuration) = (0, 0);
        }
    }

    /// <summary>Writes it, with a pause from now on.</summary>
    public void DataStorage()
    {
        var now = Time.Now;
        Archiver.SyncSaveFile(Archiver.ArchivePath() + FileName, string.Join('\n',
            Numbers.Stored(now.Month),
            Numbers.Stored(now.Day),
            now.AddSeconds(180).ToString(CultureInfo.InvariantCulture),
            Numbers.Stored(researchVideoRewardSecond)));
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

    public long RemainingTime(string[] lines)
    {
        if (!DateTime.TryParse(lines[2], CultureInfo.InvariantCulture, out var date))
            date = DateTime.Parse(lines[2], CultureInfo.CurrentCulture);
        var left = date.AddSeconds(60) - Time.Now;
        return left > TimeSpan.Zero ? left.Minutes : 0;
    }
}
