using System.Collections;

namespace Verdanova.Game;

// Those who have made the game possible, as the main menu names them.
public sealed partial class AppDelegate
{
    /// <summary>Asks for the newest list. When none comes, the last one stays.</summary>
    public static IEnumerator CheckForPatrons()
    {
        if (!HasInternetConnection() || !WebServer.IsKnown) yield break;
        var answer = WebServer.Get("/AppSupport/PatreonAPI/patrons.php");
        yield return answer;
        if (string.IsNullOrWhiteSpace(answer.Result) || answer.Result.Contains("Got an error"))
        {
            Ashgrove.Log("PATRONS LIST FAILED TO DOWNLOAD");
            yield break;
        }
        Log.Debug($"Patrons: {answer.Result}");
        QVArchiver.Save(answer.Result, QVConstants.QVPatronsList);
    }
}
