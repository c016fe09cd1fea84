using System.Collections;
using System.Text;

namespace Verdanova.Game;

/// <summary>
/// Replaces the publisher's plugin, which isn't available on this platform. The cloud copy is a file among the player's
/// documents, so that it remains if the game's own folder is deleted. The setting "CloudFolder" can specify another folder. If
/// that folder is synchronized between several machines, the file is a real cloud copy. Like those of the plugin, responses
/// arrive in a later frame.
/// </summary>
public sealed class CloudFolder
{
    /// <summary>
    /// The maximum size of a cloud copy, in bytes. Converting the saves to text makes them a third larger, and their names need
    /// some space, too. A larger file isn't a cloud copy, and could fill the memory.
    /// </summary>
    internal const long LargestFile = ZipMaster.MaxTotalSize * 3 / 2;

    /// <summary>
    /// The name of the cloud copy and its backups. Developer tools use another name, so that their test data doesn't replace the
    /// player's copy.
    /// </summary>
    public string Name { get; init; } = "Saves";

    public bool IsLoggedIn { get; private set; }

    // Problems that tests can simulate.
    public float Delay { get; set; }
    public bool IsSilent { get; set; }
    public string? Refusal { get; set; }
    public Func<string, string> Transmit { get; set; } = payload => payload;

    /// <summary>
    /// The folder of the cloud copy. A folder from the settings that doesn't exist is probably only unavailable. In that case, an
    /// exception is thrown, so that the folder isn't mistaken for an empty one.
    /// </summary>
    public static string Folder
    {
        get
        {
            var chosenFolder = Device.Settings.GetString("CloudFolder");
            if (string.IsNullOrEmpty(chosenFolder)) return Path.Combine(Device.DocumentsFolder, "Verdanova");
            if (!Directory.Exists(chosenFolder)) throw new DirectoryNotFoundException($"There is no folder '{chosenFolder}'.");
            return chosenFolder;
        }
    }

    string FilePath => Path.Combine(Folder, $"{Name}.txt");

    /// <summary>Signs the player in, with the ID of the device in place of an account.</summary>
    public void CorvaneLogin()
    {
        IsLoggedIn = true;
        var account = Archiver.DeviceID() ?? "";
        Respond("TapTapID", () => account);
    }

    public void UploadGameData(string data) => Respond(nameof(UploadGameData), () => Write(data));

    public void DownloadGameData() => Respond(nameof(DownloadGameData), Read);

    string Write(string data)
    {
        KeepBackup();
        SafeFile.Write(FilePath, Encoding.ASCII.GetBytes(Transmit(data)));
        return "upload data success";
    }

    /// <summary>
    /// Keeps the existing copy as a backup before the first upload of a day. The latest ten backups remain. Without them, a new
    /// device could replace years of progress with its first hour.
    /// </summary>
    void KeepBackup()
    {
        const int MaxBackups = 10;
        var backup = Path.ChangeExtension(FilePath, $"{Time.UtcNow:yyyy-MM-dd}.txt");
        var isFirstUploadToday = !File.Exists(backup);
        if (!File.Exists(FilePath) || !isFirstUploadToday) return;

        SafeFile.Write(backup, SafeFile.Read(FilePath));
        // The new backup isn't the latest one if the clock of any device has been ahead, but it must remain, too.
        var otherBackups = Directory.GetFiles(Folder, $"{Name}.????-??-??.txt").Except([backup]);
        foreach (var oldBackup in otherBackups.Order().SkipLast(MaxBackups - 1))
            File.Delete(oldBackup);
    }

    /// <summary>Returns the cloud copy, or an empty text if there is none.</summary>
    string Read()
    {
        var copy = new FileInfo(FilePath);
        if (!copy.Exists) return "";
        if (copy.Length > LargestFile) throw new IOException($"A copy of the saves can't have {copy.Length} bytes.");
        return Transmit(Encoding.ASCII.GetString(SafeFile.Read(FilePath)));
    }

    /// <summary>Does the work for a request in the background, and then passes the result on as the plugin would.</summary>
    /// <param name="work">Returns the result of the request.</param>
    void Respond(string request, Func<string> work)
    {
        GlobalCoroutines.Start(RespondLater());

        IEnumerator RespondLater()
        {
            yield return Wait.Seconds(Delay);
            var response = BackgroundTasks.Run(TryWork);
            yield return response;
            if (!IsSilent)
                PluginZephra.onFunctionCallBack($"{request}:{response.Result}");
        }

        string TryWork()
        {
            if (Refusal != null) return Refusal;

            try
            {
                return work();
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Log.Error(error, request);
                return "!"; // an upload then fails with "Upload fail!", and a download because the copy is damaged
            }
        }
    }
}
