using System.Numerics;

namespace Verdanova.Game;

/// <summary>The splash images that a distributor of the game wants to show before the game's own.</summary>
public readonly record struct ChannelSplashs(string channelName, Sprite[] splash);

/// <summary>
/// Shows the splash images on black while the next scene is being prepared. Each image fades in, stays for a moment, and fades
/// out. The next scene starts as soon as the last image is visible.
/// </summary>
public sealed partial class SplashScreenManager : Component
{
    /// <summary>In seconds. The visible part of a fade takes only a third of its duration.</summary>
    public float splashFadeDuration = 4, splashDisplayDuration = 1;

    public Sprite[] splashes = [Assets.Get<Sprite>("Splash/Verdanova")!];
    public int splashIndex = -1;

    /// <summary>Whether to show the images. Without them, the next scene starts immediately.</summary>
    public bool DisplaySplash = true;

    public Image blackPixel = null!;

    /// <summary>Whether the next scene may start, because the last image is visible.</summary>
    public bool loadingOver;

    public SceneLoad? async;
    public string nextSceneName = nameof(AppDelegate);
    public Dictionary<string, Sprite[]> channelSplashsDic = [];
    public ChannelSplashs[] channelSplashs = [];
    public Sprite[]? currentSplashes;

    Image picture = null!;

    /// <summary>When the current fade started, in seconds of game time. Null if no image is fading.</summary>
    float? fadeStart;

    /// <summary>When the current image became fully visible, in seconds of game time. Null while it is fading.</summary>
    float? displayStart;

    /// <summary>The opacity at the start and at the end of the current fade, and the current one.</summary>
    float startOpacity, endOpacity = 1, opacity;

    /// <summary>Whether all images have been shown. The screen is then black.</summary>
    bool HasShownAll => splashIndex >= splashes.Length;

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
        ShowNextImage();
        async = Scenes.LoadInBackground(nextSceneName);
    }

    protected override void OnFrame()
    {
        if (fadeStart != null)
            ContinueFade(elapsed: Now - fadeStart.Value);
        else if (!HasShownAll && Now - displayStart >= splashDisplayDuration)
            BeginFadeOut();

        if (picture.Exists())
            picture.Color = Color.White.WithAlpha(HasShownAll ? 0 : opacity);
    }

    /// <summary>
    /// Fades in the next image. After the last one, the screen stays black for the duration of another fade. This method is then
    /// called again, and finishes.
    /// </summary>
    void ShowNextImage()
    {
        if (HasShownAll)
        {
            if (loadingOver)
                Finish();
            return;
        }

        splashIndex++;
        if (HasShownAll)
            StayBlack();
        else
            FadeIn(splashes[splashIndex]);
    }

    void FadeIn(Sprite image)
    {
        picture.Sprite = image;
        UIKit.setToRect(Place(image.Size, blackPixel.Node.Box.Size), picture.Node);
        BeginFadeIn();
    }

    /// <summary>
    /// Begins a fade without an image. If the next scene may start, it is a fade-out, because its end calls
    /// <see cref="ShowNextImage"/> again.
    /// </summary>
    void StayBlack()
    {
        if (loadingOver)
            BeginFadeOut();
        else
            BeginFadeIn();
    }

    void Finish()
    {
        displayStart = null;
        fadeStart = null;
        DisplaySplash = true;
    }

    void BeginFadeIn() => BeginFade(from: 0, to: 1);
    void BeginFadeOut() => BeginFade(from: 1, to: 0);

    void BeginFade(float from, float to)
    {
        fadeStart = Now;
        displayStart = null;
        startOpacity = from;
        endOpacity = to;
        opacity = from;
    }

    /// <param name="elapsed">The time since the fade started, in seconds.</param>
    void ContinueFade(float elapsed)
    {
        const float VisibleEnough = 0.95f;
        if (elapsed >= splashFadeDuration)
        {
            EndFade();
            return;
        }

        var fraction = MathF.Min(1, elapsed / splashFadeDuration * 3);
        opacity = startOpacity + (endOpacity - startOpacity) * fraction;
        if (IsLast && opacity >= VisibleEnough)
            LoadMainScene();
    }

    void EndFade()
    {
        displayStart = Now;
        fadeStart = null;
        opacity = endOpacity;
        var hasFadedOut = endOpacity == 0;
        if (hasFadedOut)
            ShowNextImage();
    }
}
