namespace Verdanova.Game;

/// <summary>A line of a <see cref="SourceList"/>, in the player's language.</summary>
/// <param name="Site">The place that a tap opens, or null.</param>
/// <param name="IsHeader">Whether the line is a header for the lines below it.</param>
sealed record Source(string Name, string Amount = "", QVSite? Site = null, bool IsHeader = false)
{
    public Color Color { get; init; } = Color.White;

    /// <summary>The action for a tap, if the tap shouldn't open the place.</summary>
    public Action? Tapped { get; init; }
}

/// <summary>Lists what lowers or raises a value. The list can be very long, because only the visible lines have cells.</summary>
sealed class SourceList : TableViewDataSource
{
    const float LineHeight = 18, HeaderHeight = 28, FirstHeaderHeight = 20;

    readonly List<Source> sources = [];
    readonly TableView table;
    readonly Label none;
    readonly Action<QVSite> open;

    public SourceList(Node parent, Rect frame, Action<QVSite> open)
    {
        this.open = open;
        var view = Assets.Instantiate("TableView", parent);
        UIKit.setToRect(frame, view);
        table = view.Get<TableView>()!;
        table.dataSource = this;
        none = UIKit.AddText(parent, frame with { Height = LineHeight }, QVLocalization.stringForKey("(none)"), 12, color: UIKit.SecondaryTextColor);
        (none.Alignment, none.IsHitTestVisible) = (Alignment.MiddleLeft, false);
    }

    public IReadOnlyList<Source> Sources => sources;

    /// <summary>The total change per minute that the lines stand for.</summary>
    public double Sum { get; set; }

    public void Add(Source source) => sources.Add(source);

    /// <summary>Adds a line. If it is the first line of a place, adds a header with the name of the place above it.</summary>
    public void Add(QVSite? place, Source source)
    {
        if (place != null && sources.FindLast(static source => source.IsHeader)?.Site != place)
            Add(new(place.name.InCapitals(), Site: place, IsHeader: true));
        Add(source with { Site = place });
    }

    /// <summary>Adds a line below a header. If the last header is a different one, adds the header first.</summary>
    public void Add(string header, Source source)
    {
        if (sources.FindLast(static source => source.IsHeader)?.Name != header) Add(new(header, IsHeader: true));
        Add(source);
    }

    public void Clear()
    {
        sources.Clear();
        Sum = 0;
    }

    /// <summary>Updates the view after lines have been added or removed.</summary>
    /// <param name="fromTop">Whether to scroll to the top, instead of keeping the scroll position.</param>
    public void Show(bool fromTop)
    {
        table.ReloadData();
        if (fromTop) table.scrollY = 0;
        none.Node.Active = sources.Count == 0;
    }

    int TableViewDataSource.GetNumberOfRowsForTableView(TableView tableView) => sources.Count;

    float TableViewDataSource.GetHeightForRowInTableView(TableView tableView, int row) =>
        !sources[row].IsHeader ? LineHeight : row == 0 ? FirstHeaderHeight : HeaderHeight;

    TableViewCell TableViewDataSource.GetCellForRowInTableView(TableView tableView, int row)
    {
        var cell = (SourceCell?)tableView.GetReusableCell(nameof(SourceCell)) ?? Node.View(nameof(SourceCell)).Add<SourceCell>();
        var source = sources[row];
        cell.Show(source, source.Tapped ?? (source.Site is { } site ? () => open(site) : null));
        return cell;
    }
}

/// <summary>Shows a line, with the name on the left and the amount on the right.</summary>
sealed class SourceCell : TableViewCell
{
    /// <summary>The space for the scroll bar at the right edge.</summary>
    public const float BarWidth = 12;

    const float MaxAmountWidth = 120, Gap = 8;

    Label name = null!, amount = null!;
    TapArea surface = null!;

    public void Show(Source source, Action? tapped)
    {
        (name.Text, amount.Text) = (source.Name, source.Amount);
        name.Color = source.IsHeader ? QVConstants.QVColorBlueGlow : source.Color;
        amount.Color = source.Color;
        name.Alignment = source.IsHeader ? Alignment.LowerLeft : Alignment.MiddleLeft;
        var room = BarWidth + MathF.Min(MathF.Ceiling(amount.PreferredWidth), MaxAmountWidth);
        (amount.Node.Box.OffsetMin, name.Node.Box.OffsetMax) = (new(-room, 0), new(-room - Gap, 0));
        surface.SetAction(tapped);
    }

    protected override void OnCreate()
    {
        surface = Node.Add<TapArea>();
        name = AddLabel(Alignment.MiddleLeft);
        amount = AddLabel(Alignment.MiddleRight);
        (amount.Node.Box.AnchorMin, amount.Node.Box.OffsetMax) = (new(1, 0), new(-BarWidth, 0));

        Label AddLabel(Alignment alignment)
        {
            var label = UIKit.AddText(Node, default, "", 12);
            label.Node.Box.Fill();
            (label.Alignment, label.IsMarkup, label.Wraps, label.IsHitTestVisible) = (alignment, false, false, false);
            return label;
        }
    }
}
