namespace Verdanova.World;

/// <summary>
/// A text that can contain a price. If its English version contains "%d", a price in points fills two placeholders: one with the
/// number, and one with the name of the points. Any other price fills one placeholder.
/// </summary>
/// <param name="Text">The translation key of the text.</param>
/// <param name="Values">The values of the other placeholders.</param>
public sealed record PricedText(string Text, params string?[] Values)
{
    /// <summary>The translation key of the text to use if the price is 0. That text has no placeholder for the price.</summary>
    public string? IfFree { get; init; }

    /// <summary>Whether the text contains the price. False if the player has already read the price elsewhere.</summary>
    public bool NamesPrice { get; init; } = true;

    public static implicit operator PricedText(string text) => new(text);

    /// <summary>Returns the text in the current language, with all values filled in.</summary>
    /// <param name="balance">What the player owns, for texts that end with it.</param>
    public string Format(Price price, params string?[] balance)
    {
        var isFree = price is { Credits: 0 } or { Points: 0 };
        if (isFree && IfFree != null) return QVLocalization.stringForKey(IfFree, Values);

        var englishText = LanguageTables.GetEnglish(Text);
        if (!englishText.Contains('%')) return QVLocalization.stringForKey(Text);

        var priceValues = GetPriceValues(price, withPointsWord: englishText.Contains("%d"));
        var isPriceLast = NamesPrice && !Values.Contains(Price.Placeholder);
        var values = isPriceLast ? [.. Values, Price.Placeholder] : Values;
        var valuesWithPrice = values.SelectMany(value => value == Price.Placeholder ? priceValues : [value]);
        return QVLocalization.stringForKey(Text, [.. valuesWithPrice, .. balance]);
    }

    /// <summary>Returns the values for the placeholders of the price. Empty if there is no price.</summary>
    static string?[] GetPriceValues(Price price, bool withPointsWord)
    {
        if (price.Credits is { } credits) return [QVConstants.QVFormatCurrency(credits)];
        if (price.Points is not { } points) return [];

        var number = Numbers.Format(points);
        return withPointsWord ? [number, QVConstants.PointsWord(points)] : [number];
    }
}
