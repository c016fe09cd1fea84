using System.Collections;

namespace Verdanova.Game;

// Checks promo codes. The valid ones are in a table, because there is no server for them.
public static partial class Carrow
{
    public enum PromoCodeValidation { AccessGranted, AlreadyUsed, Unrecognized, ServerError }

    sealed record Gift(string Code, string[] Products);

    static readonly Dictionary<string, Gift> gifts = Table.Read<string, Gift>("GiftCodes.txt");

    /// <summary>Called when a code is valid, with the code and the product IDs of its gift.</summary>
    public static Action<string, IReadOnlyList<string>>? OnPromoCodeValidated { get; set; }

    public static Action<string, PromoCodeValidation>? OnPromoCodeValidationFailed { get; set; }

    /// <summary>Checks a code. The result comes later, through one of the callbacks above.</summary>
    public static void ValidatePromoCode(string code) => GlobalCoroutines.Start(Validate(code.Trim()));

    static IEnumerator Validate(string code)
    {
        yield return Wait.Seconds(0.3f);
        // The list of used codes is read after the delay, because the same code may have been entered twice.
        if (QVArchiver.LoadList(QVConstants.QVPromoCodesHistoryUDKey)?.Contains(code) == true)
            OnPromoCodeValidationFailed?.Invoke(code, PromoCodeValidation.AlreadyUsed);
        else if (gifts.TryGetValue(code, out var gift))
            OnPromoCodeValidated?.Invoke(code, gift.Products);
        else
            OnPromoCodeValidationFailed?.Invoke(code, PromoCodeValidation.Unrecognized);
    }
}
