using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.Game.MonthlySignIn;

namespace Verdanova.Tests;

/// <summary>The thirty gifts that follow.</summary>
public sealed class SignInCalendarTests : GameTest
{
    readonly QVGame world;

    public SignInCalendarTests() => world = World();

    static MonthlySignIn Calendar => MonthlySignIn.Instanc;

    void Come(string date)
    {
        Clock.SetDate(DateTime.Parse(date));
        Calendar.SingInThirty();
    }

    [Fact]
    public void Another_day_of_the_month_opens_the_next_gift()
    {
        Come("2027-03-05");
        Assert.Equal(["0", "true"], Calendar.content.Skip(1));
        Come("2027-04-05");
        Assert.Equal("0", Calendar.content[1]);
        Come("2027-04-09");
        Assert.Equal("1", Calendar.content[1]);
        Restart();
        QVLocalization.currentLanguage = "German";
        Come("2027-04-09");
        Assert.Equal("1", Calendar.content[1]);
    }

    [Theory]
    [InlineData(RewardOptions.Credits, 500000, 500, 0, 0)]
    [InlineData(RewardOptions.OP, 6, 0, 6, 0)]
    [InlineData(RewardOptions.Fastforward, 2, 0, 0, 2)]
    [InlineData(RewardOptions.GiftBagOne, 0, 0, 10, 10)]
    [InlineData(RewardOptions.GiftBagTwo, 0, 1500, 15, 0)]
    [InlineData(RewardOptions.GiftBagThree, 0, 0, 15, 10)]
    [InlineData(RewardOptions.None, 5, 0, 0, 0)]
    public void Gifts_hold_what_they_say(RewardOptions gift, int amount, double credits, int points, int hours)
    {
        var (money, op, tokens) = (world.money, QVArchiver.LoadAll().op, QVArchiver.LoadInt(QVConstants.QVFastForwardTokens));
        Calendar.SignInReward(gift, amount);
        Assert.Equal((money + credits, op + points, tokens + hours),
            (world.money, QVArchiver.LoadAll().op, QVArchiver.LoadInt(QVConstants.QVFastForwardTokens)));
    }

    [Fact]
    public void Governors_bring_several_cards_and_are_named()
    {
        Calendar.SignInReward(RewardOptions.GiftBagOneRandomQuadratic, 2);
        var who = QVArchiver.LoadAll().governorRoster.roster.Where(static governor => governor.shards > 0).ToList();
        Assert.Equal(6, who.Sum(static governor => governor.shards));
        Assert.All(who, governor => Assert.Contains($" {governor.Name()}", Notice.Open.Single().Text));
    }
}
