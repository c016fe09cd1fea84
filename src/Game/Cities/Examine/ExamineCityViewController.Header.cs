namespace Verdanova.Game;

// The header of a city, a moon colony, or an outpost.
public sealed partial class ExamineCityViewController
{
    /// <summary>Shows a map of the moon instead of a picture from above if the place is a moon colony.</summary>
    protected override void ShowPicture()
    {
        if (site is QVMoon moon)
        {
            mapView.Sprite = Assets.Get<Sprite>(moon.moonMap());
            mapView.Color = QVConstants.QVColorBlueGlow;
        }
        else
        {
            base.ShowPicture();
        }
    }

    public override void updateHeaderInfo()
    {
        base.updateHeaderInfo();
        if (City is { } city)
        {
            subLabel.Text = DescribePopulation(city);
            secondSubLabel.Text = QVLocalization.stringForKey("hab. %@", QVConstants.QVFormatPopulation(city.habitations));
        }

        if (Outpost is { } outpost)
        {
            var revenue = QVConstants.QVFormatCurrencyWithPlus(outpost.outpostRevenue());
            subLabel.Text = QVLocalization.stringForKey("%@ per min", revenue);
            secondSubLabel.Text = SitesListTableViewController.FormatMineCount(outpost);
        }

        RefreshItemPanel();
        RefreshEffects();
        if (site is QVMoon moon)
            thirdSubLabel.Text = moon.sizeClass();
    }

    /// <summary>Returns the population of a city, followed by a colored note if the city is being evacuated.</summary>
    static string DescribePopulation(QVCity city)
    {
        var population = QVConstants.QVFormatPopulation(city.population);
        if (city is QVMoon) return QVLocalization.stringForKey("pop. %@", population);

        var evacuating = QVLocalization.stringForKey("(EVACUATING)");
        var text = QVLocalization.stringForKey("pop. %@ %@", population, city.isEvacuating() ? evacuating : "");
        return text.Replace(evacuating, $"<color=#FFBE5C>{evacuating}</color>");
    }
}
