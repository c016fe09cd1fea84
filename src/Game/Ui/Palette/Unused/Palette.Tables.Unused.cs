namespace Verdanova.Game;

public sealed partial class Palette
{
    public static PaletteTable AddHorizontalTable(
        float x, float y, float width, float height, IPaletteTableDataController dataSource, IPaletteTableResponder responder,
        Node? parent = null, bool childControlsSizeHeight = true, Alignment childAlignment = Alignment.UpperLeft)
    {
        var table = TableFactory.AddTable(
            dataSource, responder, childControlsSizeWidth: true, childControlsSizeHeight, TableType.Horizontal, childAlignment);
        return PlaceTable(table, new(x, y, width, height), parent);
    }

    public static PaletteTable AddGridTable(
        float x, float y, float width, float height, IPaletteTableDataController dataSource, IPaletteTableResponder responder,
        Node? parent = null, Alignment childAlignment = Alignment.UpperLeft)
    {
        var table = TableFactory.AddTable(
            dataSource, responder, childControlsSizeWidth: true, childControlsSizeHeight: false, TableType.Grid, childAlignment);
        return PlaceTable(table, new(x, y, width, height), parent);
    }

    public static PaletteTable AddVerticalTableAndPopulate(
        float x, float y, float width, float height, IPaletteTableDataController dataSource, IPaletteTableResponder responder,
        Node? parent = null, bool childControlsSizeWidth = true, Alignment childAlignment = Alignment.UpperLeft)
    {
        var table = AddVerticalTable(
            x, y, width, height, dataSource, responder, parent, childControlsSizeWidth, childAlignment);
        table.ReloadTable();
        return table;
    }

    public static PaletteTable AddHorizontalTableAndPopulate(
        float x, float y, float width, float height, IPaletteTableDataController dataSource, IPaletteTableResponder responder,
        Node? parent = null, bool childControlsSizeHeight = true, Alignment childAlignment = Alignment.UpperLeft)
    {
        var table = AddHorizontalTable(
            x, y, width, height, dataSource, responder, parent, childControlsSizeHeight, childAlignment);
        table.ReloadTable();
        return table;
    }

    public static PaletteTable AddGridTableAndPopulate(
        float x, float y, float width, float height, IPaletteTableDataController dataSource, IPaletteTableResponder responder,
        Node? parent = null, Alignment childAlignment = Alignment.UpperLeft)
    {
        var table = AddGridTable(x, y, width, height, dataSource, responder, parent, childAlignment);
        table.ReloadTable();
        return table;
    }
}
