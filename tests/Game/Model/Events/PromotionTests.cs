using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class PromotionTests : EventTest
{
    [Theory]
    [InlineData("otherDiscordLikeOffer", "Verdanova on Discord", 20)]
    [InlineData("otherFacebookLikeOffer", "Verdanova on Facebook", 10)]
    [InlineData("otherBRTwitterFollowOffer", "Brightwell on Twitter", 10, QVConstants.QVHasFollowedOnTwitterUDKey)]
    [InlineData("otherSoundtrackOffer", "Soundtrack", 0, QVConstants.QVMusicPreferenceUDKey)]
    public void Who_follows_once_is_rewarded_once(string name, string page, int points, string? before = null)
    {
        QVArchiver.VictoryHistory().Add(new());
        Assert.Null(Make()); // it leads nowhere
        Device.Settings.Set(page, "https://example.com/verdanova");
        if (before != null)
        {
            Assert.Null(Make());
            QVArchiver.Save(true, before);
        }
        var (notice, balance) = (Make()!.Show(), QVArchiver.LoadAll().op);
        notice.Give(notice.Yes);
        Assert.Equal((points, "https://example.com/verdanova"), (QVArchiver.LoadAll().op - balance, $"{Device.Platform.OpenedUrl}"));
        Assert.Null(Make());

        Notice? Make() => Enumerable.Range(0, 500).Select(_ => QVEris.MakeOffer(name)).FirstOrDefault(static notice => notice != null);
    }
}
