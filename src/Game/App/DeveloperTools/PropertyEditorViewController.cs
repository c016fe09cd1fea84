using System.Globalization;

namespace Verdanova.Game;

/// <summary>Lets testers set the values of the current world and trigger any event.</summary>
public sealed class PropertyEditorViewController : Component, IBackNavigation
{
    const float Margin = 10, ListTop = 50;

    sealed record PropertyValue(string Title, string Unit, double Min, double Max, Func<double> Value, Action<double> Set)
    {
        public string State => $"{Numbers.Format(Value())}{Unit}";
        public string Range => $"{Numbers.Format(Min)} to {Numbers.Format(Max)}{Unit}";
    }

    readonly PropertyValue[] properties =
    [
        new("Credits", "", 0, 100_000_000_000,
            static () => World.money * QVConstants.QVCurrencyModifier,
            static value => World.money = value / QVConstants.QVCurrencyModifier),
        new("Orvex Points", "", 0, 1_000_000, static () => PlayerData.op,
            static value => PlayerData.ChangeBalance((int)value - PlayerData.op)),
        new("Culture Points", "", 0, 1000,
            static () => World.culturePointsAvailable(),
            static value => World.cultureBonus += (int)value - World.culturePointsAvailable()),
        .. CultureAspect.All.Select(CreateCultureProperty),
        new("Independence", "%", 0, 100, static () => World.independence * 100,
            static value => World.changeCultureIndependenceSpendPoint(value / 100 - World.independence, false)),
        new("Temperature", " mK", 0, 5_000_000, static () => World.heat(),
            static value => World.baseHeat = value - World.naturalHeatFromPressure()),
        new("Pressure", " Pa", 0, 10_000_000, static () => World.airPressure, static value => World.airPressure = value),
        new("Oxygen", " ppm", 0, 1_000_000, static () => World.oxygenContent, static value => World.oxygenContent = value),
        new("Water", " cm with ice and vapor", 0, 10_000_000, static () => World.baseSeaLevel,
            static value => World.baseSeaLevel = value),
        new("Biomass", " Mt", 0, 10_000_000, static () => World.biomass, static value => World.biomass = value),
    ];

    static QVGame World => AppDelegate.currentGame;
    static QVData PlayerData => QVArchiver.LoadAll();

    static PropertyValue CreateCultureProperty(CultureAspect aspect) => new(aspect.Topic, $"% {aspect.Left}", -100, 100,
        () => aspect.GetValue(World) * 100,
        value => aspect.SetValue(World, value / 100));

    protected override void OnStart()
    {
        var view = Scenes.Find("SafeArea")!;
        UIKit.AddText(view, new(0, Margin, view.width(), 30), "FIGURES AND EVENTS", 20, letterSpacing: 5);
        UIKit.AddCloseButton(view, goBack);
        var width = (view.width() - 3 * Margin) / 2;
        AddList(Margin, CreateFigureRows());
        AddList(2 * Margin + width, CreateEventRows());

        void AddList(float left, DeveloperToolsTable.Row[] rows)
        {
            var table = new Node(nameof(DeveloperToolsTable)).Add<DeveloperToolsTable>();
            table.rows = rows;
            table.SetupTableView(left, ListTop, width, view.height() - ListTop);
        }
    }

    DeveloperToolsTable.Row[] CreateFigureRows()
    {
        var rows = properties.Select(static property =>
            new DeveloperToolsTable.Row(property.Title, () => property.State, () => Ask(property)));
        var victory = new DeveloperToolsTable.Row("Victory",
            static () => QVLocalization.stringForKey(World.hasBeenVictorious ? "Achieved" : "Not Yet Achieved"),
            static () => World.ApplyChange(static () => World.hasBeenVictorious = !World.hasBeenVictorious));
        return [.. rows, victory];
    }

    static DeveloperToolsTable.Row[] CreateEventRows()
    {
        var hiddenTitles = VNRemoteResources.Instance.TesterMode.Get<string>("property_editor_hidden").Split(',');
        var rows = new QVEris().AllEvents().Select(CreateEventRow).Where(row => !hiddenTitles.Contains(row.Title));
        return [.. rows.OrderBy(static row => row.Title, StringComparer.Ordinal)];
    }

    public void goBack() => Scenes.Load(nameof(GameViewController));

    static void Ask(PropertyValue property)
    {
        const int MaxCharacters = 35;
        var currentValue = Numbers.ToInvariantString(Math.Round(property.Value()));
        var question = NameQuestion.Create(property.Title, property.Range, currentValue, 101, MaxCharacters);
        question.Popup.setYesTitle(QVLocalization.stringForKey("Confirm"));
        question.Popup.setYesBlock(() =>
        {
            var isNumber = double.TryParse(question.Field.Text, CultureInfo.InvariantCulture, out var value);
            if (isNumber && value >= property.Min && value <= property.Max)
                World.ApplyChange(() => property.Set(value));
            else
                Notice.ShowMessage("Number Required", property.Range, World.factionIcon());
        });
        question.Popup.show();
    }

    static DeveloperToolsTable.Row CreateEventRow(QVEris.Event trigger)
    {
        var outcome = "";
        return new(trigger.Method.Name, () => outcome, () =>
        {
            Notice? notice = null;
            World.ApplyChange(() => notice = trigger());
            outcome = notice == null ? "Doesn't fit now" : "Has happened";
            notice?.Show();
        });
    }
}

/// <summary>A list of values to change and events to trigger with a tap. Each row shows the current state.</summary>
sealed class DeveloperToolsTable : QVBaseTableViewController
{
    public sealed record Row(string Title, Func<string> State, Action Tapped);

    public Row[] rows = [];

    protected override bool HasHeaders => false;

    public override int GetNumberOfRowsForTableViewInSection(TableView tableView, int section) => rows.Length;

    public override void didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        base.didSelectRowInTableViewAtIndexPath(tableView, indexPath);
        rows[indexPath.row].Tapped();
    }

    protected override void OnStart()
    {
        AddBackground();
        Repeat(Refresh, 0.2f, 0.2f);
    }

    protected override void Fill(QVBaseTableViewCell cell, HXIndexPath indexPath)
    {
        var row = rows[indexPath.row];
        addOutline(cell, indexPath, 1);
        cell.title.Text = row.Title;
        cell.subtitle.Text = row.State();
        cell.ArrangeTexts();
    }
}
