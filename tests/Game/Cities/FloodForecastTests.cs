using Verdanova.Game;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Tests;

/// <summary>Tests the warnings that the sea or lava will reach a place.</summary>
public class FloodForecastTests : ForecastTest
{
    [Theory]
    [InlineData(0.9, 0, false)]
    [InlineData(0.1, 0, true)]
    [InlineData(0.28, 30, true)] // only for a short time, when all water is liquid
    public void An_offer_warns_if_the_sea_will_reach_a_city(double elevation, double warming, bool isWarning)
    {
        world.airPressure = 100_000;
        world.baseSeaLevel = world.elevationRange * 0.3;
        city.elevation = elevation;
        world.SetHeat(QVConstants.PeakSeaHeat - 10_000);
        world.effects.AddEvent("Weather", Effect.Heat, warming);
        Assert.Equal(isWarning, ForecastText.Describe(PlanConstruction(WaterIncrease2AquiferNetwork)).Contains(">Tomorrow: "));
    }

    /// <summary>
    /// Tests that a warning about a flooded city includes the consequences of losing its facilities, which keep the air thin
    /// enough for people in other cities.
    /// </summary>
    [Fact]
    public void A_flood_warning_includes_the_consequences_of_losing_the_city()
    {
        world.airPressure = 110_000;
        world.oxygenContent = 210_000;
        world.biomass = 300_000;
        world.baseSeaLevel = 600_000;
        world.baseHeat = 295_400;
        city.population = 10_000_000;
        city.elevation = 0.9;
        var shore = new QVCity(null, 0.5, 0.5, (world.seaLevel(true) + 3000) / world.elevationRange) { population = 10 };
        world.cities.Add(shore);
        world.HoldSteady(Effect.Heat);
        var pump = city.addFacilityOfLevel(WaterDecrease3IceLauncher, 1);
        var lab = shore.addFacilityOfLevel(PressureDecrease2BiofixtureLab, 1);
        world.effects.AddEvent("Gas", Effect.Pressure, -lab.airPressure());
        world.effects.AddEvent("Rain", Effect.Water, -pump.seaLevel());
        world.RefreshValueCaches();

        Assert.Equal("a city drowns at 600,226people tolerate up to 150,000",
            string.Concat(ForecastText.DescribeChange(pump.PlanLevel(0)).Split('\n').Select(ExtractWarning)));
    }

    /// <summary>
    /// Tests that the player is warned if a change lets lava reach a second city, even though it will reach the first one in any
    /// case. Between 1,500 and 2,000 K, the lava rises from the lowest to the highest ground.
    /// </summary>
    [Theory]
    [InlineData(1_620_000, "")]
    [InlineData(1_800_000, "people tolerate up to 337,000")]
    public void A_change_that_lets_lava_reach_another_city_causes_a_warning(double goal, string warning)
    {
        world.airPressure = 0;
        world.baseHeat = 1_600_000;
        world.orbit.hasBuiltSoletta = true;
        world.orbit.solettaGoal = 1_610_000;
        city.elevation = 0.5;
        world.cities.Add(new(null, 0.2, 0.2, 0.205));
        Assert.Equal(warning, ExtractWarning(ForecastText.DescribeSolettaGoal(goal).Split('\n')[^1]));
    }

    [Theory]
    [InlineData(255_000, "")]
    [InlineData(297_000, "a city drowns at 400,000")]
    public void A_city_that_will_drown_anyway_does_not_hide_warnings_about_others(double goal, string message)
    {
        world.airPressure = 100_000;
        world.baseSeaLevel = 1_000_000;
        world.elevationRange = 2_000_000;
        city.elevation = 0.45;
        world.SetHeat(250_000);
        world.orbit.hasBuiltSoletta = true;
        world.orbit.solettaGoal = 250_000;
        world.cities.Add(new(null, 0.2, 0.2, 0.2));
        Assert.Equal(message, ExtractWarning(ForecastText.DescribeSolettaGoal(goal).Split('\n')[^1]));
    }

    /// <summary>
    /// Tests the forecast of the day's highest sea level. It isn't always the last one, because ice melts and vapor condenses
    /// while water is added or removed.
    /// </summary>
    [Theory]
    [InlineData(162_000, 0, -290, 266_000)] // mirrors melt the ice quickly
    [InlineData(366_000, 0, -260, 301_000)]
    [InlineData(394_000, 0, -50, 200_000)] // the sea freezes in the end
    [InlineData(400_000, -95, -200)]
    [InlineData(192_000, 85, -125)]
    [InlineData(340_000, 40, 250)]
    public void The_forecast_contains_the_highest_sea_level_of_the_day(double heat, double warming, double rain,
        double solettaGoal = 0)
    {
        world.airPressure = 90_000;
        world.baseSeaLevel = 400_000;
        world.orbit.hasBuiltSoletta = solettaGoal > 0;
        world.orbit.solettaGoal = solettaGoal;
        world.SetHeat(heat);
        world.effects.AddEvent("Weather", Effect.Heat, warming);
        world.effects.AddEvent("Rain", Effect.Water, rain);

        var forecast = world.GetForecast().GetHighestSeaLevel();
        var highest = 0.0;
        for (var minute = 0; minute < QVGame.MinutesPerDay; minute++)
        {
            world.AdvanceMinutes(1);
            highest = Math.Max(highest, world.seaLevel(forceRefresh: true));
        }
        Assert.Equal(highest, forecast, 0.05 * highest);
    }

    [Theory]
    [InlineData(0.5, 0.2, 1e6, "a mine drowns at 400,000")]
    [InlineData(0.2, 0.5, 1e6, "a mine drowns at 400,000")] // lost together with the outpost
    [InlineData(0.2, 0.2, 0, "")] // the mine is empty
    [InlineData(0.5, 0.5, 1e6, "")]
    [InlineData(0.2, 0.2, 1e6, "a city drowns at 200,000", 0.1)] // the city is more important
    public void The_player_is_warned_a_day_before_a_mine_drowns(double outpostElevation, double mineElevation, double ore,
        string message, double lowestCity = 0.9)
    {
        world.hasStarted = true;
        world.elevationRange = 2_000_000;
        world.airPressure = 100_000;
        world.baseSeaLevel = 150_000;
        city.elevation = lowestCity;
        world.SetHeat(QVConstants.PeakSeaHeat);
        var mine = new QVMine
        {
            level = 1,
            resourceQuantity = ore,
            Richness = 1,
            elevation = mineElevation,
            isDepleted = ore == 0,
        };
        world.outposts.Add(new(null, 0.2, 0.2)
        {
            name = "Iron Ridge",
            elevation = outpostElevation,
            modules = [mine],
        });
        world.effects.AddEvent("Rain", Effect.Water, 252);

        Assert.Equal(message, ExtractWarning(new WaterPage().Remark(world).Split('\n')[^1]));
        Assert.Equal(message,
            ExtractWarning(ForecastText.DescribeAbsence().Split('\n')
            .FirstOrDefault(static line => line.Contains("Tomorrow"), "")));

        var willReachOutpost = outpostElevation == 0.2 || mineElevation == 0.2; // the sea stays far below 0.5
        Assert.Equal(willReachOutpost, ForecastText.DescribeAbsence().Contains("Outposts in Danger: Iron Ridge (16h 33m)"));

        for (var minute = 0; minute < 3; minute++)
            world.incrementResources(1, 1);
        var news = Notice.Open.Where(static notice => notice.Title == "Outposts in Danger").ToList();
        Assert.Equal(message != "", news is [{ Text: var text }] && text.Contains("within a day: Iron Ridge (16h 33m)."));
    }

    /// <summary>
    /// Tests that there is no warning about a sea that has just stopped rising, even if the forecast was cached before that.
    /// </summary>
    [Fact]
    public void A_sea_that_has_stopped_rising_causes_no_warning()
    {
        world.elevationRange = 2_000_000;
        world.airPressure = 100_000;
        world.baseSeaLevel = 150_000;
        city.elevation = 0.9;
        world.SetHeat(QVConstants.PeakSeaHeat);
        world.outposts.Add(new()
        {
            elevation = 0.2,
            modules = [new() { elevation = 0.2, level = 1, resourceQuantity = 1e9, Richness = 1 }],
        });
        world.effects.AddEvent("Rain", Effect.Water, 250);

        Assert.True(world.GetForecast().GetHighestSeaLevel() > 0.2 * world.elevationRange);

        world.effects.AddEvent("Sun", Effect.Water, -250);
        world.incrementResources(1, 1);
        Assert.DoesNotContain("Outposts in Danger", Notice.Open.Select(static notice => notice.Title));
    }

    [Fact]
    public void Places_that_will_drown_are_listed_with_the_time_left()
    {
        const int SeaLevel = 150_000;
        const int Rain = 250; // per minute
        world.hasStarted = true;
        world.elevationRange = 2_000_000;
        world.airPressure = 100_000;
        world.baseSeaLevel = SeaLevel;
        world.SetHeat(QVConstants.PeakSeaHeat);
        city.elevation = 0.1;
        world.cities.Add(new(null, 0.1, 0.1, 0.9) { name = "Summit", population = 1000 });
        world.HoldSteady(Effect.Heat);
        world.effects.AddEvent("Rain", Effect.Water, Rain);

        var minutesUntilFlood = (city.elevation * world.elevationRange - SeaLevel) / Rain;
        var time = RKConstants.Duration((minutesUntilFlood + 1) * 60); // it drowns in the minute after the sea has reached it
        Assert.Contains($"Under water within a day: Aurora ({time})", ForecastText.DescribeAbsence());

        world.outposts.Add(new(null, 0.2, 0.2) { name = "Copper Hill", elevation = 0.2 });
        world.outposts.Add(new(null, 0.3, 0.3) { name = "Iron Valley", elevation = 0.1 });
        Assert.Matches(@"Outposts in Danger: Iron Valley \(.*\), Copper Hill \(", ForecastText.DescribeAbsence());
    }
}
