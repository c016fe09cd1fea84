using static Verdanova.World.QVFacilityType;

namespace Verdanova.Tests;

public class LostPlacesTests : StepTest
{
    [Fact]
    public void Lost_cities_are_removed_from_trade_routes()
    {
        city.tradeRoutes = ["a", "b", "c"];
        world.RemoveCityFromTradeRoutes("b");
        world.RemoveCityFromTradeRoutes("x");
        Step(1);
        Assert.Equal(["a", "c"], city.tradeRoutes);
    }

    [Theory]
    [InlineData(0.3, 0, true, "City Drowned")]
    [InlineData(0.5 - 1e-9, 1_750_000, true, "City Melted")] // lava covers half of the elevation range
    [InlineData(0.503, 0, false, "City Evacuating")]
    [InlineData(0.516, 0, false, "City Threatened")]
    [InlineData(0.6, 0, false, null)]
    public void Rising_seas_and_lava_destroy_cities_after_warnings(double elevation, double heat, bool isLost, string? title)
    {
        // The sea covers half of the elevation range, and rises.
        RaiseSea(1_500_000);
        if (heat > 0)
        {
            world.SetHeat(heat);
            world.baseSeaLevel = 0;
        }
        city.elevation = elevation;
        world.orbit.hasBuiltSpaceElevator = true;
        world.orbit.elevatorBase = city.siteID;

        Step(1);
        Assert.Equal(title == null ? [] : [title], GetNewsTitles());
        Assert.Equal((isLost, !isLost), (world.cities.Count == 0, world.orbit.hasBuiltSpaceElevator));
        Assert.Equal(isLost, Notice.Open.Any(static notice => notice.Text.EndsWith("The space elevator is lost, too.")));
    }

    [Fact]
    public void The_report_on_an_asteroid_says_whether_the_space_elevator_was_lost()
    {
        HashSet<bool> outcomes = [];
        for (var impact = 0; impact < 20; impact++)
        {
            CloseNotices();
            var elevatorCity = new QVCity(null, 0.5, 0.5, 1);
            world.cities = [elevatorCity, new(null, 0.1, 0.5, 1)];
            world.orbit.hasBuiltSpaceElevator = true;
            world.orbit.elevatorBase = elevatorCity.siteID;
            world.WorldkillerImpact();

            var isLost = !world.cities.Contains(elevatorCity);
            Assert.Equal(isLost, Notice.Open.Single().Text.EndsWith("The space elevator is lost, too."));
            outcomes.Add(isLost);
        }
        Assert.Equal(2, outcomes.Count);
    }

    /// <summary>Tests that new arrivals who found no home don't count among the drowned.</summary>
    [Fact]
    public void People_without_a_home_do_not_count_among_the_drowned()
    {
        Step(1);
        CloseNotices();
        RaiseSea(1_500_000);
        world.effects.AddEvent("Shuttles", Effect.Population, 5000);
        city.population = city.habitations;
        city.elevation = 0.3;
        Step(300);
        Assert.Contains($" {QVConstants.QVFormatPopulation(city.habitations)} people",
            Notice.Open.Single(static notice => notice.Title == "City Drowned").Text);
    }

    [Theory]
    [InlineData(0, "City Drowned", "Here has been submerged beneath the rising sea levels of Mars!")]
    [InlineData(1_750_000, "City Melted", "Here has been submerged beneath lava on the melting surface of Mars!")]
    public void The_loss_of_an_empty_city_is_reported_without_deaths(double heat, string title, string text)
    {
        RaiseSea(1_500_000);
        if (heat > 0)
        {
            world.SetHeat(heat);
            world.baseSeaLevel = 0;
        }
        city.elevation = 0.3;
        city.population = 0;
        city.previousPopulation = 0;
        Step(1);
        Assert.Equal(text, Notice.Open.Single(notice => notice.Title == title).Text);
    }

    /// <summary>
    /// Tests that people who lived outside count among the drowned, even if the air became unbreathable during the same hours.
    /// </summary>
    [Fact]
    public void People_who_live_outside_count_among_the_drowned()
    {
        MakeHabitable();
        city.population = 1_000_000;
        city.elevation = 0.201;
        Step(1);
        var people = QVConstants.QVFormatPopulation(city.population);
        world.effects.AddEvent("Rain", Effect.Water, 5000);
        world.effects.AddEvent("Leak", Effect.Oxygen, 50_000);
        Step(60);
        Assert.Contains($" {people} people", Notice.Open.Single(static notice => notice.Title == "City Drowned").Text);
    }

    [Theory]
    [InlineData(0.3, 0, "Outpost Drowned")]
    [InlineData(0.3, 1_750_000, "Outpost Melted")]
    [InlineData(0.6, 0, "Mine Drowned")]
    [InlineData(0.6, 1_750_000, "Mine Melted")]
    public void Rising_seas_and_lava_destroy_outposts_and_mines(double elevation, double heat, string title)
    {
        RaiseSea(1_500_000);
        if (heat > 0)
        {
            world.SetHeat(heat);
            world.baseSeaLevel = 0;
        }

        world.cities.Clear();
        var outpost = new QVOutpost { siteID = "ridge", name = "Ridge", elevation = elevation };
        foreach (var height in (double[])[0.1, 0.9, 0.2])
        {
            outpost.modules.Add(new()
            {
                outpostID = "ridge",
                elevation = height,
                level = 1,
                resourceQuantity = 100,
                Richness = 1,
            });
        }
        world.outposts.AddRange([outpost, new() { siteID = "high", elevation = 1 }]);

        var isLost = elevation < 0.5;
        var moneyBefore = world.money;
        Step(1);
        Assert.Equal(isLost ? [title] : [title, title], GetNewsTitles()); // the mines of a lost outpost aren't mentioned
        Assert.Equal((isLost ? 1 : 2, isLost ? 3 : 1), (world.outposts.Count, outpost.modules.Count));
        Assert.True(world.money > moneyBefore); // the mines have still worked in this step

        if (title == "Mine Drowned")
        {
            Assert.Equal("Ridge Gamma has been submerged beneath the rising sea levels of Mars!",
                world.notificationHistory[1].ValueForKey("message"));
        }
    }

    [Fact]
    public void An_empty_city_is_not_evacuated_before_people_arrive()
    {
        RaiseSea(1_500_000);
        city.elevation = 0.503;
        city.population = 0;
        city.previousPopulation = 0;
        Step(1);
        Step(1);
        Assert.Equal(["City Threatened"], GetNewsTitles());

        city.population = 1000;
        Step(1);
        Assert.Contains("City Evacuating", GetNewsTitles());
    }

    [Fact]
    public void People_evacuate_to_another_city_if_there_is_one()
    {
        StartEvacuation();
        Step(1);
        Assert.Equal(10_000, city.population, 1.0);

        var refuge = AddRefuge("There", people: 0);
        Step(30);
        // 1% flee per minute, and a few are born.
        Assert.Equal((9900, 100), (city.population, refuge.population), PairsWithin(10));
    }

    /// <summary>
    /// Tests that people leave a small city, although only a fraction of a person does in each step, and that all of them survive
    /// in other cities, even if these are empty and nobody can live outside.
    /// </summary>
    [Fact]
    public void A_small_city_is_evacuated_while_the_game_is_open()
    {
        StartEvacuation();
        city.population = 100;
        QVCity[] refuges = [AddRefuge("There", people: 0), AddRefuge("Elsewhere", people: 0)];
        for (var step = 0; step < 900; step++)
            Step(1);
        var refugees = refuges.Sum(static refuge => refuge.population);
        Assert.Equal((74, 26), (city.population, refugees), PairsWithin(10)); // 1% flee per minute, and a few are born
    }

    /// <summary>
    /// Tests that people don't flee into a city where they would die, because it has too few homes and nobody can live outside.
    /// </summary>
    [Fact]
    public void People_only_evacuate_to_cities_with_free_homes()
    {
        StartEvacuation();
        var emptyCity = AddRefuge("Empty", people: 0);
        var fullCity = AddRefuge("Full", people: 1_000_000);

        Step(1);
        fullCity.population -= 10; // fewer than flee in a minute
        var peopleBefore = world.population();
        for (var minute = 0; minute < 10; minute++)
            Step(30);
        Assert.Equal(fullCity.habitations, fullCity.population);
        Assert.InRange(emptyCity.population, 500, emptyCity.habitations);
        Assert.True(world.population() >= peopleBefore);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_space_elevator_is_lost_with_its_city(bool isBuilt)
    {
        if (isBuilt)
            world.orbit.hasBuiltSpaceElevator = true;
        else
            world.orbit.StartConstruction(QVSatelliteType.SpaceElevator);
        world.orbit.elevatorBase = "gone";
        Step(1);
        Assert.Equal((false, false), (world.orbit.hasBuiltSpaceElevator, world.orbit.constructSpaceElevator.isActive()));
    }

    /// <summary>Raises the sea so far that the 10,000 people of the city begin to flee.</summary>
    void StartEvacuation()
    {
        RaiseSea(1_500_000);
        city.elevation = 0.503;
        city.warnedAboutEvacuation = true;
        AddFacility(city, Habitations3HabDome);
        city.population = 10_000;
    }

    QVCity AddRefuge(string name, double people)
    {
        var refuge = new QVCity(null, 0.1, 0.1, 1) { name = name };
        world.cities.Insert(0, refuge);
        AddFacility(refuge, Habitations2HabComplex);
        refuge.population = people;
        return refuge;
    }
}
