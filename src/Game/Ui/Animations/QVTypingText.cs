namespace Verdanova.Game;

public sealed class QVTypingText : TypingText
{
    /// <summary>
    /// Shows the whole text immediately. <see cref="TypingText.HasCompleted"/> still returns false, because the text wasn't typed
    /// to its end.
    /// </summary>
    public void CompleteNow() => (Text, shouldType) = (fullString, false);
}
