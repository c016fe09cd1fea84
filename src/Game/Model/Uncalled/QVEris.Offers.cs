namespace Verdanova.Game;

// What the player may get for himself, by name: it is in no deck. The settings know the addresses, and what has none isn't offered.
public sealed partial class QVEris
{
    /// <param name="Fits">Whether it may be made now.</param>
    sealed record Promotion(string Title, string Text, Func<bool> Fits, Action Accept, string Button = "Free Orvex Points", string? Icon = null);

    static readonly Dictionary<string, Promotion> promotions = new()
    {
        ["otherSoundtrackOffer"] = new("Verdanova Soundtrack", "Get the soundtrack?",
            static () => IsDue("Soundtrack", QVConstants.QVHasBoughtSoundtrackUDKey, 6)
                && QVArchiver.VictoryHistory().Count() > 0 && QVArchiver.LoadBool(QVConstants.QVMusicPreferenceUDKey),
            static () => Accept("Soundtrack", QVConstants.QVHasBoughtSoundtrackUDKey, 0, "PROMOTION: Soundtrack Offer", []),
            "Get the Soundtrack"),
        ["otherStoreRewardsOffer"] = new("Free Orvex Points", "Visit the rewards?",
            static () => SocialPage.Unvisited().Count > 0, static () => Goods.ShowStore(StorePage.Rewards), Icon: "OPTier_5"),
        ["otherDiscordLikeOffer"] = Follow("Verdanova", "Discord", "Join us on Discord", QVConstants.QVHasFollowedOnDiscordUDKey, 6, points: 20),
        ["otherFacebookLikeOffer"] = Follow("Verdanova", "Facebook", "Connect on Facebook", QVConstants.QVHasLikedOnFacebookUDKey, 4),
        ["otherInstagramFollowOffer"] = Follow("Verdanova", "Instagram", "Follow Us on Instagram", QVConstants.QVHasFollowedOnInstagramUDKey, 4),
        ["otherTwitterFollowOffer"] = Follow("Verdanova", "Twitter", "Follow Us on Twitter", QVConstants.QVHasFollowedOnTwitterUDKey, 4),
        ["otherBRFacebookLikeOffer"] = Follow("Brightwell", "Facebook", "Connect on Facebook",
            QVConstants.QVHasLikedBROnFacebookUDKey, 6, QVConstants.QVHasLikedOnFacebookUDKey),
        ["otherBRInstagramFollowOffer"] = Follow("Brightwell", "Instagram", "Follow Us on Instagram",
            QVConstants.QVHasFollowedBROnInstagramUDKey, 6, QVConstants.QVHasFollowedOnInstagramUDKey),
        ["otherBRTwitterFollowOffer"] = Follow("Brightwell", "Twitter", "Follow Us on Twitter",
            QVConstants.QVHasFollowedBROnTwitterUDKey, 6, QVConstants.QVHasFollowedOnTwitterUDKey),
    };

    /// <returns>None if it doesn't fit now.</returns>
    public static Notice? MakeOffer(string name)
    {
        var offer = promotions[name];
        return !offer.Fits() ? null : new(Text(offer.Title), Text(offer.Text))
        {
            Icon = offer.Icon ?? World.factionIcon(),
            IsDismissable = false,
            Kind = Tidings.Aside,
            Yes = new(Text(offer.Button), offer.Accept),
            No = new(Text("Decline")),
        };
    }

    /// <param name="taken">The setting that remembers it.</param>
    /// <param name="before">The one of what must have been taken before.</param>
    static Promotion Follow(string community, string platform, string title, string taken, int rarity, string? before = null, int points = 10)
    {
        var page = $"{community} on {platform}";
        return new(title, $"Follow {page}?",
            () => (before == null || QVArchiver.LoadBool(before)) && IsDue(page, taken, rarity)
                && Quillon.GetValue($"social_enabled_{(before == null ? "" : "br_")}{platform.ToLowerInvariant()}", true),
            () => Accept(page, taken, points, "PROMOTION: Followed on Social Media", new() { ["Community"] = community, ["Platform"] = platform }));
    }

    static bool IsDue(string page, string taken, int rarity) =>
        Device.Settings.GetString(page) != "" && !QVArchiver.LoadBool(taken) && RKConstants.RKRand(rarity) == 0;

    static void Accept(string page, string taken, int points, string title, Dictionary<string, object> attributes)
    {
        QVArchiver.Save(true, taken);
        if (points > 0) World.changeOrvexPoints(points);
        attributes["Days Since Install"] = Numbers.Shown((Time.Now - QVArchiver.firstInstalled()).TotalDays);
        Tracking.Log(title, attributes);
        Device.OpenUrl(Device.Settings.GetString(page));
    }
}
