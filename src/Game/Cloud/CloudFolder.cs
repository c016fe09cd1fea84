using System.Collections;
using System.Text;

namespace Verdanova.Game;

/// <summary>
/// Stands in for the publisher's plugin, which this machine doesn't have. The cloud copy is a file in a folder, and answers come
/// in a later frame, as the plugin's do. It lies among the player's documents, so that it outlives the game's own folder, or where
/// the setting "CloudFolder" says: a folder that is the same on several machines, through whatever keeps it so, makes a true cloud
/// copy.
/// </summary>
public sealed class CloudFolder
{
    /// <summary>In bytes: the saves as text take a third more, and their names some. Whatever else lies there would fill the memory.</summary>
    internal const long LargestFile = ZipMaster.MaxTotalSize * 3 / 2;

    /// <summary>Of the copy, and of those that are kept of it. What is only sent to try it out must not replace the player's.</summary>
    public string Name { get; init; } = "Saves";

    public bool IsLoggedIn { get; private set; }

    // What can go wrong out there, for tests.
    public float Delay { get; set; }
    public bool IsSilent { get; set; }
    public string? Refusal { get; set; }
    public Func<string, string> Transmit { get; set; } = payload => payload;

    /// <summary>One that the player has named is out of reach when it is not there. That must not look like an empty one.</summary>
    public static string Folder => Device.Settings.GetString("CloudFolder") is not { Length: > 0 } named ? Path.Combine(Device.DocumentsFolder, "Verdanova")
        : Directory.Exists(named) ? named
        : throw new DirectoryNotFoundException($"There is no folder '{named}'.");

    string File => Path.Combine(Folder, $"{Name}.txt");

    public void CorvaneLogin()
    {
        IsLoggedIn = true;
        var account = Archiver.DeviceID() ?? "";
        Answer("TapTapID", () => account);
    }

    public void UploadGameData(string data) => Answer(nameof(UploadGameData), () => Write(data));

    public void DownloadGameData() => Answer(nameof(DownloadGameData), Read);

    string Write(string data)
    {
        KeepFormer();
        SafeFile.Write(File, Encoding.ASCII.GetBytes(Transmit(data)));
        return "upload data success";
    }

    /// <summary>
    /// A new device may send its first hour over the worlds of years. So what was there when a day's first copy came is kept, of
    /// the last ten such days.
    /// </summary>
    void KeepFormer()
    {
        var kept = Path.ChangeExtension(File, $"{Time.UtcNow:yyyy-MM-dd}.txt");
        if (!System.IO.File.Exists(File) || System.IO.File.Exists(kept)) return;
        Disk.Copy(File, kept);
        foreach (var old in Directory.GetFiles(Folder, $"{Name}.????-??-??.txt").Order().SkipLast(10)) System.IO.File.Delete(old);
    }

    /// <summary>Nothing when there is no copy.</summary>
    string Read() => new FileInfo(File) is not { Exists: true } copy ? ""
        : copy.Length <= LargestFile ? Transmit(Encoding.ASCII.GetString(System.IO.File.ReadAllBytes(File)))
        : throw new IOException($"With {copy.Length} bytes it is no copy of the saves.");

    void Answer(string request, Func<string> work)
    {
        GlobalCoroutines.Start(Answering());

        IEnumerator Answering()
        {
            yield return Wait.Seconds(Delay);
            var answer = BackgroundTasks.Run(Try);
            yield return answer;
            if (!IsSilent) PluginZephra.onFunctionCallBack($"{request}:{answer.Result}");
        }

        string Try()
        {
            if (Refusal != null) return Refusal;
            try
            {
                return work();
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Log.Error(error, request);
                return "!"; // "Upload fail!" to the player, and no copy to whoever wants one
            }
        }
    }
}
