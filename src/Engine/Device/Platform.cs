namespace Verdanova.Engine;

/// <summary>
/// Provides the features of the machine that the game runs on. This base class is for tests and other runs without a window. It
/// doesn't touch the player's own files and programs, but records what it was asked to do. The desktop program uses a subclass
/// that accesses the real machine.
/// </summary>
public class Platform : IDisposable
{
    readonly string? temporaryFolder;
    readonly Lazy<Settings> settings;

    /// <param name="dataFolder">
    /// The folder for the game's data. If it is null, a temporary folder is used, and deleted when this object is disposed.
    /// </param>
    public Platform(string? dataFolder = null)
    {
        if (dataFolder == null)
            temporaryFolder = Path.Combine(Path.GetTempPath(), "verdanova-" + Guid.NewGuid().ToString("N"));
        DataFolder = dataFolder ?? temporaryFolder!;
        settings = new(() => new Settings(Path.Combine(DataFolder, "settings.json")));
    }

    public string DataFolder { get; }

    /// <summary>The folder for files that the game can create again. The system may delete them at any time.</summary>
    public virtual string CacheFolder => Path.Combine(DataFolder, "Cache");

    /// <summary>The player's own documents folder. Files in it remain when the game is uninstalled.</summary>
    public virtual string DocumentsFolder => Path.Combine(DataFolder, "Documents");

    /// <summary>The player's own pictures folder.</summary>
    public virtual string PicturesFolder => Path.Combine(DataFolder, "Pictures");

    public Settings Settings => settings.Value;

    public virtual string Clipboard { get; set; } = "";

    /// <summary>The picture that was last passed to <see cref="CopyPicture"/>, or null if there is none.</summary>
    public byte[]? CopiedPicture { get; private set; }

    /// <summary>Copies a picture to the clipboard, replacing any text.</summary>
    /// <returns>Whether the picture was copied.</returns>
    public virtual bool CopyPicture(byte[] png)
    {
        CopiedPicture = png;
        return true;
    }

    /// <summary>The preferred language of the operating system, as a BCP 47 tag such as "pt-BR".</summary>
    public virtual string Language { get; set; } = "en";

    public virtual bool IsOnline { get; set; }

    /// <summary>The address that was last passed to <see cref="OpenUrl"/>, or null if there is none.</summary>
    public Uri? OpenedUrl { get; private set; }

    /// <summary>
    /// Opens a web page or a new email in the player's own programs. <see cref="Device.OpenUrl"/> has already checked that the
    /// address is absolute, and uses http, https, or mailto. The address is passed on as a single argument, never through a
    /// shell.
    /// </summary>
    public virtual void OpenUrl(Uri address) => OpenedUrl = address;

    /// <summary>
    /// Tells the system where the player is typing, so that input methods can show their suggestions there.
    /// <paramref name="area"/> is the rectangle of the caret on the screen, in pixels from the lower-left corner.
    /// </summary>
    public virtual void BeginTextInput(Rect area) { }

    public virtual void EndTextInput() { }

    /// <summary>Minimizes the window. The game continues to run.</summary>
    public virtual void Minimize() { }

    /// <summary>Whether <see cref="Quit"/> has been called.</summary>
    public bool HasQuit { get; private set; }

    public virtual void Quit() => HasQuit = true;

    public virtual void Dispose()
    {
        GC.SuppressFinalize(this);
        if (settings.IsValueCreated)
            settings.Value.Dispose();
        if (Directory.Exists(temporaryFolder))
            Directory.Delete(temporaryFolder, recursive: true);
    }
}
