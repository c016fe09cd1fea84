using System.Runtime.CompilerServices;
using Verdanova.Engine;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Tests;

/// <summary>Tests a forecast for a world in which much happens within a day.</summary>
public class WorldForecastTests : GameTest
{
    readonly QVGame world;
    readonly QVCity shore;

    public WorldForecastTests()
    {
        world = World();
        world.hasStarted = true;
        world.airPressure = 100_000;
        world.oxygenContent = 210_000;
        world.baseSeaLevel = world.idealSeaLevel;
        world.biomass = 600_000;
        world.SetHeat(287_000);
        world.eris.countdown.stopCountdown();

        var sea = world.seaLevel(forceRefresh: true);
        shore = AddCity("Shore", (sea + 20_000) / world.elevationRange);
        var hill = AddCity("Hill", 0.9);
        world.outposts.Add(new(null, 0.7, 0.3) { elevation = (sea + 40_000) / world.elevationRange });
        world.natives.villages.Add(new("Ur", 0.2, 0.2, (sea + 30_000) / world.elevationRange) { hasDome = true });
        world.HoldSteady(Effect.Heat, Effect.Water);
        world.effects.AddEvent("Rain", Effect.Water, 60);
        world.effects.AddEvent("Algae", Effect.Oxygen, 30); // too much for people in 17 hours

        foreach (var type in (QVFacilityType[])[HeatIncrease2Borehole, Habitations3HabDome, Population1ChildrensCreche])
        {
            var site = new QVFacility(hill);
            hill.facilities.Add(site);
            site.StartConstruction(type);
        }
        world.orbit.StartConstruction(QVSatelliteType.Soletta);
        world.orbit.constructSoletta.iterations = world.orbit.constructSoletta.iterationThreshold / 2;
        world.RefreshValueCaches();
    }

    /// <summary>
    /// Tests that the player can rely on a forecast. The world advances by a minute at a time, as if the game were open.
    /// </summary>
    [Fact]
    public void A_forecast_matches_what_happens()
    {
        var forecast = world.GetForecast();
        QVFacilityZone[] zones = [QVFacilityZone.Heat, QVFacilityZone.Pressure, QVFacilityZone.Oxygen, QVFacilityZone.Water];
        var values = Array.ConvertAll(zones, zone => forecast.GetValue(QVGame.MinutesPerDay, zone));
        var income = forecast.GetGrowth(Effect.Money);
        var people = world.cities.ConvertAll(city => forecast.GetPopulation(city).People);
        var loss = forecast.LostCities.Single();
        var death = forecast.Dangers.First(static danger => danger.Target == QVGame.DangerTarget.People);
        Assert.Same(shore, loss.City);

        var hill = world.cities[1];
        var minutesUntilLoss = 0;
        var minutesUntilDeath = 0;
        for (var minute = 1; minute <= QVGame.MinutesPerDay; minute++)
        {
            Clock.Advance(TimeSpan.FromMinutes(1));
            world.AdvanceMinutes(1);
            if (minutesUntilLoss == 0 && !world.cities.Contains(shore))
                minutesUntilLoss = minute;
            if (minutesUntilDeath == 0 && !world.canSupportFauna())
                minutesUntilDeath = minute;
        }
        Assert.Equal(minutesUntilLoss, loss.MinutesLeft, 1.0);
        Assert.Equal(minutesUntilDeath, death.MinutesLeft, 1.0);

        world.RefreshValueCaches();
        Assert.All(zones.Zip(values), pair => Assert.Equal(world.valueForZone(pair.First), pair.Second, 0.002 * pair.Second));
        Assert.Equal(world.moneyGrowthStatus(), income, 0.001);
        Assert.Equal(hill.population, people[1], 0.01 * people[1]);
    }

    /// <summary>Tests that the time left until a flood is at most a minute old.</summary>
    [Fact]
    public void A_new_forecast_is_made_every_minute()
    {
        for (var step = 0; step < 100; step++)
        {
            Clock.Advance(TimeSpan.FromSeconds(2));
            world.incrementResources(1, 1);
            var minutesLeft = new QVGame.WorldForecast(world).LostCities[0].MinutesLeft;
            Assert.InRange(world.GetForecast().LostCities[0].MinutesLeft, minutesLeft, minutesLeft + 1);
        }
    }

    /// <summary>
    /// Tests that forecasts for the same world are the same. On Earth, chance decides to which cities people flee from the sea.
    /// </summary>
    [Fact]
    public void A_forecast_stays_the_same_until_something_changes()
    {
        var earth = World("Earth");
        earth.SetupPlanetSpecifics();
        var biomass = Enumerable.Range(0, 5).Select(seed =>
        {
            SeededRandom.Shared.Seed(seed);
            return new QVGame.WorldForecast(earth).GetValue(QVGame.MinutesPerDay, QVFacilityZone.Biomass);
        });
        Assert.Single(biomass.Distinct());
    }

    /// <summary>Tests that nobody notices when a copy of the world lives through a forecast, whatever happens there.</summary>
    [Fact]
    public void A_forecast_affects_nothing_else()
    {
        QVArchiver.FinishWriting();
        var events = 0;
        NSNotificationCenter.Posted += _ => events++;
        Tracking.Tracked += (_, _) => events++;
        var before = DescribeEverything();

        var construction = QVFacility.PlanConstruction(HeatIncrease2Borehole, shore);
        var forecast = world.GetForecast(construction, shore.facilities[0].PlannedUpgrade);
        forecast.GetValue(QVGame.WorldForecast.MaxMinutes, QVFacilityZone.Heat);
        Assert.NotEmpty(forecast.LostCities);
        Assert.Equal(0, events);
        Assert.Equal(before, DescribeEverything());
        Assert.Same(world, QVGame.Current);

        string DescribeEverything()
        {
            QVArchiver.FinishWriting();
            var files = FilesNow().Select(static file => $"{file.Key} {Convert.ToHexString(file.Value)}").Order();
            var save = Convert.ToHexString(Records.Write(world));
            var notices = (Notice.Open.Count, world.notificationPopups.Count);
            return $"{string.Join('\n', files)} {save} {notices} {SeededRandom.Shared.State} {Time.UtcNow}";
        }
    }

    /// <summary>
    /// Tests that the copied world doesn't stay in memory. While the sea threatens a city, there is a new forecast every minute.
    /// </summary>
    [Fact]
    public void A_forecast_of_a_flood_can_be_freed()
    {
        var copiedWorld = ForecastFlood();
        GC.Collect();
        Assert.False(copiedWorld.IsAlive);

        // A separate method, because references on the test's stack would keep the copy alive.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference ForecastFlood()
        {
            var reference = new WeakReference(null);
            var forecast = new QVGame.WorldForecast(world, copy => reference.Target = copy);
            Assert.NotEmpty(forecast.LostCities);
            return reference;
        }
    }

    /// <summary>Tests that forecasts can't change what belongs to the player, even if a rule of the simulation does so.</summary>
    [Fact]
    public void A_forecast_cannot_change_what_belongs_to_the_player()
    {
        Sandbox.Run(() =>
        {
            world.changeOrvexPoints(5);
            QVArchiver.Save(true, "Setting");
            Achievement.Unlock(Achievement.FloodedCity);
        });
        Assert.Equal((20, false, Achievement.ClaimStatus.None),
            (QVArchiver.LoadAll().op, QVArchiver.Exists("Setting"), Achievement.StatusOf(Achievement.FloodedCity)));
    }

    QVCity AddCity(string name, double elevation)
    {
        const int People = 100_000;
        var city = new QVCity(null, 0.5, elevation, elevation) { name = name, population = People, previousPopulation = People };
        world.cities.Add(city);
        city.addFacilityOfLevel(Habitations2HabComplex, 1);
        return city;
    }
}
