namespace Verdanova.World;

/// <summary>
/// Notifications that call the player back while the game isn't visible. On this platform they aren't shown, but only saved.
/// </summary>
public static class Reminders
{
    /// <param name="title">The title, already translated. The message is translated, too.</param>
    public static void Schedule(string identifier, string title, string message, int seconds) =>
        QVArchiver.Save(0, identifier);

    public static void Remove(string identifier)
    {
        if (QVArchiver.Exists(identifier))
            QVArchiver.Delete(identifier);
    }
}
