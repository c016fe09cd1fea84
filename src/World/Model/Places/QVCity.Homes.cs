namespace Verdanova.World;

// The homes of a city. Where nobody can live outside, people without a home die.
public partial class QVCity
{
    /// <summary>Whether people need a home to survive here, because nobody can live outside.</summary>
    public bool NeedsHomes => this is QVMoon || !World.canSupportFauna();

    /// <summary>Whether people need a home to survive here, and none is free.</summary>
    public bool IsFull => NeedsHomes && Numbers.Round(population) >= Numbers.Round(habitations);

    /// <summary>The number of homes without inhabitants, even if nobody lives in the city.</summary>
    internal double FreeHomes => Math.Max(0, (IsInhabited ? habitations : CountHomes()) - population);

    /// <summary>
    /// The number of people who live here. Where nobody can live outside, this leaves out people who arrived in the
    /// current step and found no home.
    /// </summary>
    internal double Inhabitants => CountSurvivors(population, Math.Max(habitations, previousPopulation));

    /// <summary>Returns how many people have a home.</summary>
    internal static double CountHoused(double people, double homes) => Math.Min(people, homes);

    /// <summary>Returns how many people have no home.</summary>
    internal static double CountHomeless(double people, double homes) => people - CountHoused(people, homes);

    /// <summary>Returns how many people survive here with the given number of homes.</summary>
    double CountSurvivors(double people, double homes) => NeedsHomes ? CountHoused(people, homes) : people;

    /// <summary>Returns how many people would die if the capacity of the city's homes changed.</summary>
    /// <param name="getCapacityFactor">Returns the new capacity of a facility, as a multiple of the current one.</param>
    public double CountNewHomeless(Func<QVFacility, double> getCapacityFactor)
    {
        var change = facilities.Sum(facility => facility.habitations() * (getCapacityFactor(facility) - 1));
        var losesHomes = change < 0;
        return losesHomes && NeedsHomes ? CountHomeless(population, habitations + change) : 0;
    }

    public void changeHabitations(double amount) => habitations = Math.Max(0, habitations + amount);

    internal void RecalculateHabitations() => habitations = CountHomes();

    /// <summary>Adds up the homes that come from events and facilities.</summary>
    double CountHomes()
    {
        var homes = Math.Max(0, World.effects.totalEffectForZone(Effect.Habitations));
        homes = Math.Max(0, homes + effects.totalEffectForZone(Effect.Habitations));
        foreach (var facility in facilities)
            homes = Math.Max(0, homes + facility.habitations());
        return homes;
    }

    /// <summary>Removes people who have no home, beginning with those born in the current step.</summary>
    internal void RemoveHomeless()
    {
        var homeless = CountHomeless(population, habitations);
        Newborns -= Math.Min(homeless, Newborns ?? 0);
        population = CountHoused(population, habitations);
    }
}
