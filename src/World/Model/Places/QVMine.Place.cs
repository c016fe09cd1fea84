namespace Verdanova.World;

// The name of a mine, and its height.
public sealed partial class QVMine
{
    static readonly string[] letters =
    [
        "Alpha", "Beta", "Gamma", "Delta", "Epsilon", "Zeta", "Eta", "Theta", "Iota", "Kappa", "Lambda", "Mu",
        "Nu", "Ksi", "Omicron", "Pi", "Rho", "Sigma", "Tau", "Upsilon", "Phi", "Chi", "Psi", "Omega",
    ];

    public QVOutpost? outpost() => World.outposts.Find(outpost => outpost.siteID == outpostID);

    /// <summary>
    /// Returns the English name of the mine, which is a Greek letter for its position among the mines of the outpost. The name
    /// changes when an earlier mine is removed. After Omega comes Alpha Alpha.
    /// </summary>
    public string name()
    {
        var index = outpost()?.modules.IndexOf(this) ?? -1;
        if (index < 0) return "";

        var lastLetter = letters[index % letters.Length];
        if (index < letters.Length) return lastLetter;

        var firstLetter = letters[(index / letters.Length - 1) % letters.Length];
        return $"{firstLetter} {lastLetter}";
    }

    /// <summary>Returns the name of the mine in the player's language.</summary>
    public string FormatName()
    {
        var letters = name().Split(' ').Select(static letter => QVLocalization.stringForKey(letter));
        return string.Join(QVLocalization.WordSeparator, letters);
    }

    /// <summary>Returns the names of the outpost and the mine in the player's language.</summary>
    public string fullName() => outpost()?.name + QVLocalization.WordSeparator + FormatName();

    /// <summary>Returns the elevation at the position of the mine on the outpost's height map, from 0 to 1.</summary>
    public double calculateElevationFromOutpost(QVOutpost outpost)
    {
        var map = outpost.heightMap(); // y is negative, but cropping ignores the sign
        return QVSite.GetElevationAround(map, x * map.Width, y * map.Height);
    }

    /// <summary>Returns the height above the lowest point of the world, in centimeters.</summary>
    public double heightAboveNadir() => elevation * World.elevationRange;
}
