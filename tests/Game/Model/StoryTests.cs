using Verdanova.Engine;
using static Verdanova.World.QVZorazovodModuleType;

namespace Verdanova.Tests;

public class StoryTests : GameTest
{
    [Theory]
    [InlineData("Damu", "Facility Destroyed", "our Level III Borehole in Here")]
    [InlineData("Aja", "Pressure Spiking", "Atmospheric pressure has risen by ")]
    [InlineData("Ruaumoko", "Sea Levels Surging", "Sea levels have risen a shocking ")]
    [InlineData("Asintmah", "Killing With Kindness", "near Here!")]
    [InlineData("Aranyani", "Database Compromised", "data on Cooling Plant")]
    public void The_artifact_causes_damage_every_half_hour(string planet, string title, string text)
    {
        var (world, city) = CreateSettledWorld(planet);
        world.oxygenContent = 0;
        world.researchLog = [QVFacilityType.HeatDecrease1CoolingPlant];
        var pressureBefore = world.airPressure;
        var seaLevelBefore = world.baseSeaLevel;
        world.trappistTimer.incrementWithCount(899);
        Assert.Empty(Notice.Open);

        world.trappistTimer.incrementWithCount(1);

        var notice = Notice.Open.Single();
        Assert.Equal((title, notice.Text), (notice.Title, world.history.Single().ValueForKey("message")));
        Assert.Contains(text, notice.Text);
        Assert.Equal((planet == "Damu" ? 0 : 1, planet == "Aranyani" ? 0 : 1), (city.facilities.Count, world.researchLog.Count));
        Assert.InRange(city.population, planet == "Asintmah" ? 300 : 1000, planet == "Asintmah" ? 700 : 1000);
        Assert.InRange(world.airPressure - pressureBefore, planet == "Aja" ? 10000 : 0, planet == "Aja" ? 30000 : 0);
        Assert.Equal(planet == "Ruaumoko", world.baseSeaLevel > seaLevelBefore);
    }

    [Theory]
    [InlineData("Damu")]
    [InlineData("Asintmah")]
    [InlineData("Aranyani")]
    [InlineData("Ruaumoko")]
    public void The_artifact_does_nothing_if_there_is_nothing_to_damage(string planet)
    {
        var (world, city) = CreateSettledWorld(planet);
        city.population = 0;
        world.researchLog.Clear();
        world.baseHeat = 300000 - 1000 * 0.046;
        world.airPressure = 1000;
        world.baseSeaLevel = world.elevationRange;
        world.seaLevel(forceRefresh: true);

        world.trappistEvent(world.trappistTimer);
        Assert.Empty(Notice.Open);
        Assert.Empty(world.history);
    }

    /// <summary>Otherwise, a world that is too hot for a sea would be flooded many times over once the player cools it.</summary>
    [Theory]
    [InlineData(450_000)] // vapor
    [InlineData(150_000)] // ice
    public void The_artifact_adds_no_more_water_than_would_cover_the_world(double heat)
    {
        var (world, _) = CreateSettledWorld("Ruaumoko");
        world.SetHeat(heat);
        world.baseSeaLevel = 0;
        world.seaLevel(forceRefresh: true);
        for (var strike = 0; strike < 200; strike++)
            world.trappistEvent(world.trappistTimer);
        Assert.InRange(world.baseSeaLevel, world.elevationRange, world.elevationRange * 1.15);
    }

    /// <summary>Tests that no notice tells the player about a loss of zero.</summary>
    [Theory]
    [InlineData("Aja", 24)] // half of the strikes raise the pressure
    [InlineData("Ruaumoko", 0)]
    [InlineData("Asintmah", 0)]
    public void The_artifact_is_silent_once_almost_nothing_is_left_to_lose(string planet, int maximumNotices)
    {
        var (world, city) = CreateSettledWorld(planet);
        city.population = 0.7;
        world.oxygenContent = 3;
        world.baseSeaLevel = world.elevationRange / world.seaLevelHeatModifier() - 3;
        world.seaLevel(forceRefresh: true);

        for (var strike = 0; strike < 30; strike++)
            world.trappistEvent(world.trappistTimer);
        Assert.DoesNotContain(Notice.Open, static notice => notice.Title != "Pressure Spiking");
        Assert.InRange(Notice.Open.Count, 0, maximumNotices);
    }

    [Fact]
    public void The_artifact_is_inactive_while_the_world_is_paused_and_after_its_decryption()
    {
        var (world, _) = CreateSettledWorld("Aja");
        world.trappistEvent(new());
        world.paused = true;
        world.trappistEvent(world.trappistTimer);
        world.paused = false;
        world.independence = 1;
        world.trappistEvent(world.trappistTimer);
        Assert.Empty(Notice.Open);

        world.independence = 0.99;
        world.trappistEvent(world.trappistTimer);
        Assert.Single(Notice.Open);
    }

    [Fact]
    public void The_ship_can_be_used_once_an_hour()
    {
        var (world, _) = CreateSettledWorld("Damu");
        world.trappistTimer.incrementWithCount(899);
        world.zorazovodTimer.incrementWithCount(1800);
        Assert.True(world.isZorazovodReady);

        world.fireZorazovod(Warrior);
        Assert.Equal((false, "DVINTEK"), (world.isZorazovodReady, Notice.Open.Single().Title));
        Assert.Equal("Icon_Zorazovod", world.notificationHistory.Single().ValueForKey("iconName"));

        world.trappistTimer.incrementWithCount(899);
        Assert.Single(Notice.Open);

        world.trappistTimer.incrementWithCount(1);
        Assert.Equal(2, Notice.Open.Count);

        world.paused = true;
        world.isZorazovodReady = true;
        world.fireZorazovod(Sailor);
        Assert.Equal((true, "Game Paused"), (world.isZorazovodReady, Notice.Open[^1].Title));
    }

    [Theory]
    [InlineData(210000, 150000, true, -4500, -2500)]
    [InlineData(150000, 100000, false, 3000, 5400)]
    public void The_chemist_changes_pressure_or_oxygen(double oxygen, double pressure, bool isPressure, double minimum,
        double maximum)
    {
        var (world, _) = CreateSettledWorld("Damu");
        world.oxygenContent = oxygen;
        world.airPressure = pressure;
        world.fireZorazovod(Chemist);
        var oxygenChange = world.oxygenContent - oxygen;
        var pressureChange = world.airPressure - pressure;
        Assert.Equal(0, isPressure ? oxygenChange : pressureChange);

        var shift = isPressure ? pressureChange : oxygenChange;
        Assert.InRange(shift, minimum, maximum);
        Assert.Contains($"a {shift:N0} {(isPressure ? "Pa" : "ppm")} shift", Notice.Open.Single().Text);
    }

    [Fact]
    public void The_other_modules_change_the_sea_heal_people_and_finish_research()
    {
        var (world, city) = CreateSettledWorld("Damu");
        world.baseHeat = 300000 - 1000 * 0.046;
        world.airPressure = 1000;
        world.baseSeaLevel = 100000;
        world.idealSeaLevel = 200000;
        world.seaLevel(forceRefresh: true);
        world.fireZorazovod(Sailor);
        Assert.InRange(world.baseSeaLevel, 105000, 109000);

        world.fireZorazovod(Healer);
        Assert.InRange(city.population, 2050, 2090);

        world.fireZorazovod(Teacher); // there is nothing to learn
        Assert.Equal(2, Notice.Open.Count);

        world.research.BeginResearch(QVFacilityType.HeatIncrease2Borehole, 1000);
        world.fireZorazovod(Teacher);
        Assert.True(world.hasResearchedType(QVFacilityType.HeatIncrease2Borehole));
        Assert.Contains("construction on the Borehole immediately", Notice.Open[^1].Text);
    }

    [Fact]
    public void A_shield_gives_more_time_before_the_asteroid_comes()
    {
        var world = World();
        for (var i = 0; i < 50; i++)
        {
            world.orbit.hasBuiltShield = i % 2 == 0;
            world.StartWorldkiller();
            Assert.InRange(world.worldkillerTimer.timeInterval, i % 2 == 0 ? 32400 : 21600, i % 2 == 0 ? 64800 : 43200);
        }
    }

    [Theory]
    [InlineData(0, "Mission Failed", 0, true)]
    [InlineData(1, "Asteroid Averted", 1, false)]
    public void A_rescue_mission_can_avert_the_asteroid(float chance, string title, int averted, bool isComing)
    {
        var world = World();
        var isConfirmed = false;
        world.StartWorldkiller();
        world.worldkillerRescueChance = chance;

        world.WorldkillerRescueMission(() => isConfirmed = true);
        var notice = Notice.Open.Single();
        Assert.Equal((title, averted, isComing, false),
            (notice.Title, world.worldkillersCompleted, world.worldkillerTimer.isActive(), isConfirmed));
        // The result is recorded at once, because the player may close the game.
        Assert.Equal((title, notice.Text), (world.history[^1].ValueForKey("title"), world.history[^1].ValueForKey("message")));

        notice.Choose(notice.Yes);
        Assert.True(isConfirmed);
    }

    [Theory]
    [InlineData(3, 1, 0)]
    [InlineData(13, 0, 1)] // the asteroid takes twelve hours at most
    public void During_an_absence_a_rescue_mission_can_come_too_late(int hours, int averted, int struck)
    {
        var world = World();
        world.StartWorldkiller();
        world.SendRescueMission(default);
        world.worldkillerRescueChance = 1;
        world.worldkillerRescueTimer.iterationThreshold = hours * 1800;
        world.AdvanceHours(24);
        Assert.Equal((averted, struck), (world.worldkillersCompleted, world.worldkillersFailed));
    }

    [Fact]
    public void An_asteroid_destroys_places_facilities_and_research()
    {
        var world = World();
        world.orbit.moons[0].population = 5000;
        for (var i = 0; i < 40; i++)
        {
            var city = new QVCity("", 0.5, 0.5, 1) { population = 6e9 };
            for (var j = 0; j < 5; j++)
                city.facilities.Add(new(city) { type = QVFacilityType.HeatIncrease2Borehole });
            world.cities.Add(city);
            world.outposts.Add(new());
        }
        for (var type = QVFacilityType.Empty + 1; type < QVFacilityType.Count; type++)
            world.addResearch(type);
        world.currentMissions.Add(new("", QVMissionType.ChangePressure, 0, 1));
        world.priorityMission = world.currentMissions[0];

        var pressureBefore = world.airPressure;
        var heatBefore = world.baseHeat;
        world.StartWorldkiller();
        world.worldkillerTimer.incrementWithCount(1000000);

        Assert.Equal((1, false, 0, null),
            (world.worldkillersFailed, world.worldkillerTimer.isActive(), world.currentMissions.Count, world.priorityMission));
        Assert.InRange(world.cities.Count, 8, 32);
        Assert.InRange(world.outposts.Count, 1, 20);
        Assert.InRange(world.researchLog.Count, 6, 30);
        Assert.InRange(world.cities.Sum(c => c.facilities.Count), 1, world.cities.Count * 5 - 1);
        Assert.All(world.cities, city => Assert.InRange(city.population, 1.5e9, 3e9));
        Assert.Equal(5000, world.orbit.moons[0].population);
        Assert.InRange(world.airPressure - pressureBefore, 170000, 200000);
        Assert.InRange(world.baseHeat - heatBefore, -75000, 25000);

        var placesLost = 80 - world.cities.Count - world.outposts.Count;
        var facilitiesLost = 200 - world.cities.Sum(c => c.facilities.Count);
        var deaths = 240e9 - world.cities.Sum(c => c.population);
        Assert.Contains($"{placesLost} outposts and cities were destroyed and {facilitiesLost} facilities were lost",
            Notice.Open.Single().Text);
        Assert.Contains($"{deaths:N0} people", Notice.Open.Single().Text);
    }

    [Theory]
    [InlineData("6.2.0", "6.2", false)]
    [InlineData("6.10", "6.9.1", true)]
    [InlineData("7.0.0", "7.0", false)]
    [InlineData("7.0", "6.9.1", true)]
    [InlineData("6.9", "6.9.1", false)]
    [InlineData("soon", "6.9.1", false)]
    public void Versions_are_compared_part_by_part(string offered, string own, bool isNewer) =>
        Assert.Equal(isNewer, QVGame.IsNewer(offered, own));

    [Fact]
    public void Updating_the_game_is_rewarded()
    {
        var world = World();
        world.money = 0;
        world.CheckForUpdate(50);
        Assert.Empty(Notice.Open);

        Quillon.Variables["update_appversion_android"] = "99.0.0";
        world.CheckForUpdate(50);
        Quillon.Variables.Clear();
        Device.Settings.Set("Store page", "https://example.com/verdanova");
        Notice.Open[0].Choose(Notice.Open[0].Yes);
        Assert.Equal((50, "https://example.com/verdanova"), (world.money, $"{Device.Platform.OpenedUrl}"));
    }

    static (QVGame World, QVCity City) CreateSettledWorld(string planet)
    {
        var world = World(planet);
        world.SetupPlanetSpecifics();
        RandomPlanetName.Instanc.notAutomaticCreation = true;
        var city = new QVCity("Here", 0.5, 0.5, 1) { population = 1000 };
        city.facilities.Add(new(city) { type = QVFacilityType.HeatIncrease2Borehole, level = 3, levelMax = 3 });
        world.cities.Add(city);
        return (world, city);
    }
}
