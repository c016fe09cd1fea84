using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class RaterTests : GameTest
{
    public RaterTests()
    {
        Device.Platform.IsOnline = true;
        Device.Settings.Set("Store page", "https://store.example/verdanova");
        Quillon.Variables.Clear();
        new Node("Canvas").Add<Canvas>();
    }

    [Theory]
    [InlineData(2.4, false)]
    [InlineData(2.6, true)]
    [InlineData(-2.6, true)] // the clock was put back
    public void A_version_is_asked_about_after_some_days(double days, bool isAsked)
    {
        Assert.False(RKRater.shouldShowRater());
        Clock.SetDate(Clock.UtcNow.AddDays(days));
        Assert.Equal(isAsked, RKRater.shouldShowRater());
        Device.Platform.IsOnline = false;
        Assert.False(RKRater.shouldShowRater());
    }

    [Theory]
    [InlineData("RKRater_enabled", "false", "https://store.example")]
    [InlineData("", "", "")]
    public void Nobody_is_asked_without_reason(string variable, string value, string page)
    {
        Quillon.Variables["RKRater_days_required"] = "0";
        Assert.True(RKRater.shouldShowRater());
        Quillon.Variables[variable] = value;
        Device.Settings.Set("Store page", page);
        Assert.False(RKRater.shouldShowRater());
    }

    [Theory]
    [InlineData("yes", "yes", RKRaterResponse.HappyAccepted, "Happy", "Accepted")]
    [InlineData("yes", "no", RKRaterResponse.HappyDeclined, "Happy", "Declined")]
    [InlineData("no", "yes", RKRaterResponse.UnhappyAccepted, "Unhappy", "Accepted")]
    [InlineData("no", "no", RKRaterResponse.UnhappyDeclined, "Unhappy", "Declined")]
    public void One_answer_is_kept_for_each_version(
        string first, string second, RKRaterResponse response, string satisfaction, string callToAction)
    {
        List<IReadOnlyDictionary<string, object>> events = [];
        void Listen(string title, IReadOnlyDictionary<string, object> attributes)
        {
            if (title == "RKRater") events.Add(attributes);
        }

        Quillon.Variables["RKRater_days_required"] = "0";
        AppDelegate.Tracked += Listen;
        var rater = new Node("Rater", Scenes.Find("Canvas")).Add<RKRater>();
        rater.initWithRect(new(100, 100, 400, 92));
        Step();
        foreach (var answer in new[] { first, second, second })
        {
            Host.Tap(HeadlessHost.CenterOf((answer == "yes" ? rater.yesButton : rater.noButton).Node));
            Step(1);
        }
        AppDelegate.Tracked -= Listen;
        Assert.Equal("Thank you!", rater.questionLabel.Text);
        Assert.Equal(((int)response).ToString(), RKRater.RKRaterInfo().ValueForKey(Device.Version));
        Assert.False(RKRater.shouldShowRater());
        var told = Assert.Single(events);
        Assert.Equal((response.ToString(), satisfaction, callToAction, "0"),
            (told["Response"], told["Satisfaction"], told["Call to Action"], told["Days Since Update"]));

        var hasReviewed = response == RKRaterResponse.HappyAccepted;
        Assert.Equal(hasReviewed ? "https://store.example/verdanova" : null, Device.Platform.OpenedUrl?.ToString());
        RKRater.RKRaterInfo().Remove(Device.Version); // as it is in the next version
        Assert.Equal(!hasReviewed, RKRater.shouldShowRater());
    }
}
