using System.Globalization;

namespace Verdanova.Game;

/// <summary>Reads an offer of the store: what its card shows, and what happens when the player takes it.</summary>
/// <param name="Fields">
/// All values of the offer as texts. Those for the player are translation keys, or already translated if there are values in
/// them.
/// </param>
readonly record struct StoreOffer(QVDictionary Fields)
{
    /// <summary>The text on the button of an offer that the player has already taken.</summary>
    public const string ReceivedButton = "Received";

    public const string FreeButton = "FREE";

    public string TitleKey => Fields.ValueForKey("title")!;
    public string Title => Translate("title");
    public string Subtitle => Translate("subtitle");
    public string Note => Translate("note");
    public string ButtonText => Translate("button");

    public bool HasNote => Fields.ContainsKey("note");
    public bool IsFree => Fields.ValueForKey("button") == FreeButton;
    public bool IsReceived => Fields.ValueForKey("button") == ReceivedButton;

    /// <summary>The name of the picture.</summary>
    public string Icon => Fields.ValueForKey("icon")!;

    /// <summary>A message about the offer, or null if there is none.</summary>
    public string? Info => Fields.ValueForKey("info");

    /// <summary>The tier of the governor in the picture, or null if the offer isn't about a single governor.</summary>
    public string? GovernorTier => Fields.ValueForKey("governorTier");

    /// <summary>The time at which the offer ends, as a file time, or null if it doesn't.</summary>
    public long? End => Fields.ValueForKey("countdown")?.longValue();

    /// <summary>The text on the ribbon, or null if there is none. Free offers have no discounts.</summary>
    public string? Badge
    {
        get
        {
            var badge = Fields.ValueForKey("badge");
            var isUselessDiscount = IsFree && badge?.Contains('%') == true;
            return IsReceived || isUselessDiscount ? null : badge;
        }
    }

    /// <summary>The kind of offer, which decides what happens when the player takes it.</summary>
    public string? Action => Fields.ValueForKey("action");

    /// <summary>The price in premium points.</summary>
    public int Price => Fields.ValueForKey("OPCost").intValue();

    // These values only exist for some kinds of offers.
    public string ProductId => Fields.ValueForKey("productID")!;
    public bool IsPointSale => Fields.ContainsKey("isPurchasingDiscountedOP");

    /// <summary>In thousands.</summary>
    public int Credits => Fields.ValueForKey("creditAmount").intValue();

    public int GovernorPack => Fields.ValueForKey("packType").intValue();
    public bool IsFreeGovernorPack => Action == "governorPack" && IsFree;
    public string Website => Fields.ValueForKey("url")!;

    /// <summary>The setting that is true after the player has visited the website.</summary>
    public string VisitedKey => Fields.ValueForKey("archiverKey")!;

    /// <summary>The premium points for visiting the website.</summary>
    public int PointsForVisit =>
        int.Parse(Fields.ValueForKey("rewardOP")!, NumberStyles.AllowThousands, QVLocalization.Culture);

    string Translate(string key)
    {
        if (Fields.ValueForKey(key) is not { } text) return "";
        return LanguageTables.Has(text) ? QVLocalization.stringForKey(text) : text;
    }
}
