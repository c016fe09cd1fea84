namespace Verdanova.Game;

// To the next level: one facility or mine, or all of the place.
public sealed partial class ExamineCityViewController
{
    const string TooDear = "Upgrading this facility would cost %@, while you currently only have %@.";

    public void upgradeTapped(QVFacility facility)
    {
        var (price, icon) = (facility.upgradePrice(), QVFacility.IconOf(facility.type));
        if (!MayChange(facility) || !AppDelegate.CanPay(price, TooDear, icon)) return;
        Ask("Upgrade Facility", QVLocalization.stringForKey(
                "Upgrading this facility will cost %@ and take %@. Once complete, the productivity of all effects will be increased:\n\n%@\n\nWould you like to begin the upgrades now?",
                QVConstants.QVFormatCurrency(price), Duration(facility.upgradeTime()), facility.upgradeEffectsString().Replace(", ", "\n")),
            icon, facility, Begin, City!.UpgradableFacilities().Count > 1 ? new(QVLocalization.stringForKey("Upgrade All"), UpgradeAllFacilities) : null);

        void Begin()
        {
            if (!AppDelegate.CanPay(facility.upgradePrice(), TooDear, icon)) return;
            AppDelegate.TrackDeed("upgrade_facility", facility.type, EconomyChange.Credits(-facility.upgradePrice()), new() { ["to_level"] = facility.level + 1 });
            facility.beginUpgrade();
            addInfoPanelForFacility(facility);
        }
    }

    public void upgradeModuleTapped(QVMine module)
    {
        var price = module.upgradePrice();
        if (!MayChange(module) || !CanPay()) return;
        var harvest = module.harvestAmountForLevelAndIterationCount(module.level + 1, QVMine.Minute);
        var income = harvest * QVMine.priceForResource(module.resourceID) * (1 + 0.5 * QVCurrentGame.politics) * (1 - 0.5 * QVCurrentGame.values);
        Ask("Upgrade Mine", QVLocalization.stringForKey(
                "Upgrading this mine will cost %@. Once complete, the productivity will be increased to:\n\n%@ kg/min (+%@)\n\nWould you like to order the upgrades now?",
                QVConstants.QVFormatCurrency(price), Numbers.Shown(harvest), QVConstants.QVFormatCurrency(income)),
            "Icon_Outpost", module, Upgrade, Outpost!.UpgradableMines().Count > 1 ? new(QVLocalization.stringForKey("Upgrade All"), UpgradeAllModules) : null);

        bool CanPay() => AppDelegate.CanPay(price, TooDear, "Icon_Outpost");

        void Upgrade()
        {
            if (!CanPay()) return;
            AppDelegate.TrackDeed("upgrade_mine", module.resourceID, EconomyChange.Credits(-price), new() { ["to_level"] = module.level + 1 });
            QVCurrentGame.changeMoney(-price);
            module.upgrade();
            if (AppDelegate.tutorialCurrentStep() == TutorialStep.TapResearch)
                AppDelegate.StartChildCoroutine(AppDelegate.tutorialHighlightAtFrame(returnButton.frame()));
            addInfoPanelForMine(module);
        }
    }

    public void UpgradeAllFacilities()
    {
        if (!IsThere(null)) return;
        var facilities = City!.UpgradableFacilities();
        UpgradeAll(facilities.Count, facilities.Sum(facility => facility.upgradePrice()),
            "There are %@ facilities in this city that can be upgraded. Doing so would cost a total of %@, but we only have %@.",
            "There are %@ facilities in this city that can be upgraded. Doing so would cost a total of %@.\n\nAre you sure you want to proceed?",
            () =>
            {
                foreach (var facility in facilities.Where(City.facilities.Contains)) facility.beginUpgrade();
                facilitiesTable.Refresh();
                addInfoPanelForFacility(selectedFacility);
            });
    }

    public void UpgradeAllModules()
    {
        if (!IsThere(null)) return;
        var mines = Outpost!.UpgradableMines();
        UpgradeAll(mines.Count, mines.Sum(mine => mine.upgradePrice()),
            "There are %@ mines in this outpost that can be upgraded. Doing so would cost a total of %@, but we only have %@.",
            "There are %@ mines in this outpost that can be upgraded. Doing so would cost a total of %@.\n\nAre you sure you want to proceed?",
            () =>
            {
                foreach (var mine in mines.Where(Outpost.modules.Contains))
                {
                    QVCurrentGame.changeMoney(-mine.upgradePrice());
                    mine.upgrade();
                }
                facilitiesTable.Refresh();
                addInfoPanelForMine(selectedMine!);
            });
    }

    void UpgradeAll(int count, double total, string refusal, string question, Action upgrade)
    {
        var number = Numbers.Shown(count);
        if (CanPay())
            Ask("Upgrade All", QVLocalization.stringForKey(question, number, QVConstants.QVFormatCurrency(total)), "Icon_Outpost", null, () =>
            {
                if (CanPay()) upgrade();
            });

        bool CanPay() => AppDelegate.CanPay(total, refusal, "Icon_Outpost", number);
    }

    static string Duration(int seconds) => RKConstants.stringWithDurationAndStyle(seconds, RKDurationStringStyle.Abbreviated);
}
