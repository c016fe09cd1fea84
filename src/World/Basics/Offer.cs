namespace Verdanova.World;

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

    /// <summary>
    /// The names of the native villages that would be lost if the player accepts. The question lists them, unless there are none.
    /// </summary>
    public IReadOnlyList<string> VillagesLost { get; init; } = [];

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
    public bool WorksWhilePaused { get; init; }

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
    public Action? OnDelivered { get; init; }

    /// <summary>Asks the player whether to accept the offer. If it isn't available, the player is told why instead.</summary>
    public void ShowTo(IBuyer buyer)
    {
        if (!TryGetPrice(buyer, out var price)) return;

        var acceptedOffer = this with { Price = () => Price().LimitTo(price) }; // the price may rise until the player answers
        var yes = new Answer(QVLocalization.stringForKey(Yes), () => acceptedOffer.AcceptFor(buyer));
        var no = new Answer(QVLocalization.stringForKey(No), OnDeclined);
        new Notice(QVLocalization.stringForKey(Title), FormatQuestion(price))
        {
            Icon = Icon,
            IsTinted = IsTinted,
            Size = Forecast == "" ? null : Notice.TallSize,
            CanDeclineInTutorial = CanDeclineInTutorial || PeopleLost >= 1,
            IsDismissable = IsDismissable,
            Yes = yes,
            No = AlternativeAnswer ?? no,
            Cancel = AlternativeAnswer == null ? null : no,
            Dismissal = OnDeclined == null ? null : no,
            IsStillRelevant = IsStillRelevant,
        }.Show();
    }

    /// <summary>
    /// Accepts the offer without asking the player, who has already agreed in the notice of <see cref="ShowTo"/> or in another
    /// popup. Everything is checked again, because the world may have changed since then.
    /// </summary>
    public void AcceptFor(IBuyer buyer)
    {
        if (!TryGetPrice(buyer, out var price)) return;

        buyer.Buy(price, Deliver);
        if (Forecast != "")
            buyer.MarkDangersAsKnown();
        if (TrackedAction != null)
            buyer.Track(TrackedAction);
        OnDelivered?.Invoke();
    }

    /// <summary>
    /// Returns whether the offer can be bought now, and for what price. If not, the player is told why or offered another way to
    /// pay.
    /// </summary>
    public bool TryGetPrice(IBuyer buyer, out Price price)
    {
        price = default;
        if (!buyer.CheckCanAct(WorksWhilePaused)) return false;
        if (!CheckAvailability()) return false;
        if (!IsStillRelevant()) return false;

        price = Price();
        if (buyer.CanAfford(price)) return true;

        if (FallbackOffer != null)
            FallbackOffer.ShowTo(buyer);
        else
            buyer.Refuse(price, Refusal, Icon);
        return false;
    }

    /// <summary>Returns the question with the expected consequences before its last paragraph.</summary>
    string FormatQuestion(Price price)
    {
        var question = Question.Format(price);
        var lastParagraph = question.LastIndexOf("\n\n", StringComparison.Ordinal);
        var hasParagraphs = lastParagraph >= 0;
        var consequences = Forecast + FormatVillagesLost() + FormatPeopleLost();
        return question.Insert(hasParagraphs ? lastParagraph : question.Length, consequences);
    }

    string FormatVillagesLost()
    {
        if (VillagesLost.Count == 0) return "";

        var names = string.Join(QVLocalization.ListSeparator, VillagesLost);
        return "\n\n" + QVLocalization.stringForKey("Villages that would be lost: %@", names);
    }

    string FormatPeopleLost()
    {
        if (PeopleLost < 1) return "";

        var count = QVConstants.QVFormatPopulation(PeopleLost);
        return "\n\n" + QVLocalization.stringForKey("People who would be lost: %@", count);
    }
}
