namespace Verdanova.World;

// Tells the player about important changes of the world, and withdraws unread notices that no longer apply.
public sealed partial class QVGame
{
    /// <summary>Shows a notice, and adds it to the history of the world.</summary>
    /// <param name="values">The values to insert into the text.</param>
    /// <returns>The notice, or null if the news is major.</returns>
    Notice? Announce(News news, params ReadOnlySpan<string?> values) =>
        AnnounceText(news, QVLocalization.stringForKey(news.Text, values));

    /// <summary>Shows a notice with a text of its own, and adds it to the history of the world.</summary>
    /// <param name="text">The text, already translated. It replaces the text of the news.</param>
    /// <inheritdoc cref="Announce"/>
    Notice? AnnounceText(News news, string text)
    {
        var title = QVLocalization.stringForKey(news.Title);
        var notice = AddNotificationPopup(title, text, news.Icon ?? factionIcon(), news.Kind, news.HasFlare,
            shouldTintIcon: news.Icon != null, shouldShowPopup: !news.IsMajor, news.Urgency);
        if (news.IsMajor)
            ShowMajorNews(title, text, news.HasFlare);
        return notice;
    }

    /// <summary>Closes the notice with this text, if the player hasn't read it yet.</summary>
    /// <returns>Whether there was such a notice.</returns>
    internal static bool Withdraw(string text) => Withdraw(notice => notice.Text == text);

    /// <summary>Closes all unread notices about the given news, whatever their values.</summary>
    /// <returns>Whether there were any.</returns>
    static bool WithdrawAll(params News[] news)
    {
        return Withdraw(IsAboutNews);

        bool IsAboutNews(Notice notice) => Array.Exists(news, item => item.IsIn(notice));
    }

    /// <summary>Closes all unread notices that meet a condition.</summary>
    /// <returns>Whether there were any.</returns>
    static bool Withdraw(Func<Notice, bool> isOutdated)
    {
        var outdatedNotices = Notice.Open.Where(isOutdated).ToList();
        foreach (var notice in outdatedNotices)
            notice.Close();
        return outdatedNotices.Count > 0;
    }

    /// <summary>Shows a large notice with a picture of the ground. Good news waits until other notices are read.</summary>
    /// <param name="hasFlare">Whether the news is good, and gets a flare unless another notice already has one.</param>
    void ShowMajorNews(string title, string text, bool hasFlare)
    {
        var hasOtherFlare = Notice.Open.Any(static notice => notice.HasFlare);
        new Notice(title, text)
        {
            Size = new(640, 300),
            Icon = UserInterface.Current.GetPictureOfGround(this),
            HasFlare = hasFlare && !hasOtherFlare,
            Kind = hasFlare ? NoticeKind.Unexpected : NoticeKind.Fatal,
        }.Show();
    }

    /// <summary>Something that the player is told about the world.</summary>
    /// <param name="Title">The translation key of the title.</param>
    /// <param name="Text">The translation key of the text.</param>
    /// <param name="Icon">A white icon that is tinted when it is shown, or null for the icon of the faction.</param>
    /// <param name="IsMajor">Whether to show a large notice with a picture of the ground.</param>
    sealed record News(
        string Title, string Text, string? Icon = null, bool HasFlare = false, bool IsMajor = false,
        NoticeKind Kind = NoticeKind.Unexpected)
    {
        public static readonly News
            OutpostMelted = new("Outpost Melted", "Site drowned in lava", "Icon_Outpost", Kind: NoticeKind.Threatening),
            OutpostDrowned = new("Outpost Drowned", "Site drowned in the sea", "Icon_Outpost", Kind: NoticeKind.Threatening),
            MineMelted = new("Mine Melted", "Site drowned in lava", "Icon_Outpost", Kind: NoticeKind.Threatening),
            MineDrowned = new("Mine Drowned", "Site drowned in the sea", "Icon_Outpost", Kind: NoticeKind.Threatening),
            CityMelted = new("City Melted", "City drowned in lava", Kind: NoticeKind.Fatal),
            CityDrowned = new("City Drowned", "City drowned in the sea", Kind: NoticeKind.Fatal),
            EmptyCityMelted = new("City Melted", "Site drowned in lava", Kind: NoticeKind.Threatening),
            EmptyCityDrowned = new("City Drowned", "Site drowned in the sea", Kind: NoticeKind.Threatening),
            CityEvacuating = new("City Evacuating", "City is being evacuated", Kind: NoticeKind.Threatening),
            CitiesEvacuating = new("City Evacuating", "Cities are being evacuated", Kind: NoticeKind.Threatening),
            CityThreatened = new("City Threatened", "City is threatened", Kind: NoticeKind.Threatening),
            CitiesThreatened = new("City Threatened", "Cities will drown within a day", Kind: NoticeKind.Threatening),
            LavaRising = new("Rising Lava", "Places will melt within a day", "Zone_0", Kind: NoticeKind.Threatening),
            CityAbandoned = new("City Abandoned", "City is abandoned", Kind: NoticeKind.Threatening),
            CitiesEmpty = new("City Abandoned", "Nobody lives in these places", Kind: NoticeKind.Threatening),
            PeopleInDanger = new(
                "Lives in Danger", "Nobody will be able to live outside", "Zone_5", Kind: NoticeKind.Threatening),
            PlantsInDanger = new("Lives in Danger", "Plants will die", "Zone_4", Kind: NoticeKind.Threatening),
            SpeciesInDanger = new("Species in Danger", "Species will die out", Gene.PlainIcon, Kind: NoticeKind.Threatening),
            SpeciesLost = new("Extinction", "Species have died out", Gene.PlainIcon, Kind: NoticeKind.Threatening),
            OutpostsThreatened = new(
                "Outposts in Danger", "Sea will reach outposts", "Icon_Outpost", Kind: NoticeKind.Threatening),
            MinesRunningOut = new(
                "Mines Running Out", "Mines will be empty tomorrow", "Icon_Outpost", Kind: NoticeKind.Threatening),
            WorldLost = new("World Lost", "No city can stand anywhere", Kind: NoticeKind.Fatal),
            FirstContact = new("First Contact", "First contact with a village", "Icon_Natives"),
            NativesThreatened = new(
                "Natives Threatened", "Natives can't live here much longer", "Icon_Natives", Kind: NoticeKind.Threatening),
            VillagesThreatened = new(
                "Village Threatened", "Villages will drown within a day", "Icon_Natives", Kind: NoticeKind.Threatening),
            VillageMelted = new("Village Melted", "Village drowned in lava", "Icon_Natives", Kind: NoticeKind.Fatal),
            VillageDrowned = new("Village Drowned", "Village drowned in the sea", "Icon_Natives", Kind: NoticeKind.Fatal),
            VillageAbandoned = new("Village Abandoned", "Village is abandoned", "Icon_Natives", Kind: NoticeKind.Threatening),
            FirstPlants = new("LIFE TAKES ROOT", "The first plants grow", "Zone_4", HasFlare: true, IsMajor: true),
            PlantsPossible = new("A PLACE FOR LIFE", "Plants can live here", "Zone_4", HasFlare: true, IsMajor: true),
            PlantsReturned = new("LIFE TAKES ROOT", "Plants grow again", "Zone_4", HasFlare: true),
            PlantsDied = new("BIOSPHERE COLLAPSE", "Plants die", "Zone_4", IsMajor: true),
            Habitable = new("A NEW WORLD", "People can live outside", "Zone_5", HasFlare: true, IsMajor: true),
            HabitableAgain = new("A NEW WORLD", "People can live outside again", "Zone_5", HasFlare: true),
            Paradise = new("PARADISE", "Nothing is left to improve", "Zone_4", HasFlare: true, IsMajor: true),
            Collapse = new("ECOLOGICAL COLLAPSE", "Nobody can live outside", "Zone_4", IsMajor: true),
            TemporaryCollapse = new("ECOLOGICAL COLLAPSE", "Nobody could live outside", "Zone_4", IsMajor: true),
            CollapseWithoutSurvivors = new("ECOLOGICAL COLLAPSE", "Nobody has lived through it", "Zone_4", IsMajor: true),
            HiddenOceans = new("Hidden Oceans", "Water hides as vapor", "Zone_3");

        /// <inheritdoc cref="Notice.Urgency"/>
        public int? Urgency { get; init; }

        /// <summary>
        /// Whether a notice is about this news. The title isn't enough, because some notices differ only in their icon.
        /// </summary>
        public bool IsIn(Notice notice) =>
            notice.Title == QVLocalization.stringForKey(Title) && (IsMajor || notice.Icon == Icon);
    }
}
