namespace Verdanova.World;

/// <summary>Credits of the world, in thousands, premium points of the player, or both.</summary>
public readonly record struct Price(double? Credits = null, int? Points = null)
{
    /// <summary>Stands among a text's values where it names the price. Otherwise it comes after them.</summary>
    public const string Placeholder = "\uE000";

    /// <summary>What was named counts, unless it has become cheaper.</summary>
    public Price AtMost(Price named) =>
        new(Credits > named.Credits ? named.Credits : Credits, Points > named.Points ? named.Points : Points);
}

/// <summary>A text to look up, with room for a price. "%d %@" in it are points and their word; where it says "OP" there is only the number.</summary>
public sealed record PricedText(string Text, params string?[] Values)
{
    /// <summary>The text for a price of nothing. It has no room for it.</summary>
    public string? IfFree { get; init; }

    /// <summary>Not where the player has read the price before.</summary>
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

/// <summary>Is tracked: what the player has done, and to which type of facility or satellite, or which resource.</summary>
public sealed record TrackedAction(string Action, Enum? Item = null, Dictionary<string, object>? More = null);

/// <summary>Who pays: a world.</summary>
public interface IBuyer
{
    /// <summary>Otherwise the player hears why nothing can be done now.</summary>
    bool CheckCanAct(bool whilePaused = false);
    bool Has(Price price);
    void Refuse(Price price, PricedText refusal, string icon);

    /// <summary>One save has both the price and the goods.</summary>
    void Buy(Price price, Action goods);
    void Track(TrackedAction deed);

    /// <summary>The player has just read where it leads, and need not be told again.</summary>
    void MarkDangersAsKnown();
}

/// <summary>
/// Something that the player can have done, mostly for a price. It only says what that is. What he hears, when it is looked at
/// again, who pays and who saves is the same for everything, and stands here.
/// </summary>
/// <param name="Title">Looked up, as all its texts are.</param>
public sealed record Offer(string Title = "", string Icon = "")
{
    public PricedText Question { get; init; } = "";

    /// <summary>What will come of it, with marks: lines that stand before the question ends.</summary>
    public string Forecast { get; init; } = "";

    /// <summary>How many would die of it. The question says so, too.</summary>
    public double PeopleLost { get; init; }

    /// <summary>For those who haven't got the price. It ends with what they have.</summary>
    public PricedText Refusal { get; init; } = "";

    /// <summary>Or they are offered another way to pay.</summary>
    public Offer? FallbackOffer { get; init; }
    public string Yes { get; init; } = "Confirm";
    public string No { get; init; } = "Cancel";

    /// <summary>Another answer than yes and no.</summary>
    public Answer? AlternativeAnswer { get; init; }

    /// <summary>Where anything but a "yes" leads.</summary>
    public Action? OnDeclined { get; init; }
    public bool CanDeclineInTutorial { get; init; }
    public bool IsDismissable { get; init; } = true;

    /// <summary>Time need not pass for it.</summary>
    public bool IsForPaused { get; init; }

    /// <summary>Portraits have colours of their own.</summary>
    public bool IsTinted { get; init; } = true;

    /// <summary>Asked anew whenever it counts, but nobody pays more than he has read. What takes only points of culture costs nothing here.</summary>
    public Func<Price> Price { get; init; } = static () => default;

    /// <summary>Otherwise it has told or shown why it is no longer to be had.</summary>
    public Func<bool> CheckAvailability { get; init; } = static () => true;

    /// <summary>Work ends by itself, also while the player is asked about it. Then the question goes, and nothing is paid.</summary>
    public Func<bool> IsStillRelevant { get; init; } = static () => true;
    public Action Deliver { get; init; } = static () => { };
    public TrackedAction? TrackedAction { get; init; }

    /// <summary>What the screen shows then, if nobody has told it of the change.</summary>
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

    /// <summary>The player has said yes, here or in a popup of its own. The world went on while he was asked.</summary>
    public void SellTo(IBuyer buyer)
    {
        if (!TryGetPrice(buyer, out var price)) return;
        buyer.Buy(price, Deliver);
        if (this is { Forecast: not "" }) buyer.MarkDangersAsKnown();
        if (TrackedAction != null) buyer.Track(TrackedAction);
        Then?.Invoke();
    }

    /// <summary>Otherwise the player has heard what is in the way.</summary>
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
