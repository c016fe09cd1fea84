namespace Verdanova.Game;

/// <summary>
/// A screen for testing the bridge to the publisher's plugin. It has a button for each function and a log of the calls.
/// </summary>
public sealed class DemoButtonClick : Component
{
    /// <summary>The names of the scenes for a phone in portrait and in landscape orientation.</summary>
    public const string PortraitScene = "01", LandscapeScene = "02";

    const float Margin = 10, Gap = 5, LogHeight = 80;

    public Label logtext = null!;

    ScrollView log = null!;

    protected override void OnStart()
    {
        new Node(nameof(PluginZephra)).Add<PluginZephra>();
        PluginZephra.Plugin = new() { Name = "Test" };
        (string Title, Action Tapped)[] buttons =
        [
            ("Exit", BtExitClick), ("Picture", BtnShowInsertClick), ("Banner", BtnShowBannerClick), ("Push", BtnShowPushClick),
            ("Rewarded video", BtnShowVideoClick), ("Video", BtnShowInterstitial),
            ("Log in", CorvaneLogin), ("Log out", CorvaneLogout), ("Upload", UploadGameData), ("Download", DownloadGameData),
            ("Rate", RateGame), ("Share", ShareGame), ("Community", OpenGameCommunity),
            ("Use an item", Data_UseItem), ("Begin a level", Data_LevelBegin), ("End a level", Data_LevelCompleted),
            ("Event", Data_Event), ("Turn", () => BtScreenClickFlipping(Scenes.Active != PortraitScene)),
        ];

        var view = Scenes.Find("SafeArea")!;
        var (columns, width) = Scenes.Active == PortraitScene ? (2, view.height() * 9 / 16) : (6, view.width() - 2 * Margin);
        var left = (view.width() - width) / 2;
        var rows = buttons.Length / columns;
        var cellWidth = (width + Gap) / columns;
        var cellHeight = MathF.Min(40, (view.height() - LogHeight) / rows);

        for (var i = 0; i < buttons.Length; i++)
        {
            var frame = new Rect(left + i % columns * cellWidth, Margin + i / columns * cellHeight, cellWidth - Gap,
                cellHeight - Gap);
            UIKit.AddTextButton(view, frame, buttons[i].Title, buttons[i].Tapped, 13);
        }

        var top = Margin + rows * cellHeight;
        (var story, logtext) = UIKit.AddScrollingText(view, new(left, top, width, view.height() - top), "", 12);
        log = story.Get<ScrollView>()!;
    }

    public void BtExitClick() => Ask("退出按钮点击", PluginZephra.ExitGame);
    public void BtnShowInsertClick() => Ask("显示插屏图片，广告参数=mainmenu", PluginZephra.ActiveInterstitial);
    public void BtnShowBannerClick() => Ask("显示横幅广告，广告参数=mainmenu", PluginZephra.ActiveBanner);
    public void BtnShowPushClick() => Ask("显示推送广告，广告参数=mainmenu", PluginZephra.ActiveNative);
    public void BtnShowVideoClick() => Ask("显示视频广告，广告参数=mainmenu", PluginZephra.ActiveRewardVideo);
    public void BtnShowInterstitial() => Ask("显示插屏视频，广告参数=mainmenu", PluginZephra.ActiveInterstitial);
    public void CorvaneLogin() => Ask(nameof(CorvaneLogin), PluginZephra.CorvaneLogin);
    public void CorvaneLogout() => Ask(nameof(CorvaneLogout), PluginZephra.CorvaneLogout);
    public void UploadGameData() => Ask(nameof(UploadGameData), static () => PluginZephra.UploadGameData("this is testing data"));
    public void DownloadGameData() => Ask(nameof(DownloadGameData), PluginZephra.DownloadGameData);
    public void RateGame() => Ask(nameof(RateGame), PluginZephra.RateGame);
    public void ShareGame() => Ask(nameof(ShareGame), PluginZephra.ShareGame);
    public void OpenGameCommunity() => Ask(nameof(OpenGameCommunity), PluginZephra.OpenGameCommunity);
    public void Data_UseItem() => Ask(nameof(Data_UseItem), static () => PluginZephra.Data_UseItem("5", "item"));
    public void Data_LevelBegin() => Ask(nameof(Data_LevelBegin), static () => PluginZephra.Data_LevelBegin("level1"));
    public void Data_LevelCompleted() =>
        Ask(nameof(Data_LevelCompleted), static () => PluginZephra.Data_LevelCompleted("level1"));
    public void Data_Event() => Ask(nameof(Data_Event), static () => PluginZephra.Data_Event("Data_Event"));

    public static void BtScreenClickFlipping(bool isPortrait) => Scenes.Load(isPortrait ? PortraitScene : LandscapeScene);

    void Ask(string text, Action call)
    {
        logtext.Text += $"{text}\n";
        LayoutEngine.Rebuild(logtext.Node);
        log.Offset = log.ScrollableSize;
        call();
    }
}
