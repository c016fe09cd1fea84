namespace Verdanova.World;

public enum QVGovernorType
{
    Common1, Common2, Common3, Common4, Common5, Common6, Common7, Common8, Common9, Common10,
    Common11, Common12, Common13, Common14, Common15, Common16, Common17, Common18, Common19, Common20,
    Rare1, Rare2, Rare3, Rare4, Rare5, Rare6, Rare7, Rare8, Rare9, Rare10, Rare11, Rare12, Rare13, Rare14, Rare15,
    Epic1, Epic2, Epic3, Epic4, Epic5, Epic6, Epic7, Epic8, Epic9,
    Count,

    /// <summary>No governor.</summary>
    Unknown = 999999,
}

public enum QVGovernorTier { Common, Rare, Epic, Count, Unknown = 999999 }

public enum QVGovernorEffect { Boost, Reduction, Count, Unknown = 999999 }

/// <summary>A governor, who can be assigned to a city. The player collects governors as cards, for all worlds.</summary>
public sealed partial class QVGovernor : IRecordHooks
{
    /// <summary>Identifies the governor in tracked events.</summary>
    public string key = "";
    public QVGovernorType type;
    public QVGovernorTier tier;

    /// <summary>The number of cards that the player has received so far.</summary>
    public int shards;

    /// <summary>From 0 (locked) to 10.</summary>
    public int level;
    public long powerBoostTimestamp;
    public long powerCooldownTimestamp;

    public QVGovernor() { }

    public QVGovernor(QVGovernorType type)
    {
        this.type = type;
        tier = type switch
        {
            QVGovernorType.Unknown => QVGovernorTier.Unknown,
            < QVGovernorType.Rare1 => QVGovernorTier.Common,
            < QVGovernorType.Epic1 => QVGovernorTier.Rare,
            _ => QVGovernorTier.Epic,
        };
        key = $"{type} - {Name()}";
    }

    public DateTime powerBoostUntil { get; set; }
    public DateTime powerCooldownUntil { get; set; }

    public void OnBeforeSerialize()
    {
        if (type == QVGovernorType.Unknown) return;

        if (powerBoostUntil > DateTime.MinValue)
            powerBoostTimestamp = FileTime.FromDate(powerBoostUntil);
        if (powerCooldownUntil > DateTime.MinValue)
            powerCooldownTimestamp = FileTime.FromDate(powerCooldownUntil);
    }

    public void OnAfterDeserialize()
    {
        powerBoostUntil = FileTime.ToUtc(powerBoostTimestamp);
        powerCooldownUntil = FileTime.ToUtc(powerCooldownTimestamp);
    }
}
