namespace Verdanova.Game;

/// <summary>Writes a text out, some letters a frame.</summary>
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
