namespace Verdanova.Game;

/// <summary>What the 30 days of the sign-in calendar bring.</summary>
public sealed class ConfigurationTable : Component
{
    sealed record Gift(string Day, string Reward, string Amount);

    /// <summary>By the day's number: the reward, which is also the name of its picture, and the amount or a label.</summary>
    public Dictionary<string, List<string>> tableContent =
        Table.Read<Gift>("SignInCalendar.txt").ToDictionary(gift => gift.Day, gift => new List<string> { gift.Reward, gift.Amount });

    public static ConfigurationTable? Instanc { get; private set; }

    protected override void OnStart() => Instanc = this;
}
