namespace Verdanova.World;

// Upgrades facilities, and lowers their level after accidents.
public sealed partial class QVFacility
{
    public bool canBeUpgraded() =>
        type != QVFacilityType.Empty && !isBuilding() && !isUpgrading() && levelMax < QVConstants.QVFacilityMaximumLevel;

    public bool isUpgrading() => upgradeTimer.isActive();

    /// <summary>It has been paid for.</summary>
    public void StartUpgrade()
    {
        var seconds = upgradeTime();
        upgradeTimer = new(seconds, finishUpgrade, false);
        upgradeTimer.startCountdown();
        Reminders.Schedule($"Upgrade_{facilityID}", QVLocalization.stringForKey("Upgrade Complete"),
            UpgradeMessage(levelMax + 1), seconds);
    }

    public void finishUpgrade()
    {
        upgradeTimer.stopCountdown();
        if (level >= QVConstants.QVFacilityMaximumLevel || levelMax > QVConstants.QVFacilityMaximumLevel) return;
        changeLevelMax(Math.Min(levelMax + 1, QVConstants.QVFacilityMaximumLevel));
        var world = QVGame.Current;
        world.AddNotificationPopup(QVLocalization.stringForKey("Upgrade Complete"), UpgradeMessage(levelMax),
            IconOf(type), NoticeKind.AsPlanned, shouldShowFlare: true);
        Reminders.Remove($"Upgrade_{facilityID}");
        NSNotificationCenter.postNotification(QVConstants.QVNotificationFacilityChanged);
        Tracking.Log("Facility Upgraded", new()
        {
            ["Facility"] = OrUnknown(name(false)),
            ["Level"] = level,
            ["Planet Name"] = OrUnknown(world.planetName),
            ["Tier"] = $"Tier {typeTier()}",
        });

        static string OrUnknown(string name) => name == "" ? "Unknown" : name;
    }

    /// <summary>Returns the price of finishing the upgrade at once, in premium points.</summary>
    public int hurryUpgradeCost() => HurryCost(upgradeTimer);

    /// <summary>Cancels the upgrade, and refunds the price in proportion to the remaining time.</summary>
    public void cancelUpgrade()
    {
        if (upgradeTimer.shouldStop) return; // it was finished while the player was asked
        var world = QVGame.Current;
        var refund = ShareLeft(upgradeTimer) * upgradePrice();
        upgradeTimer.stopCountdown();
        Reminders.Remove($"Upgrade_{facilityID}");
        Refund(refund, "cancel_upgrade", type);
        world.AddNotificationPopup(QVLocalization.stringForKey("Upgrade Canceled"),
            QVLocalization.stringForKey("Upgrade canceled, with a refund",
                city()?.name, name(true), Roman(levelMax + 1), QVConstants.QVFormatCurrency(refund)),
            IconOf(type), kind: null, shouldShowFlare: true);
        world.saveGame(false);
    }

    /// <summary>
    /// Changes the level to which the facility is built, or removes the facility if the level is below 1. If the player has set
    /// the facility to work at a lower level, it keeps that level.
    /// </summary>
    public void changeLevelMax(int newLevelMax)
    {
        if (newLevelMax < 1)
        {
            RemoveFromCity();
            return;
        }
        level = level == levelMax ? newLevelMax : Math.Min(level, newLevelMax);
        levelMax = newLevelMax;
        clearValueCaches();
    }

    /// <summary>
    /// Turns the facility into a wonder, which is far above the highest level that can be built, and has no maintenance cost.
    /// Ends any construction or upgrade in progress, because it is no longer needed.
    /// </summary>
    public void BecomeWonder()
    {
        constructionTimer.stopCountdown();
        upgradeTimer.stopCountdown();
        constructionType = QVFacilityType.Empty;
        foreach (var work in (string[])["Build", "Upgrade"]) Reminders.Remove($"{work}_{facilityID}");
        changeLevelMax(QVConstants.QVFacilityWonderLevel);
    }

    /// <summary>Returns whether the facility works. Only then can events hit it.</summary>
    public bool isErisable() => !IsAbandoned && type > QVFacilityType.Empty && !isDisabled;

    string UpgradeMessage(int newLevel) => QVLocalization.stringForKey("The %@ %@ has finished upgrading to Level %@.",
        city()?.name, name(true), Roman(newLevel));
}
