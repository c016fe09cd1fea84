namespace Verdanova.Game;

// To the next level: one facility or mine, or all of the place.
public sealed partial class ExamineCityViewController
{
    const string TooDear = "No credits to upgrade a facility";

    public void upgradeTapped(QVFacility facility) => About(facility, new("Upgrade Facility", QVFacility.IconOf(facility.type))
    {
        Question = new("Upgrade this facility?",
            Price.Here, RKConstants.Duration(facility.upgradeTime()), facility.upgradeEffectsString()),
        Foresight = Foresight.Of(facility.Upgrade),
        Refusal = TooDear,
        Or = All("Upgrade All", City!.UpgradableFacilities().Count, UpgradeAllFacilities),
        Price = () => new(Credits: facility.upgradePrice()),
        Deliver = facility.StartUpgrade,
        Deed = new("upgrade_facility", facility.type, new() { ["to_level"] = facility.level + 1 }),
    }).MakeTo(QVCurrentGame);

    public void upgradeModuleTapped(QVMine module)
    {
        var harvest = module.harvestAmountForLevelAndIterationCount(module.level + 1, QVMine.Minute);
        About(module, new("Upgrade Mine", "Icon_Outpost")
        {
            Question = new("Upgrade this mine?", Price.Here, Numbers.Shown(harvest), QVConstants.QVFormatCurrency(module.LastingReturnAt(module.level + 1)),
                module.ShownTimeLeft(module.level + 1), module.ShownTimeLeft(module.level)),
            Refusal = TooDear,
            Or = All("Upgrade All", Outpost!.UpgradableMines().Count, UpgradeAllModules),
            Price = () => new(Credits: module.upgradePrice()),
            IsUnderWay = () => MayGrow(module),
            Deliver = module.upgrade,
            Deed = new("upgrade_mine", module.resourceID, new() { ["to_level"] = module.level + 1 }),
            Then = () =>
            {
                if (AppDelegate.tutorialCurrentStep() == TutorialStep.TapResearch)
                    AppDelegate.StartChildCoroutine(AppDelegate.tutorialHighlightAtFrame(returnButton.frame()));
            },
        }).MakeTo(QVCurrentGame);
    }

    public void UpgradeAllFacilities() => OfferAll("Upgrade All", "Upgrade all facilities?", "No credits to upgrade all facilities",
        selectedFacility, City!.UpgradableFacilities, static all => new(Credits: all.Sum(facility => facility.upgradePrice())),
        static facility => facility.StartUpgrade(), static all => Foresight.OfAll(all.ConvertAll(static facility => facility.Upgrade)));

    public void UpgradeAllModules() => OfferAll("Upgrade All", "Upgrade all mines?", "No credits to upgrade all mines",
        selectedMine, Outpost!.UpgradableMines, static all => new(Credits: all.Sum(mine => mine.upgradePrice())), static mine => mine.upgrade());

    /// <summary>The same for everything in the place, where there is more than one.</summary>
    static Answer? All(string title, int count, Action chosen) => count > 1 ? new(QVLocalization.stringForKey(title), chosen) : null;
}
