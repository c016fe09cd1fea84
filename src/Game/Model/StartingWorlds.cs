namespace Verdanova.Game;

/// <summary>What a named world is like before anybody comes.</summary>
public sealed record StartingWorld(string Name, QVWorldBundle Bundle, QVPlanetSize Size, double Heat, double Pressure, double Oxygen,
    double SeaLevel, double Biomass, double ElevationRange, double IdealSeaLevel, QVFacilityType Research, bool HasFlora, bool HasFauna,
    bool IsIce, bool IsRetrograde);

public static class StartingWorlds
{
    public static IReadOnlyList<StartingWorld> All { get; } = [.. Tables.Read("StartingWorlds").Select(Parse)];

    static readonly Dictionary<string, StartingWorld> byName = All.ToDictionary(w => w.Name);

    public static StartingWorld? Find(string name) => byName.GetValueOrDefault(name);

    static StartingWorld Parse(string[] row)
    {
        var isIce = row[6] == "ice";
        var range = row[8].doubleValue();
        return new(row[0], Enum.Parse<QVWorldBundle>(row[1]), Enum.Parse<QVPlanetSize>(row[2]), row[3].doubleValue(), row[4].doubleValue(),
            row[5].doubleValue(), isIce ? range * 1.5 : row[6].doubleValue(), row[7].doubleValue(), range, row[9].doubleValue(),
            row[10] == "-" ? QVFacilityType.Empty : Enum.Parse<QVFacilityType>(row[10]), Is("flora"), Is("fauna"), isIce, Is("retrograde"));

        bool Is(string flag) => row.Length > 11 && row[11].Contains(flag);
    }
}
