namespace Verdanova.Game;

// The panel about a mine.
public sealed partial class ExamineCityViewController
{
    /// <summary>The mine whose panel was opened last.</summary>
    public QVMine? selectedMine;

    public void addInfoPanelForMine(QVMine mine) => ShowMine(mine, isRenewed: false);

    /// <summary>
    /// Returns whether the player may upgrade a mine. Depleted mines gain nothing from it, but the tutorial asks for it anyway.
    /// </summary>
    static bool CanUpgrade(QVMine mine) => !mine.isDepleted || !AppDelegate.hasCompletedTutorial();

    void ShowMine(QVMine mine, bool isRenewed)
    {
        var panel = AddPanel(mine, isRenewed);
        (selectedMine, shownState) = (mine, StateOf(mine));
        AddTitle(panel, "Icon_Outpost", QVLocalization.stringForKey("%@ MODULE", mine.FormatName()),
            QVLocalization.stringForKey("Level %@", RKConstants.stringWithRomanNumeral(mine.level)));
        var income = UIKit.AddText(panel, new(10, 101, PanelWidth - 20, Height - 186), "", 14, color: Color.White);
        income.Alignment = Alignment.UpperCenter;
        ShowIncome();
        income.Repeat(ShowIncome, 2, 2); // the income falls when a boost ends
        if (mine.MinutesLeft(mine.level) is > 0 and var left)
            ShowCountdown(panel, "Depletion in @time", FileTime.ToLocal(FileTime.Of(mine.established)), Time.Now.AddMinutes(left));

        var upgrade = AddPair(panel, 44,
            mine.canBeUpgraded() ? (mine.isDepleted ? "Depleted" : "Upgrade", () => upgradeModuleTapped(mine)) : ("Fully Upgraded", null),
            ("Demolish", () => destroyModule(mine)))!;
        if (!CanUpgrade(mine)) upgrade.Get<RKButton>()?.setEnabled(false);
        if (AppDelegate.tutorialCurrentStep() == TutorialStep.TapResearch && mine.level == 1) Highlight(upgrade);

        void ShowIncome()
        {
            income.Text = QVLocalization.stringForKey("%@\n%@ kg/min (+%@)", QVMine.nameForResource(mine.resourceID),
                Numbers.Format(mine.standardHarvestAmountForIterationCount(QVMine.Minute), 2), QVConstants.QVFormatCurrency(mine.harvestReturnWithCount(QVMine.Minute)));
            if (QVCurrentGame.mineBoostSecondsRemaining is > 0 and var seconds && !mine.isDepleted)
                income.Text += "\n" + QVLocalization.stringForKey("Boost left: @time").Replace("@time",
                    RKConstants.stringWithDurationAndStyle(seconds, RKDurationStringStyle.Abbreviated));
        }
    }
}
