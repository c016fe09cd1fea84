using Verdanova.Engine;
using Verdanova.Game;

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
    public void Holidays_bring_presents(int month, int day, string planet, int points)
    {
        Settle(planet);
        var before = QVArchiver.LoadAll().op;
        Celebrate(month, day);
        Assert.Equal(points, QVArchiver.LoadAll().op - before);
    }

    /// <summary>
    /// Tests that both answers bring the same present. So does no answer, because the player may have closed the game.
    /// </summary>
    [Theory]
    [InlineData("Treat")]
    [InlineData("Trick")]
    [InlineData(null)]
    public void A_trick_is_as_good_as_a_treat(string? answer)
    {
        Clock.SetDate(new(2030, 10, 31, 12, 0, 0, DateTimeKind.Utc));
        var before = QVArchiver.LoadAll().op;
        var notice = Eris.halloweenTrickOrTreat()!.Show();
        if (answer != null)
            notice.Choose(answer == "Treat" ? notice.Yes : notice.No!);
        Assert.Equal(25, QVArchiver.LoadAll().op - before);
        Assert.Contains(answer == null ? "25 Orvex Points" : $"{answer}\n{Last.Text}",
            Assert.Single(Place.history).ValueForKey("message"));
    }

    [Fact]
    public void After_midnight_it_is_over()
    {
        var cards = Eris.HolidayOn(new(2030, 12, 25));
        Clock.SetDate(new(2030, 12, 26, 12, 0, 0, DateTimeKind.Utc));
        Assert.All(cards, static card => Assert.Null(card()));
        Assert.Empty(Place.history);
    }

    [Fact]
    public void An_agreement_makes_the_wild_grow()
    {
        Clock.SetDate(new(2030, 4, 22, 12, 0, 0, DateTimeKind.Utc));
        Assert.Null(Eris.earthDayAgreement()); // there are no plants
        Settle("Earth");
        var before = Effects();
        Place.isUsingBiospheres = true;
        Assert.NotNull(Eris.earthDayAgreement());
        Assert.Equal(before, Effects()); // designed species don't need the effect
        Place.isUsingBiospheres = false;
        Assert.NotNull(Eris.earthDayAgreement());
        Assert.Equal(before + 1, Effects());

        static int Effects() => Place.allCitiesAndMoons(false).Sum(static city => city.effects.effects.Count);
    }

    void Celebrate(int month, int day)
    {
        Clock.SetDate(new(2030, month, day, 12, 0, 0, DateTimeKind.Utc));
        foreach (var card in Eris.HolidayOn(Time.Now))
            card();
    }
}
