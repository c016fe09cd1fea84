namespace Verdanova.Game;

/// <summary>What the 30 days of the sign-in calendar bring.</summary>
public sealed class ConfigurationTable : Component
{
    sealed record Gift(string Day, string Reward, string Amount);

    /// <summary>By the day's number: the reward, which is also the name of its picture, and the amount or a label.</summary>
    public Dictionary<string, List<string>> tableContent =
        Table.Read<Gift>("SignInCalendar.txt").ToDictionary(gift => gift.Day, gift => new List<string> { gift.Reward, gift.Amount });

    static ConfigurationTable? instanc;

    public static ConfigurationTable Instanc => instanc.Exists()
        ? instanc
        : new Node(nameof(ConfigurationTable)) { SurvivesSceneChanges = true }.Add<ConfigurationTable>();

    protected override void OnCreate() => instanc = this;
}
