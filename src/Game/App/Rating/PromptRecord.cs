namespace Verdanova.Game;

/// <summary>Whether the hub still has to ask the player to follow the game, and to tell of the view of the world.</summary>
public sealed class PromptRecord : Component
{
    readonly LineFile file = new("PromptRecord.txt", LineFile.Kind.Flag(true).Times(2));

    public static PromptRecord? Instanc { get; private set; }

    /// <summary>A line for each: "true" as long as it has not been said.</summary>
    public IReadOnlyList<string> content => file.Lines;

    protected override void OnCreate() => Instanc = this;

    public void Init()
    {
        if (!file.Exists) file.Reset();
    }

    /// <summary>This one has been said.</summary>
    public void ChangContent(int i) => file[i] = "false";
}
