namespace Verdanova.Engine;

/// <summary>
/// Gives the game access to the machine that it runs on, through the <see cref="Engine.Platform"/> that the host provides.
/// </summary>
public static class Device
{
    static readonly string[] schemes = [Uri.UriSchemeHttp, Uri.UriSchemeHttps, Uri.UriSchemeMailto];

    public static Platform Platform { get; set; } = new();

    /// <summary>The version of the game, such as "1.2.3".</summary>
    public static string Version { get; } = typeof(Device).Assembly.GetName().Version!.ToString(3);

    /// <summary>
    /// The language of the operating system, without the country but with the script if the language has several: "de", "pt",
    /// "zh-Hant".
    /// </summary>
    public static string Language => Culture.LanguageOf(Platform.Language);

    public static bool IsOnline => Platform.IsOnline;

    public static string DataFolder => Platform.DataFolder;
    public static string CacheFolder => Platform.CacheFolder;
    public static string DocumentsFolder => Platform.DocumentsFolder;
    public static string PicturesFolder => Platform.PicturesFolder;

    /// <summary>Values that the program stores on this machine, separately from saved games.</summary>
    public static Settings Settings => Platform.Settings;

    public static string Clipboard
    {
        get => Platform.Clipboard;
        set => Platform.Clipboard = value;
    }

    /// <summary>
    /// Opens a web page in the player's browser, or a new email in their email program. Ignores all other kinds of addresses.
    /// </summary>
    public static void OpenUrl(string address)
    {
        // The warning doesn't include the address, because addresses may contain secrets.
        if (Uri.TryCreate(address, UriKind.Absolute, out var uri) && schemes.Contains(uri.Scheme))
            Platform.OpenUrl(uri);
        else
            Log.Warning("An address was not opened, because it isn't an absolute http, https, or mailto address.");
    }
}
