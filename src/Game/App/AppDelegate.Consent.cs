namespace Verdanova.Game;

// What the player agrees to before the first game.
public sealed partial class AppDelegate
{
    /// <summary>While it is open it lies above all others.</summary>
    public static Notice? gdprPopup;

    static bool IsAskingForConsent => gdprPopup is { IsOpen: true };

    /// <summary>There is no other way on than to agree.</summary>
    public static void ShowGDPRPopup(Action completionBlock)
    {
        Trace("ShowGDPR Popup");
        gdprPopup = new(QVLocalization.stringForKey("Welcome to Verdanova!"),
            QVLocalization.stringForKey("Even in space, the lawyers must have their moment.\n\nBy proceeding, you agree to our Terms of Service and acknowledge our Privacy Policy."))
        {
            IsDismissable = false,
            Yes = new(QVLocalization.stringForKey("I Agree & Acknowledge"), Accept),
        };
        gdprPopup.Show();
        Trace("GDPR Shown");

        void Accept()
        {
            Trace("GDPR Accepted");
            QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
            completionBlock();
        }
    }
}
