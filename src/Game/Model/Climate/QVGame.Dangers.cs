using static Verdanova.Game.QVConstants;

namespace Verdanova.Game;

// What will end lives within a day if nobody does anything.
public sealed partial class QVGame
{
    Dictionary<QVOrganism, Danger>? dying;
    Stamp lookedAhead;

    internal enum Endangered
    {
        Cities,
        Mines,
        People,
        Plants,
        Species,
    }

    /// <param name="Who">Sea or lava comes to cities and mines; people who live outside, or else plants, can't bear the figure.</param>
    /// <param name="IsRising">There will be too much of it.</param>
    /// <param name="Minutes">From now.</param>
    /// <param name="Species">Where they are designed, each is asked.</param>
    /// <param name="City">That is reached; of several the first.</param>
    internal readonly record struct Danger(Endangered Who, QVFacilityZone Zone, bool IsRising, int Minutes, QVOrganism? Species = null, QVCity? City = null)
    {
        public char Arrow => IsRising ? '↑' : '↓';
        public string Left => RKConstants.Duration(Minutes * 60);
    }

    /// <summary>Who would die if nobody could live outside.</summary>
    double Homeless => cities.Sum(static city => Math.Max(0, city.population - city.habitations));

    /// <summary>The soonest first. What comes back within the day counts, too.</summary>
    internal IReadOnlyList<Danger> Dangers() => Ahead().Dangers;

    List<Danger> FindDangers(Outlook ahead)
    {
        if (IsLost) return [];
        var (dangers, lowestMine) = (new List<Danger>(), LowestMine);
        var hungry = Math.Min(Day, orbit.FarmsAhead ?? Day); // farms in orbit do instead of water and plants
        dangers.AddRange(ahead.LostCities.DistinctBy(static danger => danger.Zone));
        Find(Endangered.Mines, QVFacilityZone.Water, minutes => lowestMine < ahead.SeaAround(minutes));
        if (canSupportFauna())
        {
            FindOutside(Endangered.People);
            if (!orbit.hasBuiltSkyFarm) Find(Endangered.People, QVFacilityZone.Biomass, minutes => IsHunger(ahead.Food(minutes)), hungry);
        }
        if (isUsingBiospheres) FindSpecies();
        else if (canSupportFlora() && !dangers.Exists(static danger => danger.Who == Endangered.People)) FindOutside(Endangered.Plants);
        return [.. dangers.OrderBy(static danger => danger.Minutes)];

        void FindOutside(Endangered who)
        {
            for (var zone = QVFacilityZone.Heat; zone <= QVFacilityZone.Water; zone++)
            {
                var (figure, need) = (zone, Need(zone, ofAnimals: who == Endangered.People));
                Find(who, zone, minutes => !need.Has(ahead.In(minutes, figure)), (who, zone) == (Endangered.People, QVFacilityZone.Water) ? hungry : Day);
            }
        }

        // Each is named with what it can't bear, or else with what it lives on.
        void FindSpecies()
        {
            foreach (var (species, end) in ahead.LostSpecies)
            {
                var zone = QVFacilityZone.Heat;
                while (zone < QVFacilityZone.Biomass && species.CanBear(zone, ahead.In(end, zone))) zone++;
                var minutes = end;
                for (var earlier = Outlook.Part / 2 + 1; earlier > 0 && zone < QVFacilityZone.Biomass; earlier /= 2)
                    if (minutes - earlier > end - Outlook.Part && !species.CanBear(zone, ahead.In(minutes - earlier, zone))) minutes -= earlier;
                dangers.Add(new(Endangered.Species, zone, zone < QVFacilityZone.Biomass && ahead.In(minutes, zone) > valueForZone(zone), minutes, species));
            }
        }

        void Find(Endangered who, QVFacilityZone zone, Predicate<int> hasCome, double end = Day)
        {
            for (var part = Outlook.Part; part < end + Outlook.Part; part += Outlook.Part)
            {
                var minutes = (int)Math.Min(part, end);
                if (!IsThere(minutes)) continue;
                while (minutes > 1 && IsThere(minutes - 1)) minutes--; // who has little time reads how much
                dangers.Add(new(who, zone, who < Endangered.People || ahead.In(minutes, zone) > valueForZone(zone), minutes));
                return;
            }

            bool IsThere(int minutes) => hasCome(minutes) && (who != Endangered.People || ahead.Homeless(minutes) >= 1);
        }
    }

    /// <summary>
    /// What else kills people first, or plants, if the player is away for up to three days; also where people could live outside for a
    /// while only. Nobody goes hungry in an absence of more than a day.
    /// </summary>
    /// <returns>With an hour to spare.</returns>
    internal Danger? DangerOfDays()
    {
        const int Hour = 60, Days = 3 * Day;
        if (IsLost || cities.Count == 0) return null;
        var (ahead, lowest, liveOutside) = (Ahead(), cities.Min(static city => city.heightAboveNadir()), canSupportFauna());
        var areHomeless = liveOutside ? ahead.Homeless(Day) >= 1 : cities.Exists(static city => city.IsFull) && HasFoodOutside;
        var (haveGrown, canGrow) = (!isUsingBiospheres && canSupportFlora() && !ahead.Dangers.Exists(static danger => danger.Who == Endangered.Plants), true);
        for (var left = 0; left < Days; left += Hour)
        {
            var then = left + Hour;
            if (then > Day && ahead.LostCities.Count == 0 && Math.Max(ahead.SeaAround(then), ahead.Lava(then)) > lowest)
                return new(Endangered.Cities, ahead.Lava(then) > lowest ? QVFacilityZone.Heat : QVFacilityZone.Water, IsRising: true, left);
            if (areHomeless && Ends(Endangered.People, ref liveOutside) is { } death) return death;
            if (haveGrown && Ends(Endangered.Plants, ref canGrow) is { } withering) return withering;

            Danger? Ends(Endangered who, ref bool areAlive)
            {
                var (wereAlive, ofAnimals) = (areAlive, who == Endangered.People);
                areAlive = AreMet(ofAnimals, ahead, then);
                if (!wereAlive || areAlive) return null;
                var zone = QVFacilityZone.Heat;
                while (Need(zone, ofAnimals, then).Has(ahead.In(then, zone))) zone++;
                return new(who, zone, ahead.In(then, zone) > ahead.In(left, zone), left);
            }
        }
        return null;
    }

    /// <summary>Who will die out within a day, looked up once for all that is shown at once.</summary>
    internal Danger? DangerTo(QVOrganism species)
    {
        if (dying == null || lookedAhead.Age > 2)
            (dying, lookedAhead) = (Dangers().Where(static danger => danger.Species != null).ToDictionary(static danger => danger.Species!), Stamp.Now);
        return dying.TryGetValue(species, out var danger) ? danger : null;
    }

    /// <summary>People have eaten too much to live outside. Plants that die of something else are no hunger.</summary>
    bool IsHunger(double food) => food < QVToleranceFaunaBiomassMinimum(planetSize);
}
