namespace Verdanova.Game;

/// <summary>Rewards for what the player has achieved. Nobody keeps the list yet.</summary>
public static class Achievement
{
    /// <summary>Makes or reads the list, at the start.</summary>
    public static void IninAchievementState() { }

    /// <summary>This one can be collected from now on.</summary>
    public static void StorageStatu(int index) => Log.Debug($"Achievement {index} has been reached.");
}
