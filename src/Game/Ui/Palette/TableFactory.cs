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
        var view = Node.View("PaletteTable");
        view.Add<Image>().Color = Palette.instance.tableBackgroundColor;
        var scroll = ScrollView.AddTo(view, tableType == TableType.Horizontal ? Axis.Horizontal : Axis.Vertical);
        var table = view.Add<PaletteTable>();
        table.content = scroll.Content!;
        table.layoutGroup = table.content.Get<StackLayout>()!;
        (table.layoutGroup.ControlsChildWidth, table.layoutGroup.ControlsChildHeight) = (childControlsSizeWidth, childControlsSizeHeight);
        table.layoutGroup.Alignment = childAlignment;
        (table.tableType, table.dataSource, table.responder) = (tableType, dataSource, responder);
        if (tableType == TableType.Grid) table.gridBackgroundColor = Palette.instance.tableBackgroundColor;
        if (tableType == TableType.Horizontal) table.content.Box.Pivot = new(0.5f); // centers a row that is too short to scroll
        return table;
    }
}
