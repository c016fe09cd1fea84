namespace Verdanova.World;

/// <summary>What facilities, events and decisions can have an effect on.</summary>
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
    /// <summary>Returned for an unknown key. It isn't a member of the enum, so that lists of all effects leave it out.</summary>
    public const Effect Unknown = (Effect)(-1);

    static readonly string[] keys =
        [.. Enum.GetNames<Effect>().Select(static name => name.Replace("Species", " species").ToLowerInvariant())];

    /// <summary>Returns the key, such as "aquatic species", that stands for an effect in saves, data tables and texts.</summary>
    public static string ToKey(this Effect effect) => keys[(int)effect];

    /// <summary>Returns the effect that a key stands for, or <see cref="Unknown"/> if there is none.</summary>
    public static Effect FromKey(string key)
    {
        var index = Array.IndexOf(keys, key);
        return index < 0 ? Unknown : (Effect)index;
    }
}
