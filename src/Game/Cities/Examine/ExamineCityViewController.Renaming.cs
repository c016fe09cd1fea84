namespace Verdanova.Game;

// Renames the place.
public sealed partial class ExamineCityViewController
{
    /// <summary>Asks the player for a new name.</summary>
    public void renameSite()
    {
        var isCity = City != null;
        var (popup, field) = SiteName.Ask(isCity, site.name, top: 96, height: 30);
        popup.setYesTitle(QVLocalization.stringForKey("Rename"));
        popup.setYesBlock(() => Rename(field.Text.Trim()));
        popup.show();
    }

    void Rename(string name)
    {
        if (CheckSiteExists() && SiteName.Check(name, isCity: City != null))
            QVCurrentGame.Rename(site, name);
    }
}
