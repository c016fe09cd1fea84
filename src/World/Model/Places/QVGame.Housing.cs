namespace Verdanova.World;

/// <summary>Returns how many people a facility would house after a change, as a multiple of the current number.</summary>
public delegate double HousingFactor(QVCity city, QVFacility facility);

// Where nobody can live outside, people who lose their home die. The player has to confirm every decision that would cause this.
public sealed partial class QVGame
{
    public static readonly HousingFactor UnchangedHousing = static (_, _) => 1;

    /// <summary>The number of people in a city who would die after a change, because they would have no home.</summary>
    readonly record struct HousingLoss(QVCity City, double People);

    /// <summary>Whether newcomers would find no home and die, because all inhabited cities and moons are full.</summary>
    public bool IsFull
    {
        get
        {
            var inhabitedPlaces = allCitiesAndMoons(onlySettledMoons: true).FindAll(static place => place.IsInhabited);
            return inhabitedPlaces.Count > 0 && inhabitedPlaces.TrueForAll(static place => place.IsFull);
        }
    }

    /// <summary>Returns whether people would die after a change, because they would have no home.</summary>
    public bool WouldKillHomeless(HousingFactor housingFactor) => FindHousingLosses(housingFactor).Count > 0;

    /// <summary>
    /// Makes a change that doesn't affect homes. The player has to confirm it if the offer's forecast warns of anything, or if
    /// the offer has a question of its own.
    /// </summary>
    /// <inheritdoc cref="OfferHousingChange"/>
    public void OfferChange(Offer offer) => OfferHousingChange(UnchangedHousing, offer);

    /// <summary>
    /// Makes a change that can affect homes. The player has to confirm it if people would die, if the offer's forecast warns of
    /// anything, or if the offer has a question of its own. The question says how many people would die.
    /// </summary>
    /// <param name="offer">The change to make. It doesn't need a price or a question.</param>
    public void OfferHousingChange(HousingFactor housingFactor, Offer offer)
    {
        var losses = FindHousingLosses(housingFactor);
        var hasOwnQuestion = offer.Question.Text != "";
        var isHarmless = losses.Count == 0 && offer.Forecast == "";
        if (isHarmless && !hasOwnQuestion)
        {
            offer.AcceptFor(this);
            return;
        }

        var offerWithQuestion = hasOwnQuestion ? offer : AddQuestion(offer, losses);
        var completeOffer = offerWithQuestion with { PeopleLost = losses.Sum(static loss => loss.People) };
        completeOffer.ShowTo(this);
    }

    /// <summary>
    /// Returns how homes would change after a step of the eco-policy slider. A positive step is toward transformation, a
    /// negative one toward conservation.
    /// </summary>
    public HousingFactor GetHousingAfterPolicyChange(double step)
    {
        return (_, _) =>
        {
            var newPolicy = RKConstants.RKMinMax(-1, environmentalism + step, 1);
            return QVFacility.GetHabitationFactor(newPolicy) / QVFacility.GetHabitationFactor(environmentalism);
        };
    }

    /// <summary>
    /// Returns an offer with a question about the people who would lose their home or, if nobody would, about the dangers in the
    /// offer's forecast.
    /// </summary>
    Offer AddQuestion(Offer offer, List<HousingLoss> losses)
    {
        if (losses.Count == 0) return offer with { Title = "Think of Tomorrow", Question = "Spoil tomorrow?" };

        var placeName = losses.Count == 1 ? losses[0].City.name : WorldNameInSentence();
        return offer with
        {
            Title = "Too Few Homes",
            Icon = "Zone_5",
            Question = new("Too few homes?", placeName),
        };
    }

    /// <summary>Returns the cities and moons in which people would die after a change, because they would have no home.</summary>
    List<HousingLoss> FindHousingLosses(HousingFactor housingFactor)
    {
        RefreshValueCaches(); // some may be older than the latest change
        return allCitiesAndMoons(onlySettledMoons: true).ConvertAll(CountLoss).FindAll(static loss => loss.People > 0);

        HousingLoss CountLoss(QVCity city)
        {
            var homeless = city.CountNewHomeless(facility => housingFactor(city, facility));
            return new(city, Numbers.Round(homeless));
        }
    }
}
