namespace Verdanova.World;

/// <summary>
/// Records what the player has gained and spent of a currency that all worlds share, so that the balances of two devices can be
/// merged. Everything that was gained on any device counts. What was spent in a world only counts if that version of the world
/// is kept, because what the player got for it is lost with the other version.
/// </summary>
public sealed class Ledger
{
    /// <summary>The total amount gained on each device, by the device's ID.</summary>
    public QVDictionary gained = new();

    /// <summary>The total amount spent in each world, by the world's ID.</summary>
    public QVDictionary spent = new();

    /// <summary>The sum of all changes. The balance also includes what the player had before the first one.</summary>
    long Total => Sum(gained) - Sum(spent);

    /// <summary>Records a change of the balance. Does nothing in a <see cref="Sandbox"/>.</summary>
    /// <param name="amount">The amount, which is negative if the player has spent something.</param>
    /// <param name="worldId">The world in which the balance has changed.</param>
    public void Record(int amount, string worldId)
    {
        if (Sandbox.IsActive) return;

        if (amount > 0)
            SetAmount(gained, Device, AmountOf(gained, Device) + amount);
        else if (amount < 0)
            SetAmount(spent, worldId, AmountOf(spent, worldId) - amount);
    }

    /// <summary>Returns whether the player has gained something that another ledger doesn't contain.</summary>
    public bool HasGainsMissingIn(Ledger? other) =>
        other != null && gained.entries.Exists(entry => AmountOf(gained, entry.key) > AmountOf(other.gained, entry.key));

    /// <summary>
    /// Adds what was gained and spent on another device, and returns the merged balance. What the player had before the first
    /// change is usually the same on both devices. If not, the larger amount counts, so that nothing is lost.
    /// </summary>
    /// <param name="keptWorlds">The version of each world that is kept.</param>
    public int MergeBalance(int balance, Ledger other, int otherBalance, List<GameInfo> keptWorlds)
    {
        var initialAmount = Math.Max(balance - Total, otherBalance - other.Total);
        MergeGains(other);
        MergeExpenses(other, keptWorlds);
        return (int)Math.Clamp(initialAmount + Total, 0, int.MaxValue);
    }

    void MergeGains(Ledger other)
    {
        foreach (var device in other.gained.AllKeys())
            SetAmount(gained, device, Math.Max(AmountOf(gained, device), AmountOf(other.gained, device)));
    }

    void MergeExpenses(Ledger other, List<GameInfo> keptWorlds)
    {
        foreach (var worldId in spent.AllKeys().Union(other.spent.AllKeys()))
        {
            var amount = AmountOf(spent, worldId);
            var otherAmount = AmountOf(other.spent, worldId);
            var keptAmount = keptWorlds.Find(world => world.gameId == worldId) switch
            {
                { isLocal: true } => amount,
                { isLocal: false } => otherAmount,
                null => Math.Max(amount, otherAmount), // the world has been deleted
            };
            SetAmount(spent, worldId, keptAmount);
        }
    }

    static string Device => Archiver.DeviceID() ?? "";

    static long AmountOf(QVDictionary amounts, string key) => (long)amounts.NumberForKey(key);

    static void SetAmount(QVDictionary amounts, string key, long amount) => amounts.Add(key, Numbers.ToInvariantString(amount));

    static long Sum(QVDictionary amounts) => (long)amounts.entries.Sum(static entry => entry.Number);
}
