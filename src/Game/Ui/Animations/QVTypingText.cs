namespace Verdanova.Game;

public sealed class QVTypingText : TypingText
{
    /// <summary>Shows the whole text. It counts as broken off, not as completed.</summary>
    public void CompleteNow() => (Text, shouldType) = (fullString, false);
}
