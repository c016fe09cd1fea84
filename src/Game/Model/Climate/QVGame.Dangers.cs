using static Verdanova.Game.QVConstants;

namespace Verdanova.Game;

// What will end lives within a day if nobody does anything.
public sealed partial class QVGame
{
    internal enum Endangered
    {
        Cities,
        Mines,
        People,
        Plants,
        Species,
    }

    /// <param name="Who">Sea or lava comes to cities and mines; people who live outside, or plants, can't bear the figure.</param>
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
    double Homeless => cities.Sum(static city => QVCity.Homeless(city.Inhabitants, city.habitations));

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
        else if (canSupportFlora()) FindOutside(Endangered.Plants);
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
                if (gone.ContainsKey(species)) continue;
                var zone = QVFacilityZone.Heat;
                while (zone < QVFacilityZone.Biomass && species.CanBear(zone, ahead.In(end, zone))) zone++;
                var minutes = end;
                for (var earlier = Outlook.Part / 2 + 1; earlier > 0 && zone < QVFacilityZone.Biomass; earlier /= 2)
                    if (minutes - earlier > end - Outlook.Part && !species.CanBear(zone, ahead.In(minutes - earlier, zone))) minutes -= earlier;
                if (zone == QVFacilityZone.Water && ahead.In(minutes, QVFacilityZone.Pressure) < LeastPressureForSea) zone = QVFacilityZone.Pressure; // without air there is no sea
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
    /// while only.
    /// </summary>
    /// <returns>With half an hour to spare at least: in an absence, what is finished on the way begins some minutes early.</returns>
    internal Danger? DangerOfDays()
    {
        const int Hour = 60, Spare = 30;
        if (IsLost || cities.Count == 0) return null;
        var (ahead, lowest, liveOutside) = (Ahead(), cities.Min(static city => city.heightAboveNadir()), canSupportFauna());
        var (haveLived, areFull) = (liveOutside, cities.Exists(static city => city.IsFull) && HasFoodOutside);
        var (haveGrown, canGrow) = (!isUsingBiospheres && canSupportFlora() && !ahead.Dangers.Exists(static danger => danger.Who == Endangered.Plants), true);
        for (var left = 0; left < Outlook.Weekend; left += Hour)
        {
            var then = left + Hour + Spare;
            if (then > Day && ahead.LostCities.Count == 0 && Math.Max(ahead.SeaAround(then), ahead.Lava(then)) > lowest)
                return new(Endangered.Cities, ahead.Lava(then) > lowest ? QVFacilityZone.Heat : QVFacilityZone.Water, IsRising: true, left);
            if (AreHomeless(then) && Ends(Endangered.People, ref liveOutside) is { } death) return death;
            if (haveGrown && Ends(Endangered.Plants, ref canGrow) is { } withering) return withering;

            Danger? Ends(Endangered who, ref bool areAlive)
            {
                var (wereAlive, ofAnimals) = (areAlive, who == Endangered.People);
                areAlive = AreMet(ofAnimals, ahead, then) && !(ofAnimals && IsHungry(then));
                if (!wereAlive || areAlive) return null;
                var zone = QVFacilityZone.Heat;
                while (zone < QVFacilityZone.Biomass && Need(zone, ofAnimals, then).Has(ahead.In(then, zone))) zone++;
                return new(who, zone, zone < QVFacilityZone.Biomass && ahead.In(then, zone) > ahead.In(left, zone), left);
            }
        }
        return null;

        bool AreHomeless(int then) => haveLived ? ahead.Homeless(Math.Min(then, Day)) >= 1 : areFull;

        bool IsHungry(int then) => then > Day && !(orbit.FarmsAhead <= then) && IsHunger(ahead.Food(then, isAway: true));
    }

    /// <summary>None if it will live on for a day.</summary>
    internal Danger? DangerTo(QVOrganism species) => Ahead().Dangers.Find(danger => danger.Species == species) is { Species: not null } danger ? danger : null;

    /// <summary>People have eaten too much to live outside. Plants that die of something else are no hunger.</summary>
    bool IsHunger(double food) => food < QVToleranceFaunaBiomassMinimum(planetSize);
}
