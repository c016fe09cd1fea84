namespace Verdanova.Game;

/// <summary>A label that types out a text, a few letters per frame.</summary>
public class TypingText : Label
{
    public int letterIndex;
    public string fullString = "";
    public int lettersPerFrame = 1;
    public bool shouldType = true;

    public bool HasCompleted() => letterIndex >= fullString.Length;

    protected override void OnFrame()
    {
        if (!shouldType || HasCompleted()) return;

        letterIndex = Math.Min(letterIndex + lettersPerFrame, fullString.Length);
        Text = fullString[..letterIndex];
    }
}
