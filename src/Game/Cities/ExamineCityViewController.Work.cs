namespace Verdanova.Game;

// Work that goes on: it can be finished at once for premium points, or given up for a part of its price. It may also end by
// itself while the player is being asked: then nothing is charged and nothing undone.
public sealed partial class ExamineCityViewController
{
    public void hurryConstructionTapped(QVFacility facility)
    {
        if (!MayChange(facility)) return;
        var type = facility.constructionType;
        Hurry(facility, type, facility.isBuilding, facility.hurryConstructionCost, "Hurry Construction",
            "Completing the %@ in %@ immediately will cost %d %@.\n\nAre you sure you want to continue?",
            "Completing this facility would cost %d %@, while you currently only have %d.",
            () =>
            {
                AppDelegate.TrackDeed("hurry_facility_construction", type, EconomyChange.Points(-facility.hurryConstructionCost()));
                AppDelegate.showTutorialStep(TutorialStep.GoBackToOutposts, "Outposts",
                [
                    "this is it. Although urban construction is our core, we will not be able to move without resources. We need to increase our income.",
                    "Let's go back to the list, build the first base and start mining operations.",
                ], returnButton.frame(), null, FramePosition.BottomRight);
                facility.hurryConstruction();
            });
    }

    public void hurryUpgradeTapped(QVFacility facility)
    {
        if (!MayChange(facility)) return;
        Hurry(facility, facility.type, facility.isUpgrading, facility.hurryUpgradeCost, "Hurry Upgrade",
            "Upgrading the %@ in %@ immediately will cost %d %@.\n\nAre you sure you want to continue?",
            "Hurrying this upgrade would cost %d %@, while you currently only have %d.",
            () =>
            {
                AppDelegate.TrackDeed("hurry_facility_upgrade", facility.type, EconomyChange.Points(-facility.hurryUpgradeCost()),
                    new() { ["to_level"] = Numbers.Stored(facility.level + 1) });
                facility.hurryUpgrade();
            });
    }

    public void HurryAllFacilities()
    {
        if (!IsThere(null)) return;
        var facilities = City!.HurryableFacilities();
        var (count, total) = (Numbers.Shown(facilities.Count), facilities.Sum(HurryCost));
        var balance = QVArchiver.LoadAll().op;
        if (balance < total)
        {
            AppDelegate.ShowShortageOfPoints(QVLocalization.stringForKey(
                "There are %@ facilities in this city that are under construction or upgrading. Hurrying them all would cost a total of %@ OP, but we only have %@ OP.",
                count, Numbers.Shown(total), Numbers.Shown(balance)), "Icon_Outpost");
            return;
        }
        Ask("Hurry All", QVLocalization.stringForKey(
            "There are %@ facilities in this city that are under construction or upgrading. Hurrying them all would cost a total of %@ OP.\n\nAre you sure you want to proceed?",
            count, Numbers.Shown(total)), "Icon_Outpost", null, () =>
            {
                QVCurrentGame.SaveAfter(() =>
                {
                    foreach (var facility in facilities.Where(City.facilities.Contains))
                    {
                        if (facility.isBuilding()) facility.hurryConstruction();
                        else if (facility.isUpgrading()) facility.hurryUpgrade();
                    }
                });
                facilitiesTable.Refresh();
                addInfoPanelForFacility(selectedFacility);
            });

        static int HurryCost(QVFacility facility) => facility.isBuilding() ? facility.hurryConstructionCost() : facility.hurryUpgradeCost();
    }

    public void cancelConstructionTapped(QVFacility facility)
    {
        if (!MayChange(facility)) return;
        var type = facility.constructionType;
        Ask("Cancel Construction", QVLocalization.stringForKey(
                "Are you sure you want to cancel construction of this %@?\n\nWe will be able to recover some of the construction costs, but the amount already spent will be lost.",
                QVFacility.LocalizedName(type)), QVFacility.IconOf(type), facility, () =>
            {
                if (!IsStill(facility, facility.isBuilding)) return;
                facility.cancelConstruction();
                addCityStatsInfoPanel();
            }, no: "Nevermind");
    }

    public void cancelUpgradeTapped(QVFacility facility)
    {
        if (!MayChange(facility)) return;
        Ask("Cancel Upgrade", QVLocalization.stringForKey(
                "Are you sure you want to cancel the Level %@ upgrade for this %@?\n\nWe will be able to recover some of the upgrade costs, but the amount already spent will be lost.",
                Numbers.Shown(facility.levelMax + 1), facility.name(true)), QVFacility.IconOf(facility.type), facility, () =>
            {
                if (!IsStill(facility, facility.isUpgrading)) return;
                facility.cancelUpgrade();
                addInfoPanelForFacility(facility);
            }, no: "Nevermind");
    }

    void Hurry(QVFacility facility, QVFacilityType type, Func<bool> isAtWork, Func<int> price, string title, string question, string refusal, Action finish)
    {
        if (!IsStill(facility, isAtWork)) return;
        var cost = price();
        if (QVArchiver.LoadAll().op < cost)
        {
            AppDelegate.RefuseForPoints(refusal, cost, QVFacility.IconOf(type));
            return;
        }
        Ask(title, QVLocalization.stringForKey(question, QVFacility.LocalizedName(type), site.name, Numbers.Shown(cost), QVConstants.PointsWord(cost)),
            QVFacility.IconOf(type), facility, () =>
            {
                if (!IsStill(facility, isAtWork)) return;
                finish();
                addInfoPanelForFacility(facility);
            }, City!.HurryableFacilities().Count > 1 ? new(QVLocalization.stringForKey("Hurry All"), HurryAllFacilities) : null);
    }

    /// <summary>If the work has ended, the panel says so.</summary>
    bool IsStill(QVFacility facility, Func<bool> atWork)
    {
        if (atWork()) return true;
        addInfoPanelForFacility(facility);
        return false;
    }
}
