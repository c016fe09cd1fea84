namespace Verdanova.World;

// The labs of a world: one of its own, and others that the player hires for a limited period of real time.
public sealed partial class QVResearch
{
    /// <summary>The price of hiring a lab, in premium points.</summary>
    public static int LabPrice => Settings.Get<int>("extra_lab_cost");

    /// <summary>How long a hired lab is available, in seconds.</summary>
    public static int LabTime => Settings.Get<int>("extra_labs_duration");

    public static string FormatLabTime => RKConstants.Duration(LabTime);

    static SettingGroup Settings => VNRemoteResources.Instance.Research;

    /// <summary>
    /// Returns the number of free labs. Projects continue when their lab expires, so there can be more projects than labs.
    /// </summary>
    public int AvailableLabs() => Math.Max(0, purchasedSlotThresholds.Count + 1 - projects.Count);

    /// <summary>Returns how many more labs the player can hire.</summary>
    public int UnpurchasedLabs() => Math.Max(0, Settings.Get<int>("extra_labs") - purchasedSlotThresholds.Count);

    /// <summary>Hires a lab. The player has already paid for it.</summary>
    public void AddSlot()
    {
        purchasedSlotThresholds.Add(Epoch.Timestamp(validated: true, revalidate: true) + LabTime);
        World.AddHistoryEntry(QVLocalization.stringForKey("Extra Lab Hired"),
            QVLocalization.stringForKey("An extra lab works for you"));
    }

    /// <summary>Removes hired labs that have expired.</summary>
    public void CullSlots()
    {
        var now = Epoch.Timestamp(validated: true, revalidate: false);
        var removedLabs = purchasedSlotThresholds.RemoveAll(end => end < now);
        if (removedLabs > 0)
            Ashgrove.Log($"Removed extra labs: {removedLabs}");
    }
}
