namespace Verdanova.World;

// Offers such as the soundtrack, or premium points for following the game on social media. They aren't in the deck, and only
// happen when a tester triggers them. The settings contain the addresses of the pages. Pages without an address aren't offered.
public sealed partial class QVEris
{
    internal static Notice? otherSoundtrackOffer() =>
        IsDue("Soundtrack", QVConstants.QVHasBoughtSoundtrackUDKey, 6)
        && QVArchiver.VictoryHistory().Count() > 0 && QVArchiver.LoadBool(QVConstants.QVMusicPreferenceUDKey)
            ? Invite("Verdanova Soundtrack", "Get the soundtrack?",
                static () => Accept("Soundtrack", QVConstants.QVHasBoughtSoundtrackUDKey, 0, "PROMOTION: Soundtrack Offer", []), "Get the Soundtrack")
            : null;

    internal static Notice? otherStoreRewardsOffer() => SocialPage.Unvisited().Count > 0
        ? Invite("Free Orvex Points", "Visit the rewards?", static () => Goods.ShowStore(StorePage.Rewards), icon: "OPTier_5")
        : null;

    internal static Notice? otherDiscordLikeOffer() =>
        Follow("Verdanova", "Discord", "Join us on Discord", QVConstants.QVHasFollowedOnDiscordUDKey, 6, points: 20);

    internal static Notice? otherFacebookLikeOffer() =>
        Follow("Verdanova", "Facebook", "Connect on Facebook", QVConstants.QVHasLikedOnFacebookUDKey, 4);

    internal static Notice? otherInstagramFollowOffer() =>
        Follow("Verdanova", "Instagram", "Follow Us on Instagram", QVConstants.QVHasFollowedOnInstagramUDKey, 4);

    internal static Notice? otherTwitterFollowOffer() =>
        Follow("Verdanova", "Twitter", "Follow Us on Twitter", QVConstants.QVHasFollowedOnTwitterUDKey, 4);

    internal static Notice? otherBRFacebookLikeOffer() => Follow("Brightwell", "Facebook", "Connect on Facebook",
        QVConstants.QVHasLikedBROnFacebookUDKey, 6, QVConstants.QVHasLikedOnFacebookUDKey);

    internal static Notice? otherBRInstagramFollowOffer() => Follow("Brightwell", "Instagram", "Follow Us on Instagram",
        QVConstants.QVHasFollowedBROnInstagramUDKey, 6, QVConstants.QVHasFollowedOnInstagramUDKey);

    internal static Notice? otherBRTwitterFollowOffer() => Follow("Brightwell", "Twitter", "Follow Us on Twitter",
        QVConstants.QVHasFollowedBROnTwitterUDKey, 6, QVConstants.QVHasFollowedOnTwitterUDKey);

    /// <param name="taken">The key of the setting that records whether the player has accepted the offer.</param>
    /// <param name="before">The same for another offer that the player must have accepted first, or <c>null</c>.</param>
    static Notice? Follow(string community, string platform, string title, string taken, int rarity, string? before = null, int points = 10)
    {
        var page = $"{community} on {platform}";
        return (before == null || QVArchiver.LoadBool(before)) && IsDue(page, taken, rarity)
            && Quillon.GetValue($"social_enabled_{(before == null ? "" : "br_")}{platform.ToLowerInvariant()}", true)
            ? Invite(title, $"Follow {page}?",
                () => Accept(page, taken, points, "PROMOTION: Followed on Social Media", new() { ["Community"] = community, ["Platform"] = platform }))
            : null;
    }

    static Notice Invite(string title, string text, Action accept, string button = "Free Orvex Points", string? icon = null) => new(Text(title), Text(text))
    {
        Icon = icon ?? World.factionIcon(),
        IsDismissable = false,
        Kind = NoticeKind.Aside,
        Yes = new(Text(button), accept),
        No = new(Text("Decline")),
    };

    static bool IsDue(string page, string taken, int rarity) =>
        Device.Settings.GetString(page) != "" && !QVArchiver.LoadBool(taken) && RKConstants.RKRand(rarity) == 0;

    static void Accept(string page, string taken, int points, string title, Dictionary<string, object> attributes)
    {
        QVArchiver.Save(true, taken);
        if (points > 0) World.changeOrvexPoints(points);
        attributes["Days Since Install"] = Numbers.Format((Time.Now - QVArchiver.firstInstalled()).TotalDays);
        Tracking.Log(title, attributes);
        Device.OpenUrl(Device.Settings.GetString(page));
    }
}
