namespace Verdanova.World;

// From one level to the next, and down again when something goes wrong.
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

    /// <summary>In premium points.</summary>
    public int hurryUpgradeCost() => HurryCost(upgradeTimer);

    /// <summary>Pays back as much of the price as there is time left.</summary>
    public void cancelUpgrade()
    {
        if (upgradeTimer.shouldStop) return; // finished while the player was asked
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

    /// <summary>Below the first level there is nothing left. A level at which it works on purpose stays.</summary>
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

    /// <summary>Far above what can be built, and free of maintenance. What was under way there has become needless.</summary>
    public void BecomeWonder()
    {
        constructionTimer.stopCountdown();
        upgradeTimer.stopCountdown();
        constructionType = QVFacilityType.Empty;
        foreach (var work in (string[])["Build", "Upgrade"]) Reminders.Remove($"{work}_{facilityID}");
        changeLevelMax(QVConstants.QVFacilityWonderLevel);
    }

    /// <summary>It works, so events may hit it.</summary>
    public bool isErisable() => !IsAbandoned && type > QVFacilityType.Empty && !isDisabled;

    string UpgradeMessage(int newLevel) => QVLocalization.stringForKey("The %@ %@ has finished upgrading to Level %@.",
        city()?.name, name(true), Roman(newLevel));
}
