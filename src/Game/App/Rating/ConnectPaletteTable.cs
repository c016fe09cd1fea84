using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// Lists the game's websites and communities. Their addresses are in the device's settings. Pages without
/// an address are left out.
/// </summary>
public sealed class ConnectPaletteTable : Component, IPaletteTableDataController, IPaletteTableResponder
{
    public sealed record Page(string title, string link, string icon);

    /// <summary>The index of the section with the pages. All other sections are empty.</summary>
    const int Featured = 1;

    const float IndentWidth = 40;

    public readonly List<Page> socialArray = [.. Pages];

    static IEnumerable<Page> Pages
    {
        get
        {
            Page[] pages =
            [
                CreatePage("Corvane game official website", "Publisher page", "corvane"),
                CreatePage("Verdanova official website", "Game page", "verdanova"),
                CreatePage("Taptap community", "Community page", "taptap"),
                CreatePage("Baidu Encyclopedia", "Encyclopedia page", "baidu"),
                CreatePage("Meng Niang Encyclopedia", "Wiki page", "Cutegirl"),
            ];
            return pages.Where(static page => page.link != "");
        }
    }

    /// <summary>Whether there are any pages to list. If not, the main menu has no button for them.</summary>
    internal static bool HasPages => Pages.Any();

    /// <param name="addressKey">The settings key of the address.</param>
    static Page CreatePage(string title, string addressKey, string icon) =>
        new(QVLocalization.stringForKey(title), Device.Settings.GetString(addressKey), icon);

    public PaletteTableCell? PopulateHeaderForSection(PaletteTable table, int section, PaletteTableCell cell)
    {
        if (section != Featured) return null;

        cell.AddTitle(QVLocalization.stringForKey("Featured"), bestFit: true);
        cell.AddSubtitle(QVLocalization.stringForKey("Official social media pages for Verdanova."), bestFit: true);
        cell.AddImage("Zone_5");
        cell.subtitle!.Color = QVConstants.QVColorBlueGlow;
        cell.title!.Color = QVConstants.QVColorBlueGlow;
        cell.image!.Color = QVConstants.QVColorBlueGlow;
        return cell;
    }

    public PaletteTableCell? PopulateCellAtIndexPath(PaletteTable table, HXIndexPath indexPath, PaletteTableCell cell)
    {
        var page = socialArray[indexPath.id];
        cell.AddImage(page.icon);
        cell.AddTitle(page.title, bestFit: true);
        cell.AddSubtitle(page.link, bestFit: true);
        Indent(cell.image!.Node);
        IndentText(cell.title!.Node);
        IndentText(cell.subtitle!.Node);
        cell.AddSharedOutline(QVConstants.QVColorBlueGlow);
        return cell;
    }

    static void Indent(Node view) => view.setLeft(view.left() + IndentWidth);

    /// <summary>Indents a text, and makes it narrower, so that long addresses don't run past the edge.</summary>
    static void IndentText(Node text)
    {
        Indent(text);
        text.setWidth(text.width() - IndentWidth);
    }

    public void DidSelectCellAtIndexPath(PaletteTable table, HXIndexPath indexPath)
    {
        var page = socialArray[indexPath.id];
        Tracking.Log("PROMOTION: Connect Tapped", new()
        {
            ["Link Tapped"] = page.title,
            ["Days Installed"] = (Time.Now - QVArchiver.firstInstalled()).TotalDays,
            ["Language"] = QVLocalization.SystemLanguage(),
        });
        Device.OpenUrl(page.link);
    }

    public int NumberOfSections(PaletteTable table) => 5;
    public int NumberOfCellsInSection(PaletteTable table, int section) => section == Featured ? socialArray.Count : 0;
    public Vector2 CellWidthHeight(PaletteTable table, int section) => new(table.Node.width(), 44);
    public Vector2 HeaderWidthHeight(PaletteTable table, int section) => CellWidthHeight(table, section);
    public float CellSpacing(PaletteTable table, int section) => -1;
    public Vector2 GridCellSpacing(PaletteTable table, int section) => default;
    public Vector4 MarginForCellAtIndexPath(PaletteTable table, HXIndexPath indexPath) => default;
    public Vector4 TablePadding() => default;
}
