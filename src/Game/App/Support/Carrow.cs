using System.Collections;

namespace Verdanova.Game;

/// <summary>A conversation with the support.</summary>
public sealed class CarrowThread
{
    public string category = "";
    public string subject = "";
    public string nickname = "";
}

public sealed class CarrowFAQ
{
    /// <summary>When the server last changed it.</summary>
    public double timestamp;
}

/// <summary>The support desk. There is no server for it yet, so it knows no answers and takes no questions.</summary>
public static partial class Carrow
{
    /// <summary>What is often asked, if it has been fetched.</summary>
    public static CarrowFAQ? faq;

    /// <summary>The support has written something that the player has not read.</summary>
    public static Action? OnNewSupportMessageReceived { get; set; }

    /// <summary>Fetches what is often asked, if there is something new.</summary>
    public static void UpdateFAQ() { }

    /// <summary>Looks for answers that the player has not read.</summary>
    public static void UpdateSupport(bool showPopup, bool downloadImmediately) { }

    /// <param name="responseAction">Gets the server's answer, if one comes.</param>
    public static IEnumerator SendMessageToServer(string body, CarrowThread thread, bool requiresTranslation, bool hiddenFromPlayer,
        byte[]? screenShot, bool includeLogs, Action? successAction, Action? failAction, Action<string>? responseAction,
        List<string> additionalDiagnosticInfo)
    {
        Log.Warning($"'{thread.subject}' was not reported: there is no support server.");
        failAction?.Invoke();
        yield break;
    }
}
