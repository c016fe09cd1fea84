using System.Globalization;

namespace Verdanova.World;

/// <summary>The cards of a governor that the player has received but not seen yet.</summary>
public sealed class GovernorCardReceipt(QVGovernor governor)
{
    public QVGovernor governor { get; } = governor;
    public int cards { get; set; }
}

// Gives governor cards to the player, and remembers them so that a screen can show all of them together.
public sealed partial class QVGovernorRoster
{
    readonly List<GovernorCardReceipt> recentReceipts = [];

    /// <summary>How many cards the player gets for each one drawn: more than 1 in a pack after watching a video.</summary>
    public static int CardMultiplier { get; set; } = 1;

    /// <summary>Returns whether the free pack of a day is still available.</summary>
    /// <param name="day">The day of the offer, or null for today. The player may answer after midnight.</param>
    public bool CanBuyFreePack(string? day = null) =>
        lastFreePackDate != (day ?? Epoch.CurrentDateString()) && Settings.Get<bool>("pack1_enabled");

    public void LogFreePackPurchase(string? day = null) => lastFreePackDate = day ?? Epoch.CurrentDateString();

    public void ShowGovernorCardReceipts() => UserInterface.Current.ShowGovernorCards(this);

    /// <summary>Gives the player cards of random governors of a tier.</summary>
    public void AwardShards(QVGovernorTier tier, int cards)
    {
        for (; cards > 0; cards--)
            Award(RandomGovernorFromTier(tier), CardMultiplier);
    }

    public QVGovernor RandomGovernorFromTier(QVGovernorTier tier) => FindCandidates(tier).RandomObject()!;

    /// <summary>Gives the player cards of one governor.</summary>
    public void Award(QVGovernor governor, int cards)
    {
        governor.shards += cards;
        var receipt = recentReceipts.Find(receipt => receipt.governor == governor);
        if (receipt == null)
        {
            receipt = new(governor);
            recentReceipts.Add(receipt);
        }
        receipt.cards += cards;
    }

    /// <summary>Gives the player cards of one governor without a receipt, because the caller announces them.</summary>
    public void Give(QVGovernorType type, int cards)
    {
        QVGovernor.GovernorForType(type).shards += cards;
        RefreshRotatingDeals();
        NSNotificationCenter.postNotification(QVConstants.QVNotificationGovernorChanged);
    }

    /// <summary>Returns the receipts, those with the most cards first.</summary>
    public List<GovernorCardReceipt> RecentReceipts() => [.. recentReceipts.OrderByDescending(receipt => receipt.cards)];

    public void ClearReceipts() => recentReceipts.Clear();

    /// <summary>
    /// Returns the governors of a tier whose cards can be drawn. If the settings exclude all of them, the exclusion is ignored.
    /// </summary>
    List<QVGovernor> FindCandidates(QVGovernorTier tier)
    {
        Repopulate();
        var all = roster.FindAll(governor => governor.tier == tier);
        var excluded = ExcludedGovernors();
        var candidates = all.FindAll(governor => !excluded.Contains(governor.type));
        return candidates.Count > 0 ? candidates : all;
    }

    /// <summary>
    /// Returns the governors that the settings exclude from packs. The setting lists their numbers, separated by commas.
    /// </summary>
    static List<QVGovernorType> ExcludedGovernors()
    {
        var text = Settings.Get<string>("exclude_governors_from_packs");
        List<QVGovernorType> excluded = [];
        if (text == "") return excluded;

        foreach (var entry in text.Split(','))
        {
            if (entry.Trim() == "")
                excluded.Add(0);
            else if (int.TryParse(entry, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number))
                excluded.Add((QVGovernorType)number);
            else
                Ashgrove.Log($"No governor's number: '{entry}'");
        }
        return excluded;
    }
}
