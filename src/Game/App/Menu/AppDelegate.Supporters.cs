using System.Collections;

namespace Verdanova.Game;

// Downloads the list of people who support the game. No screen shows it yet.
public sealed partial class AppDelegate
{
    /// <summary>Downloads the current list. If that fails, the previous one is kept.</summary>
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
