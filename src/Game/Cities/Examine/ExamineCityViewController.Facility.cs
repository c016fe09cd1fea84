namespace Verdanova.Game;

// The panel about a facility: its effects, the progress of construction, and what the player can do with it.
public sealed partial class ExamineCityViewController
{
    /// <summary>The facility whose panel is open, or null if there is none.</summary>
    public QVFacility? selectedFacility => shownItem as QVFacility;

    void ShowFacility(QVFacility facility, bool isRenewed)
    {
        var panel = OpenPanel(facility, isRenewed);
        shownState = GetState(facility);
        var isBuilt = facility.type != QVFacilityType.Empty;
        var icon = QVFacility.IconOf(facility.PlannedType);
        var level = isBuilt ? facility.levelName(includeOperatingLevel: true) : "";
        var levelLabel = AddTitle(panel, icon, facility.name(translate: true), level);
        if (isBuilt)
            ShowBuiltFacility(panel, facility, levelLabel);
        else if (facility.isBuilding())
            ShowConstruction(panel, facility);
    }

    void ShowBuiltFacility(Node panel, QVFacility facility, Label levelLabel)
    {
        // Texts about facilities can be long, so they end closer to the countdown than others.
        const float RoomForUpgrade = 80, RoomForSlider = 89;

        ShowGoBackTutorial(); // not shown yet if construction wasn't hurried
        if (facility.isUpgrading())
        {
            AddFacilityTexts(panel, facility, Height - RoomForUpgrade);
            AddUpgradeProgress(panel, facility);
        }
        else if (facility.isDisabled || facility.levelMax <= 1)
        {
            AddFacilityTexts(panel, facility, Height - RoomForButtons);
            AddFacilityButtons(panel, facility);
        }
        else
        {
            var effects = AddFacilityTexts(panel, facility, Height - RoomForSlider);
            AddFacilityButtons(panel, facility);
            AddLevelSlider(panel, facility, levelLabel, effects);
        }
    }

    /// <summary>Adds the description of a facility, and its effects below.</summary>
    /// <param name="bottom">The distance from the top of the panel to the end of the space for both texts.</param>
    /// <returns>The label with the effects.</returns>
    Label AddFacilityTexts(Node panel, QVFacility facility, float bottom)
    {
        const float GapBetween = 10;
        var height = bottom - PanelTextTop;
        var summaryFrame = new Rect(20, PanelTextTop, PanelWidth - 40, AppDelegate.isWindows ? height * 2 / 3 : 80);
        var summaryText = QVLocalization.stringForKey(facility.summary());
        var (summaryView, summary) = AddScrollingText(panel, summaryFrame, summaryText, UIKit.SecondaryTextColor);

        var effectsFrame = new Rect(PanelMargin, PanelTextTop, PanelContentWidth, 0);
        var effects = UIKit.AddText(panel, effectsFrame, DescribeEffects(facility), 14, color: Color.White);
        effects.Font = "Montserrat-Regular";
        effects.Alignment = Alignment.UpperCenter;

        ShrinkToFit(summary, effects, GapBetween, height);

        // The effects follow right below the summary.
        summaryView.setHeight(MathF.Min(summaryView.height(), summary.PreferredHeight));
        var effectsTop = PanelTextTop + summaryView.height() + GapBetween;
        UIKit.setToRect(effectsFrame with { Y = effectsTop, Height = bottom - effectsTop }, effects.Node);
        return effects;
    }

    /// <summary>
    /// Makes two texts, one below the other, smaller if they don't fit. Both get the same size, so that neither is cut off.
    /// </summary>
    static void ShrinkToFit(Label first, Label second, float gap, float height)
    {
        const float LargestSize = 13, SmallestSize = 10;
        for (var size = LargestSize; size >= SmallestSize; size--)
        {
            if (first.PreferredHeight + gap + second.PreferredHeight <= height) return;

            UIKit.setLabelSize(first, size);
            UIKit.setLabelSize(second, size);
        }
    }

    /// <summary>Returns the effects of a facility, one per line, followed by the cost of its maintenance.</summary>
    static string DescribeEffects(QVFacility facility)
    {
        var effects = facility.effectString(addPerMin: true, overrideDisabled: false, delimiter: "\n");
        if (facility.isOnMoon)
            effects = effects.Split('\n')[0];

        var upkeep = -facility.maintenanceCost();
        if (upkeep <= 0) return effects;
        return effects + "\n" + QVLocalization.stringForKey("Maintenance: %@/min", QVConstants.QVFormatCurrency(upkeep));
    }

    void AddUpgradeProgress(Node panel, QVFacility facility)
    {
        AddCountdown(panel, "Upgrade in @time", facility.upgradeTimer);
        AddButtonPair(panel, CompactButtonRowHeight,
            new("Hurry", () => hurryUpgradeTapped(facility)),
            new("Cancel", () => cancelUpgradeTapped(facility)));
    }

    /// <summary>Adds the buttons for a facility that isn't being built or upgraded.</summary>
    void AddFacilityButtons(Node panel, QVFacility facility)
    {
        if (facility.isDisabled)
        {
            AddButtonPair(panel, ButtonRowHeight,
                new("Demolish", () => OfferFacilityDemolition(facility)),
                new("Enable", () => enableFacility(facility)));
            return;
        }

        PanelButton? upgrade = null;
        if (IsInhabited(facility))
        {
            upgrade = facility.canBeUpgraded()
                ? new("Upgrade", () => upgradeTapped(facility))
                : new("Fully Upgraded", Tapped: null);
        }
        AddButtonPair(panel, ButtonRowHeight, upgrade, new("Disable", () => disableFacility(facility)));
    }

    /// <summary>
    /// Adds a slider with which the player can run a facility below the level to which it has been upgraded.
    /// </summary>
    /// <param name="levelLabel">The label with the current level of the facility.</param>
    /// <param name="effects">The label with the current effects of the facility.</param>
    void AddLevelSlider(Node panel, QVFacility facility, Label levelLabel, Label effects)
    {
        var slider = GlassTheme.AddSlider(panel);
        slider.Node.Name = "Slider";
        UIKit.setToRect(new(PanelMargin, Height - 79, PanelContentWidth, 20), slider.Node);

        var captionFrame = new Rect(PanelMargin, Height - 88, PanelContentWidth, 13); // right above the slider
        var caption = UIKit.AddText(panel, captionFrame, DescribeLevel(facility), 10);

        slider.WholeNumbers = true;
        slider.Min = 1;
        slider.Max = facility.levelMax;
        slider.Value = facility.level;

        HousingSlider.Bind(slider,
            getHousingFactor: level => GetHousingAtLevel(facility, (int)level),
            apply: SetLevel,
            describe: level => CreateLevelOffer(facility, (int)level));

        void SetLevel(float level)
        {
            facility.level = (int)level;
            facility.clearValueCaches();
            effects.Text = DescribeEffects(facility);
            levelLabel.Text = facility.levelName(includeOperatingLevel: true);
            caption.Text = DescribeLevel(facility);
            facilitiesTable.Refresh();
            // The facility's row may have moved, because the list is sorted by level.
            facilitiesTable.tableView.ScrollIntoView(City!.facilities.IndexOf(facility));
        }
    }

    static string DescribeLevel(QVFacility facility) => QVLocalization.stringForKey("Works at level %@ of %@",
        RKConstants.stringWithRomanNumeral(facility.level), RKConstants.stringWithRomanNumeral(facility.levelMax));

    /// <summary>Describes the effect on housing if a facility runs at another level.</summary>
    static HousingFactor GetHousingAtLevel(QVFacility facility, int level) =>
        (_, other) => other == facility ? QVFacility.LevelModifier(level) / facility.levelModifier() : 1;

    void ShowConstruction(Node panel, QVFacility facility)
    {
        const float TextTop = 85;
        var text = QVLocalization.stringForKey("Building %@", QVFacility.LocalizedName(facility.constructionType));
        var textFrame = new Rect(PanelMargin, TextTop, PanelContentWidth, Height - TextTop - RoomForCountdown);
        var label = UIKit.AddText(panel, textFrame, text, 14, color: Color.White);
        label.Alignment = Alignment.UpperCenter;
        AddCountdown(panel, "Complete in @time", facility.constructionTimer);
        var hurryButton = AddButtonPair(panel, CompactButtonRowHeight,
            new("Hurry", () => hurryConstructionTapped(facility)),
            new("Cancel", () => cancelConstructionTapped(facility)))!;
        if (AppDelegate.tutorialCurrentStep() == TutorialStep.GoBackToOutposts)
            HighlightInPanel(hurryButton);
    }

    /// <summary>Highlights a button for the tutorial, at the position that it will have once its panel has slid in.</summary>
    void HighlightInPanel(Node button)
    {
        var frame = button.frame();
        frame = frame with { X = frame.X + Width - PanelWidth };
        AppDelegate.StartChildCoroutine(AppDelegate.tutorialHighlightAtFrame(frame));
    }
}
