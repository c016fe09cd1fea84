namespace Verdanova.Tests;

/// <summary>Tests offers, which handle everything that the player can pay for.</summary>
public sealed class OfferTests : GameTest
{
    readonly QVGame world;
    readonly Offer offer;
    double price = 100;
    bool isAvailable = true;
    int deliveries;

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
            CheckAvailability = () => isAvailable,
            Deliver = () => deliveries++,
            TrackedAction = new("buy_it"),
        };
    }

    static string? AcceptOffer()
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
    public void An_offer_that_has_become_impossible_is_refused_without_payment(string change, string? refusal)
    {
        offer.ShowTo(world);

        if (change == "it is gone")
            isAvailable = false;
        if (change == "a pause")
            world.paused = true;
        if (change == "a loss")
            world.money = 99;
        if (change == "a newer copy from the cloud")
            World().gameID = world.gameID;

        Assert.Equal(refusal, AcceptOffer());
        Assert.Equal(change switch { "nothing" => (1, 50), "a loss" => (0, 99), _ => (0, 150) }, (deliveries, world.money));
    }

    [Fact]
    public void The_player_can_spend_all_credits_and_accept_free_offers_in_debt()
    {
        price = world.money;
        offer.ShowTo(world);
        AcceptOffer();
        price = 0;
        world.money = -10;
        offer.ShowTo(world);
        AcceptOffer();
        Assert.Equal((2, -10), (deliveries, world.money));
    }

    [Fact]
    public void The_player_never_pays_more_than_the_offered_price()
    {
        offer.ShowTo(world);
        price = 140;
        AcceptOffer();
        Assert.Equal((1, 50), (deliveries, world.money));
    }

    [Fact]
    public void A_lower_price_applies_and_is_saved_together_with_the_goods()
    {
        var trackedActions = new List<object>();
        Tracking.Tracked += Listen;
        (offer with { Price = () => new(Credits: price, Points: 2), Deliver = () => world.cultureBonus = 7 }).ShowTo(world);
        price = 30;
        AcceptOffer();
        Tracking.Tracked -= Listen;
        var saved = QVArchiver.LoadGame(world.gameID)!.game;
        Assert.Equal((120, 7, 3), (saved.money, saved.cultureBonus, QVArchiver.LoadAll().op));
        Assert.Equal(["buy_it"], trackedActions);

        void Listen(string name, IReadOnlyDictionary<string, object> attributes)
        {
            if (name == "kestrin.update")
                trackedActions.Add(attributes["action"]);
        }
    }

    [Fact]
    public void A_player_who_cannot_pay_gets_the_fallback_offer()
    {
        (offer with { FallbackOffer = offer with { Title = "For Points", Price = () => new(Points: 5) } }).ShowTo(world);
        world.money = 0;
        Assert.Equal("For Points", AcceptOffer());
        AcceptOffer();
        Assert.Equal((1, 0, 0), (deliveries, world.money, QVArchiver.LoadAll().op));
    }
}
