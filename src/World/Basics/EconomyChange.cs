using System.Globalization;

namespace Verdanova.World;

public sealed class EconomyItem(string type, string name)
{
    public string Type { get; } = type;
    public string Name { get; } = name;
}

/// <summary>The amounts that an action has cost or earned the player.</summary>
public sealed class EconomyChange : Dictionary<EconomyItem, long>
{
    /// <param name="itemChanges">The type, name, and amount of each item in turn, such as "soft", "credits", 250.</param>
    public EconomyChange(params ReadOnlySpan<object?> itemChanges)
    {
        const int ValuesPerItem = 3;
        if (itemChanges.Length % ValuesPerItem != 0)
            throw new ArgumentException("event attributes must contain the correct number of parameters (type/name/val)");

        for (var i = 0; i < itemChanges.Length; i += ValuesPerItem)
        {
            var type = ToLowercaseText(itemChanges[i]);
            var name = ToLowercaseText(itemChanges[i + 1]);
            var amount = Convert.ToInt64(itemChanges[i + 2], CultureInfo.InvariantCulture);
            Add(new EconomyItem(type, name), amount);
        }

        static string ToLowercaseText(object? value) => ((string)value!).ToLowerInvariant();
    }
}
