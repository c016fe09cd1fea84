using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// The list of languages, each with its own name. The player is asked to confirm a choice in the chosen language.
/// </summary>
public sealed partial class LanguageSelectionTable : Component, IPaletteTableDataController, IPaletteTableResponder
{
    internal static readonly (string Name, string OwnName)[] languages = [.. QVLocalization.SelectableLanguages];

    /// <summary>The popup that asked the player to confirm a language, and that language.</summary>
    QVPermissionPopup? question;
    string chosenLanguage = "";

    /// <summary>The list that was opened last, even if it is already closed.</summary>
    public static LanguageSelectionTable Instanc { get; private set; } = new();

    public void SetSelectedLanguage(string language)
    {
        QVArchiver.Save(language, QVConstants.QVLanguageSelectionUDKey);
        QVLocalization.currentLanguage = "";
        AppDelegate.currentGame.TranslateNames();

        if (Carrow.faq != null)
            Carrow.faq.timestamp = 0;
        Carrow.UpdateFAQ();

        // Without a world, there is no hub to return to.
        Scenes.Load(AppDelegate.currentGame.planetName == "" ? Scenes.Active : nameof(GameViewController));

        // Remove everything that still has texts in the old language.
        QVFacility.facilities.Clear();
        var faq = QVArchiver.ArchivePath() + "FAQ.txt";
        if (File.Exists(faq))
            File.Delete(faq);
        Carrow.faq = null;
    }

    public void DidSelectCellAtIndexPath(PaletteTable table, HXIndexPath indexPath)
    {
        Log.Debug("New Language Table");
        var language = languages[indexPath.id].Name;
        chosenLanguage = language;

        question = new Node("QVPermissionPopup").Add<QVPermissionPopup>();
        question.init();
        question.setTitle(QVLocalization.stringForKey(language));
        question.setSummary(InChosen("Are you sure you want to change the in-game language?"));
        question.setImage(Assets.Get<Sprite>(AppDelegate.currentGame.factionIcon()));
        question.setTapToDismiss(false);

        question.setYesTitle(InChosen("Confirm"));
        question.setYesBlock(() => SetSelectedLanguage(language));

        // The player can also say no during the tutorial, so that nobody is stuck with a language that they can't read.
        question.showNoButton();
        question.setNoTitle(InChosen("Cancel"));
        question.show();

        string InChosen(string key) => QVLocalization.stringForKeyAndLanguage(key, language);
    }

    public PaletteTableCell? PopulateCellAtIndexPath(PaletteTable table, HXIndexPath indexPath, PaletteTableCell cell)
    {
        var (name, ownName) = languages[indexPath.id];
        cell.AddTitle(ownName, bestFit: true);
        cell.AddSubtitle(LanguageTables.GetEnglish(name), bestFit: true);
        foreach (var text in new[] { cell.title!.Node, cell.subtitle!.Node })
            text.setLeft(10); // away from the outline
        cell.AddSharedOutline(QVConstants.QVColorBlueGlow);

        if (name == QVLocalization.CurrentLanguage())
        {
            cell.background.Color = QVBaseTableViewController.SelectionColor;
            cell.button.Tints = Tints.Default;
        }
        return cell;
    }

    public int NumberOfSections(PaletteTable table) => 1;
    public int NumberOfCellsInSection(PaletteTable table, int section) => languages.Length;
    public Vector2 CellWidthHeight(PaletteTable table, int section) => new(table.Node.width(), 44);
    public Vector2 HeaderWidthHeight(PaletteTable table, int section) => default;
    public float CellSpacing(PaletteTable table, int section) => -1;
    public Vector2 GridCellSpacing(PaletteTable table, int section) => default;
    public Vector4 MarginForCellAtIndexPath(PaletteTable table, HXIndexPath indexPath) => default;
    public PaletteTableCell? PopulateHeaderForSection(PaletteTable table, int section, PaletteTableCell cell) => cell;
    public Vector4 TablePadding() => default;

    protected override void OnCreate() => Instanc = this;
}
