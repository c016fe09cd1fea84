namespace Verdanova.Tests;

/// <summary>
/// Tests that players who close the game for a night find what the forecast has told them. In many generated worlds, whatever is
/// lost by the morning was in the forecast, and whatever was in the forecast is lost.
/// </summary>
public class NightTests : GameTest
{
    static readonly QVFacilityZone[] zones =
        [QVFacilityZone.Heat, QVFacilityZone.Pressure, QVFacilityZone.Oxygen, QVFacilityZone.Water, QVFacilityZone.Biomass];

    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    [InlineData(40)]
    [InlineData(60)]
    public void A_night_brings_what_the_player_was_told(int firstSeed)
    {
        for (var seed = firstSeed; seed < firstSeed + 20; seed++)
        {
            var minutes = (2 + seed % 22) * 60;
            var world = CreateWorld(seed);
            var forecast = world.GetForecastForAbsence();
            var question = ForecastText.DescribeAbsence();
            var morning = StayAway(world, minutes);

            var expectedLosses = DescribeLosses(forecast, minutes);
            Assert.Equal($"World {seed}: {expectedLosses}", $"World {seed}: {DescribeLosses(world, morning)}");
            Assert.True(expectedLosses == "" || question != "", $"Nobody told the player what will happen to world {seed}.");
            Assert.Subset(GetLostSpecies(forecast, minutes), GetLostSpecies(world, morning)); // species can recover
            var isMoneyGone = world.money > 0 && morning.money + morning.unclaimedWelcomeBackMoney <= 0;
            Assert.True(!isMoneyGone || question.Contains("nothing will be left"), $"World {seed} has lost all money.");
            foreach (var zone in zones)
                Assert.Equal(forecast.GetValue(minutes, zone), morning.valueForZone(zone), 1.0);
            if (expectedLosses == "")
                Assert.Equal(forecast.CountHomeless(minutes), CountHomeless(morning), 1.0);
        }
    }

    QVGame CreateWorld(int seed)
    {
        var world = new GeneratedWorld(seed).Create();
        world.tutorialStep = TutorialStep.Infinity;
        if (seed % 10 == 3)
            LetLavaRise(world);
        if (seed % 10 == 7)
            LetPeopleLiveOutside(world);
        if (seed % 5 == 1 && world.cities.Count > 0)
            StartPowerBoost(world.cities[0]);
        foreach (var countdown in (RKCountdown[])[world.eris.countdown, world.trappistTimer, world.zorazovodTimer])
            countdown.stopCountdown(); // nobody can foresee these events

        for (var step = 0; step < 30; step++)
        {
            Clock.Advance(TimeSpan.FromSeconds(2));
            world.incrementResourcesFromLast();
        }
        CloseNotices();
        return world;
    }

    /// <summary>Lets a city bring much more water and people for an hour.</summary>
    static void StartPowerBoost(QVCity city)
    {
        var governor = QVGovernor.GovernorForType(QVGovernorType.Epic7);
        governor.level = 10;
        governor.powerCooldownUntil = default; // an earlier world has used the power
        governor.AssignToCity(city);
        governor.ActivatePower(shouldShowPopup: false);
    }

    static void LetLavaRise(QVGame world)
    {
        world.SetHeat(1_500_000);
        world.effects.AddEvent("Volcanoes", Effect.Heat, 300);
    }

    static void LetPeopleLiveOutside(QVGame world)
    {
        world.effects.effects.Clear();
        world.airPressure = QVConstants.IdealPressure;
        world.oxygenContent = QVConstants.IdealOxygen;
        world.SetHeat(QVConstants.IdealHeat);
        world.baseSeaLevel = world.idealSeaLevel;
        world.biomass = 700_000;
        world.HoldSteady(Effect.Heat, Effect.Pressure, Effect.Oxygen, Effect.Water);
    }

    /// <summary>Closes the game for a while, and returns the world as it is then.</summary>
    QVGame StayAway(QVGame world, int minutes)
    {
        var save = Records.Write(world);
        Clock.Advance(TimeSpan.FromMinutes(minutes));
        var morning = QVGame.Current = Records.Read<QVGame>(save);
        morning.incrementResourcesFromLast();
        return morning;
    }

    /// <summary>Lists the cities that will be lost according to a forecast, and says if people will die.</summary>
    static string DescribeLosses(QVGame.WorldForecast forecast, int minutes)
    {
        var cities = forecast.LostCities.Where(danger => danger.MinutesLeft <= minutes).Select(static danger => danger.City!);
        var willPeopleDie = forecast.Dangers.Exists(danger =>
            danger.Target == QVGame.DangerTarget.People && danger.MinutesLeft <= minutes);
        return DescribeLosses(cities, willPeopleDie);
    }

    /// <summary>Lists the cities that have been lost during an absence, and says if people have died.</summary>
    static string DescribeLosses(QVGame evening, QVGame morning)
    {
        var cities = evening.cities.Where(city => !morning.cities.Exists(other => other.siteID == city.siteID));
        var havePeopleDied = Notice.Open.Any(static notice => notice.Text.Contains("Died without a home"));
        CloseNotices();
        return DescribeLosses(cities, havePeopleDied);
    }

    static double CountHomeless(QVGame world) => world.cities.Sum(static city => Math.Max(0, city.population - city.habitations));

    static string DescribeLosses(IEnumerable<QVCity> cities, bool arePeopleDying)
    {
        var names = string.Join(", ", cities.Select(static city => city.name).Order());
        return arePeopleDying ? $"{names} (people without a home die)" : names;
    }

    static HashSet<string> GetLostSpecies(QVGame.WorldForecast forecast, int minutes) =>
        [.. forecast.LostSpecies.Where(lost => lost.Minutes <= minutes).Select(static lost => lost.Species.name)];

    static HashSet<string> GetLostSpecies(QVGame evening, QVGame morning)
    {
        var survivors = morning.biosphere.Living.Select(static species => species.name);
        return [.. evening.biosphere.Living.Select(static species => species.name).Except(survivors)];
    }
}
