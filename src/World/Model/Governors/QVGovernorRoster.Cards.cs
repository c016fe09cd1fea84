using System.Globalization;

namespace Verdanova.World;

/// <summary>How many cards of a governor have come since the player was last told.</summary>
public sealed class GovernorCardReceipt(QVGovernor governor)
{
    public QVGovernor governor { get; } = governor;
    public int cards { get; set; }
}

// Cards come by chance, and the player sees them when all have come.
public sealed partial class QVGovernorRoster
{
    readonly List<GovernorCardReceipt> recentReceipts = [];

    /// <summary>More than one while a pack is opened for which the player has watched a video.</summary>
    public static int CardMultiplier { get; set; } = 1;

    /// <summary>There is one for each day.</summary>
    /// <param name="day">Today, unless it was offered yesterday.</param>
    public bool CanBuyFreePack(string? day = null) => lastFreePackDate != (day ?? Epoch.CurrentDateString()) && Setting("pack1_enabled", false);

    public void LogFreePackPurchase(string? day = null) => lastFreePackDate = day ?? Epoch.CurrentDateString();

    public void ShowGovernorCardReceipts() => UserInterface.Current.ShowGovernorCards(this);

    /// <summary>Each is of whom luck will.</summary>
    public void AwardShards(QVGovernorTier tier, int cards)
    {
        for (; cards > 0; cards--) Award(RandomGovernorFromTier(tier), CardMultiplier);
    }

    public QVGovernor RandomGovernorFromTier(QVGovernorTier tier) => Candidates(tier).RandomObject()!;

    /// <summary>Cards of one.</summary>
    public void Award(QVGovernor governor, int cards)
    {
        governor.shards += cards;
        var receipt = recentReceipts.Find(receipt => receipt.governor == governor);
        if (receipt == null) recentReceipts.Add(receipt = new(governor));
        receipt.cards += cards;
    }

    /// <summary>Cards of which the player hears from whoever gives them.</summary>
    public void Give(QVGovernorType type, int cards)
    {
        QVGovernor.GovernorForType(type).shards += cards;
        RefreshRotatingDeals();
        NSNotificationCenter.postNotification(QVConstants.QVNotificationGovernorChanged);
    }

    /// <summary>Most cards first.</summary>
    public List<GovernorCardReceipt> RecentReceipts() => [.. recentReceipts.OrderByDescending(receipt => receipt.cards)];

    public void ClearReceipts() => recentReceipts.Clear();

    /// <summary>Whose cards can come by chance. Where the settings leave nobody, they don't count.</summary>
    List<QVGovernor> Candidates(QVGovernorTier tier)
    {
        Repopulate();
        var all = roster.FindAll(governor => governor.tier == tier);
        var excluded = ExcludedGovernors();
        var candidates = all.FindAll(governor => !excluded.Contains(governor.type));
        return candidates.Count > 0 ? candidates : all;
    }

    /// <summary>Their numbers, between commas.</summary>
    static List<QVGovernorType> ExcludedGovernors()
    {
        var text = Setting("exclude_governors_from_packs", "");
        List<QVGovernorType> excluded = [];
        if (text == "") return excluded;
        foreach (var entry in text.Split(','))
            if (entry.Trim() == "") excluded.Add(0);
            else if (int.TryParse(entry, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number))
                excluded.Add((QVGovernorType)number);
            else Ashgrove.Log($"No governor's number: '{entry}'");
        return excluded;
    }
}
