namespace Verdanova.Game;

/// <summary>What a side panel says about one thing: what it is, a story to scroll through, and what can be done, at the bottom.</summary>
sealed class DetailsPanel
{
    const float Margin = 10, ButtonHeight = 34, StoryTop = 56;

    /// <summary>What the lowest row takes, with the margins around it.</summary>
    public const float ButtonRoom = ButtonHeight + 2 * Margin;

    readonly Node panel;
    readonly string name;

    public DetailsPanel(Node panel, string title, string subtitle)
    {
        (this.panel, name) = (panel, panel.Name);
        SidePanel.AddTitle(panel, 4, title);
        UIKit.AddText(panel, new(Margin, 32, Width, 16), subtitle, 12);
    }

    /// <summary>And not on its way out.</summary>
    public bool IsOpen => panel.Exists() && panel.Name == name;

    public Node Panel => panel;

    float Width => panel.width() - 2 * Margin;

    /// <param name="effect">Comes first, and shines.</param>
    /// <param name="bottom">What stays free below it.</param>
    public void AddStory(string effect, string text, float bottom) =>
        UIKit.AddScrollingDescription(panel, new(Margin, StoryTop, Width, panel.height() - StoryTop - bottom), $"<color=white>{effect}</color>\n\n{text}");

    /// <summary>Large, where others have a story.</summary>
    /// <param name="bottom">What stays free below it.</param>
    public void AddPicture(string sprite, float bottom)
    {
        var size = Math.Clamp(panel.height() - StoryTop - Margin - bottom, 0, 110);
        var picture = UIKit.addImage((panel.width() - size) / 2, StoryTop + Margin, size, size, panel);
        (picture.Sprite, picture.Color) = (Assets.Get<Sprite>(sprite), QVConstants.QVColorBlueGlow);
    }

    /// <param name="bottom">How far its upper edge is from that of the screen.</param>
    public Label AddLine(float bottom, float height, string text) =>
        UIKit.AddText(panel, new(Margin, panel.height() - bottom, Width, height), text, 14);

    /// <summary>One of so many in the lowest row.</summary>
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
