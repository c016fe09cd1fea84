namespace Verdanova.World;

/// <summary>What calls the player back when the game is not in view. This machine shows none: it is only noted.</summary>
public static class Reminders
{
    /// <param name="title">In the player's language, as the message.</param>
    public static void Schedule(string identifier, string title, string message, int seconds) => QVArchiver.Save(0, identifier);

    public static void Remove(string identifier)
    {
        if (QVArchiver.Exists(identifier)) QVArchiver.Delete(identifier);
    }
}
