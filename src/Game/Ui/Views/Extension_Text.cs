namespace Verdanova.Game;

public static class Extension_Text
{
    /// <summary>Best fit up to a size, or up to any if none is given; or, without best fit, that size.</summary>
    public static void SetToBestFit(this Label text, bool isTrue = true, int fontSize = 0)
    {
        text.BestFit = isTrue;
        if (isTrue) (text.BestFitMin, text.BestFitMax) = (0, fontSize < 1 ? 300 : fontSize);
        else if (fontSize > 0) text.Size = fontSize;
    }
}
