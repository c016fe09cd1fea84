namespace Verdanova.Game;

public sealed partial class Palette
{
    public static PaletteTable AddVerticalTable(
        float x, float y, float width, float height, IPaletteTableDataController dataSource, IPaletteTableResponder responder,
        Node? parent = null, bool childControlsSizeWidth = true, Alignment childAlignment = Alignment.UpperLeft)
    {
        var table = TableFactory.AddTable(
            dataSource, responder, childControlsSizeWidth, childControlsSizeHeight: false, TableType.Vertical, childAlignment);
        return PlaceTable(table, new(x, y, width, height), parent);
    }

    /// <summary>
    /// Adds a vertical table with a transparent background, and fills it with the content that <typeparamref name="T"/> provides.
    /// </summary>
    public static PaletteTable AddClearTable<T>(float x, float y, float width, float height, Node parent)
        where T : Component, IPaletteTableDataController, IPaletteTableResponder, new()
    {
        var content = parent.Add<T>();
        var table = AddVerticalTable(x, y, width, height, dataSource: content, responder: content, parent);
        table.SetGridBackgroundColor(Color.Clear);
        table.SetBackground(Color.Clear);
        table.Populate();
        return table;
    }

    /// <summary>Adds a table to a parent or, if none is given, to the safe area of the screen.</summary>
    static PaletteTable PlaceTable(PaletteTable table, Rect frame, Node? parent)
    {
        table.Node.SetParent(parent ?? GetSafeArea(), keepWorldPosition: false);
        SetToRect(frame, table.Node);
        return table;
    }
}
