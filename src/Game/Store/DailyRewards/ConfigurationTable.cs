namespace Verdanova.Game;

/// <summary>The table of the gifts in the 30-day calendar.</summary>
public sealed class ConfigurationTable : Component
{
    sealed record Gift(string Day, string Reward, string Amount);

    /// <summary>
    /// The gift for each day, by the number of the day. It consists of the reward, which is also the name of its picture,
    /// and an amount or a label.
    /// </summary>
    public Dictionary<string, List<string>> tableContent = Table.Read<Gift>("SignInCalendar.txt")
        .ToDictionary(static gift => gift.Day, static gift => new List<string> { gift.Reward, gift.Amount });

    static ConfigurationTable? instanc;

    public static ConfigurationTable Instanc => instanc.Exists()
        ? instanc
        : new Node(nameof(ConfigurationTable)) { SurvivesSceneChanges = true }.Add<ConfigurationTable>();

    protected override void OnCreate() => instanc = this;
}
