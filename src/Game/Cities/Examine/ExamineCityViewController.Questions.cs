namespace Verdanova.Game;

// Checks whether what the player wants to do is still possible.
public sealed partial class ExamineCityViewController
{
    /// <summary>
    /// Returns whether the player can change the place. If not, explains why, or leaves the screen if the place no longer exists.
    /// </summary>
    bool CheckCanChange() => QVCurrentGame.CheckCanAct() && CheckSiteExists();

    /// <summary>
    /// Returns whether the place still exists. If the sea has destroyed it in the meantime, leaves the screen.
    /// </summary>
    bool CheckSiteExists()
    {
        if (SwitchableSites.Contains(site)) return true;

        goBack();
        return false;
    }

    /// <summary>
    /// Returns whether the place, and a facility or mine in it, still exist. Leaves the screen if the place is gone. If only the
    /// facility or mine is gone, for example because of an event, shows the panel about the place instead.
    /// </summary>
    /// <param name="item">The facility or mine, or null to check only the place.</param>
    bool CheckExists(object? item)
    {
        if (!CheckSiteExists()) return false;
        if (item == null || HasItem(item)) return true;

        ShowSitePanel();
        return false;
    }

    /// <summary>
    /// Returns an offer with additional checks: it is only available while the place, and the facility or mine that it is about,
    /// still exist. Once it has been accepted, the panel shows the result.
    /// </summary>
    /// <param name="item">The facility or mine that the offer is about, or null for the whole place.</param>
    Offer WithChecks(object? item, Offer offer) => offer with
    {
        CheckAvailability = () =>
        {
            if (!CheckExists(item)) return false;

            RefreshItemPanel(); // construction may have finished in the meantime
            return offer.CheckAvailability();
        },
        OnDelivered = () =>
        {
            if (!CheckExists(item)) return;

            ShowItemPanel(item);
            offer.OnDelivered?.Invoke();
        },
    };
}
