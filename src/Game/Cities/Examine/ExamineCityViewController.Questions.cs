namespace Verdanova.Game;

// Checks whether what the player wants to do is still possible.
public sealed partial class ExamineCityViewController
{
    /// <summary>
    /// Returns whether the player can change the place, or a facility or mine in it. If not, explains why, or leaves the screen
    /// if the place no longer exists.
    /// </summary>
    bool CheckCanChange(object? part = null) => QVCurrentGame.CheckCanAct() && CheckExists(part);

    /// <summary>
    /// Returns whether the place, and a facility or mine in it, still exist. The sea may have destroyed the place in the
    /// meantime, and an event may have destroyed the facility or mine. Leaves the screen if the place is gone. If only the
    /// facility or mine is gone, shows the panel about the place instead.
    /// </summary>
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

    /// <summary>
    /// Returns an offer with additional checks: it is only available while the place, and the facility or mine that it is about,
    /// still exist. Once it has been accepted, the panel shows the result.
    /// </summary>
    /// <param name="part">The facility or mine that the offer is about, or null for the whole place.</param>
    Offer WithChecks(object? part, Offer offer) => offer with
    {
        CheckAvailability = () =>
        {
            if (!CheckExists(part)) return false;
            RefreshPanel(); // construction may have finished in the meantime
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

    /// <summary>
    /// Offers to apply an action to all facilities or mines for which it is possible. Those for which it is no longer possible
    /// when the player confirms are left out. New ones aren't added, because the player has only agreed to the price for the
    /// original ones.
    /// </summary>
    /// <param name="shown">The facility or mine whose panel is open.</param>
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
