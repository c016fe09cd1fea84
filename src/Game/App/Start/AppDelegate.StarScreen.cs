using System.Collections;
using System.Text;
using System.Text.Json;

namespace Verdanova.Game;

// Detects that the start has failed and the player sees nothing but stars, and reports this to customer support.
public sealed partial class AppDelegate
{
    const string StarScreen = "Star Screen Of DEATH";

    static IEnumerator StarScreenDetectionCoroutine()
    {
        do
        {
            yield return Wait.Until(() => !RKPopupView.IsAnyOpen); // a player who is reading the terms isn't stuck
            yield return Wait.Seconds(Quillon.GetValue("raru_detection_time", 60f));
        } while (RKPopupView.IsAnyOpen);
        if (Scenes.Active != nameof(AppDelegate) || !Quillon.GetValue("raru_detection_enabled", true)) yield break;

        ShowPlayerID();
        LogObjects();

        string? answer = null;
        var thread = new CarrowThread { category = "Bug", subject = StarScreen, nickname = StarScreen };
        yield return Carrow.SendMessageToServer(StarScreen, thread, requiresTranslation: false, hiddenFromPlayer: true,
            screenShot: null, includeLogs: true, successAction: null, failAction: null, responseAction: text => answer = text,
            additionalDiagnosticInfo: ["FirebaseID", CloudSaveManager.instance.firebaseLabel]);
        yield return Wait.Until(() => answer != null);

        try
        {
            ChatViewController.SendDiagnostics(Records.Read<CarrowThread>(Encoding.UTF8.GetBytes(answer!)));
        }
        catch (JsonException error)
        {
            Log.Error(error, "Reading the answer from customer support");
        }
    }

    /// <summary>Shows the player's ID, so that they can give it to customer support.</summary>
    static void ShowPlayerID()
    {
        var label = Node.View("Text", Scenes.Find("SafeArea")).Add<Label>();
        label.Node.Box.PlaceFromBottomLeft(10, 10, QVConstants.ScreenWidth() / 2, 18);
        label.Text = playerID;
        label.Font = "FiraCode-Light";
        label.Alignment = Alignment.MiddleLeft;
        label.BestFit = true;
    }

    static void LogObjects()
    {
        Ashgrove.Log("The game didn't start. The scene contains these objects:");
        foreach (var node in Scenes.FindComponents<Component>().GroupBy(component => component.Node))
            Ashgrove.Log($"    {node.Key.Name} - {string.Join(", ", node.Select(component => component.GetType().Name))}");
    }
}
