using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class HelperTests : GameTest
{
    [Fact]
    public void Options_are_drawn_in_proportion_to_their_weight()
    {
        var options = new WeightedRandom<string>();
        options.Add("one", 1);
        options.Add("none", 0);
        options.Add("less", -1);
        options.Add("never", float.NaN);
        Assert.Equal("one", options.Result());

        options.Add("three", 3);
        Assert.Equal(3, options.optionCount);

        var draws = Enumerable.Range(0, 4000).Select(_ => options.Result()).CountBy(key => key).ToDictionary();
        Assert.Equal(4000, draws["one"] + draws["three"]);
        Assert.InRange(draws["three"], 2900, 3100);
    }

    [Fact]
    public void Fibonacci_numbers_are_limited_to_the_range_of_an_integer()
    {
        Assert.Equal([0, 1, 1, 2, 3, 5, 1836311903], ((int[])[0, 1, 2, 3, 4, 5, 46]).Select(Fibonacci.GetNumber));
        Assert.Contains("must be positive", Assert.Throws<ArgumentOutOfRangeException>(() => Fibonacci.GetNumber(-1)).Message);
        Assert.Contains("below 47", Assert.Throws<ArgumentOutOfRangeException>(() => Fibonacci.GetNumber(47)).Message);
    }

    [Fact]
    public void Research_videos_have_a_cooldown_and_are_counted_per_day()
    {
        var data = new Node("data").Add<Data>();
        data.researchVideoRewardSecond = 2;
        data.DataStorage();
        Assert.Equal([3, 2, 1, 0], Enumerable.Range(0, 4).Select(_ => GetCooldownAfterVideo()));
        Assert.Equal(2, data.researchVideoRewardSecond);

        Clock.Advance(TimeSpan.FromDays(1));
        data.DataFetch();
        Assert.Equal(0, data.researchVideoRewardSecond);

        data.DataStorage();
        Clock.SetDate(Time.UtcNow.AddYears(-1)); // corrects a clock that was ahead
        data.DataFetch();
        Assert.Equal(0, data.IntervalDuration);

        long GetCooldownAfterVideo()
        {
            Clock.Advance(TimeSpan.FromSeconds(1));
            data.DataFetch();
            Clock.Advance(TimeSpan.FromSeconds(59));
            return data.IntervalDuration;
        }
    }

    [Theory]
    [InlineData("", 0, 0)]
    [InlineData("1\n1\nsoon\n2", 2, 0)]
    [InlineData("1\n1\n01/01/2030 12:02:00\nmany", 0, 2)]
    public void Undamaged_parts_of_a_video_record_are_used(string content, int watched, int minutes)
    {
        Archiver.SyncSaveFile(Archiver.ArchivePath() + "StudyDuration.txt", content);
        new Node("data").Add<Data>();
        Step();
        Assert.Equal((watched, minutes), (Data.Instanc!.researchVideoRewardSecond, Data.Instanc.IntervalDuration));
    }

    [Fact]
    public void The_current_page_is_marked()
    {
        var pages = new Node("PageControl", new Node("SafeArea", new Node("Canvas")));
        var marks = new List<Image>();
        for (var i = 0; i < 3; i++)
        {
            var page = new Node("page", pages);
            new Node("frame", page).Add<Image>();
            marks.Add(new Node("mark", page).Add<Image>());
        }
        var storage = new Node("storage").Add<DataStorage>();
        foreach (var page in (int[])[0, 2, 2])
            storage.ChangImageFade(page);
        Assert.Equal([1, 1, 0.5f], marks.Select(mark => mark.Color.A));

        var copy = new Node("copy");
        copy.Add<DataStorage>();
        Step();
        Assert.Equal((true, storage), (copy.IsDestroyed, DataStorage.Instanc));
    }

    [Fact]
    public void The_sign_in_calendar_has_thirty_days()
    {
        var days = new ConfigurationTable().tableContent;
        Assert.Equal(Enumerable.Range(1, 30).Select(day => day.ToString()), days.Keys);
        Assert.Equal(["Energy gift package One", "Energy gift package One"], days["22"]);
    }
}
