namespace Verdanova.World;

/// <summary>A page on a social network. The player gets premium points for the first visit.</summary>
/// <param name="Page">The name of the setting that contains the address. Pages without an address aren't offered.</param>
/// <param name="Taken">The key under which the game remembers that the player has visited the page.</param>
/// <param name="Variable">The name of a remote variable that can switch the page off.</param>
public sealed record SocialPage(string Title, string Icon, string Page, string Taken, string Variable, string? Note = null)
{
    static readonly List<SocialPage> allPages = Table.Read<SocialPage>("SocialPages.txt");

    public static int Points => VNRemoteResources.Instance.Store.Get<int>("social_media_op_reward");

    public string Address => Device.Settings.GetString(Page);

    /// <summary>
    /// Returns the pages that the player hasn't visited yet. Those of the developers appear once there is a second world.
    /// </summary>
    public static List<SocialPage> Unvisited()
    {
        var hasPlayed = QVArchiver.CountGames() > 1;
        return allPages.FindAll(page => (hasPlayed || page.IsAboutGame) && page.CanBeVisited);
    }

    bool IsAboutGame => Page.StartsWith("Verdanova", StringComparison.Ordinal);
    bool CanBeVisited => Address != "" && !QVArchiver.LoadBool(Taken) && Quillon.GetValue(Variable, true);
}
