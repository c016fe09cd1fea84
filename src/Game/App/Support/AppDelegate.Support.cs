using System.Collections;

namespace Verdanova.Game;

// Tells the player about new messages from customer support.
public sealed partial class AppDelegate
{
    static Notice? supportAlert;

    /// <summary>Whether the notice about new messages is open. Further messages don't open another one.</summary>
    public static bool supportNotificationOpen => supportAlert is { IsOpen: true };

    public static void ShowMessages() => StartChildCoroutine(ShowNewCarrowAlert());

    public static IEnumerator ShowNewCarrowAlert()
    {
        yield return Wait.Until(() => Scenes.Active != nameof(AppDelegate));
        if (supportNotificationOpen) yield break;

        supportAlert = new Notice(QVLocalization.stringForKey("New Support Message Received"),
            QVLocalization.stringForKey("You received a new support message. Would you like to view it?"))
        {
            Icon = currentGame.planetName == "" ? "" : currentGame.factionCharacter(cropped: true),
            Yes = new(QVLocalization.stringForKey("Yes"), OpenSupportThreads),
            No = new(QVLocalization.stringForKey("No")),
        }.Show();
    }

    static void OpenSupportThreads()
    {
        CarrowViewController.tableState = CarrowViewController.PageState.SupportThreads;
        CarrowViewController.Open();
    }
}
