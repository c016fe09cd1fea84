namespace Verdanova.Game;

// Turns facilities off and on, and demolishes facilities, mines, and whole places.
public sealed partial class ExamineCityViewController
{
    /// <summary>
    /// Turns a facility off. Asks the player first if people live in it, or if something would go wrong without it.
    /// </summary>
    public void disableFacility(QVFacility facility)
    {
        var change = CreateToggleOffer(facility, isDisabled: true);
        QVCurrentGame.OfferHousingChange(Without(facility), !QVFacility.IsHabitation(facility.type) ? change : change with
        {
            Title = "Disable Hab",
            Question = City!.NeedsHomes ? "Disable homes that are needed?" : new PricedText("Disable homes?", QVCurrentGame.NameInSentence()),
        });
    }

    public void enableFacility(QVFacility facility) => QVCurrentGame.OfferHousingChange(QVGame.UnchangedHousing, CreateToggleOffer(facility, isDisabled: false));

    public void destroyFacility(QVFacility facility) => QVCurrentGame.OfferHousingChange(Without(facility), WithChecks(facility,
        new("Demolish Facility", QVFacility.IconOf(facility.type))
        {
            Question = "Demolish this facility?",
            Forecast = ForecastText.OfChange(facility.Set(0)),
            Refusal = "No credits to demolish a facility",
            Price = () => new(Credits: facility.level * facility.typeTier() * 100),
            Deliver = facility.RemoveFromCity,
            TrackedAction = new("demolish_facility", facility.type),
        }));

    static HousingFactor Without(QVFacility facility) => (_, other) => other == facility ? 0 : 1;

    public void destroyModule(QVMine mine) => WithChecks(mine, new("Demolish Mine", "Icon_Outpost")
    {
        Question = "Demolish this mine?",
        Refusal = "No credits to demolish a mine",
        Price = () => new(Credits: Numbers.Round(mine.demolishPrice())),
        Deliver = () =>
        {
            Outpost!.modules.Remove(mine);
            depleteResources(mine);
        },
        TrackedAction = new("demolish_mine", mine.resourceID),
    }).ShowTo(QVCurrentGame);

    public void depleteResources(QVMine mine) => Outpost!.DarkenMapAround(mine);

    /// <summary>Offers to demolish the whole place, whether it is a city or an outpost.</summary>
    public void destroyOutpost() => WithChecks(null, (City is { } city
        ? new("Demolish City", "Icon_Outpost")
        {
            Question = QVCurrentGame.orbit.NeedsCity(city) ? "Demolish the elevator's city?" : "Demolish this city?",
            PeopleLost = city.population,
            Deliver = city.Remove,
            TrackedAction = new("demolish_colony"),
        }
        : new Offer("Demolish Outpost", "Icon_Outpost")
        {
            Question = "Demolish this outpost?",
            Deliver = Outpost!.Remove,
            TrackedAction = new("demolish_outpost"),
        }) with
    {
        Refusal = "No credits to demolish a site",
        Price = () => new(Credits: site.demolishPrice()),
    }).ShowTo(QVCurrentGame);

    Offer CreateToggleOffer(QVFacility facility, bool isDisabled) => WithChecks(facility, CreateLevelOffer(facility, isDisabled ? 0 : facility.level) with
    {
        Deliver = () => facility.isDisabled = isDisabled,
        TrackedAction = new(isDisabled ? "disable_facility" : "enable_facility", facility.type),
    });

    /// <summary>Creates an offer to run a facility at another level, with warnings if that would cause new problems.</summary>
    /// <param name="level">The new level, or 0 to turn the facility off.</param>
    static Offer CreateLevelOffer(QVFacility facility, int level) => new("", QVFacility.IconOf(facility.type)) { Forecast = ForecastText.OfChange(facility.Set(level)) };
}
