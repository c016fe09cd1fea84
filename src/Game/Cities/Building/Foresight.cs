namespace Verdanova.Game;

/// <summary>What the player should know this evening of what he orders or leaves, not in the morning: lines below the offer. Bad news is amber.</summary>
static class Foresight
{
    /// <param name="works">All that he would order at once.</param>
    public static string Of(params IReadOnlyCollection<QVFacility.Work> works)
    {
        var world = QVGame.Current;
        var upkeep = -works.Sum(static work => work.Upkeep);
        var loss = works.Sum(static work => work.Change(Effect.Money)) < 0 ? -world.GrowthAhead(Effect.Money, works) : 0;
        return string.Concat(
        [
            upkeep > 0 ? "\n" + QVLocalization.stringForKey("Maintenance: %@/min", QVConstants.QVFormatCurrency(upkeep)) : "",
            Loss("In all you would lose %@ a minute.", loss),
            .. works.Select(static work => work.Zone).OfType<QVFacilityZone>().Union(Spoiled(world, works)).Order().Select(zone => "\n" + InADay(world, zone, works).Line),
            People(works),
            Flood(works.Sum(static work => work.Change(Effect.Heat))),
        ]);
    }

    /// <summary>What will go wrong in this world while he is away. Nothing does while it is paused, and nobody hears of it in the first lessons.</summary>
    public static string OfAbsence()
    {
        var world = QVGame.Current;
        if (!world.hasStarted || world.paused || !world.HasCompletedTutorial) return "";
        var danger = world.DangerLine() is not "" and var line ? Warning(line) : "";
        var flood = world.cities.Count > 0 && InADay(world, QVFacilityZone.Water) is (var sea, > 0) ? $"\n{sea}" : "";
        var loss = Loss("While you are gone, you will lose %@ a minute.", world.money > 0 ? -world.GrowthAhead(Effect.Money) : 0);
        return string.Join("\n", new[] { danger, flood, loss }.Where(static line => line != "")).Trim();
    }

    static string Loss(string text, double loss) => Numbers.Round(loss * QVConstants.QVCurrencyModifier) > 0
        ? Warning(QVLocalization.stringForKey(text, QVConstants.QVFormatCurrency(loss))) : "";

    /// <summary>Whatever people can live with today and couldn't then, be it on the side.</summary>
    static IEnumerable<QVFacilityZone> Spoiled(QVGame world, IReadOnlyCollection<QVFacility.Work> works)
    {
        for (var zone = QVFacilityZone.Heat; zone <= QVFacilityZone.Water; zone++)
        {
            var change = works.Sum(work => work.Change((Effect)zone));
            if (change != 0 && world.Bearable(zone).Has(world.valueForZone(zone)) && InADay(world, zone, works).Excess == Math.Sign(change))
                yield return zone;
        }
    }

    /// <summary>New homes are not full in the morning.</summary>
    static string People(IReadOnlyCollection<QVFacility.Work> works)
    {
        if (works.Sum(static work => work.Change(Effect.Habitations)) <= 0 || works.First().City is not { NeedsHomes: true } city) return "";
        var (people, homes) = city.Tomorrow(works);
        return "\n" + QVLocalization.stringForKey("People here in a day: %@ (room for %@)", QVConstants.QVFormatPopulation(people), QVConstants.QVFormatPopulation(homes));
    }

    /// <inheritdoc cref="QVGame.FloodLine"/>
    public static string Flood(double warmth) => QVGame.Current.FloodLine(warmth) is not "" and var line ? Warning(line) : "";

    /// <summary>Where a figure will be by then, with all that is still being built. None stops when its goal is reached.</summary>
    /// <returns>Excess: 1 if that is more than people can live with, -1 if it is less.</returns>
    public static (string Line, int Excess) InADay(QVGame world, QVFacilityZone zone, params IReadOnlyCollection<QVFacility.Work> more)
    {
        var (value, bearable, isWater) = (world.ValueIn(QVGame.Day, zone, more), world.Bearable(zone), zone == QVFacilityZone.Water);
        if (isWater && world.HighestSea(more) is var highest && highest > bearable.Max) value = highest; // it needn't stay there
        var shown = zone.Shown(value);
        if (value > bearable.Max) return (Beyond(isWater ? "In a day, higher than a city" : "In a day, more than people bear", bearable.Max), 1);
        if (isWater && world.IsWaterBound(more))
        {
            var water = world.WaterIn(QVGame.Day, more);
            var isVapor = world.ValueIn(QVGame.Day, QVFacilityZone.Heat, more) > QVConstants.SeaHeat;
            (value, shown) = (water, QVLocalization.stringForKey(isVapor ? "%@ of vapor" : "%@ of ice", zone.Shown(water - value)));
        }
        return value < bearable.Min ? (Beyond("In a day, less than people need", bearable.Min), -1) : (QVLocalization.stringForKey("In a day: %@", shown), 0);

        string Beyond(string text, double limit) => UIKit.Colored(QVLocalization.stringForKey(text, shown, Numbers.Shown(limit)), UIKit.Warning);
    }

    static string Warning(string line) => "\n" + UIKit.Colored(line, UIKit.Warning);
}
