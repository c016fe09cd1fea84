using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests offers, which handle everything that the player can pay for.</summary>
public sealed class OfferTests : GameTest
{
    readonly QVGame world;
    readonly Offer offer;
    double price = 100;
    bool isThere = true;
    int delivered;

    public OfferTests()
    {
        world = World();
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        world.money = 150;
        QVArchiver.LoadAll().op = 5;
        offer = new("Buy It")
        {
            Price = () => new(Credits: price),
            Refusal = "Building this facility would cost %@, while you currently only have %@.",
            CheckAvailability = () => isThere,
            Deliver = () => delivered++,
            TrackedAction = new("buy_it"),
        };
    }

    static string? Answer()
    {
        var question = Notice.Open.Single();
        question.Choose(question.Yes);
        return Notice.Open.SingleOrDefault()?.Title;
    }

    [Theory]
    [InlineData("nothing", null)]
    [InlineData("it is gone", null)]
    [InlineData("a pause", "Game Paused")]
    [InlineData("a loss", "Not Enough Credits")]
    [InlineData("a newer copy from the cloud", null)]
    public void What_has_come_in_the_way_before_the_answer_is_told_and_nothing_is_paid(string change, string? refusal)
    {
        offer.ShowTo(world);
        if (change == "it is gone")
            isThere = false;
        if (change == "a pause")
            world.paused = true;
        if (change == "a loss")
            world.money = 99;
        if (change == "a newer copy from the cloud")
            World().gameID = world.gameID;
        Assert.Equal(refusal, Answer());
        Assert.Equal(change switch { "nothing" => (1, 50), "a loss" => (0, 99), _ => (0, 150) }, (delivered, world.money));
    }

    [Fact]
    public void Nobody_pays_more_than_he_was_told()
    {
        offer.ShowTo(world);
        price = 140;
        Answer();
        Assert.Equal((1, 50), (delivered, world.money));
    }

    [Fact]
    public void The_price_is_that_of_the_answer_and_on_the_disk_with_the_goods()
    {
        var deeds = new List<object>();
        Tracking.Tracked += Listen;
        (offer with { Price = () => new(Credits: price, Points: 2), Deliver = () => world.cultureBonus = 7 }).ShowTo(world);
        price = 30;
        Answer();
        Tracking.Tracked -= Listen;
        var saved = QVArchiver.LoadGame(world.gameID)!.game;
        Assert.Equal((120, 7, 3), (saved.money, saved.cultureBonus, QVArchiver.LoadAll().op));
        Assert.Equal(["buy_it"], deeds);

        void Listen(string name, IReadOnlyDictionary<string, object> attributes)
        {
            if (name == "kestrin.update")
                deeds.Add(attributes["action"]);
        }
    }

    [Fact]
    public void Who_cannot_pay_may_be_offered_another_way()
    {
        (offer with { FallbackOffer = offer with { Title = "For Points", Price = () => new(Points: 5) } }).ShowTo(world);
        world.money = 0;
        Assert.Equal("For Points", Answer());
        Answer();
        Assert.Equal((1, 0, 0), (delivered, world.money, QVArchiver.LoadAll().op));
    }
}
