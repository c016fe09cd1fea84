namespace Verdanova.World;

/// <summary>
/// Keeps the player's best scores and achievements on this device, because there is no online service for them.
/// </summary>
public static class GameService
{
    public static void ReportScore(string leaderboard, long score)
    {
        if (Sandbox.IsActive) return;

        var key = $"Leaderboard {leaderboard}";
        var bestScore = Device.Settings.GetString(key).longValue();
        if (score > bestScore)
            Device.Settings.Set(key, Numbers.ToInvariantString(score));
    }

    /// <param name="percent">The progress from 0 to 100. An achievement is complete at 100.</param>
    public static void ReportProgress(string achievement, int percent)
    {
        if (Sandbox.IsActive) return;

        var key = $"Achievement {achievement}";
        var bestPercent = Device.Settings.GetInt(key);
        if (percent > bestPercent)
            Device.Settings.Set(key, percent);
    }
}
