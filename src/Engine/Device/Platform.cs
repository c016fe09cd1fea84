namespace Verdanova.Engine;

/// <summary>
/// What the machine around the game can do. This one has no window, touches nothing of the player's, and remembers what it
/// was asked; the program brings one that is real.
/// </summary>
public class Platform : IDisposable
{
    readonly string? ownFolder;
    readonly Lazy<Settings> settings;

    /// <param name="dataFolder">Where the game keeps what it saves; if none is given, a folder that goes away with this object.</param>
    public Platform(string? dataFolder = null)
    {
        DataFolder = dataFolder ?? (ownFolder = Path.Combine(Path.GetTempPath(), "verdanova-" + Guid.NewGuid().ToString("N")));
        settings = new(() => new Settings(Path.Combine(DataFolder, "settings.json")));
    }

    public string DataFolder { get; }

    /// <summary>For what can be made again: the system may empty it.</summary>
    public virtual string CacheFolder => Path.Combine(DataFolder, "Cache");

    /// <summary>Where players keep what is theirs: it stays when the game goes.</summary>
    public virtual string DocumentsFolder => Path.Combine(DataFolder, "Documents");

    /// <summary>Where players keep their pictures.</summary>
    public virtual string PicturesFolder => Path.Combine(DataFolder, "Pictures");

    public Settings Settings => settings.Value;

    public virtual string Clipboard { get; set; } = "";

    /// <summary>What <see cref="CopyPicture"/> was last given.</summary>
    public byte[]? CopiedPicture { get; private set; }

    /// <summary>Puts a picture on the clipboard, in place of any text.</summary>
    /// <returns>Whether it is there.</returns>
    public virtual bool CopyPicture(byte[] png)
    {
        CopiedPicture = png;
        return true;
    }

    /// <summary>The language that the player set for the system, as a BCP 47 tag ("pt-BR").</summary>
    public virtual string Language { get; set; } = "en";

    public virtual bool IsOnline { get; set; }

    /// <summary>What <see cref="OpenUrl"/> was last asked for.</summary>
    public Uri? OpenedUrl { get; private set; }

    /// <summary>Addresses come checked: absolute http, https or mailto. They go on as one argument, never through a shell.</summary>
    public virtual void OpenUrl(Uri address) => OpenedUrl = address;

    /// <summary>An input field has the focus: its place on the screen, in pixels from the lower left, for input methods.</summary>
    public virtual void BeginTextInput(Rect place) { }

    public virtual void EndTextInput() { }

    /// <summary>Out of the way, while the game goes on.</summary>
    public virtual void Minimize() { }

    /// <summary>Whether the game has asked to be closed.</summary>
    public bool HasQuit { get; private set; }

    public virtual void Quit() => HasQuit = true;

    public virtual void Dispose()
    {
        GC.SuppressFinalize(this);
        if (settings.IsValueCreated) settings.Value.Dispose();
        if (Directory.Exists(ownFolder)) Directory.Delete(ownFolder, recursive: true);
    }
}
