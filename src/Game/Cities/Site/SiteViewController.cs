namespace Verdanova.Game;

/// <summary>
/// The base class for the screens of places. The left side shows a header and a list. The right side shows a panel about the
/// place itself, or about the item of the list that the player has tapped.
/// </summary>
public abstract partial class SiteViewController : Component, IBackNavigation, QVTableViewDelegate
{
    /// <summary>The interval at which the header and the list are updated, in seconds.</summary>
    const float RefreshInterval = 2;

    protected const float HeaderHeight = 90, Margin = 20, Gap = 10;

    public Canvas? screenCanvas, mainCanvas;
    public QVSite site = null!;
    public Node returnButton = null!;

    /// <summary>
    /// Whether the screen can be reloaded without losing anything. The panel about the place has to be open, because it is the
    /// only one that opens by itself.
    /// </summary>
    public abstract bool CanReload { get; }

    protected static QVGame QVCurrentGame => QVGame.Current;

    protected float Width => mainCanvas!.Node.width();
    protected float Height => mainCanvas!.Node.height();

    /// <summary>The width of the list, which shares the left half of the screen with a margin and a gap.</summary>
    protected float ListWidth => Width / 2 - Margin - Gap;

    protected abstract QVBaseTableViewController List { get; }

    /// <summary>Opens the screen of a city, moon colony, outpost, or village.</summary>
    public static void Open(QVSite site)
    {
        var screen = site is QVVillage ? nameof(VillageViewController) : nameof(ExamineCityViewController);
        AppDelegate.segueObjectValues[GetSiteKey(screen)] = site;
        Scenes.Load(screen);
    }

    protected override void OnStart()
    {
        screenCanvas = Scenes.Find("Canvas")!.Get<Canvas>();
        mainCanvas = Scenes.Find("SafeArea")!.Get<Canvas>();
        site = (QVSite)AppDelegate.segueObjectValues[GetSiteKey(GetType().Name)]!;

        AddHeader();
        returnButton = UIKit.AddCloseButton(mainCanvas!.Node, goBack);
        AddList();
        List.SetupTableView(Margin, HeaderHeight + 10, ListWidth, Height - HeaderHeight - 10);
        List.tableViewDelegate = this;
        ShowPicture();
        updateHeaderInfo();
        UpdateSwitchButtons();
        ShowSitePanel();
        Repeat(updateHeaderInfo, RefreshInterval, RefreshInterval);
    }

    public abstract void goBack();
    public abstract void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath);

    /// <summary>Creates the controller of the list.</summary>
    protected abstract void AddList();

    /// <summary>Opens the panel about the place itself.</summary>
    protected abstract void ShowSitePanel();

    static string GetSiteKey(string screen) => $"{screen}.site";
}
