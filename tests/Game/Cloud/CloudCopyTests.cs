using System.IO.Compression;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class CloudCopyTests : CloudTest
{
    const string Stored = "Upload successful\n\nYour copy is in ";

    static string Folder => Path.Combine(Device.DocumentsFolder, "Verdanova");

    static string Text => Notice.Open[^1].Text;

    [Theory]
    [InlineData(Way.Fine, "success", Stored)]
    [InlineData(Way.Late, "success", Stored)]
    [InlineData(Way.Refused, "failure", "Upload failed (full)")]
    [InlineData(Way.Silent, "failure", null)]
    public void An_upload_has_succeeded_when_it_is_said_so(Way way, string expected, string? message)
    {
        var world = Save("a", 1, money: 1);
        world.money = 2;
        Go(way);
        var end = "";
        Cloud.StartCoroutine(Cloud.UploadSaveGames(() => end = "success", () => end = "failure"));
        var second = "";
        Cloud.StartCoroutine(Cloud.UploadSaveGames(null, () => second = "failure"));
        Assert.Equal(("", "failure"), (end, second));
        if (way == Way.Silent)
            WaitInVain();
        Until(() => !Cloud.uploading);

        Assert.Equal(expected, end);
        var isStored = expected == "success";
        Assert.Equal(isStored ? message + Folder : message, Notice.Open.SingleOrDefault()?.Text);
        Assert.Equal(isStored || way == Way.Silent, File.Exists(Path.Combine(Folder, "Saves.txt")));
        Assert.Equal((isStored, isStored), (CloudSave.result.Length > 0, Cloud.lastUploadDate == Clock.UtcNow));
        Restart();
        Assert.Equal((isStored, isStored), (Cloud.lastUploadDate == Clock.UtcNow, Cloud.lastResyncDate == Clock.UtcNow));
        if (isStored)
            Assert.Equal(2, Downloaded().Single(saved => saved.gameID == "a").game.money);
    }

    [Fact]
    public void Without_room_to_pack_the_saves_the_player_hears_that_nothing_went_up()
    {
        Save("a", 1);
        File.WriteAllText(Device.CacheFolder, "no folder");
        Cloud.StartCoroutine(Cloud.UploadSaveGames());
        Until(() => !Cloud.uploading);
        Assert.Equal("Upload failed", Text);
    }

    /// <summary>
    /// Tests that an upload fails if the latest changes couldn't be saved. A player with a full disk may rely on the copy.
    /// </summary>
    [Fact]
    public void What_the_disk_has_not_taken_is_not_said_to_be_in_the_cloud()
    {
        var world = Save("a", 1, money: 1);
        QVArchiver.FinishWriting();
        Disk.BeforeStep = (_, _) => throw new IOException("No space left on device");
        world.money = 2;
        Cloud.StartCoroutine(Cloud.UploadSaveGames());
        Until(() => !Cloud.uploading);
        Assert.Contains("Upload failed", Notice.Open.Select(notice => notice.Text));
    }

    [Fact]
    public void A_verdict_that_comes_too_late_is_only_told()
    {
        Save("a", 1);
        Go(Way.Silent);
        Cloud.StartCoroutine(Cloud.UploadSaveGames());
        WaitInVain();
        Until(() => !Cloud.uploading);
        PluginZephra.onFunctionCallBack("UploadGameData:upload data success");
        Assert.Equal((Stored + Folder, DateTime.MinValue), (Text, Cloud.lastUploadDate));
    }

    [Theory]
    [InlineData("Upload Local Data", Way.Fine, 1)]
    [InlineData("Cancel", Way.Fine, 1)]
    [InlineData("Download Cloud Data", Way.Fine, 2)]
    [InlineData("Download Cloud Data", Way.Half, 1, "An error occurred when restoring your data.")]
    [InlineData("Download Cloud Data", Way.Noise, 1,
    "An error occurred when trying to download cloud data. Autosync has been turned off.")]
    [InlineData("Download Cloud Data", Way.Refused, 1,
    "An error occurred when trying to download cloud data. Autosync has been turned off.")]
    [InlineData("Download Cloud Data", Way.Silent, 1,
    "An error occurred when trying to download cloud data. Autosync has been turned off.")]
    public void The_larger_copy_in_the_cloud_is_not_replaced_unasked(string choice, Way way, double money, string? message = null)
    {
        Put(Elsewhere(() => Save("a", 1, money: 2)));
        Save("a", 1, money: 1);
        Cloud.autoSyncEnabled = PluginZephra.HasStored = true;
        CloudSave.result = new byte[1 << 20];
        var actions = "";
        Cloud.StartCoroutine(Cloud.UploadSaveGames(() => actions += "success", () => actions += "failure"));
        Until(() => Notice.Open.Count == 1);
        Go(way);
        var question = Notice.Open[0];
        question.Choose(((Answer[])[question.Yes, question.No!, question.Cancel!]).Single(answer => answer.Title == choice));
        if (way == Way.Silent)
            WaitInVain();
        Until(() => !Cloud.uploading);
        Loop.Step();

        var isDownloadLost = message?.EndsWith("off.") == true;
        Assert.Equal(choice[0] == 'U' ? "success" : isDownloadLost ? "failure" : "", actions);
        Assert.Equal(!isDownloadLost, Cloud.autoSyncEnabled);
        Assert.Equal(choice[0] == 'U' ? Stored + Folder : message, Notice.Open.SingleOrDefault()?.Text);
        Assert.Equal(money, AppDelegate.currentGame.money);
        Assert.Equal(money, QVArchiver.AllGames().Single().game.money);
        Assert.Equal(money == 2 ? "GameViewController" : "", Scenes.Active);
    }

    [Fact]
    public void Uploading_twice_in_a_row_asks_nothing()
    {
        Save("a", 1);
        for (var i = 0; i < 2; i++)
        {
            Cloud.StartCoroutine(Cloud.UploadSaveGames());
            Until(() => !Cloud.uploading || Notice.Open.Any(static notice => notice.Name == "CloudPopup"));
        }
        Assert.All(Notice.Open, static notice => Assert.Equal(Stored + Folder, notice.Text));
    }

    [Fact]
    public void A_cloud_copy_that_nobody_knows_is_not_compared()
    {
        Save("a", 1);
        PluginZephra.HasStored = true;
        Cloud.StartCoroutine(Cloud.UploadSaveGames());
        Until(() => !Cloud.uploading);
        Assert.Equal(Stored + Folder, Text);
    }

    [Fact]
    public void What_goes_up_comes_back_whatever_else_is_in_the_folder()
    {
        var folder = QVArchiver.ArchivePath();
        foreach (var id in (string[])["lost", "deleted", "a"])
            Save(id, 1);
        QVArchiver.DeleteGame("deleted");
        QVArchiver.FinishWriting();
        foreach (var file in Directory.GetFiles(folder, "data_lost*"))
            File.Delete(file);
        foreach (var name in (string[])["data..old.dat", "my notes.txt", "PromptRecord.txt"])
            File.WriteAllText(folder + name, "true");
        Cloud.StartCoroutine(Cloud.UploadSaveGames());
        Until(() => !Cloud.uploading);
        using (var zip = new ZipArchive(new MemoryStream(CloudSave.result)))
        {
            Assert.Equal(["PromptRecord.txt", "data.dat", "data_a.dat", "data_lost.dat"],
                zip.Entries.Select(entry => entry.Name).Where(name => !name.Contains("backup")).Order(StringComparer.Ordinal));
        }
        Assert.True(DownloadedCopy.Restore([.. CloudSave.result]));
    }

    [Theory]
    [InlineData(Way.Fine)]
    [InlineData(Way.Late)]
    [InlineData(Way.Silent)]
    [InlineData(Way.Refused)]
    [InlineData(Way.Half)]
    [InlineData(Way.Noise)]
    public void The_world_in_play_goes_on_where_it_was_played_last(Way way)
    {
        Put(Elsewhere(() =>
        {
            Save("a", 100, money: 2);
            Save("b", 1, money: 2);
        }));
        Save("b", 100, money: 1);
        var world = Save("a", 1, money: 1);
        Go(way);
        Resync(way == Way.Silent);
        var isMerged = way is Way.Fine or Way.Late;
        Assert.Equal(isMerged ? 2 : 1, AppDelegate.currentGame.money);
        Assert.Equal(!isMerged, AppDelegate.currentGame == world);
        world.saveGame(false); // must not overwrite the merged copy
        Assert.Equal([("b", 1), ("a", isMerged ? 2 : 1)],
            QVArchiver.AllGames().Select(saved => (saved.gameID, saved.game.money)));
        Assert.Equal((isMerged ? nameof(GameViewController) : "", 0), (Scenes.Active, Notice.Open.Count));
    }

    [Fact]
    public void When_the_world_in_play_was_deleted_elsewhere_another_one_opens()
    {
        Put(Elsewhere(() =>
        {
            Save("a", 100);
            QVArchiver.DeleteGame("a");
        }));
        Save("b", 1);
        Save("a", 1);
        Resync();
        Assert.Equal(("b", "GameViewController"), (AppDelegate.currentGame.gameID, Scenes.Active));
        Assert.Equal("b", QVArchiver.AllGames().Single().gameID);
    }

    [Theory]
    [InlineData(Way.Fine, "Yes", true, 2)]
    [InlineData(Way.Fine, "No", true, 1)]
    [InlineData(Way.Fine, null, false, 1)]
    [InlineData(Way.Half, "Yes", false, 1)]
    [InlineData(Way.Silent, null, false, 1)]
    [InlineData(Way.Refused, null, false, 1)]
    [InlineData(Way.Fine, null, false, 1, true)]
    public void The_offer_to_restore_stands_until_it_is_settled(Way way, string? answer, bool isSettled, double money,
    bool isCloudEmpty = false)
    {
        if (!isCloudEmpty)
            Put(Elsewhere(() => Save("a", 1, money: 2)));
        Save("a", 1, money: 1);
        PluginZephra.CorvaneLogin();
        Go(way);
        Cloud.StartCoroutine(Cloud.RestoreArchive());
        if (way == Way.Silent)
            WaitInVain();
        Until(() => Notice.Open.Count == 1 || !Cloud.loginInProcess);
        if (Notice.Open is [{ Title: "Cloud Data Found" } question])
        {
            if (answer == null)
                question.Close();
            else
                question.Choose(answer == "Yes" ? question.Yes : question.No!);
        }
        Until(() => !Cloud.loginInProcess);
        Assert.Equal(isSettled ? 1 : 0, Device.Settings.GetInt("HasPlayed"));
        Assert.Equal(money, QVArchiver.AllGames().Single().game.money);
        Assert.Equal(way == Way.Half ? "An error occurred when restoring your data."
            : isCloudEmpty ? "You have no saved games in the cloud yet."
            : way != Way.Fine ? "A network error occurred"
            : null, Notice.Open.SingleOrDefault()?.Text.Split(" when downloading")[0]);
    }

    [Fact]
    public void A_new_device_cannot_wipe_out_what_others_have_sent()
    {
        for (byte day = 0; day < 12; day++, Clock.Advance(TimeSpan.FromDays(1)))
        {
            foreach (var time in (byte[])[0, 100])
                Put([(byte)(day + time)]);
        }
        var kept = Directory.GetFiles(Folder).Order().Select(file => Convert.FromBase64String(File.ReadAllText(file)).Single());
        Assert.Equal([101, 102, 103, 104, 105, 106, 107, 108, 109, 110, 111], kept);
    }

    [Fact]
    public void What_is_far_too_large_for_a_copy_is_not_even_read()
    {
        Directory.CreateDirectory(Folder);
        using (var file = File.Create(Path.Combine(Folder, "Saves.txt")))
            file.SetLength(CloudFolder.LargestFile + 1);
        var before = GC.GetTotalAllocatedBytes();
        Cloud.StartCoroutine(Cloud.RestoreArchive());
        Until(() => !Cloud.loginInProcess);
        Assert.InRange(GC.GetTotalAllocatedBytes() - before, 0, CloudFolder.LargestFile / 2);
        Assert.Contains("Error code: 104", Text);
    }

    [Fact]
    public void Backups_go_along_as_long_as_there_is_room()
    {
        string[][] worlds = [.. "ab".Select(static world => Enumerable.Range(0, 3)
            .Select(age => Path.Combine(Device.DataFolder, $"{world}{age}")).ToArray())];
        Directory.CreateDirectory(Device.DataFolder);
        foreach (var file in worlds.SelectMany(static files => files))
            File.WriteAllBytes(file, new byte[10]);
        File.Delete(worlds[1][0]); // the next backup is now the newest file of this world
        foreach (var (room, sent) in new[] { (50, "a0 b1 a1 b2 a2"), (39, "a0 b1 a1"), (5, "a0 b1") })
            Assert.Equal(sent, string.Join(' ', CloudSaveManager.WithBackups(worlds, room).Select(Path.GetFileName)));
    }

    [Fact]
    public void A_cloud_folder_out_of_reach_is_not_an_empty_one()
    {
        Device.Settings.Set("CloudFolder", Path.Combine(Device.DataFolder, "unplugged"));
        PluginZephra.CorvaneLogin();
        Cloud.StartCoroutine(Cloud.RestoreArchive());
        Until(() => !Cloud.loginInProcess);
        Assert.Equal(0, Device.Settings.GetInt("HasPlayed"));
    }

    [Fact]
    public void The_game_logs_in_when_it_starts()
    {
        Scenes.Load(nameof(AppDelegate));
        Until(() => PluginZephra.IsLoggedIn);
    }

    /// <summary>
    /// Tests that a player can choose how to restore the cloud copy if the world on this device has been played longer, or if
    /// they have answered the offer before. The world in the cloud has more money.
    /// </summary>
    [Theory]
    [InlineData("Combine Data", 1)]
    [InlineData("Use Cloud Data", 2)]
    [InlineData("Cancel", 1)]
    [InlineData("Cancel", 1, true)]
    public void Who_wants_the_cloud_copy_once_more_is_asked_how(string answer, double money, bool isCloudAhead = false)
    {
        Put(Elsewhere(() => Save("a", isCloudAhead ? 100 : 1, money: 2)));
        Save("a", isCloudAhead ? 1 : 100, money: 1);
        PluginZephra.CorvaneLogin();
        // The player has answered the offer before. Otherwise, there would be no choice, because the cloud copy is ahead.
        if (isCloudAhead)
            Device.Settings.Set("HasPlayed", 1);
        for (var click = 0; click < 2; click++)
            Cloud.StartCoroutine(Cloud.RestoreArchive());
        Until(() => Notice.Open.Count == 1);
        var question = Notice.Open[0];
        question.Choose(new[] { question.Yes, question.No!, question.Cancel! }.Single(way => way.Title == answer));
        Until(() => !Cloud.loginInProcess);
        Assert.Equal(money, QVArchiver.AllGames().Single().game.money);
        Clock.Advance(TimeSpan.FromSeconds(31));
        Step(1);
        Assert.Empty(Notice.Open); // the second click hasn't started a download that could time out
    }

    [Theory]
    [InlineData("Combine Data", false)]
    [InlineData("Use Cloud Data", false)]
    [InlineData("Combine Data", true)]
    [InlineData("Use Cloud Data", true)]
    public void Who_gets_nothing_out_of_the_cloud_copy_hears_it(string answer, bool isDiskFull)
    {
        Put(isDiskFull ? Elsewhere(() => Save("a", 9, money: 2)) : Zip(("data.dat", "This is something else."u8.ToArray())));
        Save("a", 1, money: 1);
        Device.Settings.Set("HasPlayed", 1);
        Cloud.StartCoroutine(Cloud.RestoreArchive());
        Until(() => Notice.Open.Any(static notice => notice.No != null));
        QVArchiver.FinishWriting();
        if (isDiskFull)
            Disk.BeforeStep = static (_, _) => throw new IOException("No space left on device");
        var question = Notice.Open.First(static notice => notice.No != null);
        question.Choose(answer == "Combine Data" ? question.Yes : question.No!);
        Until(() => !Cloud.loginInProcess);
        Assert.Contains(Notice.Open, static notice => notice.Text.StartsWith("An error occurred when restoring your data."));
        Assert.Equal(("", 1), (Scenes.Active, QVArchiver.AllGames().Single().game.money));
    }

    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 1)]
    public void A_player_who_comes_back_finds_what_was_played_elsewhere(bool isSignedIn, double money)
    {
        Put(Elsewhere(() => Save("a", 100, money: 2)));
        Save("a", 1, money: 1);
        Assert.True(AppDelegate.Instance.Exists());
        AppDelegate.startFinished = true;
        Cloud.firebaseUserSignedIn = isSignedIn;
        Cloud.autoSyncEnabled = true;
        Loop.Focus(true);
        Until(() => !Cloud.gameSyncRunning);
        Assert.Equal(money, AppDelegate.currentGame.money);
    }

    [Fact]
    public void While_the_saves_are_away_the_world_in_play_goes_on_and_none_is_given_up()
    {
        var zip = Elsewhere(() => Save("a", 1, money: 1));
        Save("b", 1, money: 2);
        var world = Save("a", 10, money: 2);
        QVArchiver.FinishWriting();
        Put(zip);
        var folder = QVArchiver.ArchivePath().TrimEnd('/');
        var away = QVArchiver.RootPath() + "/away";
        Directory.Move(folder, away);
        File.WriteAllText(folder, "Nobody can make another one here.");
        world.money = 3;
        Resync();
        Assert.Same(world, AppDelegate.currentGame);
        Assert.DoesNotContain(Notice.Open, notice => notice.Text.Contains("121") || notice.Text.Contains("126"));

        QVArchiver.FinishWriting();
        File.Delete(folder);
        Directory.Move(away, folder);
        world.saveGame(false);
        Restart();
        Assert.Equal([("b", 2), ("a", 3)], QVArchiver.AllGames().Select(saved => (saved.gameID, saved.game.money)));
    }

    [Fact]
    public void An_answer_fills_the_request_that_waits_and_no_other()
    {
        var first = new ReferenceValue<bool>();
        var last = new ReferenceValue<bool>();
        List<byte> copy = [];
        Cloud.DownloadSavedGames([], first, false);
        Cloud.DownloadSavedGames(copy, last, false);
        foreach (var answer in (string[])["AQI=", "AwQF"])
            PluginZephra.onFunctionCallBack($"DownloadGameData:{answer}");
        Assert.Equal((false, true), (first.completed, last.success));
        Assert.Equal([1, 2], copy);
    }

    [Fact]
    public void When_it_is_switched_off_nothing_is_asked()
    {
        Save("a", 1);
        VNRemoteResources.Instance.CloudSave!["cloud_save_enabled"] = false;
        var failures = 0;
        PluginZephra.statusRef = null;
        Cloud.StartCoroutine(Cloud.UploadSaveGames(null, () => failures++));
        Cloud.StartCoroutine(Cloud.ResyncSaveDataWithCloud());
        Cloud.StartCoroutine(Cloud.RestoreArchive());
        Assert.Equal((1, false, false, false), (failures, Cloud.uploading, Cloud.gameSyncRunning, Cloud.loginInProcess));
        Assert.Null(PluginZephra.statusRef);
    }

    [Theory]
    [InlineData("0")]
    [InlineData("")]
    [InlineData("noon")]
    [InlineData("99999999999999999999")]
    [InlineData("-1")]
    public void A_date_that_is_none_is_never(string stored)
    {
        Device.Settings.Set(QVConstants.CloudSaveUploadTimeKey, stored);
        Assert.Equal(DateTime.MinValue, Cloud.lastUploadDate);
    }

    [Fact]
    public void The_size_is_kept_for_the_support()
    {
        Cloud.SaveUploadSize(1.5f);
        Assert.Equal("1.5000", Device.Settings.GetString(QVConstants.LastCloudUploadSizeKey));
        Cloud.SaveUploadSize(-1);
        Assert.Equal("Corrupted Local Data", Device.Settings.GetString(QVConstants.LastCloudUploadSizeKey));
    }

    void Resync(bool isSilent = false)
    {
        CloudMerger.CacheLocalSaveGameIncrements();
        Cloud.StartCoroutine(Cloud.ResyncSaveDataWithCloud());
        if (isSilent)
            WaitInVain();
        Until(() => !Cloud.gameSyncRunning);
        Loop.Step();
    }

    static List<QVSavedGame> Downloaded()
    {
        var copy = new List<byte>();
        var status = new ReferenceValue<bool>();
        Cloud.DownloadSavedGames(copy, status, false);
        Until(() => status.completed);
        Assert.True(DownloadedCopy.Unpack(copy));
        return [.. DownloadedCopy.Record()!.gameIDEntries.Select(id => DownloadedCopy.Find(id)!.Value.World)];
    }
}
