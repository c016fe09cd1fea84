namespace Verdanova.Engine;

/// <summary>What the game asks of the machine that it runs on. The host answers, through its <see cref="Engine.Platform"/>.</summary>
public static class Device
{
    static readonly string[] schemes = [Uri.UriSchemeHttp, Uri.UriSchemeHttps, Uri.UriSchemeMailto];

    public static Platform Platform { get; set; } = new();

    /// <summary>The game's own version, "1.2.3".</summary>
    public static string Version { get; } = typeof(Device).Assembly.GetName().Version!.ToString(3);

    /// <summary>The system's language without a country, and with the script where there are several: "de", "pt", "zh-Hant".</summary>
    public static string Language => Culture.LanguageOf(Platform.Language);

    public static bool IsOnline => Platform.IsOnline;

    public static string DataFolder => Platform.DataFolder;
    public static string CacheFolder => Platform.CacheFolder;
    public static string DocumentsFolder => Platform.DocumentsFolder;
    public static string PicturesFolder => Platform.PicturesFolder;

    /// <summary>What the program remembers apart from the game's saves.</summary>
    public static Settings Settings => Platform.Settings;

    public static string Clipboard
    {
        get => Platform.Clipboard;
        set => Platform.Clipboard = value;
    }

    /// <summary>Opens a web page or a new letter in the player's own programs. Any other address is ignored.</summary>
    public static void OpenUrl(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var uri) && schemes.Contains(uri.Scheme)) Platform.OpenUrl(uri);
        else Log.Warning("An address was not opened: it is not an absolute http, https or mailto address."); // it may hold secrets
    }
}
