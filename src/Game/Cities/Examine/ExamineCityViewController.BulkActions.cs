namespace Verdanova.Game;

// Offers to apply an action to all facilities or mines of the place at once.
public sealed partial class ExamineCityViewController
{
    /// <summary>An action that can be applied to several facilities or mines. All texts are translation keys.</summary>
    /// <typeparam name="T">The type of the items: facilities or mines.</typeparam>
    sealed record BulkAction<T>(string Title) where T : class
    {
        /// <summary>The question, which contains the number of items.</summary>
        public required string Question { get; init; }

        /// <summary>The text for players who can't afford the price.</summary>
        public required string Refusal { get; init; }

        /// <summary>Returns the items for which the action is possible now.</summary>
        public required Func<List<T>> FindItems { get; init; }

        /// <summary>Returns the total price for some items.</summary>
        public required Func<List<T>, Price> GetPrice { get; init; }

        /// <summary>Returns the expected consequences for the world, already translated.</summary>
        public Func<List<T>, string> GetForecast { get; init; } = static _ => "";

        /// <summary>Applies the action to one item.</summary>
        public required Action<T> Apply { get; init; }
    }

    /// <summary>
    /// Offers to apply an action to all facilities or mines for which it is possible. Those for which it is no longer possible
    /// when the player confirms are left out. New ones aren't added, because the player has only agreed to the price for the
    /// original ones.
    /// </summary>
    /// <param name="openItem">The facility or mine whose panel is open.</param>
    void OfferBulkAction<T>(T? openItem, BulkAction<T> action) where T : class
    {
        var originalItems = action.FindItems();
        var count = Numbers.Format(originalItems.Count);
        var offer = new Offer(action.Title, "Icon_Outpost")
        {
            Question = new(action.Question, count),
            Forecast = action.GetForecast(originalItems),
            Refusal = new(action.Refusal, count),
            Price = () => action.GetPrice(FindRemainingItems()),
            IsStillRelevant = () => FindRemainingItems().Count > 0,
            Deliver = () => FindRemainingItems().ForEach(action.Apply),
        };
        WithChecks(openItem, offer).ShowTo(QVCurrentGame);

        List<T> FindRemainingItems() => originalItems.FindAll(action.FindItems().Contains);
    }

    /// <summary>
    /// Returns an answer that applies an offer to everything in the place, or null if that is only one facility or mine.
    /// </summary>
    static Answer? CreateBulkAnswer(string title, int itemCount, Action onChosen) =>
        itemCount > 1 ? new(QVLocalization.stringForKey(title), onChosen) : null;
}
