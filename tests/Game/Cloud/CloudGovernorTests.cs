using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public sealed class CloudGovernorTests : CloudTest
{
    /// <summary>
    /// Tests that an upgrade isn't lost if the game merges a copy from another device while the governor's popup is open.
    /// </summary>
    [Fact]
    public void Upgrading_a_governor_works_after_a_merge()
    {
        AppDelegate.SaveDefaultValues();
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        KnowAllHints();
        Save("a", 1).firstTimeInGame = false;

        var governor = QVGovernor.GovernorForType(QVGovernorType.Common1);
        governor.shards = 100;
        governor.level = 1;
        QVArchiver.LoadAll().Save(false);
        var zip = CreateCopy();

        Scenes.Load(nameof(GameViewController));
        Step(3);
        governor.ShowDetailPopup();
        Step(1);

        CloudMerger.CacheLocalSaveGameIncrements();
        DownloadedCopy.Unpack([.. zip]);
        CloudMerger.MergeData(AppDelegate.cachedSaveGameIncrements);

        TapText("Upgrade");
        Restart();
        Assert.Equal(2, QVGovernor.GovernorForType(QVGovernorType.Common1).level);
    }
}
