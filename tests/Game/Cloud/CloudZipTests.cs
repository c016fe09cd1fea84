using System.IO.Compression;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class CloudZipTests : CloudTest
{
    const string Key = "Verdanova keeps its worlds here.";

    static string Folder => Path.Combine(Device.DataFolder, "unpacked");

    [Theory]
    [InlineData(1970)]
    [InlineData(2030)]
    [InlineData(2108)]
    public async Task Files_survive_compression_at_any_date(int year)
    {
        Clock.SetDate(new(year, 1, 1, 0, 0, 0, DateTimeKind.Utc));
        Save("a", 1);
        QVArchiver.FinishWriting();
        var path = QVArchiver.ArchivePath();
        string[] files = [path + "data.dat", path + "missing.dat", path, path + "data_a.dat"];
        var zip = await ZipMaster.CompressSaveGames(files, CompressionLevel.SmallestSize);
        Assert.True(ZipMaster.ExtractZipContent(zip!, Folder));
        Assert.Equal(["data_a.dat", "data.dat"], Directory.GetFiles(Folder).Select(Path.GetFileName).Order());
        Assert.Equal(File.ReadAllBytes(files[3]), File.ReadAllBytes(Path.Combine(Folder, "data_a.dat")));

        // An archive without files is valid. But if the save folder is empty, no archive is created.
        Assert.True(ZipMaster.ExtractZipContent((await ZipMaster.CompressSaveGames([], CompressionLevel.SmallestSize))!, Folder));

        foreach (var file in Directory.GetFiles(path))
            File.Delete(file);
        Assert.Null(await ZipMaster.CompressSaveGames([], CompressionLevel.SmallestSize));
    }

    [Theory]
    [InlineData("evil.dat", true)]
    [InlineData("folder/evil.dat", true)]
    [InlineData("../evil.dat", false)]
    [InlineData("folder/../../evil.dat", false)]
    [InlineData("../unpackedX/evil.dat", false)]
    [InlineData("/tmp/evil.dat", false)]
    [InlineData("C:/evil.dat", false)]
    [InlineData("..\\evil.dat", false)]
    public void Archives_cannot_write_files_outside_of_their_folder(string name, bool isAllowed)
    {
        Assert.Equal(isAllowed, ZipMaster.ExtractZipContent(CreateZip((name, [1])), Folder + "/"));
        Directory.CreateDirectory(Folder);
        var written = Directory.GetFiles(Device.DataFolder, "*evil.dat", SearchOption.AllDirectories);
        Assert.Equal(isAllowed ? [Path.GetFullPath(Path.Combine(Folder, name))] : [], written);
    }

    [Fact]
    public void An_archive_that_is_too_large_when_unpacked_is_refused()
    {
        var zip = CreateZip(("a.dat", new byte[600]), ("b.dat", new byte[600]));
        Assert.False(ZipMaster.ExtractZipContent(zip, Folder, limit: 1199));
        Assert.False(ZipMaster.ExtractZipContent(CreateZip([.. Enumerable.Range(0, 10_001)
            .Select(i => ($"{i}.dat", Array.Empty<byte>()))]), Folder));
        Assert.False(ZipMaster.ExtractZipContent(CreateZip(("a.dat", new byte[91 << 20])), Folder));
        Assert.False(Directory.Exists(Folder)); // the size is checked before anything is unpacked
        Assert.True(ZipMaster.ExtractZipContent(zip, Folder, limit: 1200));
    }

    [Fact]
    public async Task Files_too_large_to_restore_are_not_compressed()
    {
        Save("a", 1);
        QVArchiver.FinishWriting();
        using (var file = File.OpenWrite(QVArchiver.DataPath("a")))
            file.SetLength(91 << 20);
        Assert.Null(await ZipMaster.CompressSaveGames([QVArchiver.DataPath(""), QVArchiver.DataPath("a")],
            CompressionLevel.Fastest));
    }

    [Fact]
    public void An_archive_with_a_false_size_is_refused()
    {
        var zip = new MemoryStream();
        using (var archive = new ZipArchive(zip, ZipArchiveMode.Create, leaveOpen: true))
        using (var entry = archive.CreateEntry("a.dat", CompressionLevel.NoCompression).Open())
            entry.Write(new byte[100_000]);
        var falseZip = zip.ToArray();
        falseZip.AsSpan(falseZip.AsSpan().LastIndexOf("PK\x01\x02"u8) + 24, 4).Clear();
        Assert.False(ZipMaster.ExtractZipContent(falseZip, Folder, limit: 99_999));
    }

    /// <summary>
    /// Tests that a damaged cloud copy changes none of the saves, whether it should replace them or be merged with them.
    /// </summary>
    [Theory]
    [InlineData("empty")]
    [InlineData("noise")]
    [InlineData("half")]
    [InlineData("one wrong byte")]
    [InlineData("somebody's pictures")]
    [InlineData("another key")]
    [InlineData("no record")]
    [InlineData("no worlds")]
    [InlineData("only ids that lead elsewhere")]
    [InlineData("another world inside")]
    [InlineData("a world is missing")]
    [InlineData("null in the record")]
    [InlineData("null in the world")]
    [InlineData("a word for a number")]
    [InlineData("a list without end")]
    public void A_damaged_cloud_copy_changes_nothing(string damage)
    {
        var zip = PlayOnAnotherDevice(() => Save("a", 9, money: 2));
        Save("a", 1, money: 1);
        var savesBefore = ReadSaves();
        List<byte> copy = [.. CreateDamagedCopy()];
        Assert.False(DownloadedCopy.Restore(copy));
        Assert.Equal(savesBefore, ReadSaves());

        // Copies with a valid record can still be merged.
        if (damage is "no worlds" or "only ids that lead elsewhere" or "another world inside" or "null in the world") return;

        CloudMerger.CacheLocalSaveGameIncrements();
        if (DownloadedCopy.Unpack(copy))
            Assert.Throws<InvalidDataException>(() => CloudMerger.MergeData(AppDelegate.cachedSaveGameIncrements));
        Assert.Equal(savesBefore, ReadSaves());

        byte[] CreateDamagedCopy()
        {
            switch (damage)
            {
                case "empty": return [];
                case "noise": return [.. Enumerable.Range(0, 5000).Select(i => (byte)(i * 37))];
                case "half": return zip[..(zip.Length / 2)];
                case "one wrong byte":
                    zip[zip.Length / 2] ^= 4;
                    return zip;
                case "somebody's pictures": return CreateZip(("beach.jpg", [1, 2, 3]), ("holidays/hill.jpg", [4]));
                case "another key": return CreateZip(("data.dat", Encryption.Encrypt("""{"gameIDEntries":["a"]}""", "another")!));
                case "no record": return CreateZip(("data.dat", "This is something else."u8.ToArray()));
                case "a world is missing":
                    return CreateZip(("data.dat", CreateRecord("a", "b")), ("data_a.dat", CreateWorld("a")));
                case "no worlds": return CreateZip(("data.dat", CreateRecord()));
                case "null in the record":
                    var recordWithNull = Encrypt("""{"gameIDEntries":["a"],"stringEntries":[null]}""");
                    return CreateZip(("data.dat", recordWithNull), ("data_a.dat", CreateWorld("a")));
                case "null in the world":
                    var worldWithNull = CreateWorld("a", ""","cities":[null]""");
                    return CreateZip(("data.dat", CreateRecord("a")), ("data_a.dat", worldWithNull));
                case "a word for a number":
                    var setting = $$"""{"key":"{{QVConstants.QVScreenResolution}}","value":"True"}""";
                    var recordWithWord = Encrypt($$"""{"gameIDEntries":["a"],"stringEntries":[{{setting}}]}""");
                    return CreateZip(("data.dat", recordWithWord), ("data_a.dat", CreateWorld("a")));
                case "a list without end":
                    var endlessRecord = CreateRecord([.. Enumerable.Repeat("a", 10_001)]);
                    return CreateZip(("data.dat", endlessRecord), ("data_a.dat", CreateWorld("a")));
                case "another world inside": return CreateZip(("data.dat", CreateRecord("b")), ("data_b.dat", CreateWorld("a")));
                default:
                    return CreateZip(("data.dat", CreateRecord("", "backup", "../a", "a_backup_1", "deviceID.txt")),
                        ("data_backup.dat", CreateWorld("backup")),
                        ("data_a_backup_1.dat", CreateWorld("a_backup_1")),
                        ("data_deviceID.txt.dat", CreateWorld("deviceID.txt")));
            }
        }

        static byte[] CreateRecord(params string[] ids) =>
            Encrypt($$"""{"planetName":"Mars","gameIDEntries":[{{string.Join(',', ids.Select(id => $"\"{id}\""))}}]}""");

        static byte[] CreateWorld(string id, string more = "") =>
            Encrypt($$"""{"planetName":"Mars","game":{"planetName":"Mars","gameID":"{{id}}"{{more}} } }""");

        static byte[] Encrypt(string json) => Encryption.Encrypt(json, Key)!;
    }

    [Fact]
    public void Restoring_a_cloud_copy_deletes_no_worlds()
    {
        var zip = PlayOnAnotherDevice(() =>
        {
            Save("a", 1, money: 2);
            Save("damaged", 1, money: 2);
            Save("from a backup", 1, money: 2);
            QVArchiver.Save("there", "setting");
            QVArchiver.LoadAll().gameIDEntries.AddRange(["a", "backup", "../own"]);
            Archiver.SyncSaveFile(QVArchiver.ArchivePath() + "PromptRecord.txt", "there");
            Restart();
            File.Copy(QVArchiver.DataPath("from a backup"), QVArchiver.ArchivePath() + "data_from a backup_backup.dat",
                overwrite: true);
            foreach (var id in (string[])["damaged", "from a backup"])
                File.WriteAllText(QVArchiver.DataPath(id), "This is something else.");
        });

        foreach (var id in (string[])["a", "own", "damaged", "deleted"])
            Save(id, 5, money: 1);
        QVArchiver.DeleteGame("deleted");
        var device = Archiver.DeviceID();
        var savesBefore = ReadSaves().ToDictionary(file => Path.GetFileName(file.Key), file => file.Value);

        Assert.True(DownloadedCopy.Restore([.. zip]));

        var backupFolder = Directory.GetDirectories(Device.DataFolder, "SavedData *").Single();
        Assert.Equal(savesBefore,
            Directory.GetFiles(backupFolder)
            .ToDictionary(file => Path.GetFileName(file), file => Convert.ToBase64String(File.ReadAllBytes(file))));
        Assert.Equal([("own", 1), ("a", 2), ("damaged", 1), ("from a backup", 2)],
            QVArchiver.AllGames().Select(world => (world.gameID, world.game.money)));

        Restart();
        Assert.Equal(["own", "a", "damaged", "from a backup"], QVArchiver.LoadAll().gameIDEntries);
        Assert.Equal(("there", "there"),
            (QVArchiver.Load("setting"), Archiver.SyncLoadFile(QVArchiver.ArchivePath() + "PromptRecord.txt")));
        Assert.Equal(device, Archiver.DeviceID());
    }
}
