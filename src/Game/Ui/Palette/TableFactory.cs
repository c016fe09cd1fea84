namespace Verdanova.Game;

public enum TableType { Vertical, Horizontal, Grid }

public static class TableFactory
{
    /// <summary>Creates an empty table without a parent.</summary>
    /// <param name="childControlsSizeWidth">
    /// Whether the layout sets the width of the cells. Otherwise, they have the width that the data source returns.
    /// </param>
    /// <param name="childControlsSizeHeight">
    /// Whether the layout sets the height of the cells. Otherwise, they have the height that the data source returns.
    /// </param>
    public static PaletteTable AddTable(IPaletteTableDataController dataSource, IPaletteTableResponder responder,
        bool childControlsSizeWidth, bool childControlsSizeHeight, TableType tableType, Alignment childAlignment)
    {
        var theme = Palette.instance;
        var view = Node.View("PaletteTable");
        view.Add<Image>().Color = theme.tableBackgroundColor;
        var content = ScrollView.AddTo(view, tableType == TableType.Horizontal ? Axis.Horizontal : Axis.Vertical).Content!;
        if (tableType == TableType.Horizontal)
            content.Box.Pivot = new(0.5f); // centers a row that is too short to scroll

        var layout = content.Get<StackLayout>()!;
        layout.ControlsChildWidth = childControlsSizeWidth;
        layout.ControlsChildHeight = childControlsSizeHeight;
        layout.Alignment = childAlignment;

        var table = view.Add<PaletteTable>();
        table.dataSource = dataSource;
        table.responder = responder;
        table.tableType = tableType;
        table.content = content;
        table.layoutGroup = layout;
        if (tableType == TableType.Grid)
            table.gridBackgroundColor = theme.tableBackgroundColor;
        return table;
    }
}
