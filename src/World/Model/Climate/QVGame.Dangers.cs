using static Verdanova.World.QVConstants;

namespace Verdanova.World;

// Finds the dangers of the next 24 hours: everything that will destroy cities or mines, or kill people, plants, or species,
// unless the player prevents it.
public sealed partial class QVGame
{
    /// <summary>What can be in danger, from the least to the most urgent. The most urgent warning is shown in front.</summary>
    public enum DangerTarget
    {
        Income,
        Mines,
        Natives,
        Villages,
        Species,
        Flora,
        PlacesNearLava,
        Cities,
        EvacuatedCities,
        People,
    }

    /// <summary>A climate value that will destroy or kill something unless the player prevents it.</summary>
    /// <param name="Zone">
    /// The climate value that causes the danger. Lava counts as heat, and hunger as biomass. Meaningless for the income.
    /// </param>
    /// <param name="IsRising">Whether the value will be too high rather than too low.</param>
    /// <param name="MinutesLeft">The time until something is destroyed or killed.</param>
    /// <param name="Species">The species that will die out, or null for other targets.</param>
    /// <param name="Place">The place that will be destroyed, or null for other targets.</param>
    /// <param name="Deaths">The number of people who will die, or 0 for other targets.</param>
    public readonly record struct Danger(
        DangerTarget Target, QVFacilityZone Zone, bool IsRising, int MinutesLeft,
        QVOrganism? Species = null, QVSite? Place = null, double Deaths = 0)
    {
        public QVCity? City => Place as QVCity;
        public (QVFacilityZone Zone, bool IsRising) Cause => (Zone, IsRising);

        /// <summary>Who or what the player knows to be in danger. For people and plants as a whole, this is the cause.</summary>
        internal object Subject => Species ?? Place ?? (object)Cause;
        public char Arrow => IsRising ? '↑' : '↓';
        public string TimeLeftText => RKConstants.Duration(MinutesLeft * 60);

        /// <summary>
        /// Remembers that the player has read about the danger to a city or village, so that the next warning doesn't explain it
        /// again.
        /// </summary>
        internal void MarkPlaceAsWarned()
        {
            if (Target == DangerTarget.Cities)
                City!.warnedAboutDrowning = true;
            if (Target == DangerTarget.Villages)
                ((QVVillage)Place!).warnedAboutDrowning = true;
        }
    }

    /// <summary>The number of people in cities who have no home, and would die if nobody could live outside.</summary>
    internal double HomelessCount => cities.Sum(static city => QVCity.CountHomeless(city.Inhabitants, city.habitations));

    /// <summary>
    /// Returns the dangers of the next 24 hours, soonest first. For cities, this includes only the first one that the sea will
    /// flood and the first one that lava will reach.
    /// </summary>
    internal IReadOnlyList<Danger> GetDangers() => GetForecast().Dangers;

    /// <summary>Returns the danger that a species will die out within 24 hours, or null if there is none.</summary>
    public Danger? FindDangerTo(QVOrganism species)
    {
        foreach (var danger in GetDangers())
        {
            if (danger.Species == species) return danger;
        }
        return null;
    }

    /// <summary>Finds the dangers in a forecast. For details, see <see cref="GetDangers"/>.</summary>
    List<Danger> FindDangers(WorldForecast forecast)
    {
        if (IsLost) return [];

        var dangers = new List<Danger>();
        dangers.AddRange(forecast.LostCities.DistinctBy(static danger => danger.Zone));
        if (FindDangerToMines(forecast) is { } dangerToMines)
            dangers.Add(dangerToMines);
        if (canSupportFauna())
            dangers.AddRange(FindDangersToPeople(forecast));
        else if (forecast.FindMinuteOfDeath() is { } minutesLeft) // people will live outside, but not for long
            dangers.Add(CreateDanger(forecast, DangerTarget.People, forecast.CauseOfDeath!.Value, minutesLeft));
        if (isUsingBiospheres)
            dangers.AddRange(FindDangersToSpecies(forecast));
        else if (canSupportFlora())
            dangers.AddRange(FindDangersToPlants(forecast));
        return [.. dangers.OrderBy(static danger => danger.MinutesLeft)];
    }

    /// <summary>Returns the danger that the sea will flood the lowest mine, or null if all mines will stay dry.</summary>
    Danger? FindDangerToMines(WorldForecast forecast)
    {
        var minutesLeft = forecast.FindMinuteOfFlood(LowestMineHeight);
        if (minutesLeft == null) return null;
        return new(DangerTarget.Mines, QVFacilityZone.Water, IsRising: true, minutesLeft.Value);
    }

    /// <summary>
    /// Finds the climate values that will kill people who have no home by making it impossible to live outside.
    /// </summary>
    IEnumerable<Danger> FindDangersToPeople(WorldForecast forecast)
    {
        // People need a sea and plants only until the farms in orbit are finished. This is 0 if they already are.
        var minutesUntilSkyFarm = Math.Min(MinutesPerDay, forecast.MinutesUntilSkyFarm ?? MinutesPerDay);
        foreach (var zone in vitalZones)
        {
            var range = GetSurvivalRange(zone, forFauna: true);
            var end = zone == QVFacilityZone.Water ? minutesUntilSkyFarm : MinutesPerDay;
            var minutesLeft = forecast.FindFirstMinute(minute => IsDeadly(range, zone, minute), end);
            if (minutesLeft != null)
                yield return CreateDanger(forecast, DangerTarget.People, zone, minutesLeft.Value);
        }

        var minutesUntilHunger = forecast.FindFirstMinute(IsFoodMissing, minutesUntilSkyFarm);
        if (minutesUntilHunger != null)
            yield return CreateDanger(forecast, DangerTarget.People, QVFacilityZone.Biomass, minutesUntilHunger.Value);

        bool IsDeadly(Band range, QVFacilityZone zone, double minute) =>
            !range.Contains(forecast.GetValue(minute, zone)) && forecast.CountHomeless(minute) >= 1;

        bool IsFoodMissing(double minute) =>
            IsTooLittleFood(forecast.GetFood(minute)) && forecast.CountHomeless(minute) >= 1;
    }

    /// <summary>Returns whether there is too little biomass to feed people who live outside.</summary>
    /// <param name="food">The result of <see cref="WorldForecast.GetFood"/>.</param>
    internal bool IsTooLittleFood(double food) => food < QVToleranceFaunaBiomassMinimum(planetSize);

    IEnumerable<Danger> FindDangersToPlants(WorldForecast forecast)
    {
        foreach (var zone in vitalZones)
        {
            var range = GetSurvivalRange(zone, forFauna: false);
            var minutesLeft = forecast.FindFirstMinute(minute => !range.Contains(forecast.GetValue(minute, zone)));
            if (minutesLeft != null)
                yield return CreateDanger(forecast, DangerTarget.Flora, zone, minutesLeft.Value);
        }
    }

    /// <summary>
    /// Finds the species that will die out. Leaves out those that the player wants to die out, because they would hide the others
    /// in a warning.
    /// </summary>
    IEnumerable<Danger> FindDangersToSpecies(WorldForecast forecast)
    {
        foreach (var (species, minutesLeft) in forecast.LostSpecies)
        {
            if (!species.IsCulledCompletely && !recentlyExtinct.ContainsKey(species))
                yield return CreateDangerToSpecies(forecast, species, minutesLeft);
        }
    }

    /// <summary>
    /// Returns the danger that a species will die out, with the value that will kill it first and the exact time. If the species
    /// can bear all values, it will starve.
    /// </summary>
    /// <param name="endOfPart">The end of the part of the forecast in which the species will die out, in minutes.</param>
    Danger CreateDangerToSpecies(WorldForecast forecast, QVOrganism species, int endOfPart)
    {
        // A species can die up to a minute before a value reaches its limit, because the health is almost 0 by then.
        var lastMinute = FindDeadlyZones(endOfPart).Length > 0 ? endOfPart : endOfPart + 1;
        var deadlyZones = FindDeadlyZones(lastMinute);
        if (deadlyZones.Length == 0)
            return new(DangerTarget.Species, QVFacilityZone.Biomass, IsRising: false, endOfPart, species);

        var firstDeadlyZone = deadlyZones.MinBy(FindDeadlyMinute);
        var deadlyMinute = FindDeadlyMinute(firstDeadlyZone);

        // There may be too little sea only because the air is too thin for one.
        var isAirTooThinForSea = forecast.GetValue(deadlyMinute, QVFacilityZone.Pressure) < MinPressureForSea;
        var isPressureToBlame = firstDeadlyZone == QVFacilityZone.Water && isAirTooThinForSea;
        var cause = isPressureToBlame ? QVFacilityZone.Pressure : firstDeadlyZone;
        return CreateDanger(forecast, DangerTarget.Species, cause, deadlyMinute) with { Species = species };

        QVFacilityZone[] FindDeadlyZones(int minute) => Array.FindAll(vitalZones, zone => !CanBear(zone, minute));

        bool CanBear(QVFacilityZone zone, int minute) => species.Tolerates(zone, forecast.GetValue(minute, zone));

        // Returns the first minute of the part from which on the species can't bear a value.
        int FindDeadlyMinute(QVFacilityZone zone)
        {
            var firstMinute = Math.Max(1, endOfPart - SimulationRun.MinutesPerPart);
            var minute = lastMinute;
            while (minute > firstMinute && !CanBear(zone, minute - 1))
                minute--;
            return minute;
        }
    }

    Danger CreateDanger(WorldForecast forecast, DangerTarget target, QVFacilityZone zone, int minutesLeft)
    {
        // People starve because there is too little biomass, even if there is less today.
        var isHunger = zone == QVFacilityZone.Biomass;
        var isRising = !isHunger && forecast.GetValue(minutesLeft, zone) > valueForZone(zone);
        var deaths = target == DangerTarget.People ? forecast.CountHomeless(minutesLeft) : 0;
        return new(target, zone, isRising, minutesLeft, Deaths: deaths);
    }
}
