namespace Verdanova.Game;

/// <summary>How many people a facility of a city would house after a change: 1 is as many as now.</summary>
public delegate double Room(QVCity city, QVFacility facility);

// Where nobody can live outside, whoever loses a home is lost. No choice of the player does that unasked.
public sealed partial class QVGame
{
    /// <summary>Nowhere is a home for anybody who comes.</summary>
    public bool IsFull => allCitiesAndMoons(onlySettledMoons: true).FindAll(static place => place.isErisable()) is { Count: > 0 } settled
        && settled.TrueForAll(static place => place.IsFull);

    public bool TakesHomes(Room room) => Lost(room).Count > 0;

    /// <summary>Done at once as long as everybody keeps a home, otherwise if the player confirms it.</summary>
    public void Rehouse(Room room, Offer change)
    {
        var lost = Lost(room);
        if (lost.Count == 0) change.SellTo(this);
        else (change with
        {
            Title = "Too Few Homes",
            Icon = "Zone_5",
            IsFreeInTutorial = true,
            Question = new("Too few homes?", lost is [var only] ? only.City.name : NameWithin(),
                QVConstants.QVFormatPopulation(lost.Sum(place => place.People))),
        }).MakeTo(this);
    }

    List<(QVCity City, double People)> Lost(Room room)
    {
        RenewFigures(); // the last change may be younger than they are
        return [.. allCitiesAndMoons(onlySettledMoons: true)
            .Select(city => (City: city, People: Numbers.Round(city.PeopleLost(facility => room(city, facility)))))
            .Where(place => place.People > 0)];
    }
}
