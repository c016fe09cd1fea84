namespace Verdanova.Game;

/// <summary>
/// Remembers which one-time hints the hub still has to give: to follow the game's official account, and to look at the planet.
/// </summary>
public sealed class PromptRecord : Component
{
    readonly LineFile file = new("PromptRecord.txt", LineFile.LineType.Flag(true).Times(2));

    public static PromptRecord? Instanc { get; private set; }

    /// <summary>A line for each hint: "true" until the player has seen it.</summary>
    public IReadOnlyList<string> content => file.Lines;

    protected override void OnCreate() => Instanc = this;

    public void Init()
    {
        if (!file.Exists)
            file.Reset();
    }

    /// <summary>Marks a hint as seen.</summary>
    public void ChangContent(int i) => file[i] = "false";
}
