namespace Verdanova.Game;

// The popup in which the player chooses a language.
public sealed partial class AppDelegate
{
    public static void SelectLanguageTapped()
    {
        var popup = MakePanel("Select Language", QVConstants.ScreenWidth() * 0.5f, QVConstants.ScreenHeight() - 10);
        var view = popup.popupView;
        var table = AddPanelTable<LanguageSelectionTable>(view);
        ScrollToCurrentLanguage(table);
        var cancel = UIKit.addQVButton((view.width() - 150) / 2, view.height() - 40, 150, 30, view);
        cancel.GetInChildren<Label>()!.Text = QVLocalization.stringForKey("Cancel");
        cancel.Get<RKButton>()!.Tapped += popup.dismissPopup;
        popup.show();
    }

    static void ScrollToCurrentLanguage(PaletteTable table)
    {
        var languages = LanguageSelectionTable.languages;
        var current = Array.FindIndex(languages, static language => language.Name == QVLocalization.CurrentLanguage());
        var positionFromTop = current / (languages.Length - 1f);
        table.Node.GetInChildren<ScrollView>()!.NormalizedPosition = new(0, 1 - positionFromTop);
    }
}
