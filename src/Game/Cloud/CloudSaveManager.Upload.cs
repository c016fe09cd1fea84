using System.Collections;
using System.IO.Compression;

namespace Verdanova.Game;

public sealed partial class CloudSaveManager
{
    enum Choice { None, UploadLocal, DownloadCloud }

    /// <summary>The player has to confirm an upload that is smaller than this share of the cloud copy.</summary>
    const double MinShareOfCloudCopy = 0.9;

    /// <summary>
    /// Uploads the saves. One of the actions is called at the end, unless the player decides against the upload.
    /// </summary>
    public IEnumerator UploadSaveGames(Action? successAction = null, Action? failureAction = null)
    {
        var run = uploadCount++;
        if (EnabledInLeanplum())
            Ashgrove.Log($"Upload save games instance {run}");
        if (!EnabledInLeanplum() || AppDelegate.disableCloudSave || uploading)
        {
            failureAction?.Invoke();
            yield break;
        }

        var end = failureAction;
        uploading = true;
        try
        {
            var start = Stamp.Now;
            var date = Time.UtcNow;
            var packing = PackSaves();
            yield return packing;
            var zip = packing.Result;
            SaveUploadSize(zip == null ? -1 : zip.Length / 1024f / 1024);
            if (zip == null || start.Age > FirebaseTimeout)
            {
                UploadFail("");
                yield break;
            }

            if (IsClearlySmallerThanCloudCopy(zip))
            {
                var choice = Choice.None;
                yield return WaitUntilClosed(AskWhichToKeep(zip, chosen => choice = chosen));
                if (choice != Choice.UploadLocal)
                {
                    end = choice == Choice.DownloadCloud ? () => StartCoroutine(UseCloudCopy(failureAction)) : null;
                    yield break;
                }
            }

            var text = BackgroundTasks.Run(() => Convert.ToBase64String(zip));
            yield return text;
            uploadStatus = new();
            PluginZephra.UploadGameData(text.Result);
            yield return WaitForResponse(uploadStatus);
            if (!uploadStatus.success) yield break;

            CloudSave.result = zip;
            Ashgrove.Log($"Uploaded games successfully. Total file size: {Numbers.Format(zip.Length / 1024)} KB. " +
                $"Timestamp: {ToLocalTime(date)}. Upload instance: {Numbers.Format(run)}.");
            KeepUploadDate(date);
            KeepResyncDate(date);
            end = successAction;
        }
        finally
        {
            uploading = false;
            end?.Invoke();
        }
    }

    /// <summary>Restores the cloud copy instead of uploading saves that would have replaced it.</summary>
    IEnumerator UseCloudCopy(Action? failureAction)
    {
        Action? end = null;
        uploading = true;
        var restoring = new Notice(QVLocalization.stringForKey("Restoring Your Games"),
            QVLocalization.stringForKey("Games are being restored"))
        {
            IsBusy = true,
        }.Show();

        try
        {
            var copy = new List<byte>();
            var status = new ReferenceValue<bool>();
            yield return Download(copy, status, false);

            if (!status.success || status.noSaveFiles)
            {
                ShowError("Download failed");
                autoSyncEnabled = false;
                QVArchiver.Save(autoSyncEnabled, QVConstants.AutoSyncEnabledKey);
                end = failureAction;
            }
            else if (DownloadedCopy.Restore(copy))
            {
                end = OpenRestoredGames;
            }
            else
            {
                ShowError("An error occured when restoring your data.", StartNewGameIfSavesUnusable);
            }
        }
        finally
        {
            restoring.Close();
            uploading = false;
            end?.Invoke();
        }
    }

    static Task<byte[]?> PackSaves()
    {
        if (AppDelegate.currentGame is { planetName: not "" } world)
            world.saveGame(false);
        // Only files are packed, so all changes must be on the disk.
        if (!QVArchiver.RetryAndFinish()) return Task.FromResult<byte[]?>(null);

        string[][] files =
        [
            [.. QVArchiver.PathsWithBackups("")],
            .. DownloadedCopy.TextFiles.Select(static name => (string[])[QVArchiver.ArchivePath() + name]),
            .. QVArchiver.LoadAll().gameIDEntries.Select(DownloadedCopy.FilesOf).Select(CreateBlankIfMissing),
        ];
        return ZipMaster.CompressSaveGames(WithBackups(files, ZipMaster.MaxTotalSize), CompressionLevel.SmallestSize);
    }

    /// <summary>
    /// Returns the newest version of all files, and as many backups as there is space for. A copy that is too large couldn't be
    /// restored.
    /// </summary>
    /// <param name="files">The paths of each file and its backups, from the newest to the oldest.</param>
    /// <param name="availableBytes">The available space.</param>
    internal static IEnumerable<string> WithBackups(IEnumerable<string[]> files, long availableBytes)
    {
        var existingFiles = files.SelectMany(static versions => versions.Where(File.Exists).Index());
        foreach (var (age, file) in existingFiles.OrderBy(static version => version.Index))
        {
            availableBytes -= new FileInfo(file).Length;
            var isNewest = age == 0;
            if (isNewest || availableBytes >= 0)
                yield return file;
        }
    }

    /// <summary>
    /// Returns the files of a world or, if all of them are missing, a new blank file. A cloud copy that has no file for a listed
    /// world would count as damaged, and the other worlds in it would be lost, too.
    /// </summary>
    static string[] CreateBlankIfMissing(string[] files)
    {
        if (files.Length == 0 || Array.Exists(files, File.Exists)) return files;

        var blank = Path.Combine(Directory.CreateDirectory(Device.CacheFolder).FullName, Path.GetFileName(files[0]));
        QVArchiver.CreateFile(blank);
        return [blank];
    }

    /// <summary>
    /// Returns whether the new archive is clearly smaller than the cloud copy, so that an upload might destroy saves. Also false
    /// if the size of the copy isn't known, because none has been uploaded or downloaded since the game started.
    /// </summary>
    static bool IsClearlySmallerThanCloudCopy(byte[] zip)
    {
        var cloud = CloudSave.result;
        Ashgrove.Log($"Checking cloud data before upload. Cloud data size is: {Numbers.Format(cloud.Length / 1024.0)} KB. " +
            $"Local data size is: {Numbers.ToInvariantString(zip.Length / 1024.0)} KB");
        if (cloud.Length == 0)
            PluginZephra.HasStored = false;
        if (!PluginZephra.HasStored || zip.Length >= cloud.Length * MinShareOfCloudCopy) return false;

        Log.Warning("本地文件小于云端存档 不上传");
        return true;
    }

    Notice AskWhichToKeep(byte[] zip, Action<Choice> choose)
    {
        Log.Info("Showing corruption popup");
        Notice.Open.FirstOrDefault(notice => notice.Name == "CloudIDScreenshotPopup")?.Close();
        return new Notice(QVLocalization.stringForKey("Cloud Save Error"),
            QVLocalization.stringForKey("Upload less than there is?",
                Numbers.Format(zip.Length / 1024.0), Numbers.Format(CloudSave.result.Length / 1024.0)))
        {
            Name = "CloudPopup",
            Icon = "Warning",
            Id = firebaseUserId ?? "",
            IsDismissable = false,
            StaysOnTop = true,
            CanDeclineInTutorial = true,
            HasNoDefaultAnswer = true,
            Yes = new(QVLocalization.stringForKey("Upload Local Data"), () => choose(Choice.UploadLocal)),
            No = new(QVLocalization.stringForKey("Download Cloud Data"), () => choose(Choice.DownloadCloud)),
            Cancel = new(QVLocalization.stringForKey("Cancel")),
        }.Show();
    }

    static void ShowError(string text, Action? callback = null) =>
        new Notice(QVLocalization.stringForKey("Cloud Save Error"), QVLocalization.stringForKey(text))
        {
            Icon = "Error",
            IsMessage = true,
            IsDismissable = callback == null,
            Yes = new(QVLocalization.stringForKey("Ok"), callback),
        }.Show();
}
