namespace Verdanova.Game;

// Transfers the cloud copy. The plugin responds to a request later, by calling onFunctionCallBack.
public sealed partial class PluginZephra
{
    const string FirstCloudStorageKey = "FirstCloudStorage";

    // The download request that is waiting for a response. A new request replaces the previous one.
    public static List<byte>? saveFile;
    public static ReferenceValue<bool>? statusRef;

    public static CloudFolder Plugin { get; set; } = new();

    /// <summary>
    /// Whether the plugin has ever responded to an upload. Until then, its copy can't be compared with the saves.
    /// </summary>
    public static bool HasStored
    {
        get => Device.Settings.GetInt(FirstCloudStorageKey) != 0;
        set => Device.Settings.Set(FirstCloudStorageKey, value ? 1 : 0);
    }

    /// <summary>Whether the player is signed in to the publisher's account.</summary>
    public static bool IsLoggedIn => Plugin.IsLoggedIn;

    public static void CorvaneLogin()
    {
        Log.Info("[Android]->CorvaneLogin()");
        Plugin.CorvaneLogin();
    }

    /// <param name="data">The saves, as a ZIP archive in Base64.</param>
    public static void UploadGameData(string data)
    {
        Log.Info("[Android]->UploadGameData()");
        Plugin.UploadGameData(data);
    }

    public static void DownloadGameData()
    {
        Log.Info("[Android]->DownloadGameData()");
        Plugin.DownloadGameData();
    }

    /// <summary>Handles a response of the plugin, which consists of the name of the request, a colon, and the result.</summary>
    public static void onFunctionCallBack(string msg)
    {
        const int MaxLoggedLength = 200; // longer responses may contain all saves
        var loggedText = msg.Length > MaxLoggedLength ? $"{msg.Length} characters" : msg;
        Log.Info($"[Android]->onFunctionCallBack:{loggedText}");

        if (msg.Contains(nameof(UploadGameData)))
            HandleUploadResult(msg);
        else if (msg.Contains(nameof(DownloadGameData)))
            CompleteDownload(GetPayload(msg));
        else if (msg.Contains("TapTapID") && msg.Split(':') is [_, var id, ..])
            taptapID = id;
    }

    /// <summary>Returns the cloud copy in the response to a download, as Base64.</summary>
    static ReadOnlySpan<char> GetPayload(string msg)
    {
        var start = nameof(DownloadGameData).Length + 1; // after the colon
        return msg.AsSpan(Math.Min(msg.Length, start));
    }

    static void HandleUploadResult(string msg)
    {
        HasStored = true;
        var isStored = msg.Contains("upload data success");
        if (isStored)
        {
            CloudSaveManager.instance.UploadSuccess();
            Log.Info($"云存成功:{msg} FirstCloudStorage:1");
        }
        else
        {
            var reason = msg.Split(':') is [_, var text, ..] ? text : msg;
            CloudSaveManager.instance.UploadFail(reason);
            Log.Info($"云存失败:{msg} FirstCloudStorage:1");
        }
    }

    /// <summary>Completes the current download request. Does nothing if nobody is waiting for the copy anymore.</summary>
    static void CompleteDownload(ReadOnlySpan<char> payload)
    {
        if (statusRef is not { completed: false, cancelRequested: false } status) return;

        var copy = new byte[payload.TrimEnd('=').Length * 3 / 4]; // four characters of Base64 stand for three bytes
        if (!Convert.TryFromBase64Chars(payload, copy, out var length))
        {
            Log.Error("The downloaded cloud copy is damaged");
            status.completed = true;
        }
        else if (length == 0)
        {
            status.noSaveFiles = true;
            status.success = true;
            status.completed = true;
        }
        else
        {
            Array.Resize(ref copy, length);
            CloudSave.result = copy;
            CloudSaveManager.instance.DownloadComplete(saveFile!, status);
        }
    }
}
