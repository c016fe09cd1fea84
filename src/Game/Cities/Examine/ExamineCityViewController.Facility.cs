namespace Verdanova.Game;

// The panel about a facility: its effects, the progress of construction, and what the player can do with it.
public sealed partial class ExamineCityViewController
{
    /// <summary>The facility whose panel is open, or null if there is none.</summary>
    public QVFacility? selectedFacility => shownPart as QVFacility;

    public void addInfoPanelForFacility(QVFacility? facility)
    {
        if (facility != null) ShowFacility(facility, isRenewed: false);
    }

    void ShowFacility(QVFacility facility, bool isRenewed)
    {
        var panel = AddPanel(facility, isRenewed);
        shownState = StateOf(facility);
        var level = AddTitle(panel, QVFacility.IconOf(facility.PlannedType), facility.name(true), facility.type == QVFacilityType.Empty ? "" : facility.levelName(true));
        if (facility.type != QVFacilityType.Empty) ShowWorkingFacility(panel, facility, level);
        else if (facility.isBuilding()) ShowBuildingSite(panel, facility);
    }

    void ShowWorkingFacility(Node panel, QVFacility facility, Label level)
    {
        const float Top = 101, Gap = 10;
        ShowGoBackTutorial(); // not shown yet if construction wasn't hurried
        var isUpgrading = facility.isUpgrading();
        var hasSlider = !isUpgrading && !facility.isDisabled && facility.levelMax > 1;
        var bottom = hasSlider ? Height - 89 : isUpgrading ? Height - 80 : Height - 54;
        var (summaryView, summary) = AddScrollingText(panel, new(20, Top, PanelWidth - 40, AppDelegate.isWindows ? (bottom - Top) * 2 / 3 : 80),
            QVLocalization.stringForKey(facility.summary()), UIKit.SecondaryTextColor);
        var effects = UIKit.AddText(panel, new(10, Top, PanelWidth - 20, 0), "", 14, color: Color.White);
        (effects.Font, effects.Alignment) = ("Montserrat-Regular", Alignment.UpperCenter);
        ListEffects();
        // If the texts don't fit, make both of them smaller, so that neither is cut off.
        for (var size = 13; size >= 10 && summary.PreferredHeight + Gap + effects.PreferredHeight > bottom - Top; size--)
            foreach (var text in new[] { summary, effects }) UIKit.setLabelSize(text, size);
        summaryView.setHeight(MathF.Min(summaryView.height(), summary.PreferredHeight)); // the effects follow right below
        var effectsTop = Top + summaryView.height() + Gap;
        UIKit.setToRect(new(10, effectsTop, PanelWidth - 20, bottom - effectsTop), effects.Node);

        if (isUpgrading)
        {
            ShowCountdown(panel, "Upgrade in @time", facility.upgradeTimer);
            AddPair(panel, 38, ("Hurry", () => hurryUpgradeTapped(facility)), ("Cancel", () => cancelUpgradeTapped(facility)));
            return;
        }
        if (facility.isDisabled)
        {
            AddPair(panel, 44, ("Demolish", () => destroyFacility(facility)), ("Enable", () => enableFacility(facility)));
            return;
        }
        var isInhabited = facility.city()?.isErisable() == true;
        AddPair(panel, 44, !isInhabited ? null : facility.canBeUpgraded() ? ("Upgrade", () => upgradeTapped(facility)) : ("Fully Upgraded", null),
            ("Disable", () => disableFacility(facility)));
        if (hasSlider) AddLevelSlider();

        void ListEffects()
        {
            var text = facility.effectString(true, false, "\n");
            effects.Text = facility.isOnMoon ? text.Split('\n')[0] : text;
            if (-facility.maintenanceCost() is > 0 and var upkeep)
                effects.Text += "\n" + QVLocalization.stringForKey("Maintenance: %@/min", QVConstants.QVFormatCurrency(upkeep));
        }

        void AddLevelSlider()
        {
            var slider = GlassTheme.Slider(panel);
            slider.Node.Name = "Slider";
            UIKit.setToRect(new(10, Height - 79, PanelWidth - 20, 20), slider.Node);
            var setting = UIKit.AddText(panel, new(10, Height - 88, PanelWidth - 20, 13), "", 10);
            ShowSetting();
            (slider.WholeNumbers, slider.Min, slider.Max, slider.Value) = (true, 1, facility.levelMax, facility.level);
            HousingSlider.Bind(slider, RoomAt, value =>
            {
                facility.level = (int)value;
                facility.clearValueCaches();
                ListEffects();
                level.Text = facility.levelName(true);
                ShowSetting();
                facilitiesTable.Refresh();
                // The facility's row may have moved, because the list is sorted by level.
                facilitiesTable.tableView.ScrollIntoView(City!.facilities.IndexOf(facility));
            }, value => CreateLevelOffer(facility, (int)value));

            HousingFactor RoomAt(float value) =>
                (_, other) => other == facility ? QVFacility.LevelModifier((int)value) / facility.levelModifier() : 1;

            void ShowSetting() => setting.Text = QVLocalization.stringForKey("Works at level %@ of %@",
                RKConstants.stringWithRomanNumeral(facility.level), RKConstants.stringWithRomanNumeral(facility.levelMax));
        }
    }

    void ShowBuildingSite(Node panel, QVFacility facility)
    {
        UIKit.AddText(panel, new(10, 85, PanelWidth - 20, Height - 170),
            QVLocalization.stringForKey("Building %@", QVFacility.LocalizedName(facility.constructionType)), 14, color: Color.White)
            .Alignment = Alignment.UpperCenter;
        ShowCountdown(panel, "Complete in @time", facility.constructionTimer);
        var hurry = AddPair(panel, 38, ("Hurry", () => hurryConstructionTapped(facility)), ("Cancel", () => cancelConstructionTapped(facility)));
        if (AppDelegate.tutorialCurrentStep() == TutorialStep.GoBackToOutposts) Highlight(hurry!);
    }

    /// <summary>Highlights a button for the tutorial, at the position that it will have once its panel has slid in.</summary>
    void Highlight(Node button)
    {
        var frame = button.frame();
        AppDelegate.StartChildCoroutine(AppDelegate.tutorialHighlightAtFrame(frame with { X = frame.X + Width - PanelWidth }));
    }
}
