using System.Numerics;

namespace Verdanova.Game;

/// <summary>The splash images that a distributor of the game wants to show before the game's own.</summary>
public readonly record struct ChannelSplashs(string channelName, Sprite[] splash);

/// <summary>
/// Shows the splash images on black while the next scene is being prepared. That scene starts as soon as
/// the last image is visible.
/// </summary>
public sealed class SplashScreenManager : Component
{
    /// <summary>
    /// When the current fade started, and when the current image became fully visible, in seconds of game time. Each
    /// is -1 if it doesn't apply.
    /// </summary>
    public float splashStartFadeTimer = -1, splashDisplayTimer = -1;

    /// <summary>In seconds. The visible part of a fade takes only a third of its duration.</summary>
    public float splashFadeDuration = 4, splashDisplayDuration = 1;

    public float splashOldAlphaValue, splashNewAlphaValue = 1, splashCurrentAlphaValue;
    public Sprite[] splashes = [Assets.Get<Sprite>("Splash/Verdanova")!];
    public int splashIndex = -1;

    /// <summary>Whether to show the images. Without them, the next scene starts immediately.</summary>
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

    /// <summary>
    /// Returns the frame of an image in the middle of the screen. The image is half as high as the screen or, in portrait
    /// orientation, half as wide.
    /// </summary>
    public static Rect Place(Vector2 image, Vector2 screen)
    {
        var isPortrait = screen.Y > screen.X;
        var scale = isPortrait ? screen.X / 2 / image.X : screen.Y / 2 / image.Y;
        var size = image * scale;
        return new((screen.X - size.X) / 2, (screen.Y - size.Y) / 2, size.X, size.Y);
    }

    /// <summary>Lets the next scene start when it is ready.</summary>
    public void NeedToChangeScence()
    {
        if (async != null)
            async.MayStart = true;
    }

    public void LoadMainScene()
    {
        loadingOver = true;
        NeedToChangeScence();
    }

    protected override void OnCreate()
    {
        foreach (var channel in channelSplashs)
            channelSplashsDic.TryAdd(channel.channelName, channel.splash);
        if (channelSplashs.Length > 0)
        {
            currentSplashes = channelSplashs[0].splash;
            splashes = [.. currentSplashes, .. splashes];
        }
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
        if (splashStartFadeTimer != -1)
            Fade(Now - splashStartFadeTimer);
        else if (splashDisplayTimer != -1 && splashIndex < splashes.Length && Now - splashDisplayTimer >= splashDisplayDuration)
            BeginFade(1, 0);
        if (picture.Exists())
            picture.Color = Color.White.WithAlpha(splashIndex < splashes.Length ? splashCurrentAlphaValue : 0);
    }

    void BeginNext()
    {
        if (splashIndex < splashes.Length)
        {
            splashIndex++;
            var hasImagesLeft = splashIndex < splashes.Length;
            if (!hasImagesLeft && loadingOver)
                BeginFade(1, 0);
            else
                BeginFade(0, 1);
            if (!hasImagesLeft) return;

            var image = splashes[splashIndex];
            picture.Sprite = image;
            UIKit.setToRect(Place(image.Size, blackPixel.Node.Box.Size), picture.Node);
        }
        else if (loadingOver)
        {
            splashDisplayTimer = -1;
            splashStartFadeTimer = -1;
            DisplaySplash = true;
        }
    }

    void BeginFade(float from, float to)
    {
        splashStartFadeTimer = Now;
        splashDisplayTimer = -1;
        splashOldAlphaValue = from;
        splashNewAlphaValue = to;
        splashCurrentAlphaValue = from;
    }

    void Fade(float elapsed)
    {
        if (elapsed < splashFadeDuration)
        {
            var fraction = MathF.Min(1, elapsed / splashFadeDuration * 3);
            splashCurrentAlphaValue = splashOldAlphaValue + (splashNewAlphaValue - splashOldAlphaValue) * fraction;
            if (splashCurrentAlphaValue >= 0.95f && IsLast)
                LoadMainScene();
            return;
        }

        splashDisplayTimer = Now;
        splashStartFadeTimer = -1;
        splashCurrentAlphaValue = splashNewAlphaValue;
        if (splashNewAlphaValue == 0)
            BeginNext();
    }
}
