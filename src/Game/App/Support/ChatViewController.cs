namespace Verdanova.Game;

public static class ChatViewController
{
    /// <summary>Tells the support about this device.</summary>
    public static void SendDiagnostics(CarrowThread thread) => throw new NotImplementedException();
}
