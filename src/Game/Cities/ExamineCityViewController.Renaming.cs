namespace Verdanova.Game;

// Another name for the place, which trade routes with it take over.
public sealed partial class ExamineCityViewController
{
    const int LongestName = 32;

    public void renameSite()
    {
        var isCity = City != null;
        var popup = new Node(nameof(QVPermissionPopup)).Add<QVPermissionPopup>();
        popup.init();
        popup.setTitle(QVLocalization.stringForKey(isCity ? "City Name" : "Outpost Name"));
        popup.setNoTitle(QVLocalization.stringForKey("Cancel"));
        popup.setYesTitle(QVLocalization.stringForKey("Rename"));
        popup.Body.Destroy();
        popup.imageView.Node.Destroy();

        var panel = popup.popupView;
        var (width, middle) = (panel.width(), panel.height() / 4);
        AddText(panel, new(10, middle, width - 20, 30), QVLocalization.stringForKey(isCity ? "Input City Name:" : "Input Outpost Name:"), 17, color: Color.White);
        var view = Assets.Copy("InputField", panel);
        UIKit.setToRect(new(50, middle + 40, width - 100, 30), view);
        var field = view.GetBelow<InputField>()!;
        (field.CharacterLimit, field.Text) = (LongestName, site.name);
        field.Label!.Alignment = Alignment.MiddleCenter;
        if (field.Placeholder is Label hint) (hint.Text, hint.Alignment) = (QVLocalization.stringForKey("Enter Text..."), Alignment.MiddleCenter);
        popup.setYesBlock(() => Rename(field.Text));
        popup.show();
    }

    void Rename(string name)
    {
        if (!IsThere(null)) return;
        if (name == "")
            Refuse("Name Required", City != null ? "Please provide a name for the new city." : "Please provide a name for the new outpost.");
        else if (QVCurrentGame.cityExistsWithName(name))
            Refuse("Name Already Taken", "One of your cities or outposts already has that name.");
        else if (ShieldingThesaurus.instanc.IsSensitiveWords(name))
            Refuse("prompt", "Sensitive words included, please re-enter the name!");
        else
        {
            var old = site.name;
            site.name = name;
            foreach (var city in QVCurrentGame.cities) city.effects.entryWithName(Route(old))?.Add("name", Route(name));
        }

        void Refuse(string title, string text) => new Notice(QVLocalization.stringForKey(title), QVLocalization.stringForKey(text))
        {
            Icon = QVCurrentGame.factionIcon(),
            IsMessage = true,
        }.Show();

        static string Route(string partner) => QVLocalization.stringForKey("Trade Route with %@", partner);
    }
}
