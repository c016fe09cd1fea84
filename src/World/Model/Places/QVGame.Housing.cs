namespace Verdanova.World;

/// <summary>Returns how many people a facility would house after a change, as a multiple of the current number.</summary>
public delegate double HousingFactor(QVCity city, QVFacility facility);

// Where nobody can live outside, people who lose their home die. The player has to confirm every decision that would cause this.
public sealed partial class QVGame
{
    public static readonly HousingFactor UnchangedHousing = static (_, _) => 1;

    /// <summary>Whether newcomers would find no home and die, because all inhabited cities and moons are full.</summary>
    public bool IsFull => allCitiesAndMoons(onlySettledMoons: true).FindAll(static place => place.isErisable()) is { Count: > 0 } settled
        && settled.TrueForAll(static place => place.IsFull);

    public bool TakesHomes(HousingFactor room) => FindPeopleLosingHomes(room).Count > 0;

    /// <summary>
    /// Makes a change that can affect homes. The player has to confirm it if people would die, if the offer's forecast warns of
    /// anything, or if the offer has a question of its own. The question says how many people would die.
    /// </summary>
    public void OfferHousingChange(HousingFactor room, Offer change)
    {
        var lost = FindPeopleLosingHomes(room);
        if (change.Question.Text == "")
        {
            if (lost.Count == 0 && change.Forecast == "")
            {
                change.SellTo(this);
                return;
            }
            change = lost.Count == 0 ? change with { Title = "Think of Tomorrow", Question = "Spoil tomorrow?" } : change with
            {
                Title = "Too Few Homes",
                Icon = "Zone_5",
                Question = new("Too few homes?", lost is [var only] ? only.City.name : NameInSentence()),
            };
        }
        (change with { PeopleLost = lost.Sum(static place => place.People) }).ShowTo(this);
    }

    /// <summary>
    /// Returns how homes would change after a step of the eco-policy slider. A positive step is toward transformation, a
    /// negative one toward conservation.
    /// </summary>
    public HousingFactor GetHousingAfter(double step) => (_, _) =>
        QVFacility.GetHabitationFactor(RKConstants.RKMinMax(-1, environmentalism + step, 1)) / QVFacility.GetHabitationFactor(environmentalism);

    List<(QVCity City, double People)> FindPeopleLosingHomes(HousingFactor room)
    {
        RefreshValueCaches(); // some may be older than the latest change
        return [.. allCitiesAndMoons(onlySettledMoons: true)
            .Select(city => (City: city, People: Numbers.Round(city.PeopleLost(facility => room(city, facility)))))
            .Where(place => place.People > 0)];
    }
}
