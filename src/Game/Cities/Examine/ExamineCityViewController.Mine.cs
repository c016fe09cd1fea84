namespace Verdanova.Game;

// The panel about a mine.
public sealed partial class ExamineCityViewController
{
    /// <summary>The one whose panel was shown last.</summary>
    public QVMine? selectedMine;

    /// <summary>What its panel depends on.</summary>
    (int Level, bool IsDepleted) shownMine;

    public void addInfoPanelForMine(QVMine mine) => ShowMine(mine, isRenewed: false);

    /// <summary>It stays as it is unless the mine has run out, or an event has changed it.</summary>
    void RefreshMinePanel()
    {
        if (shownPart is QVMine mine && Outpost!.modules.Contains(mine) && (mine.level, mine.isDepleted) != shownMine)
            ShowMine(mine, isRenewed: true);
    }

    void ShowMine(QVMine mine, bool isRenewed)
    {
        var panel = AddPanel(mine, isRenewed);
        (selectedMine, shownMine) = (mine, (mine.level, mine.isDepleted));
        AddTitle(panel, "Icon_Outpost", QVLocalization.stringForKey("%@ MODULE", mine.ShownName()),
            QVLocalization.stringForKey("Level %@", RKConstants.stringWithRomanNumeral(mine.level)));
        var income = UIKit.AddText(panel, new(10, 101, PanelWidth - 20, Height - 186), "", 14, color: Color.White);
        income.Alignment = Alignment.UpperCenter;
        ShowIncome();
        income.Repeat(ShowIncome, 2, 2); // it falls when a boost ends
        if (mine.MinutesLeft(mine.level) is > 0 and var left)
            ShowWork(panel, "Depletion in @time", FileTime.ToLocal(FileTime.Of(mine.established)), Time.Now.AddMinutes(left));

        var upgrade = AddPair(panel, 44,
            mine.canBeUpgraded() ? (mine.isDepleted ? "Depleted" : "Upgrade", () => upgradeModuleTapped(mine)) : ("Fully Upgraded", null),
            ("Demolish", () => destroyModule(mine)))!;
        if (mine.isDepleted && AppDelegate.hasCompletedTutorial()) upgrade.Get<RKButton>()?.setEnabled(false);
        if (AppDelegate.tutorialCurrentStep() == TutorialStep.TapResearch && mine.level == 1) Highlight(upgrade);

        void ShowIncome()
        {
            income.Text = QVLocalization.stringForKey("%@\n%@ kg/min (+%@)", QVMine.nameForResource(mine.resourceID),
                Numbers.Shown(mine.standardHarvestAmountForIterationCount(QVMine.Minute), 2), QVConstants.QVFormatCurrency(mine.harvestReturnWithCount(QVMine.Minute)));
            if (QVCurrentGame.mineBoostSecondsRemaining is > 0 and var seconds && !mine.isDepleted)
                income.Text += "\n" + QVLocalization.stringForKey("Boost left: @time").Replace("@time", Duration(seconds));
        }
    }
}
