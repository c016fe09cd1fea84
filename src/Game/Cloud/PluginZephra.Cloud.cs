namespace Verdanova.Game;

// The cloud copy: requests go out, and what comes of them is told later, in onFunctionCallBack.
public sealed partial class PluginZephra
{
    const string FirstCloudStorageKey = "FirstCloudStorage";

    // Who waits for a download. Another request takes the place of the one before.
    public static List<byte>? saveFile;
    public static ReferenceValue<bool>? statusRef;

    public static CloudFolder Plugin { get; set; } = new();

    /// <summary>Whether the plugin has ever answered an upload: only then the copy that it keeps can be compared with the saves.</summary>
    public static bool HasStored
    {
        get => Device.Settings.GetInt(FirstCloudStorageKey) != 0;
        set => Device.Settings.Set(FirstCloudStorageKey, value ? 1 : 0);
    }

    /// <summary>With the publisher's account.</summary>
    public static bool IsLoggedIn => Plugin.IsLoggedIn;

    public static void CorvaneLogin()
    {
        Log.Info("[Android]->CorvaneLogin()");
        Plugin.CorvaneLogin();
    }

    /// <param name="data">The zipped saves as Base64.</param>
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

    /// <summary>What the plugin answers: a request's name, a colon and its result.</summary>
    public static void onFunctionCallBack(string msg)
    {
        Log.Info($"[Android]->onFunctionCallBack:{(msg.Length > 200 ? $"{msg.Length} characters" : msg)}"); // they may hold all saves
        if (msg.Contains(nameof(UploadGameData))) HandleUploadResult(msg);
        else if (msg.Contains(nameof(DownloadGameData))) TakeCopy(msg.AsSpan(Math.Min(msg.Length, nameof(DownloadGameData).Length + 1)));
        else if (msg.Contains("TapTapID") && msg.Split(':') is [_, var id, ..]) taptapID = id;
    }

    static void HandleUploadResult(string msg)
    {
        HasStored = true;
        var isStored = msg.Contains("upload data success");
        if (isStored) CloudSaveManager.instance.UploadSuccess();
        else CloudSaveManager.instance.UploadFail(msg.Split(':') is [_, var reason, ..] ? reason : msg);
        Log.Info($"{(isStored ? "云存成功" : "云存失败")}:{msg} FirstCloudStorage:1");
    }

    /// <summary>Nobody may wait for it any more: then it is no news.</summary>
    static void TakeCopy(ReadOnlySpan<char> payload)
    {
        if (statusRef is not { completed: false, cancelRequested: false } status) return;
        var copy = new byte[payload.TrimEnd('=').Length * 3 / 4];
        if (!Convert.TryFromBase64Chars(payload, copy, out var length))
        {
            Log.Error("The cloud copy has arrived damaged");
            status.completed = true;
        }
        else if (length == 0) status.noSaveFiles = status.success = status.completed = true;
        else
        {
            Array.Resize(ref copy, length);
            CloudSave.result = copy;
            CloudSaveManager.instance.DownloadComplete(saveFile!, status);
        }
    }
}
