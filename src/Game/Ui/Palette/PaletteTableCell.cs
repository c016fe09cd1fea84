namespace Verdanova.Game;

/// <summary>
/// A cell or header of a <see cref="PaletteTable"/>. It can have a title, a subtitle, and an image, which make room for one
/// another.
/// </summary>
public sealed partial class PaletteTableCell : Component
{
    public PaletteTable table = null!;
    public HXIndexPath indexPath;
    public bool isHeader, isGridCell;
    public Image background = null!;
    public Button button = null!;
    public float width, height;

    public Label? title, subtitle, disclosureIcon;
    public Image? image;

    /// <summary>Creates an empty cell with the size that the data source returns for it.</summary>
    internal static PaletteTableCell Make(PaletteTable table, HXIndexPath indexPath, bool isGridCell, bool isHeader)
    {
        var theme = Palette.instance;
        var view = Node.View(isHeader ? $"Header {indexPath.section}" : $"Cell {indexPath}");
        view.Add<LayoutElement>();
        var cell = view.Add<PaletteTableCell>();
        (cell.table, cell.indexPath, cell.isHeader, cell.isGridCell) = (table, indexPath, isHeader, isGridCell);
        cell.background = view.Add<Image>();
        cell.background.Color = theme.cellBackgroundColor;
        cell.button = view.Add<Button>();
        cell.button.Tints = new()
        {
            Normal = theme.cellBackgroundColor,
            Highlighted = Color.Lerp(theme.cellBackgroundColor, theme.cellPressedColor, 0.4f), // while the mouse is over the cell
            Pressed = theme.cellPressedColor,
            Disabled = theme.cellBackgroundColor,
        };
        cell.button.Interactable = !isHeader;
        cell.button.Tapped += () => table.DidSelectCellAtIndexPath(table, cell.indexPath);
        cell.SetSize(isHeader);
        return cell;
    }

    public void SetSize(bool isHeader)
    {
        var size = isHeader ? table.HeaderWidthHeight(indexPath.section) : table.CellWidthHeight(indexPath.section);
        (width, height) = (size.X, size.Y);
        SetWidth(width);
        SetHeight(height);
    }

    public void SetWidth(float width)
    {
        Node.setWidth(width);
        Node.Get<LayoutElement>()!.PreferredWidth = width;
    }

    public void SetHeight(float height)
    {
        Node.setHeight(height);
        Node.Get<LayoutElement>()!.PreferredHeight = height;
    }

    /// <summary>
    /// Adds an outline to a cell in a column with a spacing of -1. Adjacent cells share a line, which only one of them draws.
    /// </summary>
    public void AddSharedOutline(Color color)
    {
        Node.AddOutline(color);
        if (indexPath.id < table.NumberOfCellsInSection(indexPath.section) - 1) Node.Find("Outline-Bottom")!.DestroyNow();
    }
}
