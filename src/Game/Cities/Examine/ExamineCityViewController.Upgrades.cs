namespace Verdanova.Game;

// Upgrades a single facility or mine, or all of them.
public sealed partial class ExamineCityViewController
{
    const string NotEnoughCredits = "No credits to upgrade a facility";

    public void upgradeTapped(QVFacility facility) => WithChecks(facility, new("Upgrade Facility", QVFacility.IconOf(facility.type))
    {
        Question = new("Upgrade this facility?",
            Price.Placeholder, RKConstants.Duration(facility.upgradeTime()), facility.upgradeEffectsString()),
        Forecast = ForecastText.Of(facility.Upgrade),
        Refusal = NotEnoughCredits,
        AlternativeAnswer = All("Upgrade All", City!.UpgradableFacilities().Count, UpgradeAllFacilities),
        Price = () => new(Credits: facility.upgradePrice()),
        Deliver = facility.StartUpgrade,
        TrackedAction = new("upgrade_facility", facility.type, new() { ["to_level"] = facility.level + 1 }),
    }).ShowTo(QVCurrentGame);

    public void upgradeModuleTapped(QVMine module)
    {
        var harvest = module.harvestAmountForLevelAndIterationCount(module.level + 1, QVMine.Minute);
        WithChecks(module, new("Upgrade Mine", "Icon_Outpost")
        {
            Question = new("Upgrade this mine?", Price.Placeholder, Numbers.Format(harvest), QVConstants.QVFormatCurrency(module.GetReturnWithoutBoost(module.level + 1)),
                module.FormatTimeLeft(module.level + 1), module.FormatTimeLeft(module.level)),
            Refusal = NotEnoughCredits,
            AlternativeAnswer = All("Upgrade All", Outpost!.UpgradableMines().Count, UpgradeAllModules),
            Price = () => new(Credits: module.upgradePrice()),
            IsStillRelevant = () => CanUpgrade(module),
            Deliver = module.upgrade,
            TrackedAction = new("upgrade_mine", module.resourceID, new() { ["to_level"] = module.level + 1 }),
            Then = () =>
            {
                if (AppDelegate.tutorialCurrentStep() == TutorialStep.TapResearch)
                    AppDelegate.StartChildCoroutine(AppDelegate.tutorialHighlightAtFrame(returnButton.frame()));
            },
        }).ShowTo(QVCurrentGame);
    }

    public void UpgradeAllFacilities() => OfferAll("Upgrade All", "Upgrade all facilities?", "No credits to upgrade all facilities",
        selectedFacility, City!.UpgradableFacilities, static all => new(Credits: all.Sum(facility => facility.upgradePrice())),
        static facility => facility.StartUpgrade(), static all => ForecastText.OfAll(all.ConvertAll(static facility => facility.Upgrade)));

    public void UpgradeAllModules() => OfferAll("Upgrade All", "Upgrade all mines?", "No credits to upgrade all mines",
        selectedMine, Outpost!.UpgradableMines, static all => new(Credits: all.Sum(mine => mine.upgradePrice())), static mine => mine.upgrade());

    /// <summary>
    /// Returns an answer that applies an offer to everything in the place, or null if that is only one facility or mine.
    /// </summary>
    static Answer? All(string title, int count, Action chosen) => count > 1 ? new(QVLocalization.stringForKey(title), chosen) : null;
}
