namespace Verdanova.Game;

/// <summary>Explains the player's income.</summary>
sealed class MoneyPage() : MetricPage("Money", "icon_Outpost", "About money")
{
    public override bool IsMoney => true;
    public override StatsValue Current(QVGame world) => new("current", QVConstants.QVFormatCurrency(world.money));
    public override StatsValue? Goal(QVGame world) => null;

    /// <summary>
    /// Returns a forecast of the income in 24 hours, after current construction has been finished and some mines have run out.
    /// Empty if nothing will change.
    /// </summary>
    public override string Remark(QVGame world)
    {
        var income = world.ForecastGrowth(Effect.Money);
        var minesRunningOut = world.FindMinesRunningOut().Count;
        var change = Numbers.Round((income - world.moneyGrowthStatus()) * QVConstants.QVCurrencyModifier);
        if (minesRunningOut == 0 && change == 0) return "";

        var incomePerMinute = QVLocalization.stringForKey("%@/min", QVConstants.QVFormatCurrencyWithPlus(income));
        var forecast = QVLocalization.stringForKey("In a day: %@", incomePerMinute);
        if (minesRunningOut > 0)
            forecast += "\n" + QVLocalization.stringForKey("Mines empty within a day: %@", Numbers.Format(minesRunningOut));
        return income < 0 ? Label.Colored(forecast, QVConstants.WarningColor) : forecast;
    }

    public override double Explain(QVGame world, SourceList lowering, SourceList raising) =>
        new EffectBreakdown(world, Effect.Money, lowering, raising).FillLists();
}
