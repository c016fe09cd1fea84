namespace Verdanova.Game;

// Where the player chooses the language.
public sealed partial class AppDelegate
{
    public static void SelectLanguageTapped()
    {
        var popup = new Node("QVPopup").Add<QVPopup>();
        popup.initWithSize(new(QVConstants.ScreenWidth() * 0.5f, QVConstants.ScreenHeight() - 10));
        popup.setTitle(QVLocalization.stringForKey("Select Language"));
        popup.setTapToDismiss(false);
        popup.imageView.Node.Destroy();
        popup.summaryLabel.Node.Destroy();
        if (popup.scrollView.Exists()) popup.scrollView.Destroy();

        var view = popup.popupView;
        var (width, height) = (view.width(), view.height());
        var languages = view.Add<LanguageSelectionTable>();
        var table = Palette.AddVerticalTable(-1, 54, width + 2, height - 84, languages, languages, view);
        table.SetGridBackgroundColor(Color.Clear);
        table.SetBackground(Color.Clear);
        table.Populate();

        var cancel = UIKit.addQVButton((width - 150) / 2, height - 40, 150, 30, view);
        cancel.GetBelow<Label>()!.Text = QVLocalization.stringForKey("Cancel");
        cancel.Get<RKButton>()!.Tapped += popup.dismissPopup;
        popup.showAnimated(true, 0.1f);
    }
}
