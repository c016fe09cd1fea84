namespace Verdanova.Tests;

public class CultureTests : GameTest
{
    [Theory]
    [InlineData(99, 0, 0, 0, 100)]
    [InlineData(249.2, 0, 0, 2, 500)]
    [InlineData(600, 3, 0, 0, 1000)]
    [InlineData(600, 3, 1, 1, 1000)]
    [InlineData(600, 5, 0, 0, 5000)] // the points at 1,000 and 2,500 people are already spent
    [InlineData(600, 5, 4, 4, 5000)] // bonus points don't bring the next one closer
    [InlineData(1e15, 0, 0, 91, 0)]
    public void Population_growth_earns_culture_points(double population, int pointsSpent, int bonusPoints, int pointsAvailable,
        double nextThreshold)
    {
        var world = World();
        world.cities.Add(new() { population = population });
        world.cultureSpent = pointsSpent;
        world.cultureBonus = bonusPoints;
        Assert.Equal((pointsAvailable, nextThreshold), (world.culturePointsAvailable(), world.cultureNextThreshold()));
    }

    [Fact]
    public void Changing_the_culture_spends_bonus_points_first()
    {
        var world = World();
        world.cultureBonus = 1;
        world.changeCultureEconomy(0.9);
        world.changeCultureEconomy(0.9);
        Assert.Equal((1, 1, 0), (world.economy, world.cultureSpent, world.cultureBonus));

        world.orbit.hasBuiltAcademy = true;
        world.changeCultureValues(-0.1f);
        world.increments = 77;
        world.changeCultureIndependence(0.05);
        Assert.Equal((-0.1f, 2, 77), (world.values, world.cultureSpent, world.lastIndependenceIncrement));
        Assert.Equal(19, world.culturePointsUntilIndependence());
    }

    [Theory]
    [InlineData("Mars", 364, 2035, "December 31, 2035")]
    [InlineData("Mars", 365, 2036, "January 1, 2036")]
    [InlineData("Ultima", 0, 250000000, "January 1, 250,000,000")]
    [InlineData("Vaalbara", 31, -3600000000, "February 1, 3,600,000,000 BC")]
    [InlineData("Kepler", 0, 2247, "January 1, 2247")]
    [InlineData("Earth", 0, 2031, "January 1, 2031")] // a year after the date of the tests' clock
    public void Each_increment_is_a_day_in_the_calendar(string planet, long increments, long year, string date) =>
        Assert.Equal((year, date),
            (QVGame.yearWithIncrements(increments, planet), QVGame.dateWithIncrements(increments, planet)));

    [Theory]
    [InlineData("French", "1er janvier 3\u202F600\u202F000\u202F000 av. J.-C.")]
    [InlineData("German", "1. Januar 3.600.000.000 v. Chr.")]
    [InlineData("Portuguese", "1º de janeiro de 3.600.000.000 a.C.")]
    [InlineData("Russian", "1 января 3\u00A0600\u00A0000\u00A0000\u202Fг. до н. э.")]
    [InlineData("Japanese", "紀元前3,600,000,000年1月1日")]
    public void Dates_follow_the_rules_of_the_language(string language, string date)
    {
        QVLocalization.currentLanguage = language;
        Assert.Equal(date, QVGame.dateWithIncrements(0, "Vaalbara"));
        Assert.Equal("1", QVLocalization.stringForKey("1")); // "1er" is only used in dates
    }

    [Theory]
    [InlineData(QVFaction.Gaians, "Earth", "Achieve Unification, and achieve Paradise habitability")]
    [InlineData(QVFaction.UNSA, "Mars", "Achieve Independence, and reach 500,000,000 population")]
    [InlineData(QVFaction.Horizon, "Mars", "Achieve Independence, and reach a balance of 1,000,000,000 Credits")]
    [InlineData(QVFaction.Horizon, "Damu", "Decrypt Artifact")]
    public void A_faction_description_ends_with_its_victory_condition(QVFaction faction, string planet, string victory)
    {
        var lines = QVGame.factionDescriptions(faction, planet).Split('\n');
        Assert.Equal(["", "FACTION DETAILS"], lines[1..3]);
        Assert.Equal((8, $"-- VICTORY: {victory}"), (lines.Length, lines[^1]));
    }
}
