namespace Verdanova.Game;

public static class ChatViewController
{
    /// <summary>
    /// Sends information about this device to customer support. Not implemented, because there is no server for it.
    /// </summary>
    public static void SendDiagnostics(CarrowThread thread) => throw new NotImplementedException();
}
