namespace Verdanova.World;

/// <summary>How many people a facility of a city would house after a change: 1 is as many as now.</summary>
public delegate double HousingFactor(QVCity city, QVFacility facility);

// Where nobody can live outside, whoever loses a home is lost. No choice of the player does that unasked.
public sealed partial class QVGame
{
    public static readonly HousingFactor UnchangedHousing = static (_, _) => 1;

    /// <summary>Nowhere is a home for anybody who comes.</summary>
    public bool IsFull => allCitiesAndMoons(onlySettledMoons: true).FindAll(static place => place.isErisable()) is { Count: > 0 } settled
        && settled.TrueForAll(static place => place.IsFull);

    public bool TakesHomes(HousingFactor room) => FindPeopleLosingHomes(room).Count > 0;

    /// <summary>
    /// Done at once as long as everybody keeps a home and nothing is foretold that would go wrong, otherwise if the player confirms
    /// it. What has a question of its own asks that, and says who would be lost.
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

    /// <summary>After a step towards transformation, or away from it.</summary>
    public HousingFactor GetHousingAfter(double step) => (_, _) =>
        QVFacility.GetHabitationFactor(RKConstants.RKMinMax(-1, environmentalism + step, 1)) / QVFacility.GetHabitationFactor(environmentalism);

    List<(QVCity City, double People)> FindPeopleLosingHomes(HousingFactor room)
    {
        RefreshValueCaches(); // the last change may be younger than they are
        return [.. allCitiesAndMoons(onlySettledMoons: true)
            .Select(city => (City: city, People: Numbers.Round(city.PeopleLost(facility => room(city, facility)))))
            .Where(place => place.People > 0)];
    }
}
