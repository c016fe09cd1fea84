using System.Text;

namespace Verdanova.Game;

/// <summary>
/// Merges the text files that record which gifts and achievements the player has received. Without this, a device would give the
/// player what they already have from another one, and achievements from there would be missing.
/// </summary>
static class GiftMerger
{
    public const string Achievements = "pathClaimStatus.txt";
    const string FirstWeek = "record.txt", FirstDate = "currentDate.txt";
    const string Calendar = "SignInState.txt", CurrentCalendarGift = "MonthlySignIn.txt";

    /// <summary>The states of a gift, in their order: "true" until it has been claimed.</summary>
    static readonly string[] giftStates = ["true", "false"];
    static readonly string[] achievementStates = Enum.GetNames<Achievement.ClaimStatus>();

    /// <summary>Returns the merged version of all files that are in the downloaded copy.</summary>
    public static List<SaveFile> MergeFiles()
    {
        List<SaveFile> files = [];
        foreach (var name in (string[])[FirstWeek, FirstDate, Achievements, Calendar, CurrentCalendarGift])
        {
            if (DownloadedCopy.ReadTextFile(name) is not { } cloud) continue;

            var merged = QVArchiver.LoadTextFile(name) is { } local ? Merge(name, local, cloud) : cloud;
            files.Add(new(name, [.. Encoding.UTF8.Preamble, .. Encoding.UTF8.GetBytes(merged)]));
        }
        return files;
    }

    /// <summary>
    /// Returns whether any achievement has a later state in one version of the file than in another. A missing file is null.
    /// </summary>
    public static bool HasMoreAchievements(string? file, string? otherFile)
    {
        var lines = GetLines(file ?? "");
        var otherLines = GetLines(otherFile ?? "");
        return lines.Where(IsLater).Any();

        bool IsLater(string line, int i)
        {
            var otherLine = i < otherLines.Length ? otherLines[i] : "";
            return IndexOf(line, achievementStates) > Math.Max(0, IndexOf(otherLine, achievementStates));
        }
    }

    static string Merge(string name, string local, string cloud) => name switch
    {
        FirstDate => local,
        CurrentCalendarGift => GetGiftIndex(cloud) > GetGiftIndex(local) ? cloud : local,
        Achievements => MergeStates(local, cloud, achievementStates),
        _ => MergeStates(local, cloud, giftStates),
    };

    /// <summary>Returns the index of the current gift, which is on the second line. -1 if it can't be read.</summary>
    static int GetGiftIndex(string text) =>
        text.Split('\n') is [_, var line, ..] && int.TryParse(line, out var index) ? index : -1;

    /// <summary>Returns the later state of each line.</summary>
    /// <param name="states">The states that a line can have, in their order.</param>
    static string MergeStates(string local, string cloud, string[] states)
    {
        var localLines = GetLines(local);
        var cloudLines = GetLines(cloud);
        var lines = localLines.Select((line, i) => i < cloudLines.Length ? GetLaterState(line, cloudLines[i]) : line);
        return string.Join('\n', lines);

        string GetLaterState(string line, string cloudLine) =>
            IndexOf(cloudLine, states) > IndexOf(line, states) ? cloudLine : line;
    }

    static string[] GetLines(string file) => file.Split('\n', StringSplitOptions.TrimEntries);

    static int IndexOf(string line, string[] states) =>
        Array.FindIndex(states, state => state.Equals(line, StringComparison.OrdinalIgnoreCase));
}
