namespace Verdanova.Game;

// The archives, with a list of articles on the left and the selected article on the right.
public sealed partial class MainMenu : QVTableViewDelegate
{
    /// <summary>The part of the width that the list of articles takes up.</summary>
    const float ListPart = 0.4f;

    const float FadeTime = 0.25f;

    /// <summary>The object that has the list's controller.</summary>
    public Node? archiveTable;

    public Label? archiveTitle;
    public Node? scrollViewObject;

    Node? archiveView;

    void OpenArchives()
    {
        StartCoroutine(AppDelegate.CheckForPatrons());
        archiveView = OpenView("ArchiveView", "THE ARCHIVES");
        UIKit.AddCloseButton(archiveView, CloseArchives).Name = "Xarchive";
        archiveTable = new Node(nameof(MainMenuArchiveTableViewController));
        var list = archiveTable.Add<MainMenuArchiveTableViewController>();
        list.SetupTableView(0, HeadHeight, SafeWidth * ListPart, SafeHeight - HeadHeight);
        list.tableViewDelegate = this;
        list.FadeTableIn(FadeTime, delay: FadeTime);
    }

    void CloseArchives()
    {
        FadeOutAndDestroy(archiveView);
        archiveView = null;
        if (archiveTable.Exists())
            archiveTable.Get<MainMenuArchiveTableViewController>()!.FadeTableOut(FadeTime, delay: 0);
        AddButtons();
    }

    public void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        if (!archiveView.Exists()) return; // the archives are closing

        if (archiveTitle.Exists())
            archiveTitle.Node.Destroy();
        if (scrollViewObject.Exists())
            scrollViewObject.Destroy();

        var articles = archiveTable!.Get<MainMenuArchiveTableViewController>()!.archiveData;
        var (title, text) = articles.GetAt(indexPath.row);
        ShowArticle(archiveView, RemoveNumber(QVLocalization.stringForKey(title)), QVLocalization.stringForKey(text));
        AppDelegate.LogCustom("Accessed Archive", new()
        {
            ["Article"] = RemoveNumber(title),
            ["Prior Games"] = QVArchiver.CountGames(),
            ["Language"] = QVLocalization.SystemLanguage(),
        });
    }

    /// <summary>Shows an article to the right of the list.</summary>
    void ShowArticle(Node view, string title, string text)
    {
        const float TextTop = 80, BottomMargin = 10, LeftMargin = 10, RightMargin = 26;
        var left = SafeWidth * ListPart;
        var width = SafeWidth * (1 - ListPart);
        archiveTitle = UIKit.addLabel(left, HeadHeight, width, 20, view);
        archiveTitle.Text = title.InCapitals();
        Style(archiveTitle, letterSpacing: 15);

        var textWidth = width - (LeftMargin + RightMargin);
        var textFrame = new Rect(left + LeftMargin, TextTop, textWidth, SafeHeight - (TextTop + BottomMargin));
        (scrollViewObject, var label) = UIKit.AddScrollingText(view, textFrame, text, 13);
        label.LineSpacing = 1.1f;
    }

    /// <summary>Removes the number at the beginning of a title, such as "1. ".</summary>
    static string RemoveNumber(string title) => title[3..];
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
