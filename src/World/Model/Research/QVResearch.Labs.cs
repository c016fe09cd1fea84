namespace Verdanova.World;

// A world has one lab of its own. More can be hired for a while, in real time.
public sealed partial class QVResearch
{
    /// <summary>Of a hired one, in premium points.</summary>
    public static int LabPrice => Setting("extra_lab_cost");

    /// <summary>In seconds.</summary>
    public static int LabTime => Setting("extra_labs_duration");

    public static string FormatLabTime => RKConstants.Duration(LabTime);

    /// <summary>Projects go on when their lab has expired, so there may be more of them than labs.</summary>
    public int AvailableLabs() => Math.Max(0, purchasedSlotThresholds.Count + 1 - projects.Count);

    /// <summary>How many more can be hired.</summary>
    public int UnpurchasedLabs() => Math.Max(0, Setting("extra_labs") - purchasedSlotThresholds.Count);

    /// <summary>Hires a lab. The caller has taken the points.</summary>
    public void AddSlot()
    {
        purchasedSlotThresholds.Add(Epoch.Timestamp(validated: true, revalidate: true) + LabTime);
        QVGame.Current.AddHistoryEntry(QVLocalization.stringForKey("Extra Lab Hired"),
            QVLocalization.stringForKey("An extra lab works for you"));
    }

    /// <summary>Lets go of the labs that have expired.</summary>
    public void CullSlots()
    {
        var now = Epoch.Timestamp(validated: true, revalidate: false);
        for (var expired = purchasedSlotThresholds.RemoveAll(end => end < now); expired > 0; expired--)
            Ashgrove.Log("Removing extra lab");
    }

    static int Setting(string key) => NXUtils.GetValue(VNRemoteResources.Instance.Research, key, 0);
}
