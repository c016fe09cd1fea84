using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// Replaces the publisher's videos with short films from neighboring worlds. The player has to watch a film to the end to get the
/// reward. The screen below doesn't change until then.
/// </summary>
public sealed class RewardVideo : Component, IKeyboardNavigation
{
    const float Fading = 0.4f, Margin = 36;

    /// <summary>The height of the picture between the two black bars, as a part of the stage's height.</summary>
    const float PictureHeight = 0.76f;

    /// <summary>How long to wait for the globe. If it isn't fully drawn by then, the film starts with a rough version.</summary>
    const float MaxLoadSeconds = 5;

    Film film = null!;
    FilmStage? stage;
    Image shade = null!;
    Label caption = null!;
    RKProgressBar bar = null!;
    float played, length;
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
        ShowOthers(true);
        shade.Alpha = 1;
        StartCoroutine(UIKit.FadeOut(Node, Fading, shouldDestroy: true));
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
            End(false); // it has stopped because of an error
        if (isOver || !isPlaying) return;

        played += Time.Step;
        stage!.Show(Math.Min(1, played / length));
        bar.setProgress(played / length);
    }

    bool IKeyHandler.KeyPressed(Key key)
    {
        if (key == Key.Escape)
            End(false);
        return true;
    }

    bool IKeyboardNavigation.GoBack() => true;

    IEnumerator Run()
    {
        yield return UIKit.FadeIn(Node, Fading);
        yield return BackgroundTasks.Run(film.Prepare);
        ShowOthers(false);
        stage = FilmStage.Create(film);
        for (var waited = 0f; waited < MaxLoadSeconds && !stage.IsFinished; waited += Time.Step)
            yield return null;

        var captions = film.Captions;
        length = captions.Sum(TimeToRead);
        isPlaying = true;
        shade.FadeTo(0, Fading * 2);

        foreach (var text in captions)
        {
            caption.Text = text;
            caption.Alpha = 0;
            caption.FadeTo(1, Fading);
            yield return Wait.Seconds(TimeToRead(text) - Fading);
            caption.FadeTo(0, Fading);
            if (text == captions[^1])
                shade.FadeTo(1, Fading);
            yield return Wait.Seconds(Fading);
        }
        End(true);
    }

    static float TimeToRead(string text) => 2 + text.Length / 20f;

    void ShowOthers(bool isOn)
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
        const float StageHeight = 405;
        Node.Add<Canvas>().Resolution = StageHeight * Screen.Width / Screen.StageHeight;
        UIKit.setOpacity(Node, 0);
        var width = Node.width();
        var height = Node.height();
        var barHeight = (height - StageHeight * PictureHeight) / 2;

        var title = UIKit.AddText(Node, new(Margin, height - barHeight - 112, width / 2, 16), "", 12, letterSpacing: 20);
        title.Text = QVLocalization.stringForKey(film.Title).InCapitals();
        title.Alignment = Alignment.MiddleLeft;
        caption = UIKit.AddText(Node, new(Margin, height - barHeight - 92, width * 0.46f, 78), "", 18, color: Color.White);
        caption.Alignment = Alignment.UpperLeft;

        shade = AddBlack(0, height);
        AddBlack(0, barHeight);
        AddBlack(height - barHeight, barHeight);
        AnimatedSprite.AddTransmissionIcon(Node, new(Margin, barHeight / 2 - 7, 14, 14));
        var sender = UIKit.AddText(Node, new(Margin + 20, 0, width / 2, barHeight),
            QVLocalization.stringForKey("Incoming Transmission"), 11, 10, UIKit.SecondaryTextColor);
        sender.Alignment = Alignment.MiddleLeft;
        bar = UIKit.addProgressBar(0, height - barHeight, width, 1, Node);
        bar.setTrackColor(QVConstants.QVColorBlueGlow.WithAlpha(0.15f));
        AddStopButton(new(width / 2, height - barHeight, width / 2 - Margin, barHeight));

        Image AddBlack(float y, float height)
        {
            var image = UIKit.addImage(0, y, width, height, Node);
            image.Color = Color.Black;
            return image;
        }
    }

    void AddStopButton(Rect frame)
    {
        var button = UIKit.addButton(frame.X, frame.Y, frame.Width, frame.Height, Node);
        button.Name = "Stop";
        button.Get<RKButton>()!.Tapped += () => End(false);
        var label = button.Get<Label>()!;
        label.Text = QVLocalization.stringForKey("Stop without the reward");
        label.Alignment = Alignment.MiddleRight;
        UIKit.setLabelSize(label, 12);
    }
}
