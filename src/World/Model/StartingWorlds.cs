namespace Verdanova.World;

public enum WorldTrait { Ice, Retrograde, Flora, Fauna, Natives }

/// <summary>The state of a named world before the player arrives.</summary>
public sealed record StartingWorld(string Name, QVWorldBundle Bundle, QVPlanetSize Size, double Heat, double Pressure,
    double Oxygen, double SeaLevel, double Biomass, double ElevationRange, double IdealSeaLevel, WorldTrait[] Traits,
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

    /// <summary>The key of each bundle in the store, and its title, in the order of <see cref="QVWorldBundle"/>.</summary>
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

    /// <summary>Returns the bundle of a world, or <see cref="QVWorldBundle.Count"/> if the world isn't in a bundle.</summary>
    public static QVWorldBundle BundleOf(string name) => Find(name)?.Bundle ?? QVWorldBundle.Count;

    /// <summary>Returns the ID under which a bundle is sold in the store.</summary>
    public static string ProductOf(QVWorldBundle bundle)
    {
        var id = $"com.corvane.verdanova.Bundle.{Bundles[(int)bundle].Key}";
        return bundle switch
        {
            QVWorldBundle.Neptune => "com.corvane.verdanova.Planets.Triton",
            QVWorldBundle.HistoricalEarths => id.ToLowerInvariant(),
            _ => id,
        };
    }
}
