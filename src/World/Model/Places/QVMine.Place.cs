namespace Verdanova.World;

// Where the mine is, and what it is called there.
public sealed partial class QVMine
{
    static readonly string[] letters =
    [
        "Alpha", "Beta", "Gamma", "Delta", "Epsilon", "Zeta", "Eta", "Theta", "Iota", "Kappa", "Lambda", "Mu",
        "Nu", "Ksi", "Omicron", "Pi", "Rho", "Sigma", "Tau", "Upsilon", "Phi", "Chi", "Psi", "Omega",
    ];

    public QVOutpost? outpost() => QVGame.Current.outposts.Find(outpost => outpost.siteID == outpostID);

    /// <summary>English letters by the mine's place among those of its outpost, so it may change. After Omega comes Alpha Alpha.</summary>
    public string name()
    {
        var place = outpost()?.modules.IndexOf(this) ?? -1;
        if (place < 0) return "";
        var letter = letters[place % letters.Length];
        return place < letters.Length ? letter : $"{letters[(place / letters.Length - 1) % letters.Length]} {letter}";
    }

    public string FormatName() => string.Join(QVLocalization.WordSeparator, name().Split(' ').Select(static letter => QVLocalization.stringForKey(letter)));

    public string fullName() => outpost()?.name + QVLocalization.WordSeparator + FormatName();

    /// <summary>On the outpost's height map.</summary>
    public double calculateElevationFromOutpost(QVOutpost outpost)
    {
        var map = outpost.heightMap();
        return QVSite.ElevationAround(map, x * map.Width, y * map.Height);
    }

    /// <summary>In centimetres, like all heights.</summary>
    public double heightAboveNadir() => elevation * QVGame.Current.elevationRange;

    /// <summary>Below 0: under water.</summary>
    public double heightAboveSeaLevel() => heightAboveNadir() - QVGame.Current.seaLevel();
}
