namespace Verdanova.Game;

/// <summary>Says one thing after another, in English. Taps anywhere go on; after the last message one takes the popup away.</summary>
public sealed class MultipleMessagePopup : BasePopup
{
    const float TextSize = 14, Margin = 10, HintHeight = 10;

    public Image? imageView;

    /// <summary>After the last message.</summary>
    public Action? completionBlock;

    MultipleMessages speech = null!;
    Rect room;

    public void Init(float x, float y, float width, float height, IEnumerable<string> entries, Sprite? sprite)
    {
        Init(x, y, width, height);
        titleBar.Node.Destroy();
        var left = Margin;
        if (sprite != null)
        {
            var side = height - 2 * Margin;
            imageView = Palette.AddImage(Margin, Margin, side, side, display.Node, sprite);
            left = imageView.Node.Right() + Margin;
        }
        room = new(left, Margin + HintHeight, width - left - Margin, height - 2 * Margin - HintHeight);
        summary = Palette.AddText(0, 0, room.Width, room.Height, display.Node, "", Alignment.UpperLeft);
        summary.Node.Name = "summary";

        background.Color = Color.Clear;
        display.IsHitTestVisible = false; // they are for what lies behind it
        SetTap(MessageTapped);
        speech = Node.Add<MultipleMessages>();
        speech.Begin(summary, entries.Select(static entry => Localization.stringForKey(entry)), MakeRoom, End);
        var hint = Palette.AddText(0, Margin / 2, width, HintHeight, display.Node, Localization.stringForKey("(Tap to Continue)"));
        hint.Color = new(0.5f, 0.5f, 0.5f);
        hint.SetToBestFit(true, (int)TextSize);
    }

    public void MessageTapped() => speech.messageTapped();

    /// <summary>The text begins where all of it will stand in the middle.</summary>
    void MakeRoom()
    {
        Palette.SetToRect(room, summary!.Node);
        summary.SetToBestFit(true, (int)TextSize);
        summary.Size = summary.BestFitMax = summary.FittedSize;
        summary.Node.SetHeight((room.Height + summary.PreferredHeight) / 2);
    }

    void End()
    {
        SetTap(Node.Destroy);
        completionBlock?.Invoke();
    }

    void SetTap(Action tapped) => background.Node.Get<Button>()!.SetListener(tapped);
}
