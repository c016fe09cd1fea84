namespace Verdanova.Game;

/// <summary>Fills a side panel with details about one thing: a title, a text that scrolls, and buttons at the bottom.</summary>
sealed class DetailsPanel
{
    const float Margin = 10, ButtonHeight = 34, StoryTop = 56;

    /// <summary>The height of the row of buttons, including the margins above and below it.</summary>
    public const float ButtonRoom = ButtonHeight + 2 * Margin;

    readonly Node panel;
    readonly string name;

    public DetailsPanel(Node panel, string title, string subtitle)
    {
        (this.panel, name) = (panel, panel.Name);
        SidePanel.AddTitle(panel, 4, title);
        UIKit.AddText(panel, new(Margin, 32, Width, 16), subtitle, 12);
    }

    /// <summary>Whether the panel is open. False as soon as it begins to slide out.</summary>
    public bool IsOpen => panel.Exists() && panel.Name == name;

    public Node Panel => panel;

    float Width => panel.width() - 2 * Margin;

    /// <param name="effect">The first paragraph, shown in white.</param>
    /// <param name="bottom">The height to leave free below the text.</param>
    public void AddStory(string effect, string text, float bottom) =>
        UIKit.AddScrollingDescription(panel, new(Margin, StoryTop, Width, panel.height() - StoryTop - bottom), $"<color=white>{effect}</color>\n\n{text}");

    /// <summary>Adds a large picture in the space where other panels show a text.</summary>
    /// <param name="bottom">The height to leave free below the picture.</param>
    public void AddPicture(string sprite, float bottom)
    {
        var size = Math.Clamp(panel.height() - StoryTop - Margin - bottom, 0, 110);
        var picture = UIKit.addImage((panel.width() - size) / 2, StoryTop + Margin, size, size, panel);
        (picture.Sprite, picture.Color) = (Assets.Get<Sprite>(sprite), QVConstants.QVColorBlueGlow);
    }

    /// <param name="bottom">The distance from the top of the line to the bottom of the panel.</param>
    public Label AddLine(float bottom, float height, string text) =>
        UIKit.AddText(panel, new(Margin, panel.height() - bottom, Width, height), text, 14);

    /// <summary>Adds a button to the row at the bottom of the panel.</summary>
    /// <param name="place">The position in the row, from 0.</param>
    /// <param name="count">The number of buttons that share the row.</param>
    public RKButton AddButton(int place, int count, string title, Action? tapped) =>
        UIKit.AddTextButton(panel, FrameInRow(place, count), title, tapped);

    public Rect FrameInRow(int place, int count)
    {
        const float Gap = 5;
        var width = (Width + Gap) / count - Gap;
        return new(Margin + place * (width + Gap), panel.height() - Margin - ButtonHeight, width, ButtonHeight);
    }

    public void AddCountdown(string text, RKCountdown work)
    {
        var end = work.nextFireDate();
        SidePanel.AddCountdown(panel, panel.height() - 84, text, end.AddSeconds(-work.timeInterval), end);
    }
}
