namespace Verdanova.Game;

// What the player may have otherwise: the size of the interface, sounds, the language.
public sealed partial class AppDelegate
{
    const int MaxUiWidth = 1500, ResolutionStep = 100;

    /// <summary>In units: every screen can count on it.</summary>
    const int MinUiHeight = 281;

    /// <summary>"true" or "false": whether the player hears of each reward. Only who has the signal tower can choose.</summary>
    internal const string AdvertisingTipsKey = "Close ads";

    static string MusicTitle => QVArchiver.LoadBool(QVConstants.QVMusicPreferenceUDKey) ? "Music: ON" : "Music: OFF";
    static string BeepsTitle => QVArchiver.LoadBool(QVConstants.QVBeepsPreferenceUDKey) ? "Beeps: ON" : "Beeps: OFF";

    static string AdvertisingTitle => Device.Settings.GetString(AdvertisingTipsKey) switch
    {
        "true" => "Advertising reward tips: on",
        "false" => "Advertising reward tips: off",
        _ => "",
    };

    /// <summary>Of a screen that isn't wide. A wide one has more units instead of larger ones.</summary>
    const float StandardAspectRatio = 16f / 9;

    static float AspectRatio => (float)Screen.Width / Screen.Height;

    /// <summary>On a larger screen everything may be larger.</summary>
    static float MinUiWidth => MathF.Max(DeviceDiagonalSizeInInches() > 7 ? 500 : 600, MinUiWidthForHeight);

    static float MinUiWidthForHeight => MathF.Ceiling(MinUiHeight * MathF.Min(AspectRatio, StandardAspectRatio));

    /// <summary>The units across a screen that isn't wide: the fewer, the larger everything is.</summary>
    static float UiWidth =>
        MathF.Max(QVArchiver.LoadInt(QVConstants.QVScreenResolution) is > 0 and var width ? width : 720, MinUiWidthForHeight);

    /// <summary>Its owners see more of what is sent to them.</summary>
    public static bool HasSignalTower => MonthlyCardTime.IsHeld;

    public static void SetupSettings()
    {
        const float Right = RowWidth - HalfRow, Narrow = 80;
        currentMenuObjects =
        [
            AddMenuButton(0, 0, HalfRow, "Resolution", SelectResolutionTapped),
            AddMenuSwitch(1, 0, HalfRow, MusicTitle, toggleMusicPlayback),
            AddMenuSwitch(1, Right, HalfRow, BeepsTitle, toggleBeeps),
            AddMenuButton(0, Right, HalfRow, "Clear Cache", clearCacheTapped),
            AddMenuButton(2, 0, HasSignalTower ? Narrow : RowWidth, "Language", SelectLanguageTapped),
        ];
        if (HasSignalTower)
            currentMenuObjects.Add(AddMenuSwitch(2, Narrow + RowGap, RowWidth - Narrow - RowGap, AdvertisingTitle, ToggleAdvertisingTips));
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

    public static void clearCacheTapped() => Notice.Ask("Clear Cache",
        QVLocalization.stringForKey("Clear the cache?"),
        currentGame.factionIcon(), clearTexturesAndSaveFiles);

    /// <summary>The hub opens it again after each step, so that the player sees what he is choosing.</summary>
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
        popup.showNoButton(); // in the tutorial, too, the player can take his choice back
        popup.noButton.setEnabled(chosen < MaxUiWidth);
        popup.yesButton.setEnabled(chosen > MinUiWidth);
        popup.showAnimated(true, 0.1f);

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
