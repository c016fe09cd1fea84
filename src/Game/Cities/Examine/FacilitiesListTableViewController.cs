namespace Verdanova.Game;

/// <summary>Lists the facilities of a city or the mines of an outpost. The last row is for building another one.</summary>
public sealed class FacilitiesListTableViewController : QVBaseTableViewController
{
    /// <summary>The name of the label that shows the symbol of a mine's resource in place of an icon.</summary>
    const string SymbolName = "7685";

    /// <summary>The opacity of facilities that are disabled, and of mines that are depleted.</summary>
    const float InactiveOpacity = 0.5f;

    public QVSite site = null!;

    protected override bool HasHeaders => false;

    /// <summary>The number of facilities or mines.</summary>
    int Count => site is QVCity city ? city.facilities.Count : ((QVOutpost)site).modules.Count;

    /// <summary>
    /// Returns the price of space for another facility, in premium points. Players can pay it before the city has grown enough.
    /// </summary>
    public static int GetSlotPrice(QVCity city) => Math.Max(1, (city.facilities.Count + 1) / 2);

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => Count + 1;
    public override float GetHeightForRowInTableView(TableView tableView, int row) => 44;

    /// <summary>
    /// Adds the background. During the tutorial, the list can't be scrolled, because the tutorial points at its rows.
    /// </summary>
    protected override void OnStart()
    {
        AddBackground();
        tableView.Node.Get<ScrollView>()!.ScrollsVertically = AppDelegate.hasCompletedTutorial();
    }

    protected override object? GetDetails(HXIndexPath path) => site is QVCity city
        ? city.facilities.ElementAtOrDefault(path.row)
        : ((QVOutpost)site).modules.ElementAtOrDefault(path.row);

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath indexPath)
    {
        (site as QVCity)?.SortFacilities();
        ResetCell(cell);
        UpdateSelectionColor(cell, indexPath);

        var isLastRow = indexPath.row == Count;
        if (isLastRow)
        {
            cell.Node.removeOutline();
            FillLastRow(cell);
        }
        else
        {
            addOutline(cell, indexPath, 1);
            FillRow(cell, indexPath.row);
        }

        cell.ArrangeTexts();
    }

    /// <summary>Removes what a reused cell still shows from its last row, except for its icon.</summary>
    static void ResetCell(QVBaseTableViewCell cell)
    {
        cell.title.Wraps = false;
        cell.subtitle.Wraps = false;
        cell.subtitle.Text = "";
        cell.Node.GetOrAdd<CanvasGroup>().Alpha = 1;
        if (cell.Node.Find(SymbolName) is { } symbol)
            symbol.Get<Label>()!.Text = "";
    }

    void FillRow(QVBaseTableViewCell cell, int row)
    {
        UIKit.setLabelSize(cell.title, 16);
        cell.title.Color = Color.White;
        if (site is QVCity city)
            ShowFacility(cell, city.facilities[row]);
        else
            ShowMine(cell, ((QVOutpost)site).modules[row]);
    }

    /// <summary>Fills the row for building another facility or mine.</summary>
    void FillLastRow(QVBaseTableViewCell cell)
    {
        UIKit.setLabelSize(cell.title, 12);
        cell.title.Color = QVConstants.QVColorBlueGlow;
        RemoveIcon(cell);
        if (site is QVCity city)
            ShowAvailableSlots(cell, city);
        else
            cell.title.Text = QVLocalization.stringForKey("+ Build New Mine");
    }

    /// <summary>Shows how many facilities can still be built, or what the city needs for the next one.</summary>
    static void ShowAvailableSlots(QVBaseTableViewCell cell, QVCity city)
    {
        var slots = city.FacilitySlotsAvailable();
        if (slots > 0)
        {
            var spaces = slots == 1
                ? QVLocalization.stringForKey("1 space")
                : QVLocalization.stringForKey("%d spaces", Numbers.Format(slots));
            cell.title.Text = QVLocalization.stringForKey("+ Build New Facility (%@ available)", spaces);
            return;
        }
        if (city is QVMoon)
        {
            cell.title.Text = QVLocalization.stringForKey("(All Spaces Filled)");
            return;
        }

        var nextThreshold = city.facilityNextThreshold();
        var price = GetSlotPrice(city);
        cell.title.Text = nextThreshold > 0
            ? QVLocalization.stringForKey("Next Facility at pop. %@", QVConstants.QVFormatPopulation(nextThreshold))
            : QVLocalization.stringForKey("(All Spaces Filled)"); // from now on, only points make room for another facility
        cell.subtitle.Text =
            QVLocalization.stringForKey("or spend %@ %@ now", Numbers.Format(price), QVConstants.PointsWord(price));
    }

    static void ShowFacility(QVBaseTableViewCell cell, QVFacility facility)
    {
        var isBuilt = facility.type != QVFacilityType.Empty;
        if (isBuilt)
        {
            cell.title.Text = facility.fullName(includeOperatingLevel: true);
            ShowIcon(cell, QVFacility.IconOf(facility.type), QVConstants.QVColorBlueGlow);
        }
        else
        {
            var futureName = QVFacility.LocalizedName(facility.constructionType);
            cell.title.Text = QVLocalization.JoinWithSpace(facility.name(translate: true), futureName);
            RemoveIcon(cell);
        }

        cell.subtitle.Text = facility.effectString(addPerMin: false, overrideDisabled: true, QVLocalization.ListSeparator);
        if (facility.isDisabled)
            cell.Node.Get<CanvasGroup>()!.Alpha = InactiveOpacity;
    }

    static void ShowMine(QVBaseTableViewCell cell, QVMine mine)
    {
        var harvest = Numbers.Format(mine.standardHarvestAmountForIterationCount(QVMine.IncrementsPerMinute), 2);
        var revenue = QVConstants.QVFormatCurrency(mine.harvestReturnWithCount(QVMine.IncrementsPerMinute));
        cell.title.Text = $"{mine.FormatName()} {RKConstants.stringWithRomanNumeral(mine.level)}";
        cell.subtitle.Text = QVLocalization.stringForKey("%@ kg/min (+%@)", harvest, revenue);

        ShowIcon(cell, "white", Color.Clear); // invisible, but reserves the space for the symbol
        var symbol = cell.Node.Find(SymbolName)?.Get<Label>() ?? AddSymbol(cell);
        symbol.Text = QVMine.symbolForResource(mine.resourceID);
        if (mine.isDepleted)
            cell.Node.Get<CanvasGroup>()!.Alpha = InactiveOpacity;
    }

    static Label AddSymbol(QVBaseTableViewCell cell)
    {
        var symbol = UIKit.AddText(cell.Node, new(0, 0, 44, 44), "", 32);
        symbol.Node.Name = SymbolName;
        return symbol;
    }

    static void ShowIcon(QVBaseTableViewCell cell, string name, Color color)
    {
        var sprite = Assets.Get<Sprite>(name);
        if (cell.icon?.Sprite != sprite)
            cell.SetIcon(sprite);
        cell.icon!.Color = color;
    }

    static void RemoveIcon(QVBaseTableViewCell cell)
    {
        if (cell.icon?.Sprite != null)
            cell.SetIcon(null);
    }
}
