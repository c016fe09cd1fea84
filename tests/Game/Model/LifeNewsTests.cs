
namespace Verdanova.Tests;

public class LifeNewsTests : StepTest
{
    [Fact]
    public void Life_is_announced_each_time_and_rewarded_once()
    {
        MakeHabitable();
        Step(1);
        Assert.Equal(["LIFE TAKES ROOT", "A NEW WORLD"], GetNewsTitles());
        Assert.Equal((true, true, 50), (world.hasAchievedFlora, world.hasAchievedFauna, QVArchiver.LoadAll().op));

        world.airPressure = 5000;
        Step(1);
        Assert.Equal(["BIOSPHERE COLLAPSE", "ECOLOGICAL COLLAPSE"], GetNewsTitles().Skip(2));
        Assert.Equal(0, world.biomass);

        MakeHabitable();
        Step(1);
        Assert.Equal(("Mission Complete", 50), (GetNewsTitles()[^1], QVArchiver.LoadAll().op)); // the mission was to restore life
        Assert.EndsWith("Increase Pressure → 10,000 Pa", world.notificationHistory[2].ValueForKey("message"));
        Assert.All(world.notificationHistory.Skip(4).SkipLast(1),
            static entry => Assert.Contains(" again", entry.ValueForKey("message")));
    }

    [Theory]
    [InlineData(QVFaction.UNSA, 1)]
    [InlineData(QVFaction.Sons, 0)] // this faction wants the world as it was
    public void Paradise_is_announced_once(QVFaction faction, int announcements)
    {
        world.setFaction(faction);
        MakeHabitable();
        world.baseHeat = 282400;
        Step(1);
        world.baseSeaLevel *= world.idealSeaLevel / world.seaLevel();
        world.biomass = QVConstants.QVGameMaximumBiomass(world.planetSize);

        foreach (var language in new[] { "English", "German" })
        {
            QVLocalization.currentLanguage = language;
            foreach (var pressure in new[] { 110000, 100000 })
            {
                world.airPressure = pressure;
                Step(1);
            }
        }
        Assert.Equal("Paradise", world.habitabilityDesc());
        Assert.Equal(announcements, GetNewsTitles().Count(static title => title is "PARADISE" or "PARADIES"));
    }

    [Fact]
    public void Deaths_during_an_absence_are_counted_even_if_a_city_drowns()
    {
        MakeHabitable();
        city.population = 10_000_000;
        world.cities.Add(new(null, 0.7, 0.5, 0.201) { name = "Low", population = 1000 });
        world.HoldSteady(Effect.Heat);
        Step(1);

        world.effects.AddEvent("Rain", Effect.Water, 20);
        world.effects.AddEvent("Leak", Effect.Oxygen, 500);
        Step(14400);
        Assert.Contains("City Drowned", GetNewsTitles());
        Assert.Contains("without a home: 10,", Notice.Open.Single(static notice => notice.Title == "ECOLOGICAL COLLAPSE").Text);
    }

    /// <param name="wasHabitable">
    /// Whether people could live outside before the night. If not, this becomes possible during the night, but only for a while
    /// at first.
    /// </param>
    [Theory]
    [InlineData(true, true, "neighbors count each other")]
    [InlineData(false, true, "neighbors count each other")]
    [InlineData(true, false, "nobody is left")]
    public void Deaths_during_an_absence_are_reported_even_if_the_world_has_recovered(bool wasHabitable, bool hasHomes,
        string expectedText)
    {
        MakeHabitable();
        if (!hasHomes)
            city.facilities.Clear();
        world.biomass = 250_000;
        city.population = 400_000_000;
        Step(1);
        world.couldSupportFauna = wasHabitable;
        Step(12 * 1800);
        Assert.True(world.canSupportFauna());

        var news = Notice.Open.Single(static notice => notice.Title == "ECOLOGICAL COLLAPSE").Text;
        Assert.Contains("without a home: 47", news);
        Assert.Contains(expectedText, news);
    }

    [Fact]
    public void Outdated_news_about_life_disappears()
    {
        MakeHabitable();
        Step(1);
        world.oxygenContent = 260_000; // too much for people, but not for plants
        Step(1);
        Assert.Equal(["LIFE TAKES ROOT", "ECOLOGICAL COLLAPSE"],
            Notice.Open.Where(static notice => !notice.IsMessage).Select(static notice => notice.Title));
    }

    [Theory]
    [InlineData("Earth")]
    [InlineData("Chibania")]
    [InlineData("Ruaumoko")]
    [InlineData("Asintmah")]
    public void Original_life_is_not_rewarded(string planet)
    {
        var inhabited = World(planet);
        inhabited.SetupPlanetSpecifics();
        var pointsBefore = QVArchiver.LoadAll().op;
        var oxygen = inhabited.oxygenContent;
        inhabited.incrementResources(1, 1);
        Assert.DoesNotContain(inhabited.notificationHistory,
            entry => entry.ValueForKey("title") is "LIFE TAKES ROOT" or "A NEW WORLD");

        inhabited.oxygenContent = 0;
        inhabited.incrementResources(1, 1);
        Assert.False(inhabited.couldSupportFlora);

        inhabited.oxygenContent = oxygen;
        inhabited.incrementResources(1, 1);
        Assert.Equal((true, pointsBefore), (inhabited.couldSupportFlora, QVArchiver.LoadAll().op));
    }

    [Theory]
    [InlineData(true, false, 40)]
    [InlineData(true, true, 20)]
    public void Life_on_a_generated_world_is_rewarded_once_across_games(bool hadPlants, bool hadAnimals, int points)
    {
        var record = new QVGeneratedWorld { hasAchievedFlora = hadPlants, hasAchievedFauna = hadAnimals };
        QVArchiver.Save(record, world.planetName);
        MakeHabitable();
        Step(1);
        Assert.Equal((points, true), (QVArchiver.LoadAll().op, record.hasAchievedFauna));
    }

    [Fact]
    public void People_without_homes_die_when_the_world_becomes_uninhabitable()
    {
        city.population = 4000;
        MakeHabitable();
        Step(1);
        Assert.Equal(4000, city.population, 1.0);

        world.oxygenContent = 0;
        Step(1);
        Assert.Equal(2500, city.population);

        city.facilities.Clear();
        Step(1);
        Assert.Equal((0, "City Abandoned"), (city.population, GetNewsTitles().Last()));

        Step(1);
        Assert.Single(GetNewsTitles(), "City Abandoned");
    }

    /// <summary>
    /// Tests that a single notice lists the cities whose people have died, except those that the sea has flooded afterward.
    /// </summary>
    [Fact]
    public void Cities_without_survivors_are_listed_in_a_single_notice()
    {
        MakeHabitable();
        world.cities.Clear(); // its people have homes
        foreach (var (name, elevation) in new[] { ("High", 0.9), ("Low", 0.25), ("Higher", 0.95) })
            world.cities.Add(new(name, 0.5, 0.5, elevation, mustKeepName: true) { population = 1000 });
        Step(1);

        world.effects.AddEvent("Algae", Effect.Oxygen, 1000); // too much oxygen in half an hour
        world.effects.AddEvent("Rain", Effect.Water, 500); // floods a city in five hours
        Step(12 * 60 * 30);
        Assert.Equal(["High", "Higher"], world.cities.Select(static city => city.name));
        Assert.Contains("City Drowned", GetNewsTitles());
        Assert.Equal("Places where nobody lives anymore: High, Higher. All facilities there have stopped.",
            Notice.Open.Single(static notice => notice.Title == "City Abandoned").Text);

        world.cities.Clear();
        Notice.CloseOutdated();
        Assert.DoesNotContain(Notice.Open, static notice => notice.Title == "City Abandoned");
    }

    [Fact]
    public void Water_that_is_all_vapor_is_announced_as_hidden_oceans()
    {
        world.baseHeat = 400000;
        world.baseSeaLevel = 299990;
        world.effects.AddEvent("Comets", Effect.Water, 600);
        Step(1);
        Step(1);
        Assert.Equal(["Hidden Oceans"], GetNewsTitles());
    }
}
