namespace Verdanova.Game;

/// <summary>
/// A screen for testing the bridge to the publisher's plugin. It has a button for each function and a log of the calls.
/// </summary>
public sealed class DemoButtonClick : Component
{
    /// <summary>The names of the scenes for a phone in portrait and in landscape orientation.</summary>
    public const string PortraitScene = "01", LandscapeScene = "02";

    const float Margin = 10, Gap = 5;

    /// <summary>The minimum height of the log below the buttons.</summary>
    const float LogHeight = 80;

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
        var isPortrait = Scenes.Active == PortraitScene;
        var width = isPortrait ? view.height() * 9 / 16 : view.width() - 2 * Margin;
        var left = (view.width() - width) / 2;
        var logTop = AddButtons(view, left, width, columnCount: isPortrait ? 2 : 6, buttons);
        AddLog(view, new(left, logTop, width, view.height() - logTop));
    }

    /// <summary>Adds a grid of buttons. Returns the distance from the top of the view to the space below them.</summary>
    static float AddButtons(Node view, float left, float width, int columnCount, (string Title, Action Tapped)[] buttons)
    {
        const float MaxRowHeight = 40;
        var rowCount = buttons.Length / columnCount;
        var columnWidth = (width + Gap) / columnCount;
        var rowHeight = MathF.Min(MaxRowHeight, (view.height() - LogHeight) / rowCount);
        foreach (var (index, (title, tapped)) in buttons.Index())
        {
            var (row, column) = Math.DivRem(index, columnCount);
            var frame = new Rect(left + column * columnWidth, Margin + row * rowHeight, columnWidth - Gap, rowHeight - Gap);
            UIKit.AddTextButton(view, frame, title, tapped, 13);
        }
        return Margin + rowCount * rowHeight;
    }

    void AddLog(Node view, Rect frame)
    {
        (var scrollView, logtext) = UIKit.AddScrollingText(view, frame, "", 12);
        log = scrollView.Get<ScrollView>()!;
    }

    public void BtExitClick() => Call("退出按钮点击", PluginZephra.ExitGame);
    public void BtnShowInsertClick() => Call("显示插屏图片，广告参数=mainmenu", PluginZephra.ActiveInterstitial);
    public void BtnShowBannerClick() => Call("显示横幅广告，广告参数=mainmenu", PluginZephra.ActiveBanner);
    public void BtnShowPushClick() => Call("显示推送广告，广告参数=mainmenu", PluginZephra.ActiveNative);
    public void BtnShowVideoClick() => Call("显示视频广告，广告参数=mainmenu", PluginZephra.ActiveRewardVideo);
    public void BtnShowInterstitial() => Call("显示插屏视频，广告参数=mainmenu", PluginZephra.ActiveInterstitial);
    public void CorvaneLogin() => Call(nameof(CorvaneLogin), PluginZephra.CorvaneLogin);
    public void CorvaneLogout() => Call(nameof(CorvaneLogout), PluginZephra.CorvaneLogout);
    public void UploadGameData() =>
        Call(nameof(UploadGameData), static () => PluginZephra.UploadGameData("this is testing data"));
    public void DownloadGameData() => Call(nameof(DownloadGameData), PluginZephra.DownloadGameData);
    public void RateGame() => Call(nameof(RateGame), PluginZephra.RateGame);
    public void ShareGame() => Call(nameof(ShareGame), PluginZephra.ShareGame);
    public void OpenGameCommunity() => Call(nameof(OpenGameCommunity), PluginZephra.OpenGameCommunity);
    public void Data_UseItem() => Call(nameof(Data_UseItem), static () => PluginZephra.Data_UseItem("5", "item"));
    public void Data_LevelBegin() => Call(nameof(Data_LevelBegin), static () => PluginZephra.Data_LevelBegin("level1"));
    public void Data_LevelCompleted() =>
        Call(nameof(Data_LevelCompleted), static () => PluginZephra.Data_LevelCompleted("level1"));
    public void Data_Event() => Call(nameof(Data_Event), static () => PluginZephra.Data_Event("Data_Event"));

    public static void BtScreenClickFlipping(bool isPortrait) => Scenes.Load(isPortrait ? PortraitScene : LandscapeScene);

    /// <summary>Adds a line to the log, scrolls to it, and then calls a function of the plugin.</summary>
    void Call(string description, Action function)
    {
        logtext.Text += $"{description}\n";
        LayoutEngine.Rebuild(logtext.Node);
        log.Offset = log.ScrollableSize;
        function();
    }
}
