namespace Verdanova.Game;

public static class Extension_Text
{
    /// <summary>
    /// Turns <see cref="Label.BestFit"/> on or off. If it is on, <paramref name="fontSize"/> is the largest size, and 0 means
    /// 300. If it is off, <paramref name="fontSize"/> is the exact size, and 0 keeps the current one.
    /// </summary>
    public static void SetToBestFit(this Label text, bool isTrue = true, int fontSize = 0)
    {
        text.BestFit = isTrue;
        if (isTrue) (text.BestFitMin, text.BestFitMax) = (0, fontSize < 1 ? 300 : fontSize);
        else if (fontSize > 0) text.Size = fontSize;
    }
}
