namespace Verdanova.Game;

// Whether what the player wants to do here is still possible.
public sealed partial class ExamineCityViewController
{
    /// <summary>The player hears why not, or is led away from a place that has perished.</summary>
    bool CheckCanChange(object? part = null) => QVCurrentGame.CheckCanAct() && CheckExists(part);

    /// <summary>The sea may have taken the place meanwhile, an event the facility or mine.</summary>
    bool CheckExists(object? part)
    {
        if (!SwitchableSites.Contains(site))
        {
            goBack();
            return false;
        }
        var isThere = part switch
        {
            QVFacility facility => City!.facilities.Contains(facility),
            QVMine mine => Outpost!.modules.Contains(mine),
            _ => true,
        };
        if (!isThere) addCityStatsInfoPanel();
        return isThere;
    }

    /// <summary>An offer that needs the place and what it is about. Afterwards the panel says what has become of that.</summary>
    /// <param name="part">A facility or mine; none for the place.</param>
    Offer WithChecks(object? part, Offer offer) => offer with
    {
        CheckAvailability = () =>
        {
            if (!CheckExists(part)) return false;
            RefreshPanel(); // the time of its work may be up
            return offer.CheckAvailability();
        },
        Then = () =>
        {
            if (!CheckExists(part)) return;
            if (part is QVMine mine) addInfoPanelForMine(mine);
            else addInfoPanelForFacility(part as QVFacility);
            offer.Then?.Invoke();
        },
    };

    /// <summary>The same for all that can take it now. At the answer some may not any more, and none joins them: their price was named.</summary>
    /// <param name="shown">Of which there is a panel.</param>
    void OfferAll<T>(string title, string question, string refusal, T? shown, Func<List<T>> able, Func<List<T>, Price> price, Action<T> work,
        Func<List<T>, string>? foresight = null) where T : class
    {
        var asked = able();
        var count = Numbers.Format(asked.Count);
        WithChecks(shown, new(title, "Icon_Outpost")
        {
            Question = new(question, count),
            Forecast = foresight?.Invoke(asked) ?? "",
            Refusal = new(refusal, count),
            Price = () => price(Left()),
            IsStillRelevant = () => Left().Count > 0,
            Deliver = () => Left().ForEach(work),
        }).ShowTo(QVCurrentGame);

        List<T> Left() => asked.FindAll(able().Contains);
    }
}
