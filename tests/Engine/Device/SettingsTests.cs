using System.Diagnostics;

namespace Verdanova.Engine.Tests;

public sealed class SettingsTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("verdanova-settings-").FullName;

    string FilePath => Path.Combine(folder, "settings.json");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Values_are_restored_in_the_next_run()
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

        using var reopened = new Settings(FilePath);
        Assert.Equal("火星 \"Mars\"\n", reopened.GetString("name"));
        Assert.Equal(int.MinValue, reopened.GetInt("count"));
        Assert.Equal(0.1f, reopened.GetFloat("share"));
        Assert.Equal(3f, reopened.GetFloat("whole"));
        Assert.Equal(3, reopened.GetInt("whole"));
        Assert.True(reopened.GetBool("on"));
        Assert.False(reopened.Has("gone"));
        Assert.Equal(7, reopened.GetInt("gone", 7));
        Assert.Equal(7, reopened.GetInt("name", 7));
        Assert.Contains("\"share\": 0.1", File.ReadAllText(FilePath));
        Assert.Contains("火星", File.ReadAllText(FilePath));
    }

    [Fact]
    public void Changes_are_saved_soon_but_not_one_by_one()
    {
        using var settings = new Settings(FilePath);
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < 100; i++)
            settings.Set("count", i);
        var wasWritten = File.Exists(FilePath);
        var seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        Assert.True(!wasWritten || seconds >= 1); // the file may already exist if the machine is slow
        Assert.True(SpinWait.SpinUntil(() => File.Exists(FilePath) && File.ReadAllText(FilePath).Contains("99"),
            TimeSpan.FromMinutes(1)));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"a\": 1")]
    [InlineData("[1, 2]")]
    [InlineData("\0\0\0\0")]
    public void A_damaged_file_counts_as_empty_and_is_kept_under_another_name(string content)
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
    public void Invalid_values_dont_affect_the_others()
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
    public void Settings_work_even_if_they_cant_be_saved()
    {
        File.WriteAllText(Path.Combine(folder, "file"), "");
        using var settings = new Settings(Path.Combine(folder, "file", "settings.json"));
        settings.Set("a", 1);
        settings.Save();
        Assert.Equal(1, settings.GetInt("a"));
    }
}
