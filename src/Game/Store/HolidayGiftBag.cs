namespace Verdanova.Game;

/// <summary>There is no such bag yet.</summary>
public sealed class HolidayGiftBag : Component
{
    public static HolidayGiftBag? instanc => null;

    public void TextRestructure() { }
}
