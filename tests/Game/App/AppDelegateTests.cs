using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests what the application does for all screens, such as reminders, the safe area, and tracking.</summary>
public sealed class AppDelegateTests : GameTest
{
    [Theory]
    [InlineData("Mars", 601, 600, 600, "Culture")]
    [InlineData("Mars", 600, 601, 600, "Mine")]
    [InlineData("Mars", 600, 600, 601, "Birthrate")]
    [InlineData("", 601, 601, 601)]
    public void The_player_is_reminded_of_boosts_that_end_after_leaving(string planet, int cultureSeconds, int mineSeconds,
        int birthrateSeconds, params string[] reminders)
    {
        var world = World(planet);
        world.cultureBoostSecondsRemaining = cultureSeconds;
        world.mineBoostSecondsRemaining = mineSeconds;
        world.birthrateBoostSecondsRemaining = birthrateSeconds;
        AppDelegate.shouldHideWelcomePopup = true;
        _ = AppDelegate.Instance;

        Loop.Focus(false);
        string[] boosts = ["Culture", "Mine", "Birthrate"];
        Assert.Equal(reminders, boosts.Where(static boost => QVArchiver.Exists($"notification{boost}Boost10Remaining")));
        Assert.False(AppDelegate.shouldHideWelcomePopup);
    }

    [Fact]
    public void The_safe_area_excludes_covered_parts_of_the_screen()
    {
        Screen.Resize(2400, 1080);
        new Node("Canvas").Add<Canvas>().Resolution = 1000;
        var panel = Node.View("SafeArea", Scenes.Find("Canvas"));
        AppDelegate.ApplySafeArea(new(100, 0, 2200, 1080), panel);
        Assert.Equal((41.67f, 0, 916.67f, 450),
            (RoundToHundredths(panel.Box.Position.X), panel.Box.Position.Y, RoundToHundredths(panel.Box.Width),
                panel.Box.Height));

        static float RoundToHundredths(float value) => MathF.Round(value, 2);
    }

    [Theory]
    [InlineData(1280, 720, 500, 500)]
    [InlineData(1024, 768, 500, 500)]
    [InlineData(2400, 1080, 720, 900)]
    [InlineData(2400, 1080, 500, 625)]
    public void The_interface_size_is_limited_by_the_height_of_the_screen(int width, int height, int selected, float expected)
    {
        Screen.Resize(width, height);
        QVArchiver.Save(selected, QVConstants.QVScreenResolution);
        Assert.Equal(expected, AppDelegate.ScreenResolution().X);
    }

    [Theory]
    [InlineData(nameof(MainMenu), true)]
    [InlineData(nameof(BundleListViewController), true)]
    [InlineData(nameof(ExamineCityViewController), true)]
    [InlineData(nameof(NewCityPlacementViewController), false)]
    public void Resizing_the_window_reloads_the_screen_if_nothing_is_lost(string screen, bool isReloaded)
    {
        _ = AppDelegate.Instance;
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        var world = World();
        world.tutorialStep = TutorialStep.Infinity;
        world.cities.Add(new("", 0.5, 0.5));
        AppDelegate.segueObjectValues["ExamineCityViewController.site"] = world.cities[0];

        Host.Open(screen);
        Step(1);

        Screen.Resize(1024, 768);
        Step(1);
        Assert.Equal((screen, isReloaded ? 768 : 576), (Scenes.Active, Screen.Height));
    }

    [Fact]
    public void Tracked_events_include_the_state_of_the_world()
    {
        var attributes = new Dictionary<string, object> { ["action"] = "begun", ["open_planet_count"] = -1 };
        AppDelegate.currentGame = new();
        AppDelegate.AdjustTrackCustomEvent("mission.update", attributes, null);
        Assert.Equal(["action", "open_planet_count", "completed_planet_count"], attributes.Keys);
        Assert.Equal(0, attributes["open_planet_count"]);

        var world = World();
        AppDelegate.AdjustTrackCustomEvent("mission.update", attributes, null);
        Assert.Equal(10, attributes.Count);

        world.isUsingBiospheres = true;
        AppDelegate.AdjustTrackCustomEvent("mission.update", attributes, null);
        Assert.Equal(16, attributes.Count);

        world.independence = 1;
        world.researchLog = [QVFacilityType.Habitations1HabUnit, (QVFacilityType)1, (QVFacilityType)3, (QVFacilityType)4];
        AppDelegate.AdjustAddPlanetStats(attributes);
        AppDelegate.AdjustAddResearchStats(attributes);
        Assert.Equal((1, 2, 1, 1, 0), (attributes["victory_conditions_completed"], attributes["temp_d"], attributes["temp_i"],
            attributes["pop_hab"], attributes["pop_grow"]));
    }

    [Fact]
    public void An_email_has_exactly_one_recipient()
    {
        BRAppDelegate.Email("help@example.org", "Ice & fire", "a=b\n?");
        var expectedUrl = "mailto:help@example.org?subject=Ice%20%26%20fire&body=a%3Db%0A%3F";
        Assert.Equal(expectedUrl, Device.Platform.OpenedUrl?.AbsoluteUri);
        foreach (var address in new[] { "help@example.org?bcc=all@example.org", "help@example.org\nBcc: all@example.org" })
            BRAppDelegate.Email(address, "", "");
        Assert.Equal(expectedUrl, Device.Platform.OpenedUrl?.AbsoluteUri);
    }

    [Theory]
    [InlineData("Ada, Grace", 200, "Ada, Grace")]
    [InlineData("Ada, Grace", 500, "Mary")]
    [InlineData("Got an error: 7", 200, "Mary")]
    [InlineData(" ", 200, "Mary")]
    public void The_list_of_supporters_is_only_replaced_by_a_valid_one(string answer, int status, string expectedList)
    {
        QVArchiver.Save("Mary", QVConstants.QVPatronsList);
        using var server = new TestServer("/AppSupport/PatreonAPI/patrons.php", answer, status);
        var request = AppDelegate.Instance.StartCoroutine(AppDelegate.CheckForPatrons());
        Until(() => !request.IsRunning);
        Assert.Equal(expectedList, QVArchiver.Load(QVConstants.QVPatronsList));
    }

    [Fact]
    public void Textures_of_deleted_worlds_are_deleted()
    {
        foreach (var planet in new[] { "My_Moon", "Mars" })
        {
            World(planet).hasStarted = true;
            AppDelegate.currentGame.SaveChange();
        }

        var world = AppDelegate.currentGame;
        string[] kept =
        [
            "Planet_Mars_Height.png", "Planet_My%5FMoon_Height.png", $"Planet_Mars_Height_{world.gameID}.png",
            $"ResourceDist_site_3_{world.gameID}.png", "own.png",
        ];
        Directory.CreateDirectory(TextureFiles.Folder);
        string[] outdated =
            ["Planet_Gone_Height.png", "Planet_Mars_Height_Mars-gone.png", "ResourceDist_site_3_Mars-gone.png"];
        foreach (var name in kept.Concat(outdated))
            File.WriteAllText(TextureFiles.Folder + name, "");

        AppDelegate.clearTexturesAndSaveFiles();
        Assert.Equal(kept.Order(), Directory.GetFiles(TextureFiles.Folder).Select(Path.GetFileName).Order());
    }

    [Theory]
    [InlineData(null, "true", "true")]
    [InlineData("true\nfalse\n", "true", "false")]
    [InlineData("true", "true", "true")]
    [InlineData("maybe\ntrue", "true", "true")]
    [InlineData("False\nTrue", "false", "true")]
    public void Prompts_with_a_damaged_record_are_shown_again(string? file, params string[] content)
    {
        var path = Archiver.ArchivePath() + "PromptRecord.txt";
        if (file != null)
            Archiver.SyncSaveFile(path, file);
        var record = new Node("record").Add<PromptRecord>();
        record.Init();
        Assert.Equal(content, record.content);

        record.ChangContent(1);
        QVArchiver.FinishWriting();
        Assert.Equal([content[0], "false"], File.ReadAllLines(path));
    }
}
