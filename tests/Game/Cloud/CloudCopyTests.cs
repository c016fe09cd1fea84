using System.IO.Compression;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class CloudCopyTests : CloudTest
{
    const string UploadMessage = "Upload successful\n\nYour copy is in ";

    static string Folder => Path.Combine(Device.DocumentsFolder, "Verdanova");

    static string LatestMessage => Notice.Open[^1].Text;

    [Theory]
    [InlineData(PluginBehavior.Fine, "success", UploadMessage)]
    [InlineData(PluginBehavior.Late, "success", UploadMessage)]
    [InlineData(PluginBehavior.Refused, "failure", "Upload failed (full)")]
    [InlineData(PluginBehavior.Silent, "failure", null)]
    public void An_upload_succeeds_when_the_plugin_confirms_it(PluginBehavior behavior, string expected, string? message)
    {
        var world = Save("a", 1, money: 1);
        world.money = 2;
        SetPluginBehavior(behavior);
        var result = "";
        Cloud.StartCoroutine(Cloud.UploadSaveGames(() => result = "success", () => result = "failure"));
        var secondResult = "";
        Cloud.StartCoroutine(Cloud.UploadSaveGames(null, () => secondResult = "failure"));
        Assert.Equal(("", "failure"), (result, secondResult));

        if (behavior == PluginBehavior.Silent)
            WaitForTimeout();
        if (behavior == PluginBehavior.Refused)
            ConfirmUpload(); // it isn't known what the copy contains
        Until(() => !Cloud.uploading);

        Assert.Equal(expected, result);

        var isStored = expected == "success";
        Assert.Equal(isStored ? message + Folder : message, Notice.Open.SingleOrDefault()?.Text);
        Assert.Equal(isStored, File.Exists(Path.Combine(Folder, "Saves.txt")));
        Assert.Equal((isStored, isStored), (CloudSave.result.Length > 0, Cloud.lastUploadDate == Clock.UtcNow));

        Restart();
        Assert.Equal((isStored, isStored), (Cloud.lastUploadDate == Clock.UtcNow, Cloud.lastResyncDate == Clock.UtcNow));
        if (isStored)
            Assert.Equal(2, DownloadWorlds().Single(saved => saved.gameID == "a").game.money);
    }

    [Fact]
    public void An_upload_fails_if_the_archive_cannot_be_created()
    {
        Save("a", 1);
        File.WriteAllText(Device.CacheFolder, "no folder");
        Cloud.StartCoroutine(Cloud.UploadSaveGames());
        Until(() => !Cloud.uploading);
        Assert.Equal("Upload failed", LatestMessage);
    }

    /// <summary>
    /// Tests that an upload fails if the latest changes couldn't be saved. A player with a full disk may rely on the copy.
    /// </summary>
    [Fact]
    public void An_upload_fails_if_the_latest_changes_cannot_be_saved()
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
    public void A_confirmation_after_the_timeout_is_shown_but_not_recorded()
    {
        Save("a", 1);
        SetPluginBehavior(PluginBehavior.Silent);
        Cloud.StartCoroutine(Cloud.UploadSaveGames());
        WaitForTimeout();
        Until(() => !Cloud.uploading);
        PluginZephra.onFunctionCallBack("UploadGameData:upload data success");
        Assert.Equal((UploadMessage + Folder, DateTime.MinValue), (LatestMessage, Cloud.lastUploadDate));
    }

    [Theory]
    [InlineData("Upload Local Data", PluginBehavior.Fine, 1)]
    [InlineData("Cancel", PluginBehavior.Fine, 1)]
    [InlineData("Download Cloud Data", PluginBehavior.Fine, 2)]
    [InlineData("Download Cloud Data", PluginBehavior.Half, 1, "An error occurred when restoring your data.")]
    [InlineData("Download Cloud Data", PluginBehavior.Noise, 1,
        "An error occurred when trying to download cloud data. Autosync has been turned off.")]
    [InlineData("Download Cloud Data", PluginBehavior.Refused, 1,
        "An error occurred when trying to download cloud data. Autosync has been turned off.")]
    [InlineData("Download Cloud Data", PluginBehavior.Silent, 1,
        "An error occurred when trying to download cloud data. Autosync has been turned off.")]
    public void Replacing_a_larger_cloud_copy_must_be_confirmed(string choice, PluginBehavior behavior, double money,
        string? message = null)
    {
        Upload(PlayOnAnotherDevice(() => Save("a", 1, money: 2)));
        Save("a", 1, money: 1);
        Cloud.autoSyncEnabled = PluginZephra.HasStored = true;
        CloudSave.result = new byte[1 << 20];

        var actions = "";
        Cloud.StartCoroutine(Cloud.UploadSaveGames(() => actions += "success", () => actions += "failure"));
        Until(() => Notice.Open.Count == 1);

        SetPluginBehavior(behavior);
        var question = Notice.Open[0];
        question.Choose(((Answer[])[question.Yes, question.No!, question.Cancel!]).Single(answer => answer.Title == choice));
        if (behavior == PluginBehavior.Silent)
            WaitForTimeout();
        Until(() => !Cloud.uploading);
        Loop.Step();

        var isDownloadLost = message?.EndsWith("off.") == true;
        Assert.Equal(choice[0] == 'U' ? "success" : isDownloadLost ? "failure" : "", actions);
        Assert.Equal(!isDownloadLost, Cloud.autoSyncEnabled);
        Assert.Equal(choice[0] == 'U' ? UploadMessage + Folder : message, Notice.Open.SingleOrDefault()?.Text);
        Assert.Equal(money, AppDelegate.currentGame.money);
        Assert.Equal(money, QVArchiver.AllGames().Single().game.money);
        Assert.Equal(money == 2 ? "GameViewController" : "", Scenes.Active);
    }

    /// <summary>
    /// Tests that the player is asked before they lose progress from one of two devices: before an upload replaces the copy of
    /// the other device, and before that copy replaces the saves on this device.
    /// </summary>
    [Theory]
    [InlineData("nothing", false)]
    [InlineData("a deleted world", false)]
    [InlineData("a card", false)]
    [InlineData("points", false)]
    [InlineData("playing time", true)]
    [InlineData("cards for the next level", true)]
    [InlineData("a victory", true)]
    [InlineData("a purchase", true)]
    [InlineData("an achievement", true)]
    public void Progress_from_one_device_is_not_replaced_without_asking(string progress, bool isAsked)
    {
        var copyWithProgress = PlayOnAnotherDevice(() => Play(progress));
        var copyWithoutProgress = PlayOnAnotherDevice(() => Play("nothing"));

        Upload(copyWithProgress);
        Play("nothing");
        QVArchiver.DeleteGame("deleted");
        Cloud.StartCoroutine(Cloud.UploadSaveGames());
        Until(() => Notice.Open.Count == 1);
        Assert.Equal(isAsked ? "Cloud Data Found" : "Please Note", Notice.Open[0].Title);
        Notice.Open[0].Close();
        Until(() => !Cloud.uploading);

        Upload(copyWithoutProgress);
        Play(progress);
        Cloud.StartCoroutine(Cloud.RestoreArchive());
        Until(() => Notice.Open.Count == 1);
        Assert.Equal(isAsked ? "Choose An Option" : "Cloud Data Found", Notice.Open[0].Title);

        static void Play(string progress)
        {
            AppDelegate.SaveDefaultValues();
            Achievement.ReloadOrCreate();
            var governors = QVArchiver.LoadAll().governorRoster;
            governors.Give(QVGovernorType.Rare1, 1);
            var world = Save("a", progress == "playing time" ? 2 : 1);
            if (progress == "points")
                world.changeOrvexPoints(5);
            else if (progress == "a card")
                governors.Give(QVGovernorType.Rare1, 1);
            else if (progress == "cards for the next level")
                governors.Give(QVGovernorType.Rare1, 5);
            else if (progress == "a victory")
                QVArchiver.Save(new QVVictory(world));
            else if (progress == "a purchase")
                QVArchiver.Save(["Planets.Venus"], QVConstants.QVPurchaseHistoryUDKey);
            else if (progress == "an achievement")
                Achievement.Unlock(Achievement.Rhodium);
            else if (progress == "a deleted world")
                Save("deleted", 1);
            world.SaveChange();
        }
    }

    [Theory]
    [InlineData("Combine Data", 2, 2)]
    [InlineData("Upload Local Data", 1, 1)]
    [InlineData("Cancel", 1, 2)]
    public void The_player_can_combine_saves_instead_of_replacing_the_copy_of_another_device(string answer, double localMoney,
        double cloudMoney)
    {
        Upload(PlayOnAnotherDevice(() => Save("a", 9, money: 2)));
        Save("a", 1, money: 1);
        Cloud.StartCoroutine(Cloud.UploadSaveGames());
        Until(() => Notice.Open.Count == 1);

        var question = Notice.Open[0];
        question.Choose(new[] { question.Yes, question.No!, question.Cancel! }.Single(option => option.Title == answer));
        Until(() => !Cloud.uploading);
        Assert.Equal(localMoney, QVArchiver.AllGames().Single().game.money);
        Assert.Equal(cloudMoney, DownloadWorlds().Single().game.money);
    }

    /// <summary>Tests that a copy isn't replaced without asking only because it couldn't be read for a moment.</summary>
    [Fact]
    public void An_unreadable_copy_is_not_replaced_without_asking()
    {
        Upload(PlayOnAnotherDevice(() => Save("a", 9, money: 2)));
        Save("a", 1, money: 1);
        SetPluginBehavior(PluginBehavior.Noise);
        Cloud.StartCoroutine(Cloud.UploadSaveGames());
        Until(() => Notice.Open.Count == 1);
        PluginZephra.Plugin.Transmit = static payload => payload;
        Assert.Equal("Cloud Data Found", Notice.Open[0].Title);
        Assert.Equal(2, DownloadWorlds().Single().game.money);

        ConfirmUpload();
        Until(() => !Cloud.uploading);
        Assert.Equal(1, DownloadWorlds().Single().game.money);
    }

    /// <summary>
    /// Tests that an upload contains the progress from another device if the player starts it while that progress is still being
    /// merged.
    /// </summary>
    [Fact]
    public void An_upload_waits_until_the_saves_have_been_merged()
    {
        Upload(PlayOnAnotherDevice(() => Save("a", 9, money: 2)));
        Save("a", 1, money: 1);
        CloudMerger.CacheLocalSaveGameIncrements();
        Cloud.StartCoroutine(Cloud.ResyncSaveDataWithCloud());
        Cloud.StartCoroutine(Cloud.UploadSaveGames());
        Until(() => !Cloud.uploading);
        Assert.Equal((2, 2), (QVArchiver.AllGames().Single().game.money, DownloadWorlds().Single().game.money));
    }

    [Fact]
    public void Uploading_twice_in_a_row_needs_no_confirmation()
    {
        Save("a", 1);
        for (var i = 0; i < 2; i++)
        {
            Cloud.StartCoroutine(Cloud.UploadSaveGames());
            Until(() => !Cloud.uploading || Notice.Open.Any(static notice => notice.Name == "CloudPopup"));
        }
        Assert.All(Notice.Open, static notice => Assert.Equal(UploadMessage + Folder, notice.Text));
    }

    /// <summary>
    /// Tests that a player who has installed the game again can restore the copy of the old installation, play, and upload,
    /// without any warnings about another device.
    /// </summary>
    [Fact]
    public void A_player_with_a_single_device_does_not_have_to_choose_between_saves()
    {
        Upload(PlayOnAnotherDevice(() =>
        {
            AppDelegate.SaveDefaultValues();
            var world = Save("old", 1000);
            world.changeOrvexPoints(-20);
            QVArchiver.LoadAll().governorRoster.Give(QVGovernorType.Rare1, 50);
            QVArchiver.Save(new QVVictory(world));
            Achievement.MarkCollected(Achievement.Rhodium);
            world.SaveChange();
        }));
        AppDelegate.SaveDefaultValues();
        Achievement.ReloadOrCreate();
        Save("new", 10);

        Cloud.StartCoroutine(Cloud.RestoreArchive());
        Until(() => Notice.Open.Count == 1);
        Assert.Equal("Cloud Data Found", Notice.Open[0].Title);
        Notice.Open[0].Choose(Notice.Open[0].Yes);
        Until(() => !Cloud.loginInProcess);

        UploadWithoutQuestion();
        QVGame.Current.AdvanceMinutes(1);
        UploadWithoutQuestion();
        Device.Settings.Remove("LastUploadHash"); // the copy has to be compared again
        QVGame.Current.AdvanceHours(1);
        UploadWithoutQuestion();

        static void UploadWithoutQuestion()
        {
            Cloud.StartCoroutine(Cloud.UploadSaveGames());
            Until(() => Notice.Open.Count > 0);
            Assert.Equal(UploadMessage + Folder, LatestMessage);
            Notice.Open[^1].Close();
            Until(() => !Cloud.uploading);
        }
    }

    [Fact]
    public void A_cloud_copy_of_unknown_size_is_not_compared()
    {
        Save("a", 1);
        PluginZephra.HasStored = true;
        Cloud.StartCoroutine(Cloud.UploadSaveGames());
        Until(() => !Cloud.uploading);
        Assert.Equal(UploadMessage + Folder, LatestMessage);
    }

    [Fact]
    public void Only_valid_saves_are_uploaded_and_restored()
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
    [InlineData(PluginBehavior.Fine)]
    [InlineData(PluginBehavior.Late)]
    [InlineData(PluginBehavior.Silent)]
    [InlineData(PluginBehavior.Refused)]
    [InlineData(PluginBehavior.Half)]
    [InlineData(PluginBehavior.Noise)]
    public void The_current_world_continues_from_its_latest_copy(PluginBehavior behavior)
    {
        Upload(PlayOnAnotherDevice(() =>
        {
            Save("a", 100, money: 2);
            Save("b", 1, money: 2);
        }));
        Save("b", 100, money: 1);
        var world = Save("a", 1, money: 1);

        SetPluginBehavior(behavior);
        Resync(behavior == PluginBehavior.Silent);
        var isMerged = behavior is PluginBehavior.Fine or PluginBehavior.Late;
        Assert.Equal(isMerged ? 2 : 1, AppDelegate.currentGame.money);
        Assert.Equal(!isMerged, AppDelegate.currentGame == world);

        world.SaveChange(); // must not overwrite the merged copy
        Assert.Equal([("b", 1), ("a", isMerged ? 2 : 1)],
            QVArchiver.AllGames().Select(saved => (saved.gameID, saved.game.money)));
        Assert.Equal((isMerged ? nameof(GameViewController) : "", 0), (Scenes.Active, Notice.Open.Count));
    }

    [Fact]
    public void Another_world_opens_if_the_current_one_was_deleted_on_another_device()
    {
        Upload(PlayOnAnotherDevice(() =>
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
    [InlineData(PluginBehavior.Fine, "Yes", true, 2)]
    [InlineData(PluginBehavior.Fine, "No", true, 1)]
    [InlineData(PluginBehavior.Fine, null, false, 1)]
    [InlineData(PluginBehavior.Half, "Yes", false, 1)]
    [InlineData(PluginBehavior.Silent, null, false, 1)]
    [InlineData(PluginBehavior.Refused, null, false, 1)]
    [InlineData(PluginBehavior.Fine, null, false, 1, true)]
    public void The_offer_to_restore_the_cloud_copy_is_repeated_until_answered(PluginBehavior behavior, string? answer,
        bool isSettled, double money, bool isCloudEmpty = false)
    {
        if (!isCloudEmpty)
            Upload(PlayOnAnotherDevice(() => Save("a", 1, money: 2)));
        Save("a", 1, money: 1);
        PluginZephra.CorvaneLogin();
        SetPluginBehavior(behavior);

        Cloud.StartCoroutine(Cloud.RestoreArchive());
        if (behavior == PluginBehavior.Silent)
            WaitForTimeout();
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
        Assert.Equal(behavior == PluginBehavior.Half ? "An error occurred when restoring your data."
            : isCloudEmpty ? "You have no saved games in the cloud yet."
            : behavior != PluginBehavior.Fine ? "A network error occurred"
            : null, Notice.Open.SingleOrDefault()?.Text.Split(" when downloading")[0]);
    }

    [Fact]
    public void Earlier_cloud_copies_are_kept_for_each_day()
    {
        for (byte day = 0; day < 12; day++, Clock.Advance(TimeSpan.FromDays(1)))
        {
            foreach (var time in (byte[])[0, 100])
                Upload([(byte)(day + time)]);
        }
        var kept = Directory.GetFiles(Folder).Order().Select(file => Convert.FromBase64String(File.ReadAllText(file)).Single());
        Assert.Equal([101, 102, 103, 104, 105, 106, 107, 108, 109, 110, 111], kept);

        Clock.Advance(TimeSpan.FromDays(-365)); // the clock was ahead until now
        Upload([200]);
        var backupOfToday = Directory.GetFiles(Folder).Order().First();
        Assert.Equal([111], Convert.FromBase64String(File.ReadAllText(backupOfToday)));
    }

    [Fact]
    public void A_cloud_copy_that_is_too_large_is_not_read()
    {
        Directory.CreateDirectory(Folder);
        using (var file = File.Create(Path.Combine(Folder, "Saves.txt")))
            file.SetLength(CloudFolder.LargestFile + 1);
        var before = GC.GetTotalAllocatedBytes();
        Cloud.StartCoroutine(Cloud.RestoreArchive());
        Until(() => !Cloud.loginInProcess);
        Assert.InRange(GC.GetTotalAllocatedBytes() - before, 0, CloudFolder.LargestFile / 2);
        Assert.Contains("Error code: 104", LatestMessage);
    }

    [Fact]
    public void A_locked_cloud_copy_is_used_as_soon_as_it_is_released()
    {
        var path = Path.Combine(Folder, "Saves.txt");
        Upload([1, 2]);
        LockForAMoment();
        List<byte> copy = [];
        var status = new ReferenceValue<bool>();
        Cloud.DownloadSavedGames(copy, status, false);
        Until(() => status.completed);
        Assert.Equal([1, 2], copy);

        Clock.Advance(TimeSpan.FromDays(1)); // so that the copy becomes a backup
        LockForAMoment();
        Upload([3]);
        Assert.Equal([3], Convert.FromBase64String(File.ReadAllText(path)));

        void LockForAMoment()
        {
            var file = new FileStream(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
            Task.Delay(100).ContinueWith(_ => file.Dispose());
        }
    }

    [Fact]
    public void Backups_are_uploaded_if_there_is_room()
    {
        string[][] worlds = [.. "ab".Select(static world => Enumerable.Range(0, 3)
            .Select(age => Path.Combine(Device.DataFolder, $"{world}{age}")).ToArray())];
        Directory.CreateDirectory(Device.DataFolder);
        foreach (var file in worlds.SelectMany(static files => files))
            File.WriteAllBytes(file, new byte[10]);
        File.Delete(worlds[1][0]); // the next backup is now the newest file of this world
        foreach (var (room, sent) in new[] { (50, "a0 b1 a1 b2 a2"), (39, "a0 b1 a1"), (5, "a0 b1") })
            Assert.Equal(sent, string.Join(' ', CloudSaveManager.ChooseFilesToPack(worlds, room).Select(Path.GetFileName)));
    }

    [Fact]
    public void An_unreachable_cloud_folder_does_not_count_as_empty()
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
    public void The_player_chooses_how_to_restore_the_cloud_copy(string answer, double money, bool isCloudAhead = false)
    {
        Upload(PlayOnAnotherDevice(() => Save("a", isCloudAhead ? 100 : 1, money: 2)));
        Save("a", isCloudAhead ? 1 : 100, money: 1);
        PluginZephra.CorvaneLogin();
        // The player has answered the offer before. Otherwise, there would be no choice, because the cloud copy is ahead.
        if (isCloudAhead)
            Device.Settings.Set("HasPlayed", 1);

        for (var click = 0; click < 2; click++)
            Cloud.StartCoroutine(Cloud.RestoreArchive());
        Until(() => Notice.Open.Count == 1);
        var question = Notice.Open[0];
        question.Choose(new[] { question.Yes, question.No!, question.Cancel! }.Single(option => option.Title == answer));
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
    public void The_player_is_told_if_the_cloud_copy_cannot_be_restored(string answer, bool isDiskFull)
    {
        Upload(isDiskFull
            ? PlayOnAnotherDevice(() => Save("a", 9, money: 2))
            : CreateZip(("data.dat", "This is something else."u8.ToArray())));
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
    public void Returning_to_the_game_downloads_progress_from_other_devices(bool isSignedIn, double money)
    {
        Upload(PlayOnAnotherDevice(() => Save("a", 100, money: 2)));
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
    public void No_world_is_lost_if_the_save_folder_is_temporarily_missing()
    {
        var zip = PlayOnAnotherDevice(() => Save("a", 1, money: 1));
        Save("b", 1, money: 2);
        var world = Save("a", 10, money: 2);
        QVArchiver.FinishWriting();
        Upload(zip);

        var folder = QVArchiver.ArchivePath().TrimEnd('/');
        var movedFolder = QVArchiver.RootPath() + "/away";
        Directory.Move(folder, movedFolder);
        File.WriteAllText(folder, "Nobody can make another one here.");

        world.money = 3;
        Resync();
        Assert.Same(world, AppDelegate.currentGame);
        Assert.DoesNotContain(Notice.Open, notice => notice.Text.Contains("121") || notice.Text.Contains("126"));

        QVArchiver.FinishWriting();
        File.Delete(folder);
        Directory.Move(movedFolder, folder);
        world.SaveChange();
        Restart();
        Assert.Equal([("b", 2), ("a", 3)], QVArchiver.AllGames().Select(saved => (saved.gameID, saved.game.money)));
    }

    [Fact]
    public void An_answer_completes_only_the_waiting_request()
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
    public void Nothing_is_transferred_if_cloud_saving_is_disabled()
    {
        Save("a", 1);
        VNRemoteResources.Instance.CloudSave["cloud_save_enabled"] = false;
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
    public void An_invalid_upload_date_counts_as_never(string stored)
    {
        Device.Settings.Set(QVConstants.CloudSaveUploadTimeKey, stored);
        Assert.Equal(DateTime.MinValue, Cloud.lastUploadDate);
    }

    [Fact]
    public void The_size_of_the_upload_is_recorded()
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
            WaitForTimeout();
        Until(() => !Cloud.gameSyncRunning);
        Loop.Step();
    }

    static List<QVSavedGame> DownloadWorlds()
    {
        var copy = new List<byte>();
        var status = new ReferenceValue<bool>();
        Cloud.DownloadSavedGames(copy, status, false);
        Until(() => status.completed);
        Assert.True(DownloadedCopy.Unpack(copy));
        return [.. DownloadedCopy.ReadRecord()!.gameIDEntries.Select(id => DownloadedCopy.Find(id)!.Value.World)];
    }
}
