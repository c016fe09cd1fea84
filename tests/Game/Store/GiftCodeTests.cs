using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public sealed class GiftCodeTests : GameTest
{
    readonly QVGame world;

    public GiftCodeTests()
    {
        AppDelegate.SaveDefaultValues();
        _ = AppDelegate.Instance;
        world = World();
        world.hasStarted = true;
        world.money = 0;
        QVArchiver.LoadAll().op = 0;
    }

    (double, int) Balance => (world.money, QVArchiver.LoadAll().op);

    [Fact]
    public void A_gift_code_can_be_used_once()
    {
        Carrow.ValidatePromoCode("LANDFALL");
        Carrow.ValidatePromoCode(" LANDFALL "); // again, before the first answer
        Assert.Equal((0, 0), Balance);

        Step(1);
        Assert.Equal((1000, 5), Balance);
        Assert.Contains(Notice.Open, static notice => notice.Title == "Code Already Used");

        QVArchiver.FinishWriting();
        QVArchiver.MarkDataCacheDirty();
        Carrow.ValidatePromoCode("LANDFALL");
        Step(1);
        Assert.Equal((1000, 5), Balance);
        Assert.Equal(["LANDFALL"], QVArchiver.LoadList(QVConstants.QVPromoCodesHistoryUDKey)!);
    }

    [Theory]
    [InlineData("landfall")]
    [InlineData("")]
    public void An_invalid_gift_code_is_refused(string code)
    {
        Carrow.ValidatePromoCode(code);
        Step(1);
        Assert.Equal("Code Not Recognized", Assert.Single(Notice.Open).Title);
        Assert.Empty(QVArchiver.LoadList(QVConstants.QVPromoCodesHistoryUDKey)!);
    }

    [Fact]
    public void All_products_of_gift_codes_exist()
    {
        foreach (var row in Table.Cells(new StringReader(EmbeddedText.Read<AppDelegate>("GiftCodes.txt"))))
            Assert.All(row[1].Split(',', StringSplitOptions.TrimEntries),
                static product => Assert.NotEqual("", Goods.NameOf(product)));
    }

    [Fact]
    public void The_page_shows_the_gift_and_accepts_another_code()
    {
        Host.Open(nameof(ExchangePacketScenePage));
        Step(1);
        Host.Type("FIRST-RAIN");
        Host.PressKey(Key.Enter);
        Step(1);
        Assert.Equal((500, 0), Balance);
        Assert.Contains(Scenes.Find("SafeArea")!.GetAllInChildren<Label>(),
            static label => label.Text.Contains("6 Fast-Forward Hours"));

        var field = Scenes.Find("SafeArea")!.GetInChildren<InputField>()!;
        Assert.Equal("", field.Text);

        CloseNotices();
        Step(0.5);
        Host.Type("O");
        Host.PressKey(Key.Enter);
        Step(1);
        Assert.Single(Scenes.FindComponents<RKPopupView>());

        Host.PressKey(Key.Enter); // only closes the popup
        Step(0.5);
        Host.Type("P");
        Assert.Equal("OP", field.Text);
    }

    [Fact]
    public void Points_from_offers_are_credited_once()
    {
        AppDelegate.OfferwallAdCredited(new Dictionary<string, string> { ["credits"] = "20", ["totalCredits"] = "20" });
        AppDelegate.OfferwallAdCredited(new Dictionary<string, string> { ["totalCredits"] = "50" });
        AppDelegate.OfferwallAdCredited(new Dictionary<string, string> { ["credits"] = "many", ["totalCredits"] = "50" });
        Assert.Equal((0, 50), Balance);
    }
}
