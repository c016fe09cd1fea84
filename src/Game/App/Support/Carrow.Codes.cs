using System.Collections;

namespace Verdanova.Game;

// Codes for gifts. There is no server that knows them, but a list.
public static partial class Carrow
{
    public enum PromoCodeValidation { AccessGranted, AlreadyUsed, Unrecognized, ServerError }

    sealed record Gift(string Code, string[] Products);

    static readonly Dictionary<string, Gift> gifts = Table.Read<string, Gift>("GiftCodes.txt");

    /// <summary>The code is worth these products.</summary>
    public static Action<string, IReadOnlyList<string>>? OnPromoCodeValidated { get; set; }

    public static Action<string, PromoCodeValidation>? OnPromoCodeValidationFailed { get; set; }

    /// <summary>Whether a code is worth something. The answer comes later, to the two above.</summary>
    public static void ValidatePromoCode(string code) => GlobalCoroutines.Start(Validate(code.Trim()));

    static IEnumerator Validate(string code)
    {
        yield return Wait.Seconds(0.3f);
        // Not before: the same code may have been sent twice.
        if (QVArchiver.LoadList(QVConstants.QVPromoCodesHistoryUDKey)?.Contains(code) == true)
            OnPromoCodeValidationFailed?.Invoke(code, PromoCodeValidation.AlreadyUsed);
        else if (gifts.TryGetValue(code, out var gift)) OnPromoCodeValidated?.Invoke(code, gift.Products);
        else OnPromoCodeValidationFailed?.Invoke(code, PromoCodeValidation.Unrecognized);
    }
}
