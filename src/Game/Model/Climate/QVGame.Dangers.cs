using static Verdanova.Game.QVConstants;

namespace Verdanova.Game;

// Finds what will kill people, plants or species, or destroy cities and mines, within a day if the player does nothing.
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

    /// <param name="Who">Cities and mines are in danger from the sea or lava, others from a value they can't survive.</param>
    /// <param name="Zone">The value that causes the danger. For lava it is <see cref="QVFacilityZone.Heat"/>.</param>
    /// <param name="IsRising">Whether the value will be too high rather than too low.</param>
    /// <param name="Minutes">How many minutes are left until it happens.</param>
    /// <param name="Species">The species that will die out. Only used on worlds with designed species.</param>
    /// <param name="City">The city that will be destroyed.</param>
    internal readonly record struct Danger(Endangered Who, QVFacilityZone Zone, bool IsRising, int Minutes, QVOrganism? Species = null, QVCity? City = null)
    {
        public char Arrow => IsRising ? '↑' : '↓';
        public string Left => RKConstants.Duration(Minutes * 60);
    }

    /// <summary>The number of people in cities who have no home, and would die if nobody could live outside.</summary>
    double HomelessCount => cities.Sum(static city => QVCity.CountHomeless(city.Inhabitants, city.habitations));

    /// <summary>
    /// Returns the dangers of the next day, soonest first, including those that will be over by its end. If several cities will
    /// be flooded, only the first is included. The same goes for lava.
    /// </summary>
    internal IReadOnlyList<Danger> Dangers() => GetForecast().Dangers;

    List<Danger> FindDangers(WorldForecast ahead)
    {
        if (IsLost) return [];
        var (dangers, lowestMine) = (new List<Danger>(), LowestMine);
        var hungry = Math.Min(Day, orbit.MinutesUntilSkyFarm ?? Day); // from then on, farms in orbit replace water and plants
        dangers.AddRange(ahead.LostCities.DistinctBy(static danger => danger.Zone));
        Find(Endangered.Mines, QVFacilityZone.Water, minutes => lowestMine < ahead.SeaLevelAround(minutes));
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
                Find(who, zone, minutes => !need.Has(ahead.GetValue(minutes, figure)), (who, zone) == (Endangered.People, QVFacilityZone.Water) ? hungry : Day);
            }
        }

        // Finds the value that kills each species: the first one that it can't survive, or biomass if it starves.
        void FindSpecies()
        {
            foreach (var (species, end) in ahead.LostSpecies)
            {
                if (gone.ContainsKey(species)) continue;
                var zone = QVFacilityZone.Heat;
                while (zone < QVFacilityZone.Biomass && species.CanBear(zone, ahead.GetValue(end, zone))) zone++;
                var minutes = end;
                for (var earlier = WorldForecast.StepMinutes / 2 + 1; earlier > 0 && zone < QVFacilityZone.Biomass; earlier /= 2)
                    if (minutes - earlier > end - WorldForecast.StepMinutes && !species.CanBear(zone, ahead.GetValue(minutes - earlier, zone))) minutes -= earlier;
                // Without air there is no sea, so the real cause is the pressure.
                if (zone == QVFacilityZone.Water && ahead.GetValue(minutes, QVFacilityZone.Pressure) < MinPressureForSea) zone = QVFacilityZone.Pressure;
                dangers.Add(new(Endangered.Species, zone, zone < QVFacilityZone.Biomass && ahead.GetValue(minutes, zone) > valueForZone(zone), minutes, species));
            }
        }

        void Find(Endangered who, QVFacilityZone zone, Predicate<int> hasCome, double end = Day)
        {
            for (var part = WorldForecast.StepMinutes; part < end + WorldForecast.StepMinutes; part += WorldForecast.StepMinutes)
            {
                var minutes = (int)Math.Min(part, end);
                if (!IsThere(minutes)) continue;
                while (minutes > 1 && IsThere(minutes - 1)) minutes--; // find the exact minute, in case there is little time left
                dangers.Add(new(who, zone, who < Endangered.People || ahead.GetValue(minutes, zone) > valueForZone(zone), minutes));
                return;
            }

            bool IsThere(int minutes) => hasCome(minutes) && (who != Endangered.People || ahead.CountHomeless(minutes) >= 1);
        }
    }

    /// <summary>
    /// Returns the first danger to cities, people or plants in the next three days, for a player who is about to leave. Leaves
    /// out cities and plants that are in danger within a day already. Includes people who can only live outside for a while.
    /// </summary>
    /// <returns>
    /// The danger, or <c>null</c> if there is none. Its time is at least half an hour early, because construction that is
    /// finished during an absence takes effect some minutes too soon.
    /// </returns>
    internal Danger? FirstDangerWhileAway()
    {
        const int Hour = 60, Spare = 30;
        if (IsLost || cities.Count == 0) return null;
        var (ahead, lowest, liveOutside) = (GetForecast(), cities.Min(static city => city.heightAboveNadir()), canSupportFauna());
        var (haveLived, areFull) = (liveOutside, cities.Exists(static city => city.IsFull) && HasFoodOutside);
        var (haveGrown, canGrow) = (!isUsingBiospheres && canSupportFlora() && !ahead.Dangers.Exists(static danger => danger.Who == Endangered.Plants), true);
        for (var left = 0; left < WorldForecast.MaxMinutes; left += Hour)
        {
            var then = left + Hour + Spare;
            if (then > Day && ahead.LostCities.Count == 0 && Math.Max(ahead.SeaLevelAround(then), ahead.Lava(then)) > lowest)
                return new(Endangered.Cities, ahead.Lava(then) > lowest ? QVFacilityZone.Heat : QVFacilityZone.Water, IsRising: true, left);
            if (AreHomeless(then) && Ends(Endangered.People, ref liveOutside) is { } death) return death;
            if (haveGrown && Ends(Endangered.Plants, ref canGrow) is { } withering) return withering;

            Danger? Ends(Endangered who, ref bool areAlive)
            {
                var (wereAlive, ofAnimals) = (areAlive, who == Endangered.People);
                areAlive = AreNeedsMet(ofAnimals, ahead, then) && !(ofAnimals && IsHungry(then));
                if (!wereAlive || areAlive) return null;
                var zone = QVFacilityZone.Heat;
                while (zone < QVFacilityZone.Biomass && Need(zone, ofAnimals, then).Has(ahead.GetValue(then, zone))) zone++;
                return new(who, zone, zone < QVFacilityZone.Biomass && ahead.GetValue(then, zone) > ahead.GetValue(left, zone), left);
            }
        }
        return null;

        bool AreHomeless(int then) => haveLived ? ahead.CountHomeless(Math.Min(then, Day)) >= 1 : areFull;

        bool IsHungry(int then) => then > Day && !(orbit.MinutesUntilSkyFarm <= then) && IsHunger(ahead.Food(then, isAway: true));
    }

    /// <summary>Returns the danger that will kill a species within a day, or <c>null</c> if there is none.</summary>
    internal Danger? DangerTo(QVOrganism species) => GetForecast().Dangers.Find(danger => danger.Species == species) is { Species: not null } danger ? danger : null;

    /// <summary>Whether people have eaten so much of the biomass that they can't live outside any more.</summary>
    /// <param name="food">The result of <see cref="WorldForecast.Food"/>, which ignores plants that die for other reasons.</param>
    bool IsHunger(double food) => food < QVToleranceFaunaBiomassMinimum(planetSize);
}
