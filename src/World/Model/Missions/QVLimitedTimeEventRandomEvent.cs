using System.Globalization;

namespace Verdanova.World;

/// <summary>
/// The definition of a random event on the world of a limited-time event. <see cref="QVEris"/> ignores names that it doesn't
/// know.
/// </summary>
public sealed partial class QVLimitedTimeEventRandomEvent
{
    static readonly string[] stats = ["heat", "pressure", "oxygen", "water", "biomass", "population", "money"];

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
        (originalData, id) = (text, Guid.NewGuid().ToString());
        if (text.Split('/') is not [var name, var chance, var min, var max, var flavor, ..]) return;
        (eventMethodName, flavorText) = (name, flavor);
        (percentChance, effectMin, effectMax) = (Number(chance), Number(min), Number(max));

        static int Number(string text) => text == "" ? 0
            : int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number
            : throw new FormatException($"'{text}' is no whole number.");
    }

    /// <summary>Reads a definition from the configuration, and checks that <see cref="QVEris"/> supports it.</summary>
    /// <exception cref="FormatException">The definition has an error. The message quotes the faulty text.</exception>
    public static QVLimitedTimeEventRandomEvent Read(string text)
    {
        var parts = text.Split('/', StringSplitOptions.TrimEntries);
        if (!QVEris.routines.ContainsKey(parts[0])) throw new FormatException($"'{parts[0]}' is no random event.");
        var isChange = parts[0] == nameof(QVEris.lteStatChange);
        if (parts.Length != (isChange ? 6 : 5)) throw new FormatException($"'{text}' has too few parts or too many.");
        if (isChange && !stats.Contains(parts[5].ToLowerInvariant())) throw new FormatException($"'{parts[5]}' can't change.");
        return new(string.Join('/', parts));
    }
}
