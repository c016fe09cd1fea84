namespace Verdanova.Game;

// Upgrades a single facility or mine, or all of them.
public sealed partial class ExamineCityViewController
{
    const string NotEnoughCreditsToUpgrade = "No credits to upgrade a facility";

    /// <summary>Asks the player whether to upgrade a facility.</summary>
    public void upgradeTapped(QVFacility facility)
    {
        var duration = RKConstants.Duration(facility.upgradeTime());
        var offer = new Offer("Upgrade Facility", QVFacility.IconOf(facility.type))
        {
            Question = new("Upgrade this facility?", Price.Placeholder, duration, facility.upgradeEffectsString()),
            Forecast = ForecastText.Describe(facility.PlannedUpgrade),
            Refusal = NotEnoughCreditsToUpgrade,
            AlternativeAnswer = CreateBulkAnswer("Upgrade All", City!.UpgradableFacilities().Count, UpgradeAllFacilities),
            Price = () => new(Credits: facility.upgradePrice()),
            Deliver = facility.StartUpgrade,
            TrackedAction = new("upgrade_facility", facility.type, new() { ["to_level"] = facility.level + 1 }),
        };
        WithChecks(facility, offer).ShowTo(QVCurrentGame);
    }

    public void UpgradeAllFacilities() => OfferBulkAction(selectedFacility, new BulkAction<QVFacility>("Upgrade All")
    {
        Question = "Upgrade all facilities?",
        Refusal = "No credits to upgrade all facilities",
        FindItems = City!.UpgradableFacilities,
        GetPrice = static facilities => new(Credits: facilities.Sum(facility => facility.upgradePrice())),
        GetForecast = static facilities =>
            ForecastText.DescribeWithRevenue(facilities.ConvertAll(facility => facility.PlannedUpgrade)),
        Apply = static facility => facility.StartUpgrade(),
    });

    void OfferMineUpgrade(QVMine mine)
    {
        var newLevel = mine.level + 1;
        var harvest = Numbers.Format(mine.harvestAmountForLevelAndIterationCount(newLevel, QVMine.IncrementsPerMinute));
        var income = QVConstants.QVFormatCurrency(mine.GetIncomeWithoutBoost(newLevel));
        var timeLeftAfterUpgrade = mine.FormatTimeLeft(newLevel);
        var timeLeftNow = mine.FormatTimeLeft(mine.level);

        var offer = new Offer("Upgrade Mine", "Icon_Outpost")
        {
            Question = new("Upgrade this mine?", Price.Placeholder, harvest, income, timeLeftAfterUpgrade, timeLeftNow),
            Refusal = NotEnoughCreditsToUpgrade,
            AlternativeAnswer = CreateBulkAnswer("Upgrade All", Outpost!.UpgradableMines().Count, OfferAllMineUpgrades),
            Price = () => new(Credits: mine.upgradePrice()),
            IsStillRelevant = () => CanUpgrade(mine),
            Deliver = mine.upgrade,
            TrackedAction = new("upgrade_mine", mine.resourceID, new() { ["to_level"] = newLevel }),
            OnDelivered = HighlightReturnButton,
        };
        WithChecks(mine, offer).ShowTo(QVCurrentGame);
    }

    void OfferAllMineUpgrades() => OfferBulkAction(selectedMine, new BulkAction<QVMine>("Upgrade All")
    {
        Question = "Upgrade all mines?",
        Refusal = "No credits to upgrade all mines",
        FindItems = Outpost!.UpgradableMines,
        GetPrice = static mines => new(Credits: mines.Sum(mine => mine.upgradePrice())),
        Apply = static mine => mine.upgrade(),
    });

    /// <summary>Highlights the button to the hub if the tutorial sends the player there to do research.</summary>
    void HighlightReturnButton()
    {
        if (AppDelegate.tutorialCurrentStep() == TutorialStep.TapResearch)
            AppDelegate.StartChildCoroutine(AppDelegate.tutorialHighlightAtFrame(returnButton.frame()));
    }
}
