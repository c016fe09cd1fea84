namespace Verdanova.Game;

/// <summary>A line of a <see cref="SourceList"/>, in the player's language.</summary>
/// <param name="Site">The place that a tap opens, or null.</param>
/// <param name="IsHeader">Whether the line is a header for the lines below it.</param>
sealed record SourceLine(string Name, string Amount = "", QVSite? Site = null, bool IsHeader = false)
{
    public Color Color { get; init; } = Color.White;

    /// <summary>The action for a tap, if the tap shouldn't open the place.</summary>
    public Action? Tapped { get; init; }
}

/// <summary>Lists what lowers or raises a value. The list can be very long, because only the visible lines have cells.</summary>
sealed class SourceList : TableViewDataSource
{
    const float LineHeight = 18, HeaderHeight = 28, FirstHeaderHeight = 20;

    readonly List<SourceLine> lines = [];
    readonly TableView table;

    /// <summary>The text that says that the list is empty.</summary>
    readonly Label emptyLabel;
    readonly Action<QVSite> openSite;

    public SourceList(Node parent, Rect frame, Action<QVSite> openSite)
    {
        this.openSite = openSite;
        var view = Assets.Instantiate("TableView", parent);
        UIKit.setToRect(frame, view);
        table = view.Get<TableView>()!;
        table.dataSource = this;

        var emptyText = QVLocalization.stringForKey("(none)");
        emptyLabel = UIKit.AddText(parent, frame with { Height = LineHeight }, emptyText, 12, color: UIKit.SecondaryTextColor);
        emptyLabel.Alignment = Alignment.MiddleLeft;
        emptyLabel.IsHitTestVisible = false;
    }

    public IReadOnlyList<SourceLine> Sources => lines;

    /// <summary>The total change per minute that the lines stand for.</summary>
    public double Sum { get; set; }

    public void Add(SourceLine line) => lines.Add(line);

    /// <summary>Adds a line. If it is the first line of a place, adds a header with the name of the place above it.</summary>
    /// <param name="place">The place, or null if the line concerns the whole world.</param>
    public void Add(QVSite? place, SourceLine line)
    {
        if (place != null && FindLastHeader()?.Site != place)
            Add(new(place.name.InCapitals(), Site: place, IsHeader: true));
        Add(line with { Site = place });
    }

    /// <summary>Adds a line below a header. If the last header is a different one, adds the header first.</summary>
    public void Add(string header, SourceLine line)
    {
        if (FindLastHeader()?.Name != header)
            Add(new(header, IsHeader: true));
        Add(line);
    }

    public void Clear()
    {
        lines.Clear();
        Sum = 0;
    }

    /// <summary>Updates the view after lines have been added or removed.</summary>
    /// <param name="fromTop">Whether to scroll to the top, instead of keeping the scroll position.</param>
    public void Show(bool fromTop)
    {
        table.ReloadData();
        if (fromTop)
            table.scrollY = 0;
        emptyLabel.Node.Active = lines.Count == 0;
    }

    int TableViewDataSource.GetNumberOfRowsForTableView(TableView tableView) => lines.Count;

    float TableViewDataSource.GetHeightForRowInTableView(TableView tableView, int row)
    {
        if (!lines[row].IsHeader) return LineHeight;
        return row == 0 ? FirstHeaderHeight : HeaderHeight;
    }

    TableViewCell TableViewDataSource.GetCellForRowInTableView(TableView tableView, int row)
    {
        var cell = (SourceCell?)tableView.GetReusableCell(nameof(SourceCell)) ?? Node.View(nameof(SourceCell)).Add<SourceCell>();
        cell.Show(lines[row], GetTapAction(lines[row]));
        return cell;
    }

    SourceLine? FindLastHeader() => lines.FindLast(static line => line.IsHeader);

    /// <summary>Returns the action for a tap on a line, or null if there is nothing to do.</summary>
    Action? GetTapAction(SourceLine line)
    {
        if (line.Tapped != null) return line.Tapped;
        return line.Site is { } site ? () => openSite(site) : null;
    }
}

/// <summary>Shows a line, with the name on the left and the amount on the right.</summary>
sealed class SourceCell : TableViewCell
{
    /// <summary>The space for the scroll bar at the right edge.</summary>
    public const float BarWidth = 12;

    const float MaxAmountWidth = 120, Gap = 8;

    Label name = null!, amount = null!;
    TapArea tapArea = null!;

    public void Show(SourceLine line, Action? tapped)
    {
        name.Text = line.Name;
        name.Color = line.IsHeader ? QVConstants.QVColorBlueGlow : line.Color;
        name.Alignment = line.IsHeader ? Alignment.LowerLeft : Alignment.MiddleLeft;
        amount.Text = line.Amount;
        amount.Color = line.Color;

        // The name gets the space that the amount leaves.
        var amountWidth = MathF.Min(MathF.Ceiling(amount.PreferredWidth), MaxAmountWidth);
        var amountRoom = BarWidth + amountWidth;
        amount.Node.Box.OffsetMin = new(-amountRoom, 0);
        name.Node.Box.OffsetMax = new(-amountRoom - Gap, 0);
        tapArea.SetAction(tapped);
    }

    protected override void OnCreate()
    {
        tapArea = Node.Add<TapArea>();
        name = AddLabel(Alignment.MiddleLeft);
        amount = AddLabel(Alignment.MiddleRight);
        amount.Node.Box.AnchorMin = new(1, 0);
        amount.Node.Box.OffsetMax = new(-BarWidth, 0);
    }

    Label AddLabel(Alignment alignment)
    {
        var label = UIKit.AddText(Node, default, "", 12);
        label.Node.Box.Fill();
        label.Alignment = alignment;
        label.IsMarkup = false;
        label.Wraps = false;
        label.IsHitTestVisible = false;
        return label;
    }
}
