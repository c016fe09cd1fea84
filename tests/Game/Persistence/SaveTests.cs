using System.Globalization;
using Verdanova.Engine;

namespace Verdanova.Tests;

public class SaveTests : SaveTest
{
    [Fact]
    public void A_new_installation_creates_its_files()
    {
        Assert.Equal(20, QVArchiver.LoadAll().op);
        Assert.Equal(["data_backup.dat", "data.dat"], Directory.GetFiles(Folder).Select(Path.GetFileName).Order());
        Assert.Equal(0, new FileInfo(Folder + "data_backup.dat").Length);
        Assert.Equal("""{"name" : "Verdanova"}""", Encryption.Decrypt(File.ReadAllBytes(Folder + "data.dat"), Key));
    }

    [Fact]
    public void Backups_are_half_a_minute_apart()
    {
        var path = Folder + "data_backup";
        QVArchiver.LoadAll();
        Save("a", age: 10);
        Assert.Equal(0, new FileInfo(path + ".dat").Length);

        Save("b", age: 40);
        Save("c", age: -1e6); // as if saved while the clock was ahead
        Assert.Equal(["b", "a"], Backups());

        // An invalid backup is skipped. The next older one is copied instead of moved, so that no generation is missing.
        Save("d", age: 40);
        Save("e", age: 40);
        Assert.Equal(["d", "c", "b", "a"], Backups());

        File.WriteAllText(path + "_1.dat", "");
        Save("f", age: 40);
        Assert.Equal(["e", "d", "b", "b"], Backups());

        void Save(string value, double age)
        {
            QVArchiver.FinishWriting();
            File.SetLastWriteTimeUtc(path + ".dat", DateTime.UtcNow.AddSeconds(-age));
            QVArchiver.Save(value, "setting");
            QVArchiver.FinishWriting();
        }

        IEnumerable<string?> Backups() => ((string[])["", "_1", "_2", "_3"])
            .Where(generation => File.Exists($"{path}{generation}.dat"))
            .Select(generation => QVArchiver.LoadInfoDict($"{path}{generation}.dat")!.ValueForKey("setting"));
    }

    [Fact]
    public void Saves_can_be_stored_as_plain_text()
    {
        QVArchiver.PlainTextSaveFile = true;
        try
        {
            QVArchiver.Save("b", "a");
            QVArchiver.SaveToFile(new BRStringEntry(), "long");
            QVArchiver.SaveToFile(new object(), "short");
            Restart();
            Assert.Equal("b", QVArchiver.Load("a"));
            Assert.Contains("\"key\":\"a\",\"value\":\"b\"", File.ReadAllText(Folder + "data.dat"));
            Assert.True(File.Exists(Folder + "data_long.dat") && !File.Exists(Folder + "data_short.dat"));
        }
        finally
        {
            QVArchiver.PlainTextSaveFile = false;
        }
    }

    [Fact]
    public void Loading_returns_the_latest_save()
    {
        var world = LateWorld.Create();
        for (var i = 0; i < 20; i++)
        {
            world.money = i;
            world.SaveChange();
            world.money = -1;
            QVArchiver.Save(i, "count");
            if (i % 3 == 0)
                Assert.Equal(i, QVArchiver.LoadGame(world.gameID)!.game.money);
        }
        Restart();
        Assert.Equal(19, QVArchiver.LoadInt("count"));
        Assert.Equal(19, QVArchiver.AllGames().Single().game.money);
        Assert.Equal(2000, QVArchiver.AllGames().Single().game.notificationHistory.Count);
    }

    [Theory]
    [InlineData("../../outside")]
    [InlineData("..")]
    [InlineData("a/b")]
    [InlineData("a\\b")]
    [InlineData("/etc/passwd")]
    [InlineData("a\nb")]
    public void IDs_cannot_lead_to_files_outside_of_the_save_folder(string id)
    {
        CreateStartedWorld().SaveChange();
        QVArchiver.LoadAll().gameIDEntries.Insert(0, id);
        Assert.Single(QVArchiver.AllGames());
        Assert.Contains(Log.Recent, line => line.Text.Contains("was refused"));
        QVArchiver.Save(new QVSavedGame(), id);
        QVArchiver.FinishWriting();
        Assert.Empty(Directory.GetDirectories(Folder));
        Assert.Equal(["SavedData"], Directory.GetFileSystemEntries(QVArchiver.RootPath()).Select(Path.GetFileName));
    }

    [Fact]
    public void Deleted_worlds_are_recorded()
    {
        var world = CreateStartedWorld();
        world.SaveChange();
        QVArchiver.Save(new QVGeneratedWorld { planetName = "Kepler" }, "generated");
        Assert.True(QVArchiver.Exists(world.gameID) && QVArchiver.Exists("generated"));

        QVArchiver.DeleteGame(world.gameID);
        QVArchiver.DeleteGeneratedWorld("generated");
        Assert.False(QVArchiver.Exists(world.gameID) || QVArchiver.Exists("generated"));

        Restart();
        Assert.Equal([world.gameID, "generated"], QVArchiver.LoadAll().deletedGames);
        Assert.True(File.Exists(QVArchiver.DataPath(world.gameID)));
    }

    [Fact]
    public void Loading_an_unknown_world_returns_an_empty_one()
    {
        Assert.Equal("", QVArchiver.LoadGame("nobody")!.planetName);
        Assert.True(QVArchiver.IsFileValid(QVArchiver.DataPath("nobody")));
        QVArchiver.LoadAll().gameIDEntries.Add("nobody");
        Assert.Empty(QVArchiver.AllGames());
    }

    [Fact]
    public void Settings_do_not_depend_on_the_culture()
    {
        var culture = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de-DE");
        try
        {
            QVArchiver.Save(1234.5, "double");
            QVArchiver.Save(0.1f, "float");
            QVArchiver.Save("1,5", "German");
            Assert.Equal(("1234.5", "0.1"), (QVArchiver.Load("double"), QVArchiver.Load("float")));
            Assert.Equal((1234.5, 0.1f), (QVArchiver.LoadDouble("double"), QVArchiver.LoadFloat("float")));
            Assert.Equal(1.5, QVArchiver.LoadDouble("German"));
        }
        finally
        {
            CultureInfo.CurrentCulture = culture;
        }
    }

    [Fact]
    public void Defaults_do_not_overwrite_existing_settings()
    {
        QVArchiver.SaveDefault(true, "on");
        QVArchiver.SaveDefault(false, "on");
        Assert.True(QVArchiver.LoadBool("on"));

        QVArchiver.Save(false, "on");
        Assert.Equal("False", QVArchiver.Load("on"));

        QVArchiver.SaveListEntry("a", "list");
        QVArchiver.SaveListEntry("a", "list");
        QVArchiver.SaveDefault("text", "list");
        Assert.Null(QVArchiver.Load("list"));
        Assert.Equal(["a"], QVArchiver.RestListValue("list")!);
        Assert.Equal((0, false), (QVArchiver.LoadInt("nothing"), QVArchiver.LoadBool("nothing")));

        QVArchiver.Save("letters", "text");
        Assert.Throws<FormatException>(() => QVArchiver.LoadInt("text"));
    }
}
