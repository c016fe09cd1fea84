using Verdanova.Engine;
using static Verdanova.World.LineFile;

namespace Verdanova.Tests;

public class LineFileTests : GameTest
{
    static LineFile File =>
        new("Days.txt", LineType.Number(1, 1, 30), LineType.Flag(true), LineType.OneOf("None", "Received"), LineType.Date);

    static string Path => Archiver.ArchivePath() + "Days.txt";

    [Fact]
    public void A_file_is_only_written_when_a_value_changes()
    {
        Assert.Equal(["1", "true", "None", ToInvariantString(Time.Now)], File.Lines);
        Assert.False(File.Exists);

        File[2] = "Received";
        File.Write((0, "12"), (1, "false"));
        Assert.Equal(["12", "false", "Received"], File.Lines.Take(3));

        QVArchiver.FinishWriting();
        Assert.EndsWith("\n", System.IO.File.ReadAllText(Path));
        File.Reset();
        Assert.Equal(["1", "true", "None"], File.Lines.Take(3));
        File.Delete();
        Assert.False(File.Exists);
    }

    [Theory]
    [InlineData("")]
    [InlineData("\0\0\0\0")]
    [InlineData("31\nTrue\n\nyesterday")]
    [InlineData("x\n \nnone\n99/99/2027")]
    public void Damaged_lines_have_their_default_values(string content)
    {
        Archiver.SyncSaveFile(Path, content);
        Assert.Equal(["1", "true", "None", ToInvariantString(Time.Now)], File.Lines);
    }

    [Fact]
    public void Dates_are_read_independently_of_the_language()
    {
        Archiver.SyncSaveFile(Path, "7\r\nfalse\r\nReceived\r\n12/24/2026 18:30:00\r\n");
        Assert.Equal(["7", "false", "Received", "12/24/2026 18:30:00"], File.Lines);
        Assert.Equal(new DateTime(2026, 12, 24, 18, 30, 0), ParseDate(File[3]));
    }

    /// <summary>Files can be replaced while the game is running, for example by a copy from the cloud.</summary>
    [Fact]
    public void A_file_that_was_replaced_is_read_again()
    {
        var file = File;
        file[0] = "2";
        QVArchiver.FinishWriting();
        Archiver.SyncSaveFile(Path, "12");
        QVArchiver.MarkDataCacheDirty();
        Assert.Equal("12", file[0]);

        QVArchiver.MarkDataCacheDirty();
        file.Reset();
        Assert.Equal("1", file[0]);
    }
}
