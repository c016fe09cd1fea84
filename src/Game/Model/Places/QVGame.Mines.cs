namespace Verdanova.Game;

// Mines, wherever they are.
public sealed partial class QVGame
{
    /// <summary>Those that work; <see cref="QVMineResource.Count"/> counts them all.</summary>
    public int totalMines(QVMineResource mineType) => outposts.Sum(outpost => outpost.modules.Count(mine =>
        !mine.isDepleted && (mineType == QVMineResource.Count || mine.resourceID == mineType)));

    /// <inheritdoc cref="QVOutpost.LowestMine"/>
    internal double LowestMine => outposts.Select(static outpost => outpost.LowestMine).DefaultIfEmpty(double.MaxValue).Min();

    /// <summary>Of what the sea will reach within a day, once an evening for each outpost. Cities have news of their own.</summary>
    void WarnOfSea()
    {
        const int HalfDay = 12 * 3600;
        var reached = outposts.FindAll(outpost => outpost.LastWarning.Age >= HalfDay && outpost.LowestMine < SeaTomorrow());
        if (reached.Count == 0) return;
        foreach (var outpost in reached) outpost.LastWarning = Stamp.Now;
        var ahead = Ahead();
        var names = reached.OrderBy(static outpost => outpost.LowestMine)
            .Select(outpost => $"{outpost.name} ({RKConstants.Duration(60 * ahead.SeaReaches(outpost.LowestMine))})");
        Tell(outpostsThreatened, NameWithin(), string.Join(QVLocalization.Comma, names));
    }
}
