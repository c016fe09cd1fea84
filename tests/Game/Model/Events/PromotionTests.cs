using Verdanova.Engine;

namespace Verdanova.Tests;

public class PromotionTests : EventTest
{
    [Theory]
    [InlineData(nameof(QVEris.otherDiscordLikeOffer), "Verdanova on Discord", 20)]
    [InlineData(nameof(QVEris.otherFacebookLikeOffer), "Verdanova on Facebook", 10)]
    [InlineData(nameof(QVEris.otherBRTwitterFollowOffer), "Brightwell on Twitter", 10, QVConstants.QVHasFollowedOnTwitterUDKey)]
    [InlineData(nameof(QVEris.otherSoundtrackOffer), "Soundtrack", 0, QVConstants.QVMusicPreferenceUDKey)]
    public void Each_promotion_is_rewarded_once(string name, string page, int points, string? requiredSetting = null)
    {
        var offer = Eris.AllEvents().Single(card => card.Method.Name == name);
        QVArchiver.VictoryHistory().Add(new());
        Assert.Null(TryCreateOffer()); // the page has no address yet

        Device.Settings.Set(page, "https://example.com/verdanova");
        if (requiredSetting != null)
        {
            Assert.Null(TryCreateOffer());
            QVArchiver.Save(true, requiredSetting);
        }
        var notice = TryCreateOffer()!.Show();
        var balance = QVArchiver.LoadAll().op;
        notice.Choose(notice.Yes);
        Assert.Equal((points, "https://example.com/verdanova"),
            (QVArchiver.LoadAll().op - balance, $"{Device.Platform.OpenedUrl}"));
        Assert.Null(TryCreateOffer());

        Notice? TryCreateOffer() => Enumerable.Range(0, 500).Select(_ => offer()).FirstOrDefault(static notice => notice != null);
    }
}
