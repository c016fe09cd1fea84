namespace Verdanova.Engine.Tests;

public sealed class LogTests
{
    [Fact]
    public void The_last_lines_are_kept()
    {
        for (var i = 0; i < 2000; i++)
            Log.Debug($"line {i}");
        Log.Warning("last");
        Assert.InRange(Log.Recent.Length, 100, 1000);
        Assert.Equal((LogLevel.Debug, "line 1999"), (Log.Recent[^2].Level, Log.Recent[^2].Text));
        Assert.Equal((LogLevel.Warning, "last"), (Log.Recent[^1].Level, Log.Recent[^1].Text));
    }

    [Fact]
    public void A_listener_may_throw_or_write_to_the_log()
    {
        void Listen(LogLevel level, string text)
        {
            Log.Info("heard " + text);
            throw new InvalidOperationException("deaf");
        }
        Log.Written += Listen;
        Log.Info("a word");
        Log.Written -= Listen;
        Assert.Equal("a word", Log.Recent[^3].Text);
        Assert.Equal("heard a word", Log.Recent[^2].Text);
        Assert.Contains("deaf", Log.Recent[^1].Text);
    }

    [Fact]
    public void An_error_in_every_frame_doesnt_push_out_other_lines()
    {
        Log.Reset();
        Log.Info("before");
        for (var i = 0; i < 1000; i++)
            Log.Error(new InvalidOperationException("again"), "Somebody");
        Assert.Equal("before", Log.Recent[^11].Text);
        Assert.EndsWith("(512 times)", Log.Recent[^1].Text);
    }

    [Fact]
    public void The_log_file_has_a_maximum_size()
    {
        var folder = Directory.CreateTempSubdirectory("verdanova-log-").FullName;
        var path = Path.Combine(folder, "logs", "game.log");
        using (new LogFile(path, maxBytes: 1000))
        {
            for (var i = 0; i < 100; i++)
                Log.Info($"line {i:000}");

            // The last lines are already there, so that they aren't lost if the game crashes.
            using var reader = new StreamReader(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
            Assert.EndsWith("Info: line 099", reader.ReadToEnd().TrimEnd());
        }
        Log.Info("not for the file");
        Assert.EndsWith("Info: line 099", File.ReadAllText(path).TrimEnd());
        Assert.Equal(2, Directory.GetFiles(Path.GetDirectoryName(path)!).Length);
        Assert.All(Directory.GetFiles(Path.GetDirectoryName(path)!), file => Assert.InRange(new FileInfo(file).Length, 1, 1100));

        Directory.Delete(folder, recursive: true);
    }
}
