namespace Verdanova.Game;

// The settings in the control panel: the size of the interface, sounds, and the language.
public sealed partial class AppDelegate
{
    const int MaxUiWidth = 1500, ResolutionStep = 100;

    /// <summary>The minimum height of the interface, in units. Every screen must fit its controls into this height.</summary>
    const int MinUiHeight = 281;

    /// <summary>
    /// The settings key for whether the player is told about rewards from transmissions: "true" or "false". Only owners of the
    /// signal tower can change this.
    /// </summary>
    internal const string AdvertisingTipsKey = "Close ads";

    static string MusicTitle => QVArchiver.LoadBool(QVConstants.QVMusicPreferenceUDKey) ? "Music: ON" : "Music: OFF";
    static string BeepsTitle => QVArchiver.LoadBool(QVConstants.QVBeepsPreferenceUDKey) ? "Beeps: ON" : "Beeps: OFF";

    static string AdvertisingTitle => Device.Settings.GetString(AdvertisingTipsKey) switch
    {
        "true" => "Advertising reward tips: on",
        "false" => "Advertising reward tips: off",
        _ => "",
    };

    /// <summary>
    /// The aspect ratio of a standard screen. A wider screen has room for more units, but doesn't show them larger.
    /// </summary>
    const float StandardAspectRatio = 16f / 9;

    static float AspectRatio => (float)Screen.Width / Screen.Height;

    /// <summary>
    /// The smallest width that the player can choose, in units. It is lower on large screens, where everything can be larger.
    /// </summary>
    static float MinUiWidth => MathF.Max(DeviceDiagonalSizeInInches() > 7 ? 500 : 600, MinUiWidthForHeight);

    static float MinUiWidthForHeight => MathF.Ceiling(MinUiHeight * MathF.Min(AspectRatio, StandardAspectRatio));

    /// <summary>
    /// The width of the interface on a standard screen, in units. The fewer units, the larger everything looks.
    /// </summary>
    static float UiWidth
    {
        get
        {
            const int DefaultWidth = 720;
            var chosenWidth = QVArchiver.LoadInt(QVConstants.QVScreenResolution);
            return MathF.Max(chosenWidth > 0 ? chosenWidth : DefaultWidth, MinUiWidthForHeight);
        }
    }

    /// <summary>Whether the player owns the signal tower, which receives the rewards of transmissions without a video.</summary>
    public static bool HasSignalTower => MonthlyCardTime.IsHeld;

    public static void SetupSettings()
    {
        const float LanguageWidth = 80, TipsWidth = 209.5f; // the tips have a much longer title
        var general = AddRow(0,
            new("Resolution", SelectResolutionTapped),
            new("Clear Cache", clearCacheTapped));
        var sounds = AddRow(1,
            new(MusicTitle, toggleMusicPlayback),
            new(BeepsTitle, toggleBeeps));
        var others = HasSignalTower
            ? AddRow(2,
                new("Language", SelectLanguageTapped, LanguageWidth),
                new(AdvertisingTitle, ToggleAdvertisingTips, TipsWidth))
            : AddRow(2, new RowButton("Language", SelectLanguageTapped));

        currentMenuObjects = [general[0], .. sounds, .. general[1..], .. others];
        MatchRowFontSizes();
    }

    public static void toggleMusicPlayback(RKButton sender)
    {
        Toggle(QVConstants.QVMusicPreferenceUDKey);
        SetButtonTitle(sender, MusicTitle);
        playNextSong();
    }

    public static void toggleBeeps(RKButton sender)
    {
        Toggle(QVConstants.QVBeepsPreferenceUDKey);
        SetButtonTitle(sender, BeepsTitle);
    }

    public static void clearCacheTapped()
    {
        var question = QVLocalization.stringForKey("Clear the cache?");
        Notice.Ask("Clear Cache", question, currentGame.factionIcon(), clearTexturesAndSaveFiles);
    }

    /// <summary>
    /// Lets the player change the size of the interface. After each change, the hub reloads and opens this popup again, so that
    /// the player sees the result.
    /// </summary>
    public static void SelectResolutionTapped()
    {
        var popup = new Node(nameof(QVPermissionPopup)).Add<QVPermissionPopup>();
        popup.init();
        popup.setTitle(QVLocalization.stringForKey("Resolution"));
        popup.setSummary(QVLocalization.stringForKey("How would you like to change the size of the User Interface?"));
        popup.summaryLabel.Alignment = Alignment.MiddleCenter;
        popup.setTapToDismiss(false);
        popup.setImage(null);

        popup.setCancelTitle(QVLocalization.stringForKey("Done"));
        popup.mainButton = popup.cancelButton; // Enter changes nothing

        popup.setYesTitle(QVLocalization.stringForKey("Larger"));
        var chosen = UiWidth;
        popup.setYesBlock(() => Resize(MathF.Max(chosen - ResolutionStep, MinUiWidth)));
        popup.setNoTitle(QVLocalization.stringForKey("Smaller"));
        popup.setNoBlock(() => Resize(MathF.Min(chosen + ResolutionStep, MaxUiWidth)));

        popup.showNoButton(); // the player can undo a choice during the tutorial, too
        popup.noButton.setEnabled(chosen < MaxUiWidth);
        popup.yesButton.setEnabled(chosen > MinUiWidth);
        popup.show();

        static void Resize(float resolution)
        {
            GameViewController.ResolutionPopup = true;
            QVArchiver.Save((int)resolution, QVConstants.QVScreenResolution);
            Scenes.Load(nameof(GameViewController));
        }
    }

    public static float DeviceDiagonalSizeInInches() => (Screen.Size / Screen.Dpi).Length();

    static void ToggleAdvertisingTips(RKButton sender)
    {
        if (AdvertisingTitle == "") return;

        Device.Settings.Set(AdvertisingTipsKey, Device.Settings.GetString(AdvertisingTipsKey) == "true" ? "false" : "true");
        SetButtonTitle(sender, AdvertisingTitle);
    }

    static void Toggle(string key) => QVArchiver.Save(!QVArchiver.LoadBool(key), key);
}
