namespace Verdanova.Game;

/// <summary>What facilities, events and decisions change.</summary>
public enum Effect
{
    Heat, Pressure, Oxygen, Water, Biomass, AquaticSpecies, TerrestrialSpecies, Habitations, Population, Money, Health,

    /// <summary>Money that does not come on the hardest worlds.</summary>
    Tourism,
}

/// <summary>"heat -4": how much of it there is more or less, for most of them in a minute.</summary>
public readonly record struct Change(Effect Effect, int Amount);

public static class Effects
{
    static readonly string[] keys = [.. Enum.GetNames<Effect>().Select(static name => name.Replace("Species", " species").ToLowerInvariant())];

    /// <summary>Under which saves, entries and texts know it: "aquatic species".</summary>
    public static string Key(this Effect effect) => keys[(int)effect];

    /// <summary>No member if there is no such effect.</summary>
    public static Effect Of(string key) => (Effect)Array.IndexOf(keys, key);
}
