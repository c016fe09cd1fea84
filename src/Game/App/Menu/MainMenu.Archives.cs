namespace Verdanova.Game;

// The archives, with a list of articles on the left and the selected article on the right.
public sealed partial class MainMenu : QVTableViewDelegate
{
    const float ListPart = 0.4f;

    /// <summary>The object that has the list's controller.</summary>
    public Node? archiveTable;

    public Label? archiveTitle;
    public Node? scrollViewObject;

    Node? archiveView;

    void OpenArchives()
    {
        StartCoroutine(AppDelegate.CheckForPatrons());
        archiveView = OpenView("ArchiveView", "THE ARCHIVES", CloseArchives);
        archiveTable = new Node(nameof(MainMenuArchiveTableViewController));
        var list = archiveTable.Add<MainMenuArchiveTableViewController>();
        list.SetupTableView(0, HeadHeight, SafeWidth * ListPart, SafeHeight - HeadHeight);
        list.tableViewDelegate = this;
        list.FadeTableIn(0.25f, 0.25f);
    }

    void CloseArchives()
    {
        FadeOutAndDestroy(archiveView);
        archiveView = null;
        if (archiveTable.Exists())
            archiveTable.Get<MainMenuArchiveTableViewController>()!.FadeTableOut(0.25f, 0);
        AddButtons();
    }

    public void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        if (!archiveView.Exists()) return; // the archives are closing

        if (archiveTitle.Exists())
            archiveTitle.Node.Destroy();
        if (scrollViewObject.Exists())
            scrollViewObject.Destroy();

        var (title, article) = archiveTable!.Get<MainMenuArchiveTableViewController>()!.archiveData.GetAt(indexPath.row);
        var left = SafeWidth * ListPart;
        var width = SafeWidth * (1 - ListPart);
        archiveTitle = UIKit.addLabel(left, HeadHeight, width, 20, archiveView);
        archiveTitle.Text = WithoutNumber(QVLocalization.stringForKey(title)).InCapitals();
        Style(archiveTitle, 15);

        (scrollViewObject, var text) = UIKit.AddScrollingText(
            archiveView, new(left + 10, 80, width - 36, SafeHeight - 90), QVLocalization.stringForKey(article), 13);
        text.LineSpacing = 1.1f;

        AppDelegate.LogCustom("Accessed Archive", new()
        {
            ["Article"] = WithoutNumber(title),
            ["Prior Games"] = QVArchiver.CountGames(),
            ["Language"] = QVLocalization.SystemLanguage(),
        });

        static string WithoutNumber(string title) => title[3..];
    }
}

/// <summary>The list of articles, which are about making worlds habitable.</summary>
public sealed class MainMenuArchiveTableViewController : QVBaseTableViewController
{
    /// <summary>The texts of the articles by title, in the order of their numbers.</summary>
    public readonly OrderedDictionary<string, string> archiveData = [];

    protected override void OnCreate()
    {
        string[] titles =
        [
            "1. Introduction", "2. What is Terraforming?", "3. Ethics of Terraforming", "4. In-Game Science",
            "5. Portrayals in Fiction", "6. Resources",
        ];
        foreach (var title in titles)
            archiveData.Add(title, LanguageTables.GetEnglishOrThrow($"Article {title[0]}"));
    }

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => archiveData.Count;

    public override float GetHeightForRowInTableView(TableView tableView, int row) => tableView.Node.height() / archiveData.Count;

    public override TableViewCell GetCellForTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        var cell = GetStandardCell(tableView, indexPath);
        addOutline(cell, indexPath, 1);
        cell.title.Text = QVLocalization.stringForKey(archiveData.GetAt(indexPath.row).Key);
        UIKit.setToRect(new(10, 4, tableView.Node.width() - 20, GetHeightForRowInTableView(tableView, indexPath.row) - 8),
            cell.title.Node);
        if (cell.subtitle.Exists())
            cell.subtitle.Node.Destroy();
        Fill(cell, indexPath);
        MakeSelectable(cell, indexPath);
        return cell;
    }

    protected override bool HasHeaders => false;

    protected override object? GetDetails(HXIndexPath path) => path.row;

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath indexPath)
    {
        cell.SetBackgroundColor(Color.Black.WithAlpha(0.3f));
        if (Equals(SelectedDetails, indexPath.row))
            UpdateSelectionColor(cell, indexPath);
    }
}
