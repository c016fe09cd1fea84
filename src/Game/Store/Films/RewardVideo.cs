using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// Replaces the publisher's videos with short films from neighboring worlds. The player has to watch a film to the end to get the
/// reward. The screen below doesn't change until then.
/// </summary>
public sealed class RewardVideo : Component, IKeyboardNavigation
{
    /// <summary>The duration of each fade, in seconds.</summary>
    const float FadeTime = 0.4f;

    /// <summary>
    /// The height of the stage in units, and the part of it that the picture takes up. The rest are two black bars.
    /// </summary>
    const float StageHeight = 405, PicturePart = 0.76f;

    const float Margin = 36;

    /// <summary>How long to wait for the globe. If it isn't fully drawn by then, the film starts with a rough version.</summary>
    const float MaxLoadSeconds = 5;

    Film film = null!;
    FilmStage? stage;

    /// <summary>The black cover that hides the picture before and after the film.</summary>
    Image cover = null!;

    Label caption = null!;
    RKProgressBar progressBar = null!;

    /// <summary>How much of the film has been played, and how long it is, in seconds.</summary>
    float played, duration;

    bool isPlaying, isOver;

    /// <param name="title">The title of the film, or null for a random one.</param>
    public static void Play(string? title = null)
    {
        var video = new Node(nameof(RewardVideo)).Add<RewardVideo>();
        video.film = title == null ? Film.PickNext() : Film.Named(title);
        video.AddFrame();
        Scenes.ChangeBlocker = video.Node;
    }

    /// <summary>Ends the film, and reports whether the player has watched all of it. Only the first call has an effect.</summary>
    public void End(bool isWatched)
    {
        if (isOver) return;

        isOver = true;
        StopCoroutines();
        stage?.Node.DestroyNow();
        ShowOtherScreens(true);
        cover.Alpha = 1;
        StartCoroutine(UIKit.FadeOut(Node, FadeTime, shouldDestroy: true));
        if (isWatched)
            PluginZephra.AdShowSuccessCallBack("");
        else
            PluginZephra.AdShowFailedCallBack("");
    }

    protected override void OnStart()
    {
        if (!isOver)
            StartCoroutine(Run());
    }

    protected override void OnFrame()
    {
        if (!IsRunning(nameof(Run)))
            End(isWatched: false); // it has stopped because of an error
        if (isOver || !isPlaying) return;

        played += Time.Step;
        stage!.Show(Math.Min(1, played / duration));
        progressBar.setProgress(played / duration);
    }

    bool IKeyHandler.KeyPressed(Key key)
    {
        if (key == Key.Escape)
            End(isWatched: false);
        return true;
    }

    bool IKeyboardNavigation.GoBack() => true;

    /// <summary>Covers the screen, prepares the film, and plays it.</summary>
    IEnumerator Run()
    {
        yield return UIKit.FadeIn(Node, FadeTime);
        yield return BackgroundTasks.Run(film.Prepare);
        ShowOtherScreens(false);
        stage = FilmStage.Create(film);
        for (var waited = 0f; waited < MaxLoadSeconds && !stage.IsFinished; waited += Time.Step)
            yield return null;

        var captions = film.Captions;
        duration = captions.Sum(GetReadingTime);
        isPlaying = true;
        cover.FadeTo(0, FadeTime * 2);
        foreach (var text in captions)
        {
            var isLast = text == captions[^1];
            yield return ShowCaption(text, isLast);
        }
        End(isWatched: true);
    }

    /// <summary>Shows a caption until the player has had time to read it. The picture disappears with the last one.</summary>
    IEnumerator ShowCaption(string text, bool isLast)
    {
        caption.Text = text;
        caption.Alpha = 0;
        caption.FadeTo(1, FadeTime);
        yield return Wait.Seconds(GetReadingTime(text) - FadeTime);

        caption.FadeTo(0, FadeTime);
        if (isLast)
            cover.FadeTo(1, FadeTime);
        yield return Wait.Seconds(FadeTime);
    }

    /// <summary>Returns how long a caption is shown, in seconds.</summary>
    static float GetReadingTime(string text)
    {
        const float CharactersPerSecond = 20;
        return 2 + text.Length / CharactersPerSecond;
    }

    void ShowOtherScreens(bool isOn)
    {
        foreach (var root in Scenes.Roots)
        {
            if (root != Node && root.Get<Canvas>() != null)
                UIKit.setOpacity(root, isOn ? 1 : 0);
        }
    }

    /// <summary>
    /// Adds the texts, the black bars, and the button. They belong to the picture, so the interface size that the player has
    /// chosen doesn't apply to them.
    /// </summary>
    void AddFrame()
    {
        Node.Add<Canvas>().Resolution = StageHeight * Screen.Width / Screen.StageHeight;
        UIKit.setOpacity(Node, 0);

        var width = Node.width();
        var height = Node.height();
        var barHeight = (height - StageHeight * PicturePart) / 2;
        var pictureBottom = height - barHeight;

        AddTitle(pictureBottom);
        AddCaption(pictureBottom);
        cover = AddBlackArea(new(0, 0, width, height));
        AddBlackArea(new(0, 0, width, barHeight));
        AddBlackArea(new(0, pictureBottom, width, barHeight));

        AddSender(barHeight);
        progressBar = UIKit.addProgressBar(0, pictureBottom, width, 1, Node);
        progressBar.setTrackColor(QVConstants.QVColorBlueGlow.WithAlpha(0.15f));
        AddStopButton(new(width / 2, pictureBottom, width / 2 - Margin, barHeight));
    }

    /// <summary>Adds the title of the film above the captions.</summary>
    void AddTitle(float pictureBottom)
    {
        const float DistanceFromBottom = 112;
        var frame = new Rect(Margin, pictureBottom - DistanceFromBottom, Node.width() / 2, 16);
        var title = UIKit.AddText(Node, frame, QVLocalization.stringForKey(film.Title).InCapitals(), 12, letterSpacing: 20);
        title.Alignment = Alignment.MiddleLeft;
    }

    void AddCaption(float pictureBottom)
    {
        const float DistanceFromBottom = 92;
        var frame = new Rect(Margin, pictureBottom - DistanceFromBottom, Node.width() * 0.46f, 78);
        caption = UIKit.AddText(Node, frame, "", 18, color: Color.White);
        caption.Alignment = Alignment.UpperLeft;
    }

    Image AddBlackArea(Rect frame)
    {
        var area = UIKit.addImage(frame.X, frame.Y, frame.Width, frame.Height, Node);
        area.Color = Color.Black;
        return area;
    }

    /// <summary>Adds a text to the upper bar, which says that this is a transmission.</summary>
    void AddSender(float barHeight)
    {
        const float IconSize = 14, TextLeft = Margin + IconSize + 6;
        AnimatedSprite.AddTransmissionIcon(Node, new(Margin, (barHeight - IconSize) / 2, IconSize, IconSize));

        var frame = new Rect(TextLeft, 0, Node.width() / 2, barHeight);
        var text = QVLocalization.stringForKey("Incoming Transmission");
        var sender = UIKit.AddText(Node, frame, text, 11, letterSpacing: 10, UIKit.SecondaryTextColor);
        sender.Alignment = Alignment.MiddleLeft;
    }

    /// <summary>Adds the button that ends the film, on the right of the lower bar.</summary>
    void AddStopButton(Rect frame)
    {
        var button = UIKit.addButton(frame.X, frame.Y, frame.Width, frame.Height, Node);
        button.Name = "Stop";
        button.Get<RKButton>()!.Tapped += () => End(isWatched: false);
        var label = button.Get<Label>()!;
        label.Text = QVLocalization.stringForKey("Stop without the reward");
        label.Alignment = Alignment.MiddleRight;
        UIKit.setLabelSize(label, 12);
    }
}
