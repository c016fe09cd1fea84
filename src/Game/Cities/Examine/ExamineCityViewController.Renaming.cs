namespace Verdanova.Game;

// Renames the place.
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
        if (CheckExists(null) && SiteName.Check(name, City != null)) QVCurrentGame.Rename(site, name);
    }
}
