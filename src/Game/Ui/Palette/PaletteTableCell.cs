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
    internal static PaletteTableCell Create(PaletteTable table, HXIndexPath indexPath, bool isGridCell, bool isHeader)
    {
        var view = Node.View(isHeader ? $"Header {indexPath.section}" : $"Cell {indexPath}");
        view.Add<LayoutOverride>();
        var cell = view.Add<PaletteTableCell>();
        cell.table = table;
        cell.indexPath = indexPath;
        cell.isHeader = isHeader;
        cell.isGridCell = isGridCell;
        cell.AddButton();
        cell.SetSize(isHeader);
        return cell;
    }

    public void SetSize(bool isHeader)
    {
        var size = isHeader ? table.HeaderWidthHeight(indexPath.section) : table.CellWidthHeight(indexPath.section);
        width = size.X;
        height = size.Y;
        SetWidth(width);
        SetHeight(height);
    }

    public void SetWidth(float width)
    {
        Node.setWidth(width);
        Node.Get<LayoutOverride>()!.PreferredWidth = width;
    }

    public void SetHeight(float height)
    {
        Node.setHeight(height);
        Node.Get<LayoutOverride>()!.PreferredHeight = height;
    }

    /// <summary>
    /// Adds an outline to a cell in a column with a spacing of -1. Adjacent cells share a line, which only one of them draws.
    /// </summary>
    public void AddSharedOutline(Color color)
    {
        Node.AddOutline(color);
        var isLast = indexPath.id >= table.NumberOfCellsInSection(indexPath.section) - 1;
        if (!isLast)
            Node.Find("Outline-Bottom")!.DestroyNow();
    }

    /// <summary>Adds the background, which also makes the cell a button. Headers can't be tapped.</summary>
    void AddButton()
    {
        var theme = Palette.instance;
        background = Node.Add<Image>();
        background.Color = theme.cellBackgroundColor;

        button = Node.Add<Button>();
        button.Tints = new() // multiplied with the color of the background
        {
            Normal = theme.cellBackgroundColor,
            Highlighted = Color.Lerp(theme.cellBackgroundColor, theme.cellPressedColor, 0.4f), // while the mouse is over the cell
            Pressed = theme.cellPressedColor,
            Disabled = theme.cellBackgroundColor,
        };
        button.Interactable = !isHeader;
        button.Tapped += () => table.DidSelectCellAtIndexPath(table, indexPath);
    }
}
