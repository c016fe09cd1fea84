namespace Verdanova.Game;

// The panel about a mine.
public sealed partial class ExamineCityViewController
{
    /// <summary>The interval at which the income of the mine is updated, in seconds.</summary>
    const float IncomeRefreshInterval = 2;

    /// <summary>The mine whose panel was opened last.</summary>
    public QVMine? selectedMine;

    /// <summary>
    /// Returns whether the player may upgrade a mine. Depleted mines gain nothing from it, but the tutorial asks for it anyway.
    /// </summary>
    static bool CanUpgrade(QVMine mine) => !mine.isDepleted || !AppDelegate.hasCompletedTutorial();

    void ShowMine(QVMine mine, bool isRenewed)
    {
        var panel = OpenPanel(mine, isRenewed);
        selectedMine = mine;
        shownState = GetState(mine);

        var title = QVLocalization.stringForKey("%@ MODULE", mine.FormatName());
        var level = QVLocalization.stringForKey("Level %@", RKConstants.stringWithRomanNumeral(mine.level));
        AddTitle(panel, "Icon_Outpost", title, level);
        AddIncome(panel, mine);
        AddDepletionCountdown(panel, mine);
        AddMineButtons(panel, mine);
    }

    /// <summary>Adds the income of a mine. It is updated regularly, because it falls when a boost ends.</summary>
    void AddIncome(Node panel, QVMine mine)
    {
        var frame = new Rect(PanelMargin, PanelTextTop, PanelContentWidth, Height - PanelTextTop - RoomForCountdown);
        var income = UIKit.AddText(panel, frame, DescribeIncome(mine), 14, color: Color.White);
        income.Alignment = Alignment.UpperCenter;
        income.Repeat(() => income.Text = DescribeIncome(mine), IncomeRefreshInterval, IncomeRefreshInterval);
    }

    /// <summary>
    /// Returns the resource of a mine, its output and income per minute, and how long the current boost lasts.
    /// </summary>
    static string DescribeIncome(QVMine mine)
    {
        var amount = Numbers.Format(mine.standardHarvestAmountForIterationCount(QVMine.IncrementsPerMinute), 2);
        var revenue = QVConstants.QVFormatCurrency(mine.harvestReturnWithCount(QVMine.IncrementsPerMinute));
        var income = QVLocalization.stringForKey("%@\n%@ kg/min (+%@)", QVMine.nameForResource(mine.resourceID), amount, revenue);

        var boostSeconds = QVCurrentGame.mineBoostSecondsRemaining;
        if (boostSeconds <= 0 || mine.isDepleted) return income;

        var boostTime = RKConstants.stringWithDurationAndStyle(boostSeconds, RKDurationStringStyle.Abbreviated);
        return income + "\n" + QVLocalization.stringForKey("Boost left: @time").Replace("@time", boostTime);
    }

    /// <summary>
    /// Adds the time until a mine is depleted, and a bar that shows how much ore it has extracted. Does nothing if the mine is
    /// depleted already.
    /// </summary>
    void AddDepletionCountdown(Node panel, QVMine mine)
    {
        var minutesLeft = mine.GetMinutesLeft(mine.level);
        if (minutesLeft <= 0) return;

        // The bar begins when the mine would have been established if it had always worked as fast as now. The real date would
        // also count the time in which the world was paused.
        var originalMinutes = minutesLeft * Math.Max(1, mine.initialResourceQuantity / mine.resourceQuantity);
        var speed = QVCurrentGame.SpeedWhileRunning;
        var end = Time.Now.AddMinutes(minutesLeft / speed);
        AddCountdown(panel, "Depletion in @time", end.AddMinutes(-originalMinutes / speed), end);
    }

    void AddMineButtons(Node panel, QVMine mine)
    {
        var upgrade = mine.canBeUpgraded()
            ? new PanelButton(mine.isDepleted ? "Depleted" : "Upgrade", () => OfferMineUpgrade(mine))
            : new PanelButton("Fully Upgraded", Tapped: null);
        var demolish = new PanelButton("Demolish", () => OfferMineDemolition(mine));
        var upgradeView = AddButtonPair(panel, ButtonRowHeight, upgrade, demolish)!;
        if (!CanUpgrade(mine))
            upgradeView.Get<RKButton>()?.setEnabled(false);
        if (AppDelegate.tutorialCurrentStep() == TutorialStep.TapResearch && mine.level == 1)
            HighlightInPanel(upgradeView);
    }
}
