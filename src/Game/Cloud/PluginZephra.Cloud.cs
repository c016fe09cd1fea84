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
        // Long responses aren't logged, because they may contain all saves.
        Log.Info($"[Android]->onFunctionCallBack:{(msg.Length > 200 ? $"{msg.Length} characters" : msg)}");
        if (msg.Contains(nameof(UploadGameData)))
            HandleUploadResult(msg);
        else if (msg.Contains(nameof(DownloadGameData)))
            CompleteDownload(msg.AsSpan(Math.Min(msg.Length, nameof(DownloadGameData).Length + 1)));
        else if (msg.Contains("TapTapID") && msg.Split(':') is [_, var id, ..])
            taptapID = id;
    }

    static void HandleUploadResult(string msg)
    {
        HasStored = true;
        var isStored = msg.Contains("upload data success");
        if (isStored)
            CloudSaveManager.instance.UploadSuccess();
        else
            CloudSaveManager.instance.UploadFail(msg.Split(':') is [_, var reason, ..] ? reason : msg);
        Log.Info($"{(isStored ? "云存成功" : "云存失败")}:{msg} FirstCloudStorage:1");
    }

    /// <summary>Completes the current download request. Does nothing if nobody is waiting for the copy anymore.</summary>
    static void CompleteDownload(ReadOnlySpan<char> payload)
    {
        if (statusRef is not { completed: false, cancelRequested: false } status) return;

        var copy = new byte[payload.TrimEnd('=').Length * 3 / 4];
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
