using System.Text;

namespace Verdanova.Tests;

public class FileStoreTests : GameTest
{
    sealed class Rating : BRObject
    {
        public int stars = 5;
    }

    [Fact]
    public void The_IDs_of_an_installation_are_kept()
    {
        var id = Archiver.PlayerID();
        Assert.Matches("^[a-zA-Z0-9]{32}$", id);
        Assert.Equal(id, Archiver.PlayerID(""));
        Assert.NotEqual(id, Archiver.DeviceID());
        Assert.Equal("given", Archiver.PlayerID("given"));
        Assert.Equal("given", Archiver.PlayerID());

        QVArchiver.Save("b", "a");
        QVArchiver.Save("c", "a");
        Assert.Equal([Archiver.DeviceID()!], QVArchiver.LoadAll().deviceIDs);
    }

    [Theory]
    [InlineData(null)]
    [InlineData(" ")]
    [InlineData("key")]
    public async Task Texts_can_be_saved_and_loaded(string? key)
    {
        var path = Archiver.ArchivePath() + "folder/note.txt";
        Archiver.SyncSaveFile(path, "Ätna", key);
        Assert.Equal("Ätna", Archiver.SyncLoadFile(path, key));
        Assert.Equal(key != "key", File.ReadAllBytes(path).AsSpan().SequenceEqual([.. Encoding.UTF8.Preamble, .. "Ätna"u8]));
        await Archiver.AsyncSaveFile(path, "Hekla", key)!;
        Assert.Equal("Hekla", Archiver.SyncLoadFile(path, key));
    }

    [Fact]
    public void Loading_a_missing_file_returns_null() =>
    Assert.Null(Archiver.SyncLoadFile(Archiver.ArchivePath() + "nothing.txt"));

    [Fact]
    public void Small_records_are_saved_with_all_fields()
    {
        var rating = new Rating { name = "RKRater" };
        rating.Save("rating.json", "key");
        var json = Archiver.SyncLoadFile(Archiver.ArchivePath() + "rating.json", "key")!;
        var loaded = Records.Read<Rating>(Encoding.UTF8.GetBytes(json));
        Assert.Equal((rating.id, "RKRater", 5, Clock.UtcNow), (loaded.id, loaded.name, loaded.stars, loaded.lastSaved.value));
        Assert.Matches("^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$", loaded.id);
    }

    [Fact]
    public void Digests_match_known_values()
    {
        Assert.Equal("0cc175b9c0f1b6a831c399e269772661", Archiver.CalculateMD5Hash("a"));
        Assert.Equal("e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855", Archiver.CalculateSHA256Hash(""));
    }
}
