using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVSatelliteType;

namespace Verdanova.Tests;

public class OrbitTests : GameTest
{
    [Theory]
    [InlineData(SpaceElevator, "Space Elevator", 100000, 129600, QVFaction.FFI)]
    [InlineData(Soletta, "Soletta", 50000, 86400, QVFaction.Gaians)]
    [InlineData(SkyFarm, "Sky Farm", 50000, 86400, QVFaction.Sons)]
    [InlineData(LagrangeAcademy, "Lagrange Academy", 50000, 86400, QVFaction.UNSA)]
    [InlineData(OrbitalSurveyor, "Orbital Surveyor", 50000, 86400, QVFaction.Horizon)]
    [InlineData(PlanetaryDefenseNetwork, "Planetary Defense Network", 50000, 86400, null)]
    public void Each_satellite_is_cheaper_for_one_faction(QVSatelliteType type, string name, int price, int seconds,
        QVFaction? patron)
    {
        var world = World();
        var info = QVOrbit.infoForSatelliteType(type)!;
        Assert.Equal((name, $"{price}", $"{seconds}"), (info["name"], info["buildPrice"], info["buildTime"]));
        foreach (var faction in Enum.GetValues<QVFaction>().SkipLast(1))
        {
            world.factionID = faction;
            Assert.Equal(faction == patron ? price / 2 : price, world.orbit.priceForSatelliteOfType(type));
        }
    }

    [Fact]
    public void Descriptions_of_satellites_contain_their_effects()
    {
        Assert.Equal("SOCKET CITY\n+250 population/min\n+50,000 Credits/min\n\nEVERY OTHER CITY\n+100 population/min",
            QVOrbit.infoForSatelliteType(SpaceElevator)!["effect"]);
        Assert.Equal("Raises/Lowers Heat 10%\nToward Goal Every Minute", QVOrbit.infoForSatelliteType(Soletta)!["effect"]);
        Assert.Null(QVOrbit.infoForSatelliteType(QVSatelliteType.Count));
    }

    [Fact]
    public void Each_satellite_can_be_built()
    {
        var world = World();
        var orbit = AppDelegate.currentGame.orbit;
        world.economy = 0.5;
        world.money = 400000;
        Assert.False(orbit.hasBuiltAnySatellites());

        foreach (var type in Enum.GetValues<QVSatelliteType>().SkipLast(1))
        {
            orbit.beginSatelliteConstructionOfType(type);
            var construction = orbit.constructionTimerForSatelliteOfType(type)!;
            Assert.Equal(type == SpaceElevator ? 48600 : 32400, construction.iterationThreshold);
            Assert.True(QVArchiver.Exists($"Satellite_{(int)type}"));

            construction.incrementWithCount(48600);
            Assert.Equal((true, false, false), (orbit.hasBuiltSatelliteOfType(type), construction.isActive(),
                QVArchiver.Exists($"Satellite_{(int)type}")));
        }
        Assert.Equal(75000, world.money); // the Soletta is cheaper for the Daughters of Gaia
        Assert.Equal(6, Notice.Open.Count);
        Assert.Equal("The Space Elevator has completed construction in orbit around Mars!", Notice.Open[0].Text);
    }

    [Fact]
    public void Construction_of_a_satellite_continues_after_loading()
    {
        var world = World();
        world.orbit.beginSatelliteConstructionOfType(SkyFarm);
        world.orbit.constructSkyFarm.incrementWithCount(43199);
        world.orbit = Records.Read<QVOrbit>(Records.Write(world.orbit));
        world.orbit.constructSkyFarm.incrementWithCount(1);
        Assert.True(world.orbit.hasBuiltSkyFarm);
    }

    [Fact]
    public void Canceling_a_satellite_refunds_the_unfinished_part()
    {
        var world = World();
        var orbit = AppDelegate.currentGame.orbit;
        world.money = 50000;
        orbit.beginSatelliteConstructionOfType(LagrangeAcademy);
        orbit.constructAcademy.incrementWithCount(10800);
        orbit.cancelSatelliteConstructionOfType(LagrangeAcademy);
        Assert.Equal((37500, false), (world.money, orbit.constructAcademy.isActive()));
        Assert.False(QVArchiver.Exists("Satellite_3"));

        // The satellite is finished while the game still asks whether to cancel it.
        orbit.beginSatelliteConstructionOfType(LagrangeAcademy);
        orbit.constructAcademy.incrementWithCount(1000000);
        orbit.cancelSatelliteConstructionOfType(LagrangeAcademy);
        Assert.Equal((-12500, true), (world.money, orbit.hasBuiltAcademy));
    }

    [Fact]
    public void Points_finish_a_satellite_at_once()
    {
        var orbit = World().orbit;
        orbit.beginSatelliteConstructionOfType(OrbitalSurveyor);
        Assert.Equal(72, orbit.HurryCost(OrbitalSurveyor));
        orbit.hurrySatelliteConstructionOfType(OrbitalSurveyor);
        Assert.Equal((true, false), (orbit.hasBuiltSurveyor, orbit.constructSurveyor.isActive()));
    }

    [Fact]
    public void A_settled_moon_counts_as_a_satellite()
    {
        var orbit = World("Ragnarok").orbit;
        orbit.moons[1].population = 1;
        Assert.True(orbit.hasBuiltAnySatellites());
    }

    [Theory]
    [InlineData(290000, 10000, 1000)]
    [InlineData(290000, -10000, -1000)]
    [InlineData(290000, 0.3, 0.3)] // a small difference is corrected at once
    [InlineData(290000, 0.04, 0)]
    [InlineData(1, -1000, 0)] // disabled
    public void The_soletta_changes_the_temperature_toward_its_goal(double goal, double difference, double output)
    {
        var world = World("Mercury");
        world.orbit.hasBuiltSoletta = true;
        world.orbit.solettaGoal = goal;
        world.baseHeat = goal - difference;
        Assert.Equal(output, world.orbit.solettaOutput(), 1e-6);
    }

    [Theory]
    [InlineData(1200)]
    [InlineData(-1200)]
    public void The_temperature_that_the_soletta_is_forecast_to_reach_is_stable(double heating)
    {
        var world = World();
        world.orbit.hasBuiltSoletta = true;
        world.orbit.solettaGoal = 287000;
        world.effects.AddEvent("Sunspots", Effect.Heat, heating);
        var forecast = world.ForecastValue(QVGame.MinutesPerDay, QVFacilityZone.Heat);
        for (var day = 0; day < 2; day++)
        {
            world.AdvanceHours(24);
            Assert.Equal(forecast, world.heat(), 0.1);
        }
    }

    [Fact]
    public void The_soletta_works_gradually_and_stops_at_its_goal()
    {
        var world = World("Mercury");
        world.orbit.hasBuiltSoletta = true;
        world.orbit.solettaGoal = 290000;
        world.baseHeat = 280000;
        world.orbit.incrementSolettaWithCount(2);
        Assert.Equal(290000 - 10000 * Math.Pow(1 - 0.1 / 30, 2), world.baseHeat, 1e-6);

        world.orbit.incrementSolettaWithCount(int.MaxValue); // stops at the goal
        Assert.Equal(290000, world.baseHeat, 0.05);
    }

    [Theory]
    [InlineData(190000, 200000)]
    [InlineData(380000, 374000)]
    public void The_soletta_completes_a_mission_whose_temperature_is_its_goal(double heat, double goal)
    {
        var world = World();
        world.SetHeat(heat);
        world.orbit.hasBuiltSoletta = true;
        world.orbit.solettaGoal = goal;
        world.HoldSteady(Effect.Heat, Effect.Pressure);
        world.AddMission(new("", QVMissionType.ChangeTemperature, heat, goal));
        for (var minute = 0; minute < 300; minute++)
            world.AdvanceMinutes(1);
        Assert.Contains(world.completedMissions, static mission => mission.missionType == QVMissionType.ChangeTemperature);
        Assert.True(world.GetFloraRange(QVFacilityZone.Heat).Contains(world.heat())); // both goals are limits for plants
    }

    [Fact]
    public void A_new_soletta_ends_climate_change_on_Earth()
    {
        var world = World("Earth");
        world.SetupPlanetSpecifics();
        world.orbit.finishConstructionOfSoletta();
        Assert.Equal((0, 287000), (world.effects.countOfEffects(), world.orbit.solettaGoal)); // 282.4 K, and 4.6 K from the air
    }

    /// <summary>The goal of a mission can have a fraction, which the player doesn't see.</summary>
    [Fact]
    public void The_player_can_type_the_goal_of_a_mission()
    {
        var world = World();
        world.AddMission(new("", QVMissionType.ChangeTemperature, 260000, 277142.4));
        var field = world.orbit.solettaGoalLabel = Node.View("Goal").Add<InputField>();
        field.Text = "277142";
        world.orbit.onEndEdit(Node.View("Slider").Add<Slider>());
        Assert.Equal((277142.4, "277,142"), (world.orbit.solettaGoal, field.Text));
    }

    [Theory]
    [InlineData("250,000", 250000, 0.315f, "250,000", false)]
    [InlineData("187000", 187000, 0, "187,000", false)]
    [InlineData("250 000", 250000, 0.315f, "250,000", false)]
    [InlineData("250.000", 250000, 0.315f, "250,000", false)]
    [InlineData("387001", 287000, 0.5f, "", true)]
    [InlineData("100000", 0, 0, "Disabled", true)]
    [InlineData("warm", 287000, 0.5f, "warm", true)]
    public void The_goal_of_the_soletta_can_be_typed(string typed, double goal, float sliderValue, string expectedText,
        bool isNoticeShown)
    {
        var orbit = World().orbit;
        var slider = Node.View("Slider").Add<Slider>();
        var button = Node.View("Button").Add<Label>();
        var field = orbit.solettaGoalLabel = Node.View("Goal").Add<InputField>();
        slider.Changed += _ => orbit.solettaSliderChanged(slider, button);
        slider.Value = 0.5f;
        Assert.Equal((287000, "287,000", "Disable"), (orbit.solettaGoal, field.Text, button.Text));

        field.Text = typed;
        orbit.onEndEdit(slider);
        Assert.Equal((goal, sliderValue, expectedText, isNoticeShown),
            (orbit.solettaGoal, slider.Value, field.Text, Notice.Open.Count == 1));

        slider.Value = 0.0005f;
        Assert.Equal((0, "Disabled", "Enable"), (orbit.solettaGoal, field.Text, button.Text));
    }
}
