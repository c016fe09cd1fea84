namespace Verdanova.Game;

/// <summary>Whether the hub still has to ask the player to follow the game, and to tell of the view of the world.</summary>
public sealed class PromptRecord : Component
{
    static readonly string[] pending = ["true", "true"];

    static string path => Archiver.ArchivePath() + "PromptRecord.txt";

    public static PromptRecord? Instanc { get; private set; }

    /// <summary>A line for each: "true" as long as it has not been said.</summary>
    public string[] content { get; private set; } = pending;

    protected override void OnCreate() => Instanc = this;

    /// <summary>A damaged file counts as none.</summary>
    public void Init()
    {
        var lines = File.Exists(path) ? Archiver.SyncLoadFile(path)?.Split('\n', StringSplitOptions.TrimEntries) : null;
        if (lines is [var first, var second, ..] && bool.TryParse(first, out _) && bool.TryParse(second, out _)) content = [first, second];
        else Write(pending);
    }

    /// <summary>This one has been said.</summary>
    public void ChangContent(int i) => Write([.. content.Select((line, index) => index == i ? "false" : line)]);

    void Write(string[] lines) => Archiver.SyncSaveFile(path, string.Join('\n', content = lines));
}
