namespace Verdanova.Game;

// Turns facilities off and on, and demolishes facilities, mines, and whole places.
public sealed partial class ExamineCityViewController
{
    const double DemolitionPricePerLevel = 100;

    /// <summary>
    /// Turns a facility off. Asks the player first if people live in it, or if something would go wrong without it.
    /// </summary>
    public void disableFacility(QVFacility facility)
    {
        var offer = CreateToggleOffer(facility, isDisabled: true);
        if (QVFacility.IsHabitation(facility.type))
        {
            offer = offer with
            {
                Title = "Disable Hab",
                Question = City!.NeedsHomes
                    ? "Disable homes that are needed?"
                    : new PricedText("Disable homes?", QVCurrentGame.WorldNameInSentence()),
            };
        }
        QVCurrentGame.OfferHousingChange(GetHousingWithout(facility), offer);
    }

    public void enableFacility(QVFacility facility) =>
        QVCurrentGame.OfferChange(CreateToggleOffer(facility, isDisabled: false));

    void OfferFacilityDemolition(QVFacility facility)
    {
        var offer = new Offer("Demolish Facility", QVFacility.IconOf(facility.type))
        {
            Question = "Demolish this facility?",
            Forecast = ForecastText.DescribeChange(facility.PlanLevel(0)),
            Refusal = "No credits to demolish a facility",
            Price = () => new(Credits: facility.level * facility.typeTier() * DemolitionPricePerLevel),
            Deliver = facility.RemoveFromCity,
            TrackedAction = new("demolish_facility", facility.type),
        };
        QVCurrentGame.OfferHousingChange(GetHousingWithout(facility), WithChecks(facility, offer));
    }

    /// <summary>Describes the effect on housing if a facility is turned off or demolished: all others keep their homes.</summary>
    static HousingFactor GetHousingWithout(QVFacility facility) => (_, other) => other == facility ? 0 : 1;

    void OfferMineDemolition(QVMine mine)
    {
        var offer = new Offer("Demolish Mine", "Icon_Outpost")
        {
            Question = "Demolish this mine?",
            Refusal = "No credits to demolish a mine",
            Price = () => new(Credits: Numbers.Round(mine.demolishPrice())),
            Deliver = () =>
            {
                Outpost!.modules.Remove(mine);
                Outpost.DarkenMapAround(mine);
            },
            TrackedAction = new("demolish_mine", mine.resourceID),
        };
        WithChecks(mine, offer).ShowTo(QVCurrentGame);
    }

    /// <summary>Offers to demolish the whole place, whether it is a city or an outpost.</summary>
    void OfferSiteDemolition()
    {
        var offer = City is { } city ? CreateCityDemolition(city) : CreateOutpostDemolition(Outpost!);
        offer = offer with
        {
            Refusal = "No credits to demolish a site",
            Price = () => new(Credits: site.demolishPrice()),
        };
        WithChecks(item: null, offer).ShowTo(QVCurrentGame);
    }

    static Offer CreateCityDemolition(QVCity city) => new("Demolish City", "Icon_Outpost")
    {
        Question = QVCurrentGame.orbit.IsElevatorBase(city) ? "Demolish the elevator's city?" : "Demolish this city?",
        PeopleLost = city.population,
        Deliver = city.Remove,
        TrackedAction = new("demolish_colony"),
    };

    static Offer CreateOutpostDemolition(QVOutpost outpost) => new("Demolish Outpost", "Icon_Outpost")
    {
        Question = "Demolish this outpost?",
        Deliver = outpost.Remove,
        TrackedAction = new("demolish_outpost"),
    };

    /// <summary>Creates an offer to turn a facility off or on, with warnings if that would cause new problems.</summary>
    Offer CreateToggleOffer(QVFacility facility, bool isDisabled)
    {
        var offer = CreateLevelOffer(facility, isDisabled ? 0 : facility.level) with
        {
            Deliver = () => facility.isDisabled = isDisabled,
            TrackedAction = new(isDisabled ? "disable_facility" : "enable_facility", facility.type),
        };
        return WithChecks(facility, offer);
    }

    /// <summary>Creates an offer to run a facility at another level, with warnings if that would cause new problems.</summary>
    /// <param name="level">The new level, or 0 to turn the facility off.</param>
    static Offer CreateLevelOffer(QVFacility facility, int level) => new("", QVFacility.IconOf(facility.type))
    {
        Forecast = ForecastText.DescribeChange(facility.PlanLevel(level)),
    };
}
