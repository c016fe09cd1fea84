using System.Collections;
using System.IO.Compression;

namespace Verdanova.Game;

public sealed partial class CloudSaveManager
{
    /// <summary>What the player wants to keep if an upload might destroy saves. None if they cancel.</summary>
    enum UploadChoice { None, UploadLocal, DownloadCloud, Combine }

    /// <summary>
    /// The settings key for the hash of the latest upload. As long as the cloud copy has this hash, it contains nothing from
    /// another device, and doesn't have to be compared with the saves.
    /// </summary>
    const string UploadHashKey = "LastUploadHash";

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

        var followUp = failureAction;
        uploading = true;
        try
        {
            yield return Wait.Until(() => !gameSyncRunning); // because the saves are about to be merged with the cloud copy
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

            // Must come before the download. Otherwise, the size of the cloud copy would always be known, and the player would be
            // asked about it even if this is the first upload since the game started.
            var isClearlySmaller = IsClearlySmallerThanCloudCopy(zip);
            var cloudCopy = new List<byte>();
            var download = new ReferenceValue<bool>();
            yield return Download(cloudCopy, download, updateResyncTimestamp: false);
            if (!download.completed) yield break; // there may be a copy with progress from another device

            var choice = UploadChoice.None;
            Notice? question = null;
            var isUnreadable = !download.success; // and may still contain progress from another device
            if (isUnreadable || (IsFromAnotherDevice(cloudCopy) && DownloadedCopy.IsAhead(cloudCopy)))
                question = AskWhetherToReplace(chosen => choice = chosen);
            else if (isClearlySmaller)
                question = AskWhichToKeep(zip, chosen => choice = chosen);

            if (question != null)
                yield return WaitUntilClosed(question);
            var isConfirmed = question == null || choice == UploadChoice.UploadLocal;
            if (!isConfirmed)
            {
                followUp = choice switch
                {
                    UploadChoice.DownloadCloud => () => StartCoroutine(UseCloudCopy(failureAction)),
                    UploadChoice.Combine => () => CombineWith(cloudCopy),
                    _ => null,
                };
                yield break;
            }

            yield return Send(zip);
            if (uploadStatus is not { success: true }) yield break;

            CloudSave.result = zip;
            Device.Settings.Set(UploadHashKey, Encryption.GetMD5Hash(zip));
            Ashgrove.Log($"Uploaded games successfully. Total file size: {Numbers.Format(zip.Length / 1024)} KB. " +
                $"Timestamp: {ToLocalTime(date)}. Upload instance: {Numbers.Format(run)}.");
            SetLastUploadDate(date);
            SetLastResyncDate(date);
            followUp = successAction;
        }
        finally
        {
            uploading = false;
            followUp?.Invoke();
        }
    }

    /// <summary>Uploads an archive, and waits for the response, which completes <see cref="uploadStatus"/>.</summary>
    IEnumerator Send(byte[] zip)
    {
        var text = BackgroundTasks.Run(() => Convert.ToBase64String(zip));
        yield return text;
        uploadStatus = new();
        PluginZephra.UploadGameData(text.Result);
        yield return WaitForResponse(uploadStatus);
    }

    /// <summary>Restores the cloud copy instead of uploading saves that would have replaced it.</summary>
    IEnumerator UseCloudCopy(Action? failureAction)
    {
        Action? followUp = null;
        uploading = true;
        var progress = new Notice(QVLocalization.stringForKey("Restoring Your Games"),
            QVLocalization.stringForKey("Games are being restored"))
        {
            IsBusy = true,
        };
        progress.Show();

        try
        {
            var copy = new List<byte>();
            var status = new ReferenceValue<bool>();
            yield return Download(copy, status, updateResyncTimestamp: false);

            if (!status.success || status.noSaveFiles)
            {
                ShowError("Download failed");
                autoSyncEnabled = false;
                QVArchiver.Save(autoSyncEnabled, QVConstants.AutoSyncEnabledKey);
                followUp = failureAction;
            }
            else if (DownloadedCopy.Restore(copy))
            {
                followUp = OpenRestoredGames;
            }
            else
            {
                ShowError("An error occured when restoring your data.", StartNewGameIfSavesUnusable);
            }
        }
        finally
        {
            progress.Close();
            uploading = false;
            followUp?.Invoke();
        }
    }

    /// <summary>Packs all saves into a ZIP archive in the background. The result is null if that isn't possible.</summary>
    static Task<byte[]?> PackSaves()
    {
        if (AppDelegate.currentGame is { planetName: not "" } world)
            world.SaveChange();
        // Only files are packed, so all changes must be on the disk.
        if (!QVArchiver.RetryAndFinish()) return Task.FromResult<byte[]?>(null);

        string[] recordFiles = [.. QVArchiver.PathsWithBackups("")];
        var textFiles = DownloadedCopy.TextFiles.Select(static name => (string[])[QVArchiver.ArchivePath() + name]);
        var worldFiles = QVArchiver.LoadAll().gameIDEntries.Select(DownloadedCopy.FilesOf).Select(CreateBlankIfMissing);
        var files = ChooseFilesToPack([recordFiles, .. textFiles, .. worldFiles], ZipMaster.MaxTotalSize);
        return ZipMaster.CompressSaveGames(files, CompressionLevel.SmallestSize);
    }

    /// <summary>
    /// Returns the newest version of all files, and as many backups as there is space for. A copy that is too large couldn't be
    /// restored.
    /// </summary>
    /// <param name="files">The paths of each file and its backups, from the newest to the oldest.</param>
    /// <param name="availableBytes">The available space.</param>
    internal static IEnumerable<string> ChooseFilesToPack(IEnumerable<string[]> files, long availableBytes)
    {
        // The newest version of each file has the age 0, the next one the age 1, and so on.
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

    /// <summary>Returns whether there is a cloud copy, and it isn't the latest upload from this device.</summary>
    static bool IsFromAnotherDevice(List<byte> cloudCopy) =>
        cloudCopy.Count > 0 && Encryption.GetMD5Hash([.. cloudCopy]) != Device.Settings.GetString(UploadHashKey);

    /// <summary>Asks the player whether to replace a copy that may contain progress from another device.</summary>
    static Notice AskWhetherToReplace(Action<UploadChoice> onChosen)
    {
        var question = new Notice(QVLocalization.stringForKey("Cloud Data Found"),
            QVLocalization.stringForKey("Replace another computer's copy?"))
        {
            Icon = "Warning",
            IsDismissable = false,
            CanDeclineInTutorial = true,
            HasNoDefaultAnswer = true,
            Yes = new(QVLocalization.stringForKey("Combine Data"), () => onChosen(UploadChoice.Combine)),
            No = new(QVLocalization.stringForKey("Upload Local Data"), () => onChosen(UploadChoice.UploadLocal)),
            Cancel = new(QVLocalization.stringForKey("Cancel")),
        };
        return question.Show();
    }

    /// <summary>Asks the player whether to upload saves that are smaller than the cloud copy. They can also cancel.</summary>
    Notice AskWhichToKeep(byte[] zip, Action<UploadChoice> onChosen)
    {
        Log.Info("Showing corruption popup");
        Notice.Open.FirstOrDefault(notice => notice.Name == "CloudIDScreenshotPopup")?.Close();
        var localSize = Numbers.Format(zip.Length / 1024.0);
        var cloudSize = Numbers.Format(CloudSave.result.Length / 1024.0);
        var question = new Notice(QVLocalization.stringForKey("Cloud Save Error"),
            QVLocalization.stringForKey("Upload less than there is?", localSize, cloudSize))
        {
            Name = "CloudPopup",
            Icon = "Warning",
            Id = firebaseUserId ?? "",
            IsDismissable = false,
            StaysOnTop = true,
            CanDeclineInTutorial = true,
            HasNoDefaultAnswer = true,
            Yes = new(QVLocalization.stringForKey("Upload Local Data"), () => onChosen(UploadChoice.UploadLocal)),
            No = new(QVLocalization.stringForKey("Download Cloud Data"), () => onChosen(UploadChoice.DownloadCloud)),
            Cancel = new(QVLocalization.stringForKey("Cancel")),
        };
        return question.Show();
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
