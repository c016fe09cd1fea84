namespace Verdanova.Game;

public static class Extension_Text
{
    const int DefaultMaxFontSize = 300;

    /// <summary>
    /// Turns <see cref="Label.BestFit"/> on or off. If it is on, <paramref name="fontSize"/> is the largest size, and 0 means
    /// 300. If it is off, <paramref name="fontSize"/> is the exact size, and 0 keeps the current one.
    /// </summary>
    public static void SetToBestFit(this Label text, bool isTrue = true, int fontSize = 0)
    {
        text.BestFit = isTrue;
        if (isTrue)
        {
            text.BestFitMin = 0;
            text.BestFitMax = fontSize < 1 ? DefaultMaxFontSize : fontSize;
        }
        else if (fontSize > 0)
        {
            text.Size = fontSize;
        }
    }
}
