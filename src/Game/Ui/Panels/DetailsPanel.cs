namespace Verdanova.Game;

/// <summary>Fills a side panel with details about one thing: a title, a text that scrolls, and buttons at the bottom.</summary>
sealed class DetailsPanel
{
    const float Margin = 10, ButtonHeight = 34, StoryTop = 56;

    /// <summary>The height of the row of buttons, including the margins above and below it.</summary>
    public const float ButtonRoom = ButtonHeight + 2 * Margin;

    readonly string name;

    public DetailsPanel(Node panel, string title, string subtitle)
    {
        Panel = panel;
        name = panel.Name;
        SidePanel.AddTitle(panel, 4, title);
        UIKit.AddText(panel, new(Margin, 32, Width, 16), subtitle, 12);
    }

    public Node Panel { get; }

    /// <summary>Whether the panel is open. False as soon as it begins to slide out.</summary>
    public bool IsOpen => Panel.Exists() && Panel.Name == name; // a panel loses its name when it begins to slide out

    float Width => Panel.width() - 2 * Margin;

    /// <param name="effect">The first paragraph, shown in white.</param>
    /// <param name="spaceBelow">The height to leave free below the text.</param>
    public void AddStory(string effect, string text, float spaceBelow)
    {
        var frame = new Rect(Margin, StoryTop, Width, Panel.height() - StoryTop - spaceBelow);
        UIKit.AddScrollingDescription(Panel, frame, $"<color=white>{effect}</color>\n\n{text}");
    }

    /// <summary>Adds a large picture in the space where other panels show a text.</summary>
    /// <param name="spaceBelow">The height to leave free below the picture.</param>
    public void AddPicture(string sprite, float spaceBelow)
    {
        const float MaxSize = 110, Top = StoryTop + Margin;
        var size = Math.Clamp(Panel.height() - Top - spaceBelow, 0, MaxSize);
        var picture = UIKit.addImage((Panel.width() - size) / 2, Top, size, size, Panel);
        picture.Sprite = Assets.Get<Sprite>(sprite);
        picture.Color = QVConstants.QVColorBlueGlow;
    }

    /// <param name="distanceToBottom">The distance from the top of the line to the bottom of the panel.</param>
    public Label AddLine(float distanceToBottom, float height, string text) =>
        UIKit.AddText(Panel, new(Margin, Panel.height() - distanceToBottom, Width, height), text, 14);

    /// <summary>Adds a line of text in the space where other panels have buttons.</summary>
    public void AddLineInsteadOfButtons(string text) => AddLine(Margin + ButtonHeight, ButtonHeight, text);

    /// <summary>Adds a button to the row at the bottom of the panel.</summary>
    /// <param name="index">The position in the row, from 0.</param>
    /// <param name="count">The number of buttons that share the row.</param>
    public RKButton AddButton(int index, int count, string title, Action? tapped) =>
        UIKit.AddTextButton(Panel, GetButtonFrame(index, count), title, tapped);

    /// <summary>Returns the frame of a button in the row at the bottom of the panel.</summary>
    /// <inheritdoc cref="AddButton"/>
    public Rect GetButtonFrame(int index, int count)
    {
        const float Gap = 5;
        var width = (Width + Gap) / count - Gap;
        var left = Margin + index * (width + Gap);
        var top = Panel.height() - Margin - ButtonHeight;
        return new(left, top, width, ButtonHeight);
    }

    /// <summary>Adds a countdown above the buttons, with a bar that shows the progress.</summary>
    /// <param name="text">The translation key of a text in which "@time" stands for the remaining time.</param>
    public void AddCountdown(string text, RKCountdown timer)
    {
        const float DistanceToBottom = 84; // from the top of the countdown
        var end = timer.nextFireDate();
        var start = end.AddSeconds(-timer.timeInterval);
        SidePanel.AddCountdown(Panel, Panel.height() - DistanceToBottom, text, start, end);
    }
}
