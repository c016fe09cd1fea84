using System.Collections;

namespace Verdanova.Game;

/// <summary>A conversation with customer support.</summary>
public sealed class CarrowThread
{
    public string category = "";
    public string subject = "";
    public string nickname = "";
}

public sealed class CarrowFAQ
{
    /// <summary>When the server last changed the FAQ.</summary>
    public double timestamp;
}

/// <summary>
/// Connects the player with customer support. There is no server for this yet, so no messages are sent or received.
/// </summary>
public static partial class Carrow
{
    /// <summary>The frequently asked questions, or null if they haven't been downloaded.</summary>
    public static CarrowFAQ? faq;

    /// <summary>Called when customer support has sent a message that the player hasn't read.</summary>
    public static Action? OnNewSupportMessageReceived { get; set; }

    /// <summary>
    /// Downloads the frequently asked questions if they have changed. Does nothing as long as there is no server.
    /// </summary>
    public static void UpdateFAQ() { }

    /// <summary>Checks for messages that the player hasn't read. Does nothing as long as there is no server.</summary>
    public static void UpdateSupport(bool showPopup, bool downloadImmediately) { }

    /// <param name="responseAction">Called with the server's response. Never called as long as there is no server.</param>
    public static IEnumerator SendMessageToServer(string body, CarrowThread thread, bool requiresTranslation,
        bool hiddenFromPlayer, byte[]? screenShot, bool includeLogs, Action? successAction, Action? failAction,
        Action<string>? responseAction, List<string> additionalDiagnosticInfo)
    {
        Log.Warning($"'{thread.subject}' was not reported, because there is no support server.");
        failAction?.Invoke();
        yield break;
    }
}
