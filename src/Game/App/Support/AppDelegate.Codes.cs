namespace Verdanova.Game;

// Delivers the gifts for promo codes, and tells the player why a code wasn't accepted.
public sealed partial class AppDelegate
{
    static readonly Dictionary<Carrow.PromoCodeValidation, (string Title, string Text)> codeFaults = new()
    {
        [Carrow.PromoCodeValidation.ServerError] = ("Error", "Server error."),
        [Carrow.PromoCodeValidation.Unrecognized] = ("Code Not Recognized", "Codes are case sensitive"),
        [Carrow.PromoCodeValidation.AlreadyUsed] = ("Code Already Used", "You have already used this promo code."),
    };

    /// <summary>
    /// Delivers the gift for a code, and marks the code as used. Both are saved together, so that no gift is
    /// lost or delivered twice.
    /// </summary>
    public static void PromoCodeValidated(string code, IReadOnlyList<string> skus)
    {
        Log.Info($"Promo Code: …{code[^Math.Min(3, code.Length)..]}"); // only the end, because others may read the log
        currentGame.SaveAfter(() =>
        {
            foreach (var sku in skus)
                deliverPromoCode(code, sku);
            var usedCodes = QVArchiver.LoadList(QVConstants.QVPromoCodesHistoryUDKey) ?? [];
            QVArchiver.Save([.. usedCodes, code], QVConstants.QVPromoCodesHistoryUDKey);
        });
        LogCustom("Promo Code Redeemed", new() { ["Code"] = code });
    }

    public static void deliverPromoCode(string promoCode, string sku) => deliverProduct(sku, isPurchase: true);

    public static void PromoCodeValidationFailed(string code, Carrow.PromoCodeValidation status)
    {
        if (codeFaults.TryGetValue(status, out var fault))
            Notice.ShowMessage(fault.Title, QVLocalization.stringForKey(fault.Text), "");
        LogCustom("Promo Code Failed", new() { ["Code"] = code, ["Status"] = status.ToString() });
    }
}
