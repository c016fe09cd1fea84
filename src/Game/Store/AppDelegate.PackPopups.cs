namespace Verdanova.Game;

// The popups on the hub in which a pack is offered.
public sealed partial class AppDelegate
{
    public static RKPopupView? starterPackPopup, limitedTimeEventPackPopup;

    /// <summary>The store has sold something, and what they offer may be just that.</summary>
    public static void StarterPackCleanUp()
    {
        foreach (var popup in new[] { starterPackPopup, limitedTimeEventPackPopup })
            if (popup.Exists()) popup.dismissPopupAnimated(true);
        starterPackPopup = limitedTimeEventPackPopup = null;
    }
}
