namespace Verdanova.Game;

// The panel about a mine.
public sealed partial class ExamineCityViewController
{
    /// <summary>The one whose panel was shown last.</summary>
    public QVMine? selectedMine;

    public void addInfoPanelForMine(QVMine mine)
    {
        var panel = AddPanel(mine);
        selectedMine = mine;
        AddTitle(panel, "Icon_Outpost", QVLocalization.stringForKey("%@ MODULE", mine.ShownName()),
            QVLocalization.stringForKey("Level %@", RKConstants.stringWithRomanNumeral(mine.level)));
        var harvest = mine.standardHarvestAmountForIterationCount(QVMine.Minute);
        UIKit.AddText(panel, new(10, 101, PanelWidth - 20, Height - 186), QVLocalization.stringForKey("%@\n%@ kg/min (+%@)",
            QVMine.nameForResource(mine.resourceID), Numbers.Shown(harvest, 2), QVConstants.QVFormatCurrency(mine.harvestReturnWithCount(QVMine.Minute))), 14, color: Color.White)
            .Alignment = Alignment.UpperCenter;
        // From ground without ore nothing is ever taken.
        if (!mine.isDepleted && harvest > 0)
            ShowWork(panel, "Depletion in @time", FileTime.ToLocal(FileTime.Of(mine.established)), Time.Now.AddMinutes(mine.resourceQuantity / harvest));

        var upgrade = AddPair(panel, 44,
            mine.canBeUpgraded() ? (mine.isDepleted ? "Depleted" : "Upgrade", () => upgradeModuleTapped(mine)) : ("Fully Upgraded", null),
            ("Demolish", () => destroyModule(mine)))!;
        if (mine.isDepleted && AppDelegate.hasCompletedTutorial()) upgrade.Get<RKButton>()?.setEnabled(false);
        if (AppDelegate.tutorialCurrentStep() == TutorialStep.TapResearch && mine.level == 1) Highlight(upgrade);
    }
}
