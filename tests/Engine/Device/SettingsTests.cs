using System.Diagnostics;

namespace Verdanova.Engine.Tests;

public sealed class SettingsTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("verdanova-settings-").FullName;

    string FilePath => Path.Combine(folder, "settings.json");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Values_come_back_in_the_next_run()
    {
        using (var settings = new Settings(FilePath))
        {
            settings.Set("name", "火星 \"Mars\"\n");
            settings.Set("count", int.MinValue);
            settings.Set("share", 0.1f);
            settings.Set("whole", 3f);
            Assert.Equal(3, settings.GetInt("whole"));
            settings.Set("on", true);
            settings.Set("gone", 1);
            settings.Remove("gone");
        }
        using var again = new Settings(FilePath);
        Assert.Equal("火星 \"Mars\"\n", again.GetString("name"));
        Assert.Equal(int.MinValue, again.GetInt("count"));
        Assert.Equal(0.1f, again.GetFloat("share"));
        Assert.Equal(3f, again.GetFloat("whole"));
        Assert.Equal(3, again.GetInt("whole"));
        Assert.True(again.GetBool("on"));
        Assert.False(again.Has("gone"));
        Assert.Equal(7, again.GetInt("gone", 7));
        Assert.Equal(7, again.GetInt("name", 7));
        Assert.Contains("\"share\": 0.1", File.ReadAllText(FilePath));
        Assert.Contains("火星", File.ReadAllText(FilePath));
    }

    [Fact]
    public void Changes_reach_the_disk_soon_but_not_one_by_one()
    {
        using var settings = new Settings(FilePath);
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < 100; i++)
            settings.Set("count", i);
        var wasWritten = File.Exists(FilePath);
        var passed = Stopwatch.GetElapsedTime(start).TotalSeconds;
        Assert.True(!wasWritten || passed >= 1); // the file may already exist if the machine is slow
        Assert.True(SpinWait.SpinUntil(() => File.Exists(FilePath) && File.ReadAllText(FilePath).Contains("99"),
            TimeSpan.FromMinutes(1)));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"a\": 1")]
    [InlineData("[1, 2]")]
    [InlineData("\0\0\0\0")]
    public void A_damaged_file_counts_as_empty_and_is_kept_aside(string content)
    {
        File.WriteAllText(FilePath, content);
        using var settings = new Settings(FilePath);
        Assert.False(settings.Has("a"));
        Assert.Equal(content, File.ReadAllText(FilePath + ".damaged"));
        settings.Set("a", 2);
        settings.Save();
        Assert.Contains("2", File.ReadAllText(FilePath));
    }

    [Fact]
    public void Values_that_cannot_be_kept_do_no_harm()
    {
        File.WriteAllText(FilePath, """{ "huge": 1e999, "list": [1], "none": null, "good": 1 }""");
        using var settings = new Settings(FilePath);
        Assert.Equal([false, false, false, true], new[] { "huge", "list", "none", "good" }.Select(settings.Has));
        Assert.Throws<ArgumentException>(() => settings.Set("broken", float.NaN));
        settings.Set("half a letter", "\ud83d");
        settings.Save();
        Assert.Contains("half a letter", File.ReadAllText(FilePath));
    }

    [Fact]
    public void A_disk_that_cannot_be_written_costs_nothing_but_the_file()
    {
        File.WriteAllText(Path.Combine(folder, "file"), "");
        using var settings = new Settings(Path.Combine(folder, "file", "settings.json"));
        settings.Set("a", 1);
        settings.Save();
        Assert.Equal(1, settings.GetInt("a"));
    }
}
