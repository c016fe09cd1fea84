namespace Verdanova.World;

public enum WorldTrait { Ice, Retrograde, Flora, Fauna, Natives }

/// <summary>What a named world is like before anybody comes.</summary>
public sealed record StartingWorld(string Name, QVWorldBundle Bundle, QVPlanetSize Size, double Heat, double Pressure, double Oxygen,
    double SeaLevel, double Biomass, double ElevationRange, double IdealSeaLevel, WorldTrait[] Traits,
    QVFacilityType Research = QVFacilityType.Empty)
{
    public bool IsIce => Traits.Contains(WorldTrait.Ice);
    public bool IsRetrograde => Traits.Contains(WorldTrait.Retrograde);
    public bool HasFlora => Traits.Contains(WorldTrait.Flora);
    public bool HasFauna => Traits.Contains(WorldTrait.Fauna);
    public bool HasNatives => Traits.Contains(WorldTrait.Natives);
}

public static class StartingWorlds
{
    static readonly Dictionary<string, StartingWorld> byName = Table.Read<string, StartingWorld>("StartingWorlds.txt");

    public static IReadOnlyCollection<StartingWorld> All => byName.Values;

    /// <summary>In the order of <see cref="QVWorldBundle"/>: what the store calls them, and the player.</summary>
    public static IReadOnlyList<(string Key, string Title)> Bundles { get; } =
    [
        ("VenusEarth", "Terrestrial Planets"),
        ("Jupiter", "Moons of Jupiter"),
        ("Saturn", "Moons of Saturn"),
        ("Uranus", "Moons of Uranus"),
        ("Neptune", "Moon of Neptune"),
        ("Dwarf", "Dwarf Planets"),
        ("Trappist", "TRAPPIST-1"),
        ("historicalearths", "Historical Earths"),
        ("Fictional", "Fictional Planets"),
    ];

    public static StartingWorld? Find(string name) => byName.GetValueOrDefault(name);

    /// <summary><see cref="QVWorldBundle.Count"/> for a world that is in none.</summary>
    public static QVWorldBundle BundleOf(string name) => Find(name)?.Bundle ?? QVWorldBundle.Count;
}
