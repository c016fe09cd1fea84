namespace Verdanova.Game;

// What a world tells the player about itself.
public sealed partial class QVGame
{
    static readonly News
        outpostMelted = new("Outpost Melted", "Site drowned in lava", "Icon_Outpost", Kind: NoticeKind.Threatening),
        outpostDrowned = new("Outpost Drowned", "Site drowned in the sea", "Icon_Outpost", Kind: NoticeKind.Threatening),
        mineMelted = new("Mine Melted", "Site drowned in lava", "Icon_Outpost", Kind: NoticeKind.Threatening),
        mineDrowned = new("Mine Drowned", "Site drowned in the sea", "Icon_Outpost", Kind: NoticeKind.Threatening),
        cityMelted = new("City Melted", "City drowned in lava", Kind: NoticeKind.Fatal),
        cityDrowned = new("City Drowned", "City drowned in the sea", Kind: NoticeKind.Fatal),
        cityEvacuating = new("City Evacuating", "City is being evacuated", Kind: NoticeKind.Threatening),
        cityThreatened = new("City Threatened", "City is threatened", Kind: NoticeKind.Threatening),
        citiesThreatened = new("City Threatened", "Cities will drown within a day", Kind: NoticeKind.Threatening),
        cityAbandoned = new("City Abandoned", "City is abandoned", Kind: NoticeKind.Threatening),
        livesInDanger = new("Lives in Danger", "Nobody will be able to live outside", "Zone_5", Kind: NoticeKind.Threatening),
        plantsInDanger = new("Lives in Danger", "Plants will die", "Zone_4", Kind: NoticeKind.Threatening),
        speciesInDanger = new("Species in Danger", "Species will die out", Gene.PlainIcon, Kind: NoticeKind.Threatening),
        speciesLost = new("Extinction", "Species have died out", Gene.PlainIcon, Kind: NoticeKind.Threatening),
        outpostsThreatened = new("Outposts in Danger", "Sea will reach outposts", "Icon_Outpost", Kind: NoticeKind.Threatening),
        minesEnding = new("Mines Running Out", "Mines will be empty tomorrow", "Icon_Outpost", Kind: NoticeKind.Threatening),
        worldLost = new("World Lost", "No city can stand anywhere", Kind: NoticeKind.Fatal),
        firstContact = new("First Contact", "First contact with a village", "Icon_Natives"),
        nativesThreatened = new("Natives Threatened", "Natives can't live here much longer", "Icon_Natives", Kind: NoticeKind.Threatening),
        villageThreatened = new("Village Threatened", "Village is threatened", "Icon_Natives", Kind: NoticeKind.Threatening),
        villageMelted = new("Village Melted", "Village drowned in lava", "Icon_Natives", Kind: NoticeKind.Fatal),
        villageDrowned = new("Village Drowned", "Village drowned in the sea", "Icon_Natives", Kind: NoticeKind.Fatal),
        villageAbandoned = new("Village Abandoned", "Village is abandoned", "Icon_Natives", Kind: NoticeKind.Threatening),
        plantsArrived = new("LIFE TAKES ROOT", "The first plants grow", "Zone_4", HasFlare: true, IsMajor: true),
        plantsPossible = new("A PLACE FOR LIFE", "Plants can live here", "Zone_4", HasFlare: true, IsMajor: true),
        plantsBack = new("LIFE TAKES ROOT", "Plants grow again", "Zone_4", HasFlare: true),
        plantsGone = new("BIOSPHERE COLLAPSE", "Plants die", "Zone_4", IsMajor: true),
        animalsArrived = new("A NEW WORLD", "People can live outside", "Zone_5", HasFlare: true, IsMajor: true),
        animalsBack = new("A NEW WORLD", "People can live outside again", "Zone_5", HasFlare: true),
        paradise = new("PARADISE", "Nothing is left to improve", "Zone_4", HasFlare: true, IsMajor: true),
        animalsGone = new("ECOLOGICAL COLLAPSE", "Nobody can live outside", "Zone_4", IsMajor: true),
        animalsWereGone = new("ECOLOGICAL COLLAPSE", "Nobody could live outside", "Zone_4", IsMajor: true),
        allWereLost = new("ECOLOGICAL COLLAPSE", "Nobody has lived through it", "Zone_4", IsMajor: true),
        hiddenOceans = new("Hidden Oceans", "Water hides as vapor", "Zone_3");

    internal partial string PictureOfGround();

    void Announce(News news, params ReadOnlySpan<string?> values)
    {
        var (title, text) = (QVLocalization.stringForKey(news.Title), QVLocalization.stringForKey(news.Text, values));
        AddNotificationPopup(title, text, news.Icon ?? factionIcon(), news.Kind, news.HasFlare,
            shouldTintIcon: news.Icon != null, shouldShowPopup: !news.IsMajor);
        if (news.IsMajor) ShowMajorNews(title, text, news.HasFlare);
    }

    /// <summary>What was threatened has come before anybody has read of it.</summary>
    static bool TakeBack(News news, params ReadOnlySpan<string?> values) => TakeBack(QVLocalization.stringForKey(news.Text, values));

    internal static bool TakeBack(string text) => TakeBack(notice => notice.Text == text);

    /// <summary>Whoever comes back after hours reads the latest alone, and nothing that is no longer so.</summary>
    static bool TakeBackAll(params News[] news) => TakeBack(notice => Array.Exists(news, one => one.Has(notice)));

    /// <returns>Whether it was still there to be read.</returns>
    static bool TakeBack(Func<Notice, bool> isMeant)
    {
        var unread = Notice.Open.Where(isMeant).ToList();
        unread.ForEach(static notice => notice.Close());
        return unread.Count > 0;
    }

    /// <summary>Nobody dismisses it with the rest. The best can wait until that is read, the worst can't.</summary>
    void ShowMajorNews(string title, string text, bool hasFlare) => new Notice(title, text)
    {
        Size = new(640, 300),
        Icon = PictureOfGround(),
        HasFlare = hasFlare && !Notice.Open.Any(static notice => notice.HasFlare),
        Kind = hasFlare ? NoticeKind.Unexpected : NoticeKind.Fatal,
    }.Show();

    /// <param name="Icon">A white one that gets its colour when it is shown. Without any, the faction shows its own.</param>
    /// <param name="IsMajor">The best and the worst that can happen to a world: it shows how that looks now.</param>
    sealed record News(string Title, string Text, string? Icon = null, bool HasFlare = false, bool IsMajor = false, NoticeKind Kind = NoticeKind.Unexpected)
    {
        /// <summary>Whatever the notice names. Some share a title, but not their sign.</summary>
        public bool Has(Notice notice) => notice.Title == QVLocalization.stringForKey(Title) && (IsMajor || notice.Icon == Icon);
    }
}
