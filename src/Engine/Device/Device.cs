namespace Verdanova.Engine;

/// <summary>What the machine around the game can do; this one has no window and remembers what it was asked.</summary>
public class Platform
{
    public virtual string Clipboard { get; set; } = "";
    public virtual string Language => "en";
    public virtual bool IsOnline => false;
    public virtual string DataFolder => Path.Combine(Path.GetTempPath(), "verdanova");
    public virtual string CacheFolder => Path.Combine(DataFolder, "cache");

    /// <summary>Addresses come checked: absolute http, https or mailto.</summary>
    public virtual void OpenUrl(Uri address) { }

    /// <summary>An input field has the focus: its place on the screen, in pixels from the lower left, for input methods.</summary>
    public virtual void BeginTextInput(Rect place) { }

    public virtual void EndTextInput() { }
    public virtual void Quit() { }
}

public static class Device
{
    public static Platform Platform { get; set; } = new();
}
