using ClaimStatus = Verdanova.World.Achievement.ClaimStatus;

namespace Verdanova.Game;

/// <summary>
/// Merges the records of gifts and achievements in the downloaded copy with those on this device. Otherwise, the player would get
/// all daily gifts again on each device, and achievements from other devices would be missing.
/// </summary>
static class GiftMerger
{
    /// <summary>The files with a line for each daily gift: "false" if it has been claimed.</summary>
    static readonly string[] claimFiles = ["record.txt", "SignInState.txt"];

    /// <summary>The files that define which daily gift is next.</summary>
    static readonly string[] dateFiles = ["currentDate.txt", "MonthlySignIn.txt"];

    /// <summary>
    /// Returns the files about daily gifts in the copy if the player has claimed more gifts there than on this device. Otherwise,
    /// there is nothing to replace. The files aren't mixed, because they depend on each other.
    /// </summary>
    public static IEnumerable<SaveFile> FindGiftFiles()
    {
        var isCopyAhead = CountClaimedGifts(DownloadedCopy.LoadTextFile) > CountClaimedGifts(QVArchiver.LoadTextFile);
        return isCopyAhead ? DownloadedCopy.ReadTextFiles([.. claimFiles, .. dateFiles]) : [];
    }

    /// <summary>Adds the achievements in the copy to those on this device.</summary>
    public static void MergeAchievements()
    {
        foreach (var (achievement, status) in DownloadedCopy.LoadAchievements().Index())
        {
            if (status == nameof(ClaimStatus.Received))
                Achievement.MarkCollected(achievement);
            else if (status == nameof(ClaimStatus.Available))
                Achievement.Unlock(achievement);
        }
    }

    /// <summary>Returns how many daily gifts the player has claimed on a device.</summary>
    /// <param name="load">Loads the text file with a name, or returns null if there is none.</param>
    static int CountClaimedGifts(Func<string, string?> load)
    {
        var lines = claimFiles.SelectMany(file => (load(file) ?? "").Split('\n', StringSplitOptions.TrimEntries));
        return lines.Count(static line => line is "false" or "False"); // older files contain "False"
    }
}
