using Verdanova.Engine;

namespace Verdanova.Tests;

public class HolidayTests : EventTest
{
    [Theory]
    [InlineData(1, 1, "Moon", 25)]
    [InlineData(1, 25, "Moon", 50)]
    [InlineData(2, 9, "Earth", 25)]
    [InlineData(4, 22, "Earth", 50)]
    [InlineData(4, 22, "Vaalbara", 50)] // the same planet, long ago
    [InlineData(4, 22, "Moon", 25)]
    [InlineData(7, 20, "Moon", 50)]
    [InlineData(12, 25, "Moon", 25)]
    public void Holidays_give_Orvex_Points(int month, int day, string planet, int points)
    {
        CreateSettledWorld(planet);
        var pointsBefore = QVArchiver.LoadAll().op;
        RunHolidayEvents(month, day);
        Assert.Equal(points, QVArchiver.LoadAll().op - pointsBefore);
    }

    /// <summary>
    /// Tests that both answers bring the same present. So does no answer, because the player may have closed the game.
    /// </summary>
    [Theory]
    [InlineData("Treat")]
    [InlineData("Trick")]
    [InlineData(null)]
    public void Halloween_gives_the_same_present_for_any_answer(string? answer)
    {
        Clock.SetDate(new(2030, 10, 31, 12, 0, 0, DateTimeKind.Utc));
        var pointsBefore = QVArchiver.LoadAll().op;
        var notice = Eris.halloweenTrickOrTreat()!.Show();
        if (answer != null)
            notice.Choose(answer == "Treat" ? notice.Yes : notice.No!);
        Assert.Equal(25, QVArchiver.LoadAll().op - pointsBefore);
        Assert.Contains(answer == null ? "25 Orvex Points" : $"{answer}\n{LastNotice.Text}",
            Assert.Single(CurrentWorld.history).ValueForKey("message"));
    }

    [Fact]
    public void Holiday_events_do_not_occur_after_midnight()
    {
        var cards = Eris.HolidayOn(new(2030, 12, 25));
        Clock.SetDate(new(2030, 12, 26, 12, 0, 0, DateTimeKind.Utc));
        Assert.All(cards, static card => Assert.Null(card()));
        Assert.Empty(CurrentWorld.history);
    }

    [Fact]
    public void The_Earth_Day_agreement_helps_plants_to_grow()
    {
        Clock.SetDate(new(2030, 4, 22, 12, 0, 0, DateTimeKind.Utc));
        Assert.Null(Eris.earthDayAgreement()); // there are no plants

        CreateSettledWorld("Earth");
        var effectsBefore = CountEffects();
        CurrentWorld.isUsingBiospheres = true;
        Assert.NotNull(Eris.earthDayAgreement());
        Assert.Equal(effectsBefore, CountEffects()); // designed species don't need the effect

        CurrentWorld.isUsingBiospheres = false;
        Assert.NotNull(Eris.earthDayAgreement());
        Assert.Equal(effectsBefore + 1, CountEffects());

        static int CountEffects() => CurrentWorld.allCitiesAndMoons(false).Sum(static city => city.effects.effects.Count);
    }

    void RunHolidayEvents(int month, int day)
    {
        Clock.SetDate(new(2030, month, day, 12, 0, 0, DateTimeKind.Utc));
        foreach (var card in Eris.HolidayOn(Time.Now))
            card();
    }
}
