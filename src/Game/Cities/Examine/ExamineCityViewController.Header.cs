namespace Verdanova.Game;

// The header of a city, a moon colony, or an outpost.
public sealed partial class ExamineCityViewController
{
    protected override void ShowPicture()
    {
        if (site is QVMoon moon) (mapView.Sprite, mapView.Color) = (Assets.Get<Sprite>(moon.moonMap()), QVConstants.QVColorBlueGlow);
        else base.ShowPicture();
    }

    public override void updateHeaderInfo()
    {
        base.updateHeaderInfo();
        if (City is { } city)
        {
            var (people, flight) = (QVConstants.QVFormatPopulation(city.population), QVLocalization.stringForKey("(EVACUATING)"));
            subLabel.Text = city is QVMoon ? QVLocalization.stringForKey("pop. %@", people)
                : QVLocalization.stringForKey("pop. %@ %@", people, city.isEvacuating() ? flight : "").Replace(flight, $"<color=#FFBE5C>{flight}</color>");
            secondSubLabel.Text = QVLocalization.stringForKey("hab. %@", QVConstants.QVFormatPopulation(city.habitations));
        }
        if (Outpost is { } outpost)
        {
            subLabel.Text = QVLocalization.stringForKey("%@ per min", QVConstants.QVFormatCurrencyWithPlus(outpost.outpostRevenue()));
            secondSubLabel.Text = SitesListTableViewController.FormatMineCount(outpost);
        }
        RefreshPanel();
        if (site is QVMoon moon) thirdSubLabel.Text = moon.sizeClass();
    }
}
