namespace Verdanova.World;

/// <summary>The values that facilities, events, and decisions can affect.</summary>
public enum Effect
{
    Heat,
    Pressure,
    Oxygen,
    Water,
    Biomass,
    AquaticSpecies,
    TerrestrialSpecies,
    Habitations,
    Population,
    Money,
    Health,

    /// <summary>Money that isn't earned on Expert difficulty.</summary>
    Tourism,
}

/// <summary>An effect and its amount, such as "heat -4" in a data table. Most amounts are per minute.</summary>
public readonly record struct Change(Effect Effect, int Amount);

public static class Effects
{
    /// <summary>
    /// The result for an unknown key. This isn't a member of the enum, so that lists of all effects don't include it.
    /// </summary>
    public const Effect Unknown = (Effect)(-1);

    static readonly string[] keys =
        [.. Enum.GetNames<Effect>().Select(static name => name.Replace("Species", " species").ToLowerInvariant())];

    /// <summary>Returns the key of an effect in saves, data tables, and texts, such as "aquatic species".</summary>
    public static string ToKey(this Effect effect) => keys[(int)effect];

    /// <summary>Returns the effect with the given key, or <see cref="Unknown"/> if there is none.</summary>
    public static Effect FromKey(string key)
    {
        var index = Array.IndexOf(keys, key);
        return index < 0 ? Unknown : (Effect)index;
    }
}
