namespace Verdanova.Game;

public enum TableType { Vertical, Horizontal, Grid }

public static class TableFactory
{
    /// <summary>An empty table that has no place yet.</summary>
    /// <param name="childControlsSizeWidth">The layout sets how wide cells are; otherwise they are as wide as the data source says.</param>
    /// <param name="childControlsSizeHeight">The same for their height.</param>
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
        if (tableType == TableType.Horizontal) table.content.Box.Pivot = new(0.5f); // a short row lies in the middle
        return table;
    }
}
