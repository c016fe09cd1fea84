using System.Numerics;

namespace Verdanova.Game;

/// <summary>Pictures that a shop wants to have shown before the game's own.</summary>
public readonly record struct ChannelSplashs(string channelName, Sprite[] splash);

/// <summary>Shows pictures over black while the next scene gets ready, which starts as soon as the last one can be seen.</summary>
public sealed class SplashScreenManager : Component
{
    /// <summary>When the running fade began, and since when a picture is fully shown; -1 for neither.</summary>
    public float splashStartFadeTimer = -1, splashDisplayTimer = -1;

    /// <summary>In seconds. What one sees of a fade is over in a third of its time.</summary>
    public float splashFadeDuration = 4, splashDisplayDuration = 1;

    public float splashOldAlphaValue, splashNewAlphaValue = 1, splashCurrentAlphaValue;
    public Sprite[] splashes = [Assets.Get<Sprite>("Splash/Verdanova")!];
    public int splashIndex = -1;

    /// <summary>Without pictures the next scene begins at once.</summary>
    public bool DisplaySplash = true;

    public Image blackPixel = null!;
    public bool loadingOver;
    public SceneLoad? async;
    public string nextSceneName = nameof(AppDelegate);
    public Dictionary<string, Sprite[]> channelSplashsDic = [];
    public ChannelSplashs[] channelSplashs = [];
    public Sprite[]? currentSplashes;

    Image picture = null!;

    bool IsLast => splashIndex == splashes.Length - 1;

    static float Now => (float)Time.SinceStart;

    /// <summary>Centred, half as high as the screen, or half as wide as one that stands upright.</summary>
    public static Rect Place(Vector2 image, Vector2 screen)
    {
        var size = image * (screen.Y > screen.X ? screen.X / 2 / image.X : screen.Y / 2 / image.Y);
        return new((screen.X - size.X) / 2, (screen.Y - size.Y) / 2, size.X, size.Y);
    }

    /// <summary>The next scene may start when it is ready.</summary>
    public void NeedToChangeScence()
    {
        if (async != null) async.MayStart = true;
    }

    public void LoadMainScene()
    {
        loadingOver = true;
        NeedToChangeScence();
    }

    protected override void OnCreate()
    {
        foreach (var channel in channelSplashs) channelSplashsDic.TryAdd(channel.channelName, channel.splash);
        if (channelSplashs.Length > 0) splashes = [.. currentSplashes = channelSplashs[0].splash, .. splashes];
    }

    protected override void OnStart()
    {
        if (!DisplaySplash || splashes.Length == 0)
        {
            Scenes.Load(nextSceneName);
            return;
        }
        var canvas = Scenes.Find("Canvas")!;
        blackPixel = UIKit.addImage(0, 0, canvas.width(), canvas.height(), canvas);
        blackPixel.Color = Color.Black;
        picture = UIKit.addImage(0, 0, 0, 0, canvas);
        BeginNext();
        async = Scenes.LoadInBackground(nextSceneName);
    }

    protected override void OnFrame()
    {
        if (splashStartFadeTimer != -1) Fade(Now - splashStartFadeTimer);
        else if (splashDisplayTimer != -1 && splashIndex < splashes.Length && Now - splashDisplayTimer >= splashDisplayDuration)
            BeginFade(1, 0);
        if (picture.Exists()) picture.Color = Color.White.WithAlpha(splashIndex < splashes.Length ? splashCurrentAlphaValue : 0);
    }

    void BeginNext()
    {
        var next = splashIndex + 1;
        if (next <= splashes.Length)
        {
            splashIndex = next;
            if (next == splashes.Length && loadingOver) BeginFade(1, 0);
            else BeginFade(0, 1);
            if (next == splashes.Length) return; // nothing is left to show while the next scene gets ready
            picture.Sprite = splashes[next];
            UIKit.setToRect(Place(splashes[next].Size, blackPixel.Node.Box.Size), picture.Node);
        }
        else if (loadingOver)
        {
            splashStartFadeTimer = splashDisplayTimer = -1;
            DisplaySplash = true;
        }
    }

    void BeginFade(float from, float to)
    {
        (splashStartFadeTimer, splashDisplayTimer) = (Now, -1);
        (splashOldAlphaValue, splashNewAlphaValue, splashCurrentAlphaValue) = (from, to, from);
    }

    void Fade(float elapsed)
    {
        if (elapsed < splashFadeDuration)
        {
            var part = MathF.Min(1, elapsed / splashFadeDuration * 3);
            splashCurrentAlphaValue = splashOldAlphaValue + (splashNewAlphaValue - splashOldAlphaValue) * part;
            if (splashCurrentAlphaValue >= 0.95f && IsLast) LoadMainScene();
            return;
        }
        (splashDisplayTimer, splashStartFadeTimer, splashCurrentAlphaValue) = (Now, -1, splashNewAlphaValue);
        if (splashNewAlphaValue == 0) BeginNext();
    }
}
