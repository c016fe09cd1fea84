namespace Verdanova.Game;

/// <summary>What a side panel says about one thing: what it is, a story to scroll through, and what can be done, at the bottom.</summary>
sealed class Details
{
    const float Margin = 10, ButtonHeight = 34, StoryTop = 56, StorySize = 13, StoryLine = StorySize * 1.32f;

    static readonly Color quiet = new(0.72f, 0.79f, 0.86f);

    readonly Node panel;
    readonly string name;

    public Details(Node panel, string title, string subtitle)
    {
        (this.panel, name) = (panel, panel.Name);
        Write(new(Margin, 6, Width, 26), title.ToUpper(QVLocalization.Culture), 20, Color.White);
        Write(new(Margin, 32, Width, 16), subtitle, 12, QVConstants.QVColorBlueGlow);
    }

    /// <summary>And not on its way out.</summary>
    public bool IsOpen => panel.Exists() && panel.Name == name;

    public Node Panel => panel;

    float Width => panel.width() - 2 * Margin;

    /// <summary>It scrolls. As long as it doesn't, no line is cut.</summary>
    /// <param name="effect">Comes first, and shines.</param>
    /// <param name="bottom">What stays free below it.</param>
    public void AddStory(string effect, string text, float bottom)
    {
        var view = Assets.Copy("ScrollTextViewPrefab", panel);
        view.Name = "ScrollTextView";
        var lines = MathF.Floor((panel.height() - StoryTop - bottom) / StoryLine);
        UIKit.setToRect(new(Margin, StoryTop, Width + Margin, lines * StoryLine), view);
        view.Get<ScrollView>()!.Viewport.Box.OffsetMax = new(-Margin, 0); // the bar is beside the text
        var story = view.GetBelow<Label>()!;
        (story.Text, story.Size, story.LineSpacing, story.Color) = ($"<color=white>{effect}</color>\n\n{text}", StorySize, 1.1f, quiet);
        UIKit.setLabelFont(story, "Montserrat-Regular");
    }

    /// <summary>Large, where others have a story.</summary>
    public void AddPicture(string sprite)
    {
        const float Size = 110;
        var picture = UIKit.addImage((panel.width() - Size) / 2, StoryTop + Margin, Size, Size, panel);
        (picture.Sprite, picture.Color) = (Assets.Get<Sprite>(sprite), QVConstants.QVColorBlueGlow);
    }

    /// <param name="bottom">How far its upper edge is from that of the screen.</param>
    public Label AddLine(float bottom, float height, string text) =>
        Write(new(Margin, panel.height() - bottom, Width, height), text, 14, QVConstants.QVColorBlueGlow);

    /// <summary>One of so many in the lowest row.</summary>
    public RKButton AddButton(int place, int count, string title, Action? tapped)
    {
        var frame = FrameInRow(place, count);
        var view = UIKit.addQVButton(frame.X, frame.Y, frame.Width, frame.Height, panel);
        var label = view.GetBelow<Label>()!;
        label.Text = title;
        UIKit.setLabelSize(label, 16);
        var button = view.Get<RKButton>()!;
        button.Tapped += tapped;
        return button;
    }

    public Rect FrameInRow(int place, int count)
    {
        const float Gap = 5;
        var width = (Width + Gap) / count - Gap;
        return new(Margin + place * (width + Gap), panel.height() - Margin - ButtonHeight, width, ButtonHeight);
    }

    /// <summary>The time that is left, and a bar that fills.</summary>
    public void AddWork(string text, RKCountdown work)
    {
        var (y, end) = (panel.height() - 84, work.nextFireDate());
        var label = Node.View("CountdownLabel", panel).Add<RKCountdownLabel>();
        UIKit.setToRect(new(Margin, y, Width, 25), label.Node);
        label.setBaseTextAndTargetDateWithStyle(QVLocalization.stringForKey(text), end, RKDurationStringStyle.Abbreviated);
        UIKit.setLabelSize(label, 14);
        var bar = UIKit.addCountdownProgressBar(Margin, y + 26, Width, 5, panel);
        bar.setTrackColor(QVConstants.QVColorBlueGlow.WithAlpha(0.15f));
        bar.setStartDateAndTargetDate(end.AddSeconds(-work.timeInterval), end);
    }

    Label Write(Rect frame, string text, float size, Color color)
    {
        var label = UIKit.addLabel(frame.X, frame.Y, frame.Width, frame.Height, panel);
        UIKit.setLabelSize(label, size);
        (label.Text, label.LetterSpacing, label.Color) = (text, 0, color);
        return label;
    }
}
