namespace Verdanova.Game;

/// <summary>A label that types out a text, and can show the rest of it immediately.</summary>
public sealed class QVTypingText : TypingText
{
    /// <summary>
    /// Shows the whole text immediately. <see cref="TypingText.HasCompleted"/> still returns false, because the text wasn't typed
    /// to its end.
    /// </summary>
    public void CompleteNow()
    {
        Text = fullString;
        shouldType = false;
    }
}
