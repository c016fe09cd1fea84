namespace Verdanova.Game;

/// <summary>Lists the facilities of a city or the mines of an outpost. The last row is for building another one.</summary>
public sealed class FacilitiesListTableViewController : QVBaseTableViewController
{
    const string SymbolName = "7685";

    public QVSite site = null!;

    protected override bool HasHeaders => false;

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
        AddPane();
        tableView.Node.Get<ScrollView>()!.ScrollsVertically = AppDelegate.hasCompletedTutorial();
    }

    protected override object? DetailsAt(HXIndexPath path) => site is QVCity city
        ? city.facilities.ElementAtOrDefault(path.row)
        : ((QVOutpost)site).modules.ElementAtOrDefault(path.row);

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath indexPath)
    {
        (site as QVCity)?.SortFacilities();
        UpdateSelectionColor(cell, indexPath);
        var isNew = indexPath.row == Count;
        if (isNew) cell.Node.removeOutline();
        else addOutline(cell, indexPath, 1);
        UIKit.setLabelSize(cell.title, isNew ? 12 : 16);
        cell.title.Color = isNew ? QVConstants.QVColorBlueGlow : Color.White;
        cell.title.Wraps = cell.subtitle.Wraps = false;
        cell.subtitle.Text = "";
        cell.Node.GetOrAdd<CanvasGroup>().Alpha = 1;
        if (cell.Node.Find(SymbolName) is { } symbol) symbol.Get<Label>()!.Text = "";
        if (isNew) ShowIcon(cell, null, default);
        if (site is QVCity city)
        {
            if (isNew) FillNewFacilityRow(cell, city);
            else Show(cell, city.facilities[indexPath.row]);
        }
        else if (isNew) cell.title.Text = QVLocalization.stringForKey("+ Build New Mine");
        else Show(cell, ((QVOutpost)site).modules[indexPath.row]);
        cell.PlaceTexts();
    }

    static void ShowIcon(QVBaseTableViewCell cell, string? name, Color color)
    {
        var sprite = name == null ? null : Assets.Get<Sprite>(name);
        if (cell.icon?.Sprite != sprite) cell.SetIcon(sprite);
        if (sprite != null) cell.icon!.Color = color;
    }

    static void Show(QVBaseTableViewCell cell, QVFacility facility)
    {
        var isBuilt = facility.type != QVFacilityType.Empty;
        cell.title.Text = isBuilt
            ? facility.fullName(true)
            : QVLocalization.Beside(facility.name(true), QVFacility.LocalizedName(facility.constructionType));
        cell.subtitle.Text = facility.effectString(false, true, QVLocalization.ListSeparator);
        ShowIcon(cell, isBuilt ? QVFacility.IconOf(facility.type) : null, QVConstants.QVColorBlueGlow);
        if (facility.isDisabled) cell.Node.Get<CanvasGroup>()!.Alpha = 0.5f;
    }

    static void FillNewFacilityRow(QVBaseTableViewCell cell, QVCity city)
    {
        var slots = city.FacilitySlotsAvailable();
        if (slots > 0)
            cell.title.Text = QVLocalization.stringForKey("+ Build New Facility (%@ available)", slots == 1
                ? QVLocalization.stringForKey("1 space")
                : QVLocalization.stringForKey("%d spaces", Numbers.Format(slots)));
        else if (city is QVMoon) cell.title.Text = QVLocalization.stringForKey("(All Spaces Filled)");
        else
        {
            var price = GetSlotPrice(city);
            cell.title.Text = QVLocalization.stringForKey("Next Facility at pop. %@", QVConstants.QVFormatPopulation(city.facilityNextThreshold()));
            cell.subtitle.Text = QVLocalization.stringForKey("or spend %@ %@ now", Numbers.Format(price),
                QVConstants.PointsWord(price));
        }
    }

    static void Show(QVBaseTableViewCell cell, QVMine mine)
    {
        cell.title.Text = $"{mine.FormatName()} {RKConstants.stringWithRomanNumeral(mine.level)}";
        cell.subtitle.Text = QVLocalization.stringForKey("%@ kg/min (+%@)",
            Numbers.Format(mine.standardHarvestAmountForIterationCount(QVMine.Minute), 2), QVConstants.QVFormatCurrency(mine.harvestReturnWithCount(QVMine.Minute)));
        ShowIcon(cell, "white", Color.Clear); // invisible, but reserves the space for the symbol
        var symbol = cell.Node.Find(SymbolName)?.Get<Label>() ?? AddSymbol(cell);
        symbol.Text = QVMine.symbolForResource(mine.resourceID);
        if (mine.isDepleted) cell.Node.Get<CanvasGroup>()!.Alpha = 0.5f;
    }

    static Label AddSymbol(QVBaseTableViewCell cell)
    {
        var symbol = UIKit.AddText(cell.Node, new(0, 0, 44, 44), "", 32);
        symbol.Node.Name = SymbolName;
        return symbol;
    }
}
