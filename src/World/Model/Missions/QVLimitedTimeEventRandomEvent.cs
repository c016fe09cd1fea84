using System.Globalization;

namespace Verdanova.World;

/// <summary>
/// The definition of a random event on the world of a limited-time event. <see cref="QVEris"/> ignores names that it doesn't
/// know.
/// </summary>
public sealed partial class QVLimitedTimeEventRandomEvent
{
    /// <summary>The values that <see cref="QVEris.lteStatChange"/> can change.</summary>
    static readonly string[] changeableValues = ["heat", "pressure", "oxygen", "water", "biomass", "population", "money"];

    public string originalData = "";
    public string id = "";
    public string eventMethodName = "";
    public int percentChance;
    public int effectMin;
    public int effectMax;
    public string flavorText = "";

    public QVLimitedTimeEventRandomEvent() { }

    /// <summary>
    /// Reads a definition. It consists of a name, the chance in percent, the minimum and maximum effect, and a text, separated by
    /// slashes. A definition with fewer parts does nothing.
    /// </summary>
    /// <exception cref="FormatException">One of the numbers can't be read.</exception>
    public QVLimitedTimeEventRandomEvent(string text)
    {
        originalData = text;
        id = Guid.NewGuid().ToString();
        if (text.Split('/') is not [var name, var chance, var min, var max, var flavor, ..]) return;

        eventMethodName = name;
        flavorText = flavor;
        percentChance = ParseInteger(chance);
        effectMin = ParseInteger(min);
        effectMax = ParseInteger(max);
    }

    /// <summary>Reads a definition from the configuration, and checks that <see cref="QVEris"/> supports it.</summary>
    /// <exception cref="FormatException">The definition has an error. The message quotes the faulty text.</exception>
    public static QVLimitedTimeEventRandomEvent Read(string text)
    {
        var parts = text.Split('/', StringSplitOptions.TrimEntries);
        var name = parts[0];
        if (!QVEris.routines.ContainsKey(name)) throw new FormatException($"'{name}' isn't a random event.");

        var isStatChange = name == nameof(QVEris.lteStatChange);
        var expectedPartCount = isStatChange ? 6 : 5;
        if (parts.Length != expectedPartCount) throw new FormatException($"'{text}' has too few or too many parts.");

        if (isStatChange && !changeableValues.Contains(parts[5].ToLowerInvariant()))
            throw new FormatException($"'{parts[5]}' isn't a value that an event can change.");
        return new(string.Join('/', parts));
    }

    /// <summary>Reads an integer. An empty text counts as 0.</summary>
    static int ParseInteger(string text)
    {
        if (text == "") return 0;

        var isInteger = int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number);
        return isInteger ? number : throw new FormatException($"'{text}' isn't a whole number.");
    }
}
