namespace Verdanova.World;

// The name of a mine, and its height.
public sealed partial class QVMine
{
    static readonly string[] letters =
    [
        "Alpha", "Beta", "Gamma", "Delta", "Epsilon", "Zeta", "Eta", "Theta", "Iota", "Kappa", "Lambda", "Mu",
        "Nu", "Ksi", "Omicron", "Pi", "Rho", "Sigma", "Tau", "Upsilon", "Phi", "Chi", "Psi", "Omega",
    ];

    public QVOutpost? outpost() => QVGame.Current.outposts.Find(outpost => outpost.siteID == outpostID);

    /// <summary>
    /// Returns the English name of the mine, which is a Greek letter for its position among the mines of the outpost. The name
    /// changes when an earlier mine is removed. After Omega comes Alpha Alpha.
    /// </summary>
    public string name()
    {
        var place = outpost()?.modules.IndexOf(this) ?? -1;
        if (place < 0) return "";
        var letter = letters[place % letters.Length];
        return place < letters.Length ? letter : $"{letters[(place / letters.Length - 1) % letters.Length]} {letter}";
    }

    public string FormatName() => string.Join(QVLocalization.WordSeparator, name().Split(' ').Select(static letter => QVLocalization.stringForKey(letter)));

    public string fullName() => outpost()?.name + QVLocalization.WordSeparator + FormatName();

    /// <summary>Returns the elevation at the position of the mine on the outpost's height map, from 0 to 1.</summary>
    public double calculateElevationFromOutpost(QVOutpost outpost)
    {
        var map = outpost.heightMap();
        return QVSite.ElevationAround(map, x * map.Width, y * map.Height);
    }

    /// <summary>Returns the height above the lowest point of the world, in centimeters.</summary>
    public double heightAboveNadir() => elevation * QVGame.Current.elevationRange;

    /// <summary>Returns the height above the sea, in centimeters. It is negative if the mine is under water.</summary>
    public double heightAboveSeaLevel() => heightAboveNadir() - QVGame.Current.seaLevel();
}
