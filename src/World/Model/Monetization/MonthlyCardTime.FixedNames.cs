namespace Verdanova.World;

// Fixed names of members that have a clearer name, too.
public sealed partial class MonthlyCardTime
{
    /// <summary>Starts a new series of rewards, beginning today.</summary>
    public static void InitMonthlyCard() => StartSeries();

    /// <summary>Gives the player the reward for today, unless they already have it.</summary>
    public static void IsNeedDailyReward() => GiveTodaysReward();

    /// <summary>Removes the tower on the first day after its last reward, so that the player can get another one.</summary>
    public static void RestMonthlyCard() => RemoveAfterLastReward();
}
