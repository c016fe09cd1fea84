namespace Verdanova.World;

/// <summary>Counts on how many days in a row the player has opened the game. Some numbers are achievements.</summary>
public sealed class ContinuousLogin : Component
{
    static readonly Dictionary<int, int> achievements = new()
    {
        [7] = Achievement.SevenDays,
        [15] = Achievement.FifteenDays,
        [30] = Achievement.ThirtyDays,
    };

    /// <summary>
    /// The date of the last day that was counted, the month and the day that would continue the series, and its length.
    /// </summary>
    readonly LineFile file = new("ContinuousLogin.txt", new(static () => "", static text => LineFile.ParseDate(text) != null),
        LineFile.LineType.Number(0, 1, 12), LineFile.LineType.Number(0, 1, 31), LineFile.LineType.Number(1, 1));

    protected override void OnStart() => DaysCalculation();

    /// <summary>Counts today, unless it has already been counted.</summary>
    public void DaysCalculation()
    {
        if (LineFile.ParseDate(file[0])?.CountsAsToday() == true) return;

        var today = Time.Now;
        var continuesSeries = file[1] == Numbers.ToInvariantString(today.Month)
            && file[2] == Numbers.ToInvariantString(today.Day);
        var days = continuesSeries ? file[3].intValue() + 1 : 1;
        var tomorrow = today.AddDays(1);
        file.Write((0, LineFile.ToInvariantString(today)), (1, Numbers.ToInvariantString(tomorrow.Month)),
            (2, Numbers.ToInvariantString(tomorrow.Day)), (3, Numbers.ToInvariantString(days)));
        if (achievements.TryGetValue(days, out var achievement))
            Achievement.Unlock(achievement);
    }
}
