namespace Verdanova.Game;

// Another name for the place, which trade routes with it take over.
public sealed partial class ExamineCityViewController
{
    public void renameSite()
    {
        var (popup, field) = SiteName.Ask(City != null, site.name, 96, 30);
        popup.setYesTitle(QVLocalization.stringForKey("Rename"));
        popup.setYesBlock(() => Rename(field.Text));
        popup.show();
    }

    void Rename(string name)
    {
        if (!IsThere(null) || !SiteName.MayBe(name, City != null)) return;
        var old = site.name;
        site.name = name;
        const string Route = "Trade Route with %@";
        foreach (var city in QVCurrentGame.cities)
            city.effects.effects.Find(effect => QVLocalization.IsInAnyLanguage(effect.ValueForKey("name"), Route, old))
                ?.Add("name", QVLocalization.stringForKey(Route, name));
    }
}
