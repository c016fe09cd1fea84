namespace Verdanova.Game;

/// <summary>What the 30 days of the sign-in calendar bring.</summary>
public sealed class ConfigurationTable : Component
{
    /// <summary>By the day's number: the reward, which is also the name of its picture, and the amount or a label.</summary>
    public Dictionary<string, List<string>> tableContent =
        Tables.Read("SignInCalendar").ToDictionary(row => row[0], row => row[1..].ToList());

    public static ConfigurationTable? Instanc { get; private set; }

    protected override void OnStart() => Instanc = this;
}
