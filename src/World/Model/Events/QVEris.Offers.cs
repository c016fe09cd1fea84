namespace Verdanova.World;

// Offers such as the soundtrack, or premium points for following the game on social media. They aren't in the deck, and only
// happen when a tester triggers them. The settings contain the addresses of the pages. Pages without an address aren't offered.
public sealed partial class QVEris
{
    internal static Notice? otherSoundtrackOffer()
    {
        const string Page = "Soundtrack";
        const string AcceptedKey = QVConstants.QVHasBoughtSoundtrackUDKey;
        if (!ShouldOffer(Page, AcceptedKey, rarity: 6)) return null;

        var listensToMusic = QVArchiver.LoadBool(QVConstants.QVMusicPreferenceUDKey);
        if (!listensToMusic || QVArchiver.VictoryHistory().Count() == 0) return null;

        return CreateOfferNotice("Verdanova Soundtrack", "Get the soundtrack?",
            static () => AcceptOffer(Page, AcceptedKey, points: 0, "PROMOTION: Soundtrack Offer", []), "Get the Soundtrack");
    }

    internal static Notice? otherStoreRewardsOffer()
    {
        if (SocialPage.Unvisited().Count == 0) return null;

        return CreateOfferNotice("Free Orvex Points", "Visit the rewards?",
            static () => Goods.ShowStore(StorePage.Rewards), icon: "OPTier_5");
    }

    internal static Notice? otherDiscordLikeOffer() => OfferPointsForFollowing(
        "Verdanova", "Discord", "Join us on Discord", QVConstants.QVHasFollowedOnDiscordUDKey, rarity: 6, points: 20);

    internal static Notice? otherFacebookLikeOffer() => OfferPointsForFollowing(
        "Verdanova", "Facebook", "Connect on Facebook", QVConstants.QVHasLikedOnFacebookUDKey, rarity: 4);

    internal static Notice? otherInstagramFollowOffer() => OfferPointsForFollowing(
        "Verdanova", "Instagram", "Follow Us on Instagram", QVConstants.QVHasFollowedOnInstagramUDKey, rarity: 4);

    internal static Notice? otherTwitterFollowOffer() => OfferPointsForFollowing(
        "Verdanova", "Twitter", "Follow Us on Twitter", QVConstants.QVHasFollowedOnTwitterUDKey, rarity: 4);

    internal static Notice? otherBRFacebookLikeOffer() => OfferPointsForFollowing(
        "Brightwell", "Facebook", "Connect on Facebook", QVConstants.QVHasLikedBROnFacebookUDKey, rarity: 6,
        requiredKey: QVConstants.QVHasLikedOnFacebookUDKey);

    internal static Notice? otherBRInstagramFollowOffer() => OfferPointsForFollowing(
        "Brightwell", "Instagram", "Follow Us on Instagram", QVConstants.QVHasFollowedBROnInstagramUDKey, rarity: 6,
        requiredKey: QVConstants.QVHasFollowedOnInstagramUDKey);

    internal static Notice? otherBRTwitterFollowOffer() => OfferPointsForFollowing(
        "Brightwell", "Twitter", "Follow Us on Twitter", QVConstants.QVHasFollowedBROnTwitterUDKey, rarity: 6,
        requiredKey: QVConstants.QVHasFollowedOnTwitterUDKey);

    /// <param name="acceptedKey">The key of the setting that records whether the player has accepted the offer.</param>
    /// <param name="requiredKey">
    /// The same for another offer that the player must have accepted first, or null. Only the offers of the developer have
    /// one.
    /// </param>
    static Notice? OfferPointsForFollowing(string community, string platform, string title, string acceptedKey, int rarity,
        string? requiredKey = null, int points = 10)
    {
        var page = $"{community} on {platform}";
        if (requiredKey != null && !QVArchiver.LoadBool(requiredKey)) return null;
        if (!ShouldOffer(page, acceptedKey, rarity)) return null;

        var switchPrefix = requiredKey == null ? "social_enabled_" : "social_enabled_br_";
        var isEnabled = Quillon.GetValue(switchPrefix + platform.ToLowerInvariant(), true);
        return isEnabled ? CreateOfferNotice(title, $"Follow {page}?", Accept) : null;

        void Accept() => AcceptOffer(page, acceptedKey, points, "PROMOTION: Followed on Social Media",
            new() { ["Community"] = community, ["Platform"] = platform });
    }

    /// <param name="title">The key of the title.</param>
    /// <param name="text">The key of the text.</param>
    static Notice CreateOfferNotice(string title, string text, Action accept, string button = "Free Orvex Points",
        string? icon = null) => new(Translate(title), Translate(text))
        {
            Icon = icon ?? World.factionIcon(),
            IsDismissable = false,
            Kind = NoticeKind.Aside,
            Yes = new(Translate(button), accept),
            No = new(Translate("Decline")),
        };

    /// <summary>Returns whether to make an offer now. The decision is partly random.</summary>
    /// <param name="page">The name of the setting with the address of the page.</param>
    static bool ShouldOffer(string page, string acceptedKey, int rarity)
    {
        var isAvailable = Device.Settings.GetString(page) != "" && !QVArchiver.LoadBool(acceptedKey);
        return isAvailable && RKConstants.RKRand(rarity) == 0;
    }

    /// <summary>Delivers the points for an offer, and opens its page.</summary>
    static void AcceptOffer(string page, string acceptedKey, int points, string trackedName,
        Dictionary<string, object> attributes)
    {
        QVArchiver.Save(true, acceptedKey);
        if (points > 0)
            World.changeOrvexPoints(points);
        attributes["Days Since Install"] = Numbers.Format((Time.Now - QVArchiver.firstInstalled()).TotalDays);
        Tracking.Log(trackedName, attributes);
        Device.OpenUrl(Device.Settings.GetString(page));
    }
}
