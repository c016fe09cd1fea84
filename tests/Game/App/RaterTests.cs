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
    [InlineData(-2.6, true)] // the clock was set back
    public void The_player_is_asked_to_rate_a_version_after_a_few_days(double days, bool isAsked)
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
    public void The_player_is_not_asked_to_rate_if_disabled_or_without_a_store_page(string variable, string value, string page)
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
    public void One_rating_is_stored_for_each_version(
        string first, string second, RKRaterResponse response, string satisfaction, string callToAction)
    {
        List<IReadOnlyDictionary<string, object>> events = [];
        void Listen(string title, IReadOnlyDictionary<string, object> attributes)
        {
            if (title == "RKRater")
                events.Add(attributes);
        }

        Quillon.Variables["RKRater_days_required"] = "0";
        Tracking.Tracked += Listen;
        var rater = new Node("Rater", Scenes.Find("Canvas")).Add<RKRater>();
        rater.initWithRect(new(100, 100, 400, 92));
        Step();

        foreach (var answer in new[] { first, second, second })
        {
            Host.Tap(HeadlessHost.CenterOf((answer == "yes" ? rater.yesButton : rater.noButton).Node));
            Step(1);
        }

        Tracking.Tracked -= Listen;
        Assert.Equal("Thank you!", rater.questionLabel.Text);
        Assert.Equal(((int)response).ToString(), RKRater.RKRaterInfo().ValueForKey(Device.Version));
        Assert.False(RKRater.shouldShowRater());

        var told = Assert.Single(events);
        Assert.Equal((response.ToString(), satisfaction, callToAction, "0"),
            (told["Response"], told["Satisfaction"], told["Call to Action"], told["Days Since Update"]));

        var hasReviewed = response == RKRaterResponse.HappyAccepted;
        Assert.Equal(hasReviewed ? "https://store.example/verdanova" : null, Device.Platform.OpenedUrl?.ToString());
        RKRater.RKRaterInfo().Remove(Device.Version); // as in the next version, which has no answer yet
        Assert.Equal(!hasReviewed, RKRater.shouldShowRater());
    }

    [Fact]
    public void Tapping_both_answers_at_once_counts_as_one()
    {
        var rater = new Node("Rater", Scenes.Find("Canvas")).Add<RKRater>();
        rater.initWithRect(new(100, 100, 400, 92));
        for (var question = 0; question < 2; question++)
        {
            Button[] buttons = [rater.noButton, rater.yesButton];
            foreach (var phase in new[] { TouchPhase.Began, TouchPhase.Ended })
            {
                for (var i = 0; i < 2; i++)
                    Input.PostTouch(i, phase, HeadlessHost.CenterOf(buttons[i].Node));
                Step();
            }
            Step(2);
        }
        Assert.Equal(((int)RKRaterResponse.UnhappyDeclined).ToString(), RKRater.RKRaterInfo().ValueForKey(Device.Version));
        Assert.Null(Device.Platform.OpenedUrl);
    }

    [Theory]
    [InlineData(2.4, false)]
    [InlineData(2.6, true)]
    public void The_second_rating_question_also_waits_a_few_days(double days, bool isAsked)
    {
        BRRater.info = null;
        new Node("").Add<AppInfo>();
        Assert.False(BRRater.shouldShowRater());

        Clock.SetDate(Clock.UtcNow.AddDays(days));
        BRRater.info = null; // as after a restart, when the file is read again
        Assert.Equal(isAsked, BRRater.shouldShowRater());

        BRRater.RateCurrentVersion(RKRaterResponse.UnhappyDeclined);
        BRRater.info = null;
        Assert.False(BRRater.shouldShowRater());
    }

    [Theory]
    [InlineData(true, "Thank you!", "mailto:play@example.org")]
    [InlineData(false, "Thank you! Please send your thoughts to help@example.org", null)]
    public void Feedback_is_sent_by_email(bool isOnline, string lastWords, string? mail)
    {
        BRRater.info = null;
        Device.Platform.IsOnline = isOnline;
        Device.Settings.Set("Feedback address", "play@example.org");
        Device.Settings.Set("Support address", "help@example.org");
        var ground = Node.View("Ground", Scenes.Find("Canvas")).Add<Image>();
        UIKit.setToRect(new(100, 100, 400, 92), ground.Node);
        BRRater.init(ground, Color.Black, Color.White);
        Step();

        Host.Tap(HeadlessHost.CenterOf(BRRater.noButton.Node));
        Step(1);
        Host.Tap(HeadlessHost.CenterOf(BRRater.yesButton.Node));
        Step(1);
        Assert.Equal((lastWords, false), (BRRater.questionLabel.Text, BRRater.yesButton.Exists()));
        Assert.Equal(RKRaterResponse.UnhappyAccepted, Assert.Single(BRRater.Info().entries).response);
        Assert.Equal(mail, Device.Platform.OpenedUrl?.ToString().Split('?')[0]);
    }
}
