using System.Text.RegularExpressions;
using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.Game.QVFacilityType;

namespace Verdanova.Tests;

/// <summary>What the player reads of tomorrow before he pays.</summary>
public class ForesightTests : GameTest
{
    readonly QVGame world;
    readonly QVCity city;

    public ForesightTests()
    {
        world = World();
        (world.tutorialStep, world.money) = (TutorialStep.Infinity, 100_000);
        city = new(null, 0.5, 0.5, 0.6) { name = "Aurora", population = 1000 };
        world.cities.Add(city);
        world.effects.addEntryWithEffects("Investment", new("money", "2.5"));
    }

    QVFacility.Work Order(QVFacilityType type) => new(type, 1, city);

    /// <summary>What an amber line says that nobody should overlook.</summary>
    static string Gist(string line) => Regex.Match(line, "^<.*?(people .*|you .*)[).]<.*>$").Groups[1].Value;

    static string Warning(string line) => UIKit.Colored(line, UIKit.Warning);

    /// <summary>People can live with 237,000 to 337,000 mK. A Borehole brings 86,400 a day, and costs 1,000 a minute.</summary>
    [Theory]
    [InlineData(100_000, 1, 0, "people need 237,000")]
    [InlineData(200_000, 1, 0, "")]
    [InlineData(200_000, 2, 0, "people bear up to 337,000")]
    [InlineData(200_000, 1, 1, "people bear up to 337,000")]
    [InlineData(10_000, 3, 0, "you would lose 500 Credits a minute")]
    [InlineData(10_000, 1, 2, "you would lose 500 Credits a minute")]
    public void What_has_been_ordered_before_counts(double heat, int count, int underWay, string warning)
    {
        (world.airPressure, world.cultureBoostSecondsRemaining) = (0, 3600); // what it brings is over by then
        world.baseHeat = heat;
        for (var i = 0; i < underWay; i++)
        {
            var facility = new QVFacility(city);
            city.facilities.Add(facility);
            facility.StartConstruction(HeatIncrease2Borehole);
        }
        var told = Foresight.Of([.. Enumerable.Repeat(Order(HeatIncrease2Borehole), count)]).Split('\n');
        Assert.Contains(QVLocalization.stringForKey("Maintenance: %@/min", QVConstants.QVFormatCurrency(count)), told);
        Assert.Equal(warning, string.Concat(told.Where(static line => line.Contains("people") || line.Contains("lose")).Select(Gist)));
    }

    /// <summary>An Oxygen Plant brings 5,760 a day.</summary>
    [Theory]
    [InlineData(100_000, 1000, 0, "5,760 ppm")]
    [InlineData(0, 1000, 0, "0 ppm")] // there is no air that it could be a part of
    [InlineData(100_000, 0, 0, "0 ppm")] // nobody is there to run it
    [InlineData(100_000, 1000, -10, "0 ppm")] // something takes more
    [InlineData(100_000, 1000, 900, "1,000,000 ppm")]
    public void No_figure_goes_where_the_world_never_comes(double pressure, double people, double change, string tomorrow)
    {
        (world.airPressure, world.oxygenContent, city.population) = (pressure, 0, people);
        world.effects.addEntryWithEffects("Weather", new("oxygen", Numbers.Stored(change)));
        var plant = new QVFacility(city);
        city.facilities.Add(plant);
        plant.StartConstruction(OxygenIncrease1OxygenPlant);
        Assert.Contains($"In a day: {tomorrow}", Foresight.InADay(world, QVFacilityZone.Oxygen).Line);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(100, 0)] // 144 K more
    public void Plants_that_will_find_it_too_hot_are_gone_tomorrow(double change, int sign)
    {
        var earth = World("Earth");
        earth.effects.addEntryWithEffects("Sunspots", new("heat", Numbers.Stored(change)));
        Assert.Equal(sign, Math.Sign(earth.ValueIn(QVGame.Day, QVFacilityZone.Biomass)));
    }

    [Theory]
    [InlineData(0.9, 0, false)]
    [InlineData(0.1, 0, true)]
    [InlineData(0.28, 30, true)] // between ice and vapor all water is in it, though only for a while
    public void A_sea_that_reaches_a_city_is_bad_news(double elevation, double warming, bool isWarning)
    {
        (world.airPressure, world.baseSeaLevel, city.elevation) = (100_000, world.elevationRange * 0.3, elevation);
        world.baseHeat = QVConstants.SeaHeat - 10_000 - world.naturalHeatFromPressure();
        world.effects.addEntryWithEffects("Weather", new("heat", Numbers.Stored(warming)));
        Assert.Equal(isWarning, Foresight.Of(Order(WaterIncrease2AquiferNetwork)).Contains(">In a day: "));
    }

    /// <summary>An Ice Launcher takes 172,800 cm a day.</summary>
    [Theory]
    [InlineData(100_000, 500_000, "327,200 cm of ice")]
    [InlineData(100_000, 300_000, "127,200 cm of ice (people need 150,000)")]
    [InlineData(500_000, 100_000, "0 cm of vapor (people need 150,000)")]
    [InlineData(220_000, 500_000, "265,254 cm of ice")] // the air gets thinner, so it gets colder
    [InlineData(300_000, 300_000, "126,353 cm (people need 150,000)")]
    public void Where_too_little_can_be_sea_ice_and_vapor_count(double heat, double water, string tomorrow)
    {
        (world.airPressure, world.baseSeaLevel, world.idealSeaLevel) = (100_000, water, 300_000);
        world.baseHeat = heat - world.naturalHeatFromPressure();
        Assert.Contains($"In a day: {tomorrow}", Foresight.Of(Order(WaterDecrease3IceLauncher)));
        city.addFacilityOfLevel(WaterDecrease3IceLauncher, 1);
        Assert.Contains($"In a day: {tomorrow}", new WaterPage().Remark(world));
    }

    /// <summary>An Aquifer Network brings 14,400 Pa a day, besides its water.</summary>
    [Theory]
    [InlineData(130_000, "")]
    [InlineData(140_000, "people bear up to 150,000")]
    [InlineData(160_000, "")] // nobody could live there before
    public void Side_effects_are_told_where_they_end_badly(double pressure, string warning)
    {
        (world.airPressure, world.baseHeat) = (pressure, 280_000 - world.naturalHeatFromPressure());
        Assert.Equal(warning, string.Concat(Foresight.Of(Order(WaterIncrease2AquiferNetwork)).Split('\n').Where(static line => line.Contains(" Pa ")).Select(Gist)));
    }

    [Theory]
    [InlineData(1000, 0, false)] // new homes are not full in the morning
    [InlineData(1000, 0, false, 3600)] // nor is the boost there all night
    [InlineData(1000, -5, false)] // more go than come
    [InlineData(0, 0, true)] // an elevator fills them
    public void Who_will_live_here_tomorrow_is_foretold(double people, double change, bool hasElevator, int boost = 0)
    {
        (world.airPressure, city.population, city.habitations, world.orbit.hasBuiltSpaceElevator) = (0, people, people, hasElevator);
        city.effects.addEntryWithEffects("Organized Crime", new("population", Numbers.Stored(change)));
        world.birthrateBoostSecondsRemaining = boost;
        var told = Foresight.Of(Order(Habitations2HabComplex));
        var site = new QVFacility(city);
        city.facilities.Add(site);
        site.finishConstructionOfType(Habitations2HabComplex);
        for (var minute = 0; minute < QVGame.Day; minute++)
        {
            city.IncrementPopulationValues(30);
            world.birthrateBoostSecondsRemaining -= 60;
        }
        var foretold = Regex.Match(told, "People here in a day: ([0-9,]+) ").Groups[1].Value;
        var housed = Math.Min(city.population, city.habitations);
        Assert.Equal(housed, double.Parse(foretold), 0.02 * housed);
    }

    [Theory]
    [InlineData(1, 1)] // 300 kg a minute: within six hours it is empty
    [InlineData(1, 1, 3600)]
    [InlineData(1000, 0)]
    public void Mines_that_end_are_foretold_once(double ore, int warnings, int boost = 0)
    {
        (world.mineBoostSecondsRemaining, world.cultureBoostSecondsRemaining) = (boost, boost);
        world.effects.effects.Clear();
        world.effects.addEntryWithEffects("Taxes", new("money", "-0.1"));
        world.outposts.Add(new("Pit", 0.2, 0.2)
        {
            modules = [new() { level = 1, resourceID = QVMineResource.Iron, resourceQuantity = ore * 100_000, resourceScarcity = 1, elevation = 1 }],
        });
        for (var minute = 0; minute < 3; minute++)
        {
            Step(61);
            world.incrementResources(1, 1);
        }
        Assert.True(world.moneyGrowthStatus() > 0);
        Assert.Equal(warnings, Notice.Open.Count(static notice => notice.Title == "Mines Running Out"));
        Assert.All(Notice.Open, static notice => Assert.EndsWith("we will lose 100 Credits a minute.", notice.Text));
    }

    /// <summary>Whatever is boosted this evening, and for how many hours.</summary>
    [Theory]
    [InlineData(0, 0, false)]
    [InlineData(5, 0, false)]
    [InlineData(0, 12, false)]
    [InlineData(12, 1, false)]
    [InlineData(1, 12, true)]
    public void The_income_of_tomorrow_is_foretold(int mineBoost, int cultureBoost, bool hasPoorMine)
    {
        (world.mineBoostSecondsRemaining, world.cultureBoostSecondsRemaining) = (mineBoost * 3600, cultureBoost * 3600);
        (city.governorID, city.previousPopulation) = (QVGovernorType.Common1, city.population);
        city.addFacilityOfLevel(Habitations3HabDome, 1);
        city.effects.addEntryWithEffects("Fair", new("money", "3"));
        world.outposts.Add(new("Pit", 0.2, 0.7) { modules = [Mine(1e8), Mine(hasPoorMine ? 1e5 : 1e8)] });
        world.RenewFigures();
        var foretold = world.GrowthAhead(Effect.Money);
        Clock.Advance(TimeSpan.FromDays(1));
        world.incrementResources(43200, 43200);
        world.RenewFigures();
        Assert.Equal(world.moneyGrowthStatus(), foretold, 1e-6);

        static QVMine Mine(double ore) => new() { level = 1, resourceID = QVMineResource.Iron, resourceQuantity = ore, resourceScarcity = 1, elevation = 1 };
    }

    [Fact]
    public void Only_the_game_marks_what_it_says()
    {
        new Offer { Question = new("Hurry this construction?", "<b>Dome", "<size=90>Rome"), Price = static () => new(Points: 0), Foresight = "\n" + Warning("Bad") }.MakeTo(world);
        var text = Notice.Open.Single().Text;
        Assert.Contains(Label.Escape("<b>Dome"), text);
        Assert.Contains(Label.Escape("<size=90>Rome"), text);
        Assert.Contains($".\n{Warning("Bad")}\n\n", text);
    }
}
