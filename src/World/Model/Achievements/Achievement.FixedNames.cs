namespace Verdanova.World;

// Fixed names of members that have a clearer name, too.
public static partial class Achievement
{
    /// <summary>Lets the player collect the reward of an achievement, unless they have done so already.</summary>
    public static void StorageStatu(int i) => Unlock(i);

    /// <summary>Marks the reward of an achievement as collected.</summary>
    public static void StorageStatus(int i) => MarkCollected(i);
}
