namespace Verdanova.Game;

// The popup in which the player chooses a language.
public sealed partial class AppDelegate
{
    public static void SelectLanguageTapped()
    {
        var popup = MakePanel("Select Language", QVConstants.ScreenWidth() * 0.5f, QVConstants.ScreenHeight() - 10);
        var view = popup.popupView;
        var table = AddPanelTable<LanguageSelectionTable>(view);
        var used = Array.FindIndex(LanguageSelectionTable.languages,
            static language => language.Name == QVLocalization.CurrentLanguage());
        // Scroll to the current language.
        table.Node.GetInChildren<ScrollView>()!.NormalizedPosition = new(0,
            1 - used / (LanguageSelectionTable.languages.Length - 1f));
        var cancel = UIKit.addQVButton((view.width() - 150) / 2, view.height() - 40, 150, 30, view);
        cancel.GetInChildren<Label>()!.Text = QVLocalization.stringForKey("Cancel");
        cancel.Get<RKButton>()!.Tapped += popup.dismissPopup;
        popup.showAnimated(true, 0.1f);
    }
}
