namespace Verdanova.Game;

// The popups in the hub that offer packs or gifts.
public sealed partial class AppDelegate
{
    public static RKPopupView? starterPackPopup, limitedTimeEventPackPopup;

    /// <summary>
    /// Closes the popups after a purchase in the store, because the player may have just taken what they offer.
    /// </summary>
    public static void StarterPackCleanUp()
    {
        foreach (var popup in new[] { starterPackPopup, limitedTimeEventPackPopup })
        {
            if (popup.Exists())
                popup.dismissPopupAnimated(animated: true);
        }
        starterPackPopup = null;
        limitedTimeEventPackPopup = null;
    }
}
