using System.Globalization;

namespace Verdanova.Game;

/// <summary>Something that may happen on the world of an event. The event director knows what its name does, or leaves it out.</summary>
public sealed partial class QVLimitedTimeEventRandomEvent
{
    public string originalData = "";
    public string id = "";
    public string eventMethodName = "";
    public int percentChance;
    public int effectMin;
    public int effectMax;
    public string flavorText = "";

    public QVLimitedTimeEventRandomEvent() { }

    /// <summary>A name, a chance in percent, the least and the most of its effect, and a text. What has fewer parts does nothing.</summary>
    /// <exception cref="FormatException">A part should be a number.</exception>
    public QVLimitedTimeEventRandomEvent(string text)
    {
        (originalData, id) = (text, Guid.NewGuid().ToString());
        if (text.Split('/') is not [var name, var chance, var min, var max, var flavor, ..]) return;
        (eventMethodName, flavorText) = (name, flavor);
        (percentChance, effectMin, effectMax) = (Whole(chance), Whole(min), Whole(max));

        static int Whole(string text) => text == "" ? 0
            : int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number
            : throw new FormatException($"'{text}' is no whole number.");
    }
}
