namespace Verdanova.Game;

/// <summary>Asks for the name of a city or outpost, and says what is wrong with one.</summary>
static class SiteName
{
    const int LongestName = 32;

    /// <summary>A question that isn't shown yet, with a field for the name.</summary>
    public static (QVPermissionPopup Popup, InputField Field) Ask(bool isCity, string? name, float top, float height)
    {
        var popup = new Node(nameof(QVPermissionPopup)).Add<QVPermissionPopup>();
        popup.init();
        popup.setTitle(QVLocalization.stringForKey(isCity ? "City Name" : "Outpost Name"));
        popup.setNoTitle(QVLocalization.stringForKey("Cancel"));
        popup.showNoButton(); // in the tutorial, too, another place may be better
        popup.RemoveContent();

        var panel = popup.popupView;
        AddLine(popup, panel.height() / 4, 35, QVLocalization.stringForKey(isCity ? "Input City Name:" : "Input Outpost Name:"), 17);
        var field = UIKit.AddField(panel, new(50, top, panel.width() - 100, height), QVLocalization.stringForKey("Enter Text..."));
        (field.CharacterLimit, field.Text) = (LongestName, name ?? "");
        return (popup, field);
    }

    public static Label AddLine(QVPermissionPopup popup, float y, float height, string text, float size) =>
        UIKit.AddText(popup.popupView, new(10, y, popup.popupView.width() - 20, height), text, size, color: Color.White);

    /// <summary>Otherwise the player hears why.</summary>
    public static bool MayBe(string name, bool isCity)
    {
        var world = AppDelegate.currentGame;
        (string Title, string Text)? refusal =
            name == "" ? ("Name Required", isCity ? "Please provide a name for the new city." : "Outpost without a name")
            : world.cityExistsWithName(name) ? ("Name Already Taken", "Name of another site")
            : ShieldingThesaurus.instanc.IsSensitiveWords(name) ? ("prompt", "Sensitive words included, please re-enter the name!")
            : null;
        if (refusal is not var (title, text)) return true;
        Notice.Say(title, QVLocalization.stringForKey(text), world.factionIcon());
        return false;
    }
}
