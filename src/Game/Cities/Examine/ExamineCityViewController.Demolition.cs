namespace Verdanova.Game;

// Facilities switched off and on; facilities, mines and whole places torn down.
public sealed partial class ExamineCityViewController
{
    /// <summary>At once, unless people live in it or something would go wrong without it.</summary>
    public void disableFacility(QVFacility facility)
    {
        var change = Switch(facility, isDisabled: true);
        QVCurrentGame.Rehouse(Without(facility), !QVFacility.IsHabitation(facility.type) ? change : change with
        {
            Title = "Disable Hab",
            Question = City!.NeedsHomes ? "Disable homes that are needed?" : new PricedText("Disable homes?", QVCurrentGame.NameWithin()),
        });
    }

    public void enableFacility(QVFacility facility) => QVCurrentGame.Rehouse(QVGame.AllRoom, Switch(facility, isDisabled: false));

    public void destroyFacility(QVFacility facility) => QVCurrentGame.Rehouse(Without(facility), About(facility,
        new("Demolish Facility", QVFacility.IconOf(facility.type))
        {
            Question = "Demolish this facility?",
            Foresight = Foresight.OfChange(facility.Set(0)),
            Refusal = "No credits to demolish a facility",
            Price = () => new(Credits: facility.level * facility.typeTier() * 100),
            Deliver = facility.RemoveFromCity,
            Deed = new("demolish_facility", facility.type),
        }));

    static Room Without(QVFacility facility) => (_, other) => other == facility ? 0 : 1;

    public void destroyModule(QVMine mine) => About(mine, new("Demolish Mine", "Icon_Outpost")
    {
        Question = "Demolish this mine?",
        Refusal = "No credits to demolish a mine",
        Price = () => new(Credits: Numbers.Round(mine.demolishPrice())),
        Deliver = () =>
        {
            Outpost!.modules.Remove(mine);
            depleteResources(mine);
        },
        Deed = new("demolish_mine", mine.resourceID),
    }).MakeTo(QVCurrentGame);

    public void depleteResources(QVMine mine) => Outpost!.DarkenMapAround(mine);

    /// <summary>The whole place, also if it is a city.</summary>
    public void destroyOutpost() => About(null, (City is { } city
        ? new("Demolish City", "Icon_Outpost")
        {
            Question = QVCurrentGame.orbit.NeedsCity(city) ? "Demolish the elevator's city?" : "Demolish this city?",
            PeopleLost = city.population,
            Deliver = city.Remove,
            Deed = new("demolish_colony"),
        }
        : new Offer("Demolish Outpost", "Icon_Outpost")
        {
            Question = "Demolish this outpost?",
            Deliver = Outpost!.Remove,
            Deed = new("demolish_outpost"),
        }) with
    {
        Refusal = "No credits to demolish a site",
        Price = () => new(Credits: site.demolishPrice()),
    }).MakeTo(QVCurrentGame);

    Offer Switch(QVFacility facility, bool isDisabled) => About(facility, Setting(facility, isDisabled ? 0 : facility.level) with
    {
        Deliver = () => facility.isDisabled = isDisabled,
        Deed = new(isDisabled ? "disable_facility" : "enable_facility", facility.type),
    });

    /// <param name="level">At which it would work: 0 is off.</param>
    static Offer Setting(QVFacility facility, int level) => new("", QVFacility.IconOf(facility.type)) { Foresight = Foresight.OfChange(facility.Set(level)) };
}
