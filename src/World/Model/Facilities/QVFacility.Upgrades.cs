namespace Verdanova.World;

// Upgrades facilities, and lowers their level after accidents.
public sealed partial class QVFacility
{
    /// <summary>Whether the facility is a wonder, which is far above the highest level that can be built.</summary>
    bool IsWonder => levelMax > QVConstants.QVFacilityMaximumLevel;

    string UpgradeReminder => $"Upgrade_{facilityID}";

    public bool canBeUpgraded()
    {
        var isInProgress = isBuilding() || isUpgrading();
        return !IsConstructionSite && !isInProgress && levelMax < QVConstants.QVFacilityMaximumLevel;
    }

    public bool isUpgrading() => upgradeTimer.isActive();

    /// <summary>Starts an upgrade to the next level. The player has already paid for it.</summary>
    public void StartUpgrade()
    {
        var seconds = upgradeTime();
        upgradeTimer = new(seconds, finishUpgrade, repeats: false);
        upgradeTimer.startCountdown();
        Reminders.Schedule(UpgradeReminder, QVLocalization.stringForKey("Upgrade Complete"),
            GetUpgradeMessage(levelMax + 1), seconds);
    }

    /// <summary>Raises the facility to the next level, unless it has reached the highest one, and tells the player.</summary>
    public void finishUpgrade()
    {
        upgradeTimer.stopCountdown();
        var isAtHighestLevel = level >= QVConstants.QVFacilityMaximumLevel || IsWonder;
        if (isAtHighestLevel) return;

        changeLevelMax(Math.Min(levelMax + 1, QVConstants.QVFacilityMaximumLevel));
        World.AddNotificationPopup(QVLocalization.stringForKey("Upgrade Complete"), GetUpgradeMessage(levelMax),
            IconOf(type), NoticeKind.AsPlanned, shouldShowFlare: true);
        Reminders.Remove(UpgradeReminder);
        NSNotificationCenter.postNotification(QVConstants.QVNotificationFacilityChanged);
        TrackUpgrade();
    }

    /// <summary>Returns the price of finishing the upgrade at once, in premium points.</summary>
    public int hurryUpgradeCost() => GetHurryCost(upgradeTimer);

    /// <summary>Cancels the upgrade, and refunds the price in proportion to the remaining time.</summary>
    public void cancelUpgrade()
    {
        if (upgradeTimer.shouldStop) return; // it was finished while the player was asked

        var refund = GetRemainingShare(upgradeTimer) * upgradePrice();
        upgradeTimer.stopCountdown();
        Reminders.Remove(UpgradeReminder);
        Refund(refund, "cancel_upgrade", type);

        var text = QVLocalization.stringForKey("Upgrade canceled, with a refund",
            city()?.name, name(translate: true), FormatLevel(levelMax + 1), QVConstants.QVFormatCurrency(refund));
        World.AddNotificationPopup(QVLocalization.stringForKey("Upgrade Canceled"), text, IconOf(type),
            kind: null, shouldShowFlare: true);
        World.SaveChange();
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

        var worksAtFullLevel = level == levelMax;
        level = worksAtFullLevel ? newLevelMax : Math.Min(level, newLevelMax);
        levelMax = newLevelMax;
        clearValueCaches();
    }

    /// <summary>
    /// Turns the facility into a wonder, which is far above the highest level that can be built, and has no maintenance cost.
    /// Ends any construction or upgrade in progress, because it is no longer needed.
    /// </summary>
    public void BecomeWonder()
    {
        EndConstruction();
        upgradeTimer.stopCountdown();
        Reminders.Remove(UpgradeReminder);
        changeLevelMax(QVConstants.QVFacilityWonderLevel);
    }

    string GetUpgradeMessage(int newLevel) => QVLocalization.stringForKey("The %@ %@ has finished upgrading to Level %@.",
        city()?.name, name(translate: true), FormatLevel(newLevel));

    void TrackUpgrade()
    {
        Tracking.Log("Facility Upgraded", new()
        {
            ["Facility"] = OrUnknown(name(translate: false)),
            ["Level"] = level,
            ["Planet Name"] = OrUnknown(World.planetName),
            ["Tier"] = $"Tier {typeTier()}",
        });

        static string OrUnknown(string name) => name == "" ? "Unknown" : name;
    }
}
