namespace Verdanova.Game;

/// <summary>The values that facilities, events and decisions can change.</summary>
public enum Effect
{
    Heat, Pressure, Oxygen, Water, Biomass, AquaticSpecies, TerrestrialSpecies, Habitations, Population, Money, Health,

    /// <summary>Money that isn't earned on Expert difficulty.</summary>
    Tourism,
}

/// <summary>An effect and its amount, such as "heat -4" in a data table. Most amounts are per minute.</summary>
public readonly record struct Change(Effect Effect, int Amount);

public static class Effects
{
    static readonly string[] keys = [.. Enum.GetNames<Effect>().Select(static name => name.Replace("Species", " species").ToLowerInvariant())];

    /// <summary>Returns the name of an effect in saves, data entries and texts, such as "aquatic species".</summary>
    public static string Key(this Effect effect) => keys[(int)effect];

    /// <summary>Returns the effect with this key. For an unknown key that is -1, which isn't a member of the enum.</summary>
    public static Effect Of(string key) => (Effect)Array.IndexOf(keys, key);
}
