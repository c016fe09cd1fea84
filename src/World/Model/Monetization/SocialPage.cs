namespace Verdanova.World;

/// <summary>A place where players meet. Whoever goes there for the first time is thanked with premium points.</summary>
/// <param name="Page">Its address is in the settings under this name. What has none isn't offered.</param>
/// <param name="Taken">Where it is kept that the player has been there.</param>
/// <param name="Variable">Switches it off from afar.</param>
public sealed record SocialPage(string Title, string Icon, string Page, string Taken, string Variable, string? Note = null)
{
    static readonly List<SocialPage> all = Table.Read<SocialPage>("SocialPages.txt");

    public static int Points => NXUtils.GetValue(VNRemoteResources.Instance.Store, "social_media_op_reward", 0);

    public string Address => Device.Settings.GetString(Page);

    /// <summary>Where the player hasn't been. The people behind the game come with the second world.</summary>
    public static List<SocialPage> Unvisited()
    {
        var hasPlayed = QVArchiver.CountGames() > 1;
        return all.FindAll(page => (hasPlayed || page.Page.StartsWith("Verdanova", StringComparison.Ordinal)) && page.Address != ""
            && !QVArchiver.LoadBool(page.Taken) && Quillon.GetValue(page.Variable, true));
    }
}
