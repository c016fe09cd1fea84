using Verdanova.Engine;
using Verdanova.Game;
using Ratio = Verdanova.Game.StatsPageCollectionViewController.TimeRatio;

namespace Verdanova.Tests;

/// <summary>Tests the statistics, which explain the state of the world.</summary>
public sealed class StatisticsTests : HubTest
{
    StatsPageCollectionViewController Open(QVGame world, int page = 0)
    {
        world.tutorialStep = TutorialStep.Infinity;
        StatsPageViewController.statsSheetNumber = page;
        Host.Open(nameof(StatsPageViewController));
        Step(1);
        return Scenes.FindComponent<StatsPageCollectionViewController>()!;
    }

    static int GetCurrentPage(StatsPageCollectionViewController pages) =>
        (int)MathF.Round(pages.collectionView.scrollX / pages.collectionView.Node.width());

    [Theory]
    [InlineData(2, Ratio.Minute, "+2/min")]
    [InlineData(0.5, Ratio.Minute, "+30/<color=#00ffffff>hour</color>")]
    [InlineData(0.01, Ratio.Minute, "+14/<color=#00ffffff>day</color>")]
    [InlineData(0.5, Ratio.Hour, "+30/hour")]
    [InlineData(0.5, Ratio.Day, "+720/day")]
    [InlineData(0, Ratio.Hour, "+0/hour")]
    [InlineData(-0.5, Ratio.Minute, "0/min")] // a loss keeps the chosen time frame
    public void Slow_growth_is_shown_for_a_longer_period(double rate, Ratio chosen, string expected)
    {
        var pages = Open(World());
        pages.timeRatio = chosen;
        var text = Node.View("growth").Add<Label>();
        pages.SetAutoTimeframe(text.Node.Add<RKButton>(), text, rate, false);
        Assert.Equal(expected, text.Text);
    }

    [Fact]
    public void Tapping_the_growth_switches_to_the_next_period()
    {
        var world = World();
        world.effects.AddEvent("Sunspots", Effect.Heat, 5);
        var pages = Open(world, page: 1);
        TapText("+5/min");
        TapText("+300/hour");
        TapText("+7,200/day");
        Assert.Equal(Ratio.Minute, pages.timeRatio);
    }

    [Fact]
    public void The_statistics_open_from_the_hub()
    {
        var hub = OpenHub(World());
        Host.Tap(HeadlessHost.CenterOf(hub.headerLeftButtonObject!));
        Step(1);
        Assert.Equal((nameof(StatsPageViewController), 0),
            (Scenes.Active, GetCurrentPage(Scenes.FindComponent<StatsPageCollectionViewController>()!)));
    }

    [Fact]
    public void Returning_from_a_city_shows_the_same_page()
    {
        var world = World();
        var city = new QVCity("", 0.1, 0.5, 1) { name = "<b>Ares</b>", population = 1000 };
        world.cities.Add(city);
        city.addFacilityOfLevel(QVFacilityType.HeatIncrease1HeatingCluster, 1);
        Notice.Open[0].Close();
        Open(world, page: 1);
        TapText("<B>ARES</B>");
        Assert.Equal(city, Scenes.FindComponent<ExamineCityViewController>()!.site);

        Host.PressKey(Key.Escape);
        Step(1);
        Assert.Equal(1, GetCurrentPage(Scenes.FindComponent<StatsPageCollectionViewController>()!));

        Scenes.Load(Scenes.Active); // as when the window changes its shape
        Step(1);
        var pages = Scenes.FindComponent<StatsPageCollectionViewController>()!;
        Assert.Equal(1, GetCurrentPage(pages));

        Host.PressKey(Key.Left);
        Step(1);
        Assert.Equal(0, GetCurrentPage(pages));

        Host.PressKey(Key.Escape);
        Step(1);
        Assert.Equal((nameof(GameViewController), 0), (Scenes.Active, StatsPageViewController.statsSheetNumber));
    }

    [Theory]
    [InlineData(4, Effect.Water, -59, 0, 300_000)] // without air, there is no sea
    [InlineData(4, Effect.Water, -59, 5000, 0)]
    [InlineData(3, Effect.Oxygen, 40, 5000, 0)] // the air is already pure oxygen
    [InlineData(5, Effect.Biomass, 36, 0, 0)]
    public void Values_at_their_limits_show_no_growth(int page, Effect effect, int change, double pressure, double water)
    {
        var world = World("Moon");
        world.airPressure = pressure;
        world.baseSeaLevel = water;
        world.oxygenContent = 1_000_000;
        world.effects.AddEvent("Event", effect, change);
        var pages = Open(world, page);
        Assert.Contains("+0/min",
            pages.collectionView.GetCellAtRow(page)!.Node.GetAllInChildren<Label>().Select(static label => label.Text));
    }

    /// <summary>The help covers the page, so it must close after its last message.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Help_closes_after_its_last_message(bool byKey)
    {
        var world = World();
        world.baseSeaLevel = 2 * world.elevationRange;
        Open(world, page: 4);
        TapText("FLOODING RISK");
        Step(1);
        var help = Scenes.FindComponent<QVMultipleMessagePopup>()!;

        Host.PressKey(Key.Right);
        Step(1);
        // The page doesn't turn while its help is open.
        Assert.Equal(4, GetCurrentPage(Scenes.FindComponent<StatsPageCollectionViewController>()!));

        for (var taps = 0; help.Node.Exists(); taps++)
        {
            Assert.True(taps < 12);
            if (byKey)
                Host.PressKey(Key.Escape);
            else
                Host.Tap(HeadlessHost.CenterOf(help.popupView));
            Step(0.2);
        }
        Assert.True(help.HasSaidAll);
        Assert.Equal(nameof(StatsPageViewController), Scenes.Active);
    }

    [Fact]
    public void Horizontal_swipes_turn_the_page_and_vertical_ones_scroll_the_list()
    {
        var world = World();
        for (var i = 0; i < 40; i++)
            world.effects.AddEvent($"Event {i}", Effect.Heat, 5);
        var pages = Open(world, page: 1);
        var list = pages.collectionView.GetCellAtRow(1)!.Node.GetAllInChildren<TableView>().Last();

        var position = HeadlessHost.CenterOf(list.Node);
        Host.Drag(position, position + new System.Numerics.Vector2(0, 100));
        Step(1);
        Assert.True(list.scrollY > 0);
        Assert.Equal(1, GetCurrentPage(pages));

        Step(3); // until the list stops moving
        Host.Drag(position, position - new System.Numerics.Vector2(200, 0));
        Step(1);
        Assert.Equal(2, GetCurrentPage(pages));
    }

    [Fact]
    public void Tapping_a_bar_in_the_summary_opens_its_page()
    {
        var pages = Open(World());
        var water = pages.collectionView.Node.GetAllInChildren<QVToleranceView>()
            .Last(static bar => bar.zoneID == QVFacilityZone.Water);
        Host.Tap(HeadlessHost.CenterOf(water.Node));
        Step(2);
        Assert.Equal(4, GetCurrentPage(pages));
    }

    /// <summary>
    /// In the earliest ages of the Earth, Duvu is called Red. The very first age has no results of earlier ones to show.
    /// </summary>
    [Theory]
    [InlineData("Vaalbara", "RED'S MISSION", null, "Simulation 1 of 7")]
    [InlineData("Rodinia", "RED'S MISSION", "sided with Red", "Simulation 2 of 7")]
    [InlineData("Cretacea", "DUVU'S MISSION", "sided with Duvu", "Simulation 4 of 7")]
    [InlineData("Mars", null, null, null)]
    public void Only_historical_Earths_have_a_campaign_page(string planet, string? mission, string? sideTitle, string? remark)
    {
        var world = World(planet);
        var page = Open(world).Pages.OfType<CampaignPage>().SingleOrDefault();
        Assert.Equal((mission, sideTitle, remark),
            (page?.Sides(world)[0].Title, page?.Values(world).Left?.Title, page?.Remark(world)));
    }

    /// <summary>Values at the limits are still tolerable. Biomass has no upper limit.</summary>
    [Theory]
    [InlineData(QVFacilityZone.Pressure, 50000, 0, false)]
    [InlineData(QVFacilityZone.Pressure, 49999, 0, true)]
    [InlineData(QVFacilityZone.Pressure, 75000, 0.25, false)]
    [InlineData(QVFacilityZone.Pressure, 150001, 1, true)]
    [InlineData(QVFacilityZone.Biomass, 150001, 1, false)]
    [InlineData(QVFacilityZone.Biomass, 49999, 0, true)]
    public void A_bar_shows_the_value_and_whether_it_is_tolerable(QVFacilityZone zone, double value, float expectedPosition,
        bool isLacking)
    {
        var world = World();
        world.changeZone(value - world.valueForZone(zone), zone);
        var view = Node.View("ToleranceView");
        var bar = zone == QVFacilityZone.Biomass ? view.Add<QVSingleToleranceView>() : view.Add<QVToleranceView>();
        bar.initWithFrameAndToleranceAndZone(new(0, 0, 300, 40), new(50000, 150000), zone);
        var marker = bar.indicator.Node;
        Assert.Equal(bar.bar.Node.left() + bar.bar.Node.width() * expectedPosition, marker.left() + marker.width() / 2, 0.01);
        Assert.Equal(isLacking ? QVConstants.QVBarrenRed : QVConstants.QVColorBlueGlow, bar.icon.Color);
    }

    /// <summary>Each factor of six in the change per minute adds an arrow.</summary>
    [Theory]
    [InlineData(QVFacilityZone.Heat, 6, ">")]
    [InlineData(QVFacilityZone.Heat, 7, ">>")]
    [InlineData(QVFacilityZone.Heat, 216, ">>>")]
    [InlineData(QVFacilityZone.Heat, -217, "<<<<")]
    [InlineData(QVFacilityZone.Biomass, 216, "")] // nothing grows without air
    public void Arrows_show_how_fast_a_value_changes(QVFacilityZone zone, int change, string arrows)
    {
        World("Moon").effects.AddEvent("Event", Enum.Parse<Effect>($"{zone}"), change);
        var view = Node.View("ToleranceView");
        view.Add<QVToleranceView>().initWithFrameAndToleranceAndZone(new(0, 0, 300, 40), new(0, 500000), zone);
        Assert.Equal(arrows,
            string.Concat(view.GetAllInChildren<Label>().Select(static label => label.Text)
            .Where(static text => text.Trim('<', '>') == "")));
    }

    /// <summary>
    /// On worlds with designed species, the bar shows how much life the plants support. The plain biomass may grow meanwhile.
    /// </summary>
    [Theory]
    [InlineData(false, ">>>")]
    [InlineData(true, "")]
    public void Arrows_about_biomass_belong_to_the_value_on_the_bar(bool usesDesignedSpecies, string arrows)
    {
        var world = World("Earth");
        world.isUsingBiospheres = usesDesignedSpecies;
        world.HoldSteady(Effect.Biomass);
        world.effects.AddEvent("Forest", Effect.Biomass, 216);
        var view = Node.View("ToleranceView");
        view.Add<QVToleranceView>().initWithFrameAndToleranceAndZone(new(0, 0, 300, 40), new(9, 30), QVFacilityZone.Biomass);
        Assert.Equal(arrows, string.Concat(view.GetAllInChildren<Label>().Select(static label => label.Text)
            .Where(static text => text.Trim('<', '>') == "")));
    }

    /// <summary>
    /// The pale marker shows the value after a day of 1,440 minutes. Neither of the two markers may overlap the arrows.
    /// </summary>
    [Theory]
    [InlineData(250_000, 0, 0.5)]
    [InlineData(250_000, 7, 0.52)]
    [InlineData(250_000, -20, 0.44)]
    [InlineData(250_000, 70, 0.7)]
    [InlineData(480_000, 7, 0.98)]
    [InlineData(480_000, 70, 1)]
    [InlineData(1000, -20, 0)]
    [InlineData(600_000, 70, 1)]
    public void A_pale_marker_shows_the_forecast(double heat, int change, double expectedPosition)
    {
        var world = World("Moon");
        world.SetHeat(heat);
        if (change != 0)
            world.effects.AddEvent("Sunspots", Effect.Heat, change);

        var view = Node.View("ToleranceView");
        var bar = view.Add<QVToleranceView>();
        bar.initWithFrameAndToleranceAndZone(new(0, 0, 300, 40), new(0, 500_000), QVFacilityZone.Heat);
        bar.adjustForStatsPage();

        var markers = view.GetAllInChildren<Image>().Where(image => image.Sprite == bar.indicator.Sprite).ToList();
        Assert.Equal(bar.indicator, markers[^1]); // the marker for today is in front
        Assert.Equal(bar.bar.Node.left() + bar.bar.Node.width() * expectedPosition,
            markers[0].Node.left() + markers[0].Node.width() / 2, 1.0);

        var arrows = view.GetAllInChildren<Label>()
            .SingleOrDefault(static label => label.Text.Trim('<', '>') == "" && label.Text != "");
        Assert.Equal(change != 0, arrows != null);
        Assert.All(markers,
            mark => Assert.False(mark.Node.right() > arrows?.Node.left() && mark.Node.left() < arrows.Node.right()));
    }

    /// <summary>Where people can't live outside, a city can't have more people than homes, however many want to come.</summary>
    [Theory]
    [InlineData(100, 99, false)]
    [InlineData(100, 100, true)]
    [InlineData(0, 0, false)] // an empty world isn't full
    public void The_population_page_explains_why_a_full_world_does_not_grow(double homes, double people, bool isFull)
    {
        var world = World();
        world.cities.Add(new("Aurora", 0.4, 0.4) { population = people, habitations = homes });
        Assert.Equal(isFull, new PopulationPage().FindHindrance(world) != null);
        world.cities.Add(new("Meridian", 0.6, 0.4) { population = 1, habitations = 2 });
        Assert.Null(new PopulationPage().FindHindrance(world));
    }

    [Fact]
    public void An_empty_tolerance_has_the_marker_at_its_left_end()
    {
        World();
        var bar = Node.View("ToleranceView").Add<QVToleranceView>();
        bar.initWithFrameAndToleranceAndZone(new(0, 0, 300, 40), default, QVFacilityZone.Heat);
        Assert.Equal((bar.bar.Node.left(), 0), (bar.indicator.Node.left() + bar.indicator.Node.width() / 2, bar.currentScore()));
    }
}
