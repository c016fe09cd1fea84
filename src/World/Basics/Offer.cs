namespace Verdanova.World;

/// <summary>A price in the world's credits, the player's premium points, or both. Credits are in thousands.</summary>
public readonly record struct Price(double? Credits = null, int? Points = null)
{
    /// <summary>
    /// Marks the place of the price among the values of a <see cref="PricedText"/>. Without this mark, the price comes last.
    /// </summary>
    public const string Placeholder = "\uE000";

    /// <summary>Returns the lower of this price and the one that the player was told, separately for each currency.</summary>
    public Price AtMost(Price named) =>
        new(Credits > named.Credits ? named.Credits : Credits, Points > named.Points ? named.Points : Points);
}

/// <summary>
/// A text that can contain a price. If its English version contains "%d", a price in points fills two placeholders: one with the
/// number, and one with the name of the points. Any other price fills one placeholder.
/// </summary>
/// <param name="Text">The translation key of the text.</param>
public sealed record PricedText(string Text, params string?[] Values)
{
    /// <summary>The translation key of the text to use if the price is 0. That text has no placeholder for the price.</summary>
    public string? IfFree { get; init; }

    /// <summary>Whether the text contains the price. False if the player has already read the price elsewhere.</summary>
    public bool NamesPrice { get; init; } = true;

    public static implicit operator PricedText(string text) => new(text);

    public string With(Price price, params string?[] balance)
    {
        if (IfFree != null && price is { Credits: 0 } or { Points: 0 }) return QVLocalization.stringForKey(IfFree, Values);
        if (!LanguageTables.English(Text).Contains('%')) return QVLocalization.stringForKey(Text);
        string?[] shown = price.Credits is { } credits ? [QVConstants.QVFormatCurrency(credits)]
            : price.Points is not { } points ? []
            : LanguageTables.English(Text).Contains("%d") ? [Numbers.Format(points), QVConstants.PointsWord(points)] : [Numbers.Format(points)];
        var values = Values.Contains(Price.Placeholder) || !NamesPrice ? Values : [.. Values, Price.Placeholder];
        return QVLocalization.stringForKey(Text, [.. values.SelectMany(value => value == Price.Placeholder ? shown : [value]), .. balance]);
    }
}

/// <summary>A tracked action of the player, and the type of facility, satellite, or resource that it is about.</summary>
public sealed record TrackedAction(string Action, Enum? Item = null, Dictionary<string, object>? More = null);

/// <summary>Pays for offers. Worlds implement this interface.</summary>
public interface IBuyer
{
    /// <summary>Returns whether the world can be changed now. If it is paused, the player is told so.</summary>
    /// <param name="whilePaused">Whether the change is allowed while the world is paused.</param>
    bool CheckCanAct(bool whilePaused = false);
    bool Has(Price price);
    void Refuse(Price price, PricedText refusal, string icon);

    /// <summary>
    /// Charges the price and delivers the goods. Both are saved together, so that neither can be lost without the other.
    /// </summary>
    void Buy(Price price, Action goods);
    void Track(TrackedAction deed);

    /// <summary>Prevents warnings of dangers that the player has just read about in an offer.</summary>
    void MarkDangersAsKnown();
}

/// <summary>
/// Anything that the player can accept or decline, usually for a price. An offer only defines what is special about it. This
/// class does what all offers have in common: it asks the player, checks everything again, takes the payment, and saves.
/// </summary>
/// <param name="Title">
/// The translation key of the title. All other texts are translation keys, too, except <see cref="Forecast"/>.
/// </param>
public sealed record Offer(string Title = "", string Icon = "")
{
    public PricedText Question { get; init; } = "";

    /// <summary>
    /// The expected consequences, already translated and with markup. They are inserted before the last paragraph of the
    /// question.
    /// </summary>
    public string Forecast { get; init; } = "";

    /// <summary>
    /// The number of people who would die if the player accepts. The question mentions this number unless it is 0.
    /// </summary>
    public double PeopleLost { get; init; }

    /// <summary>The text for players who can't afford the price. It ends with their balance.</summary>
    public PricedText Refusal { get; init; } = "";

    /// <summary>
    /// Another way to pay, offered instead of the refusal if the player can't afford the price. Null if there is none.
    /// </summary>
    public Offer? FallbackOffer { get; init; }
    public string Yes { get; init; } = "Confirm";
    public string No { get; init; } = "Cancel";

    /// <summary>A third answer besides "yes" and "no".</summary>
    public Answer? AlternativeAnswer { get; init; }

    /// <summary>Called when the player answers "no" or taps beside the question.</summary>
    public Action? OnDeclined { get; init; }
    public bool CanDeclineInTutorial { get; init; }
    public bool IsDismissable { get; init; } = true;

    /// <summary>Whether the player can accept the offer while the world is paused.</summary>
    public bool IsForPaused { get; init; }

    /// <summary>Whether to tint the picture blue. Portraits keep their own colors.</summary>
    public bool IsTinted { get; init; } = true;

    /// <summary>
    /// Returns the current price. It is calculated again when the player accepts, but the player never pays more than the
    /// question said. Culture points aren't part of the price.
    /// </summary>
    public Func<Price> Price { get; init; } = static () => default;

    /// <summary>
    /// Returns whether the offer is still available. If not, this function has already told or shown the player why.
    /// </summary>
    public Func<bool> CheckAvailability { get; init; } = static () => true;

    /// <summary>
    /// Returns whether the question still makes sense. For example, construction may finish while the player is asked whether to
    /// speed it up. The question then closes, and nothing is paid.
    /// </summary>
    public Func<bool> IsStillRelevant { get; init; } = static () => true;
    public Action Deliver { get; init; } = static () => { };
    public TrackedAction? TrackedAction { get; init; }

    /// <summary>Updates the screen after the delivery. Only needed if no notification does so.</summary>
    public Action? Then { get; init; }

    public void ShowTo(IBuyer buyer)
    {
        if (!TryGetPrice(buyer, out var price)) return;
        var no = new Answer(QVLocalization.stringForKey(No), OnDeclined);
        var lost = PeopleLost >= 1
            ? "\n\n" + QVLocalization.stringForKey("People who would be lost: %@", QVConstants.QVFormatPopulation(PeopleLost)) : "";
        var question = Question.With(price);
        var end = question.LastIndexOf("\n\n", StringComparison.Ordinal);
        new Notice(QVLocalization.stringForKey(Title), question.Insert(end < 0 ? question.Length : end, Forecast + lost))
        {
            Icon = Icon,
            IsTinted = IsTinted,
            Size = Forecast == "" ? null : Notice.High,
            CanDeclineInTutorial = CanDeclineInTutorial || PeopleLost >= 1,
            IsDismissable = IsDismissable,
            Yes = new(QVLocalization.stringForKey(Yes), () => (this with { Price = () => Price().AtMost(price) }).SellTo(buyer)),
            No = AlternativeAnswer ?? no,
            Cancel = AlternativeAnswer == null ? null : no,
            Dismissal = OnDeclined == null ? null : no,
            IsStillRelevant = IsStillRelevant,
        }.Show();
    }

    /// <summary>
    /// Sells the offer to a player who has accepted it, in the notice of <see cref="ShowTo"/> or in another popup. Everything is
    /// checked again, because the world may have changed since the player was asked.
    /// </summary>
    public void SellTo(IBuyer buyer)
    {
        if (!TryGetPrice(buyer, out var price)) return;
        buyer.Buy(price, Deliver);
        if (this is { Forecast: not "" }) buyer.MarkDangersAsKnown();
        if (TrackedAction != null) buyer.Track(TrackedAction);
        Then?.Invoke();
    }

    /// <summary>
    /// Returns whether the offer can be bought now, and for what price. If not, the player is told why or offered another way to
    /// pay.
    /// </summary>
    public bool TryGetPrice(IBuyer buyer, out Price price)
    {
        price = default;
        if (!buyer.CheckCanAct(IsForPaused) || !CheckAvailability() || !IsStillRelevant()) return false;
        price = Price();
        if (buyer.Has(price)) return true;
        if (FallbackOffer != null) FallbackOffer.ShowTo(buyer);
        else buyer.Refuse(price, Refusal, Icon);
        return false;
    }
}
