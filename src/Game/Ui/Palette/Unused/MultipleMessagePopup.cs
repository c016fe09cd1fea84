namespace Verdanova.Game;

/// <summary>
/// A popup that types out messages one after another, in English. A tap anywhere continues. After the last message, a tap closes
/// the popup.
/// </summary>
public sealed class MultipleMessagePopup : BasePopup
{
    const float TextSize = 14, Margin = 10, HintHeight = 10;

    public Image? imageView;

    /// <summary>Called when the last message is complete.</summary>
    public Action? completionBlock;

    MultipleMessages speech = null!;
    Rect textArea;

    public void Init(float x, float y, float width, float height, IEnumerable<string> entries, Sprite? sprite)
    {
        Init(x, y, width, height);
        titleBar.Node.Destroy();
        background.Color = Color.Clear;
        display.IsHitTestVisible = false; // taps on the panel count as taps on the background
        SetTapAction(MessageTapped);

        var textLeft = Margin;
        if (sprite != null)
        {
            var size = height - 2 * Margin;
            imageView = Palette.AddImage(Margin, Margin, size, size, display.Node, sprite);
            textLeft = imageView.Node.Right() + Margin;
        }
        textArea = new(textLeft, Margin + HintHeight, width - textLeft - Margin, height - 2 * Margin - HintHeight);
        summary = Palette.AddText(0, 0, textArea.Width, textArea.Height, display.Node, "", Alignment.UpperLeft);
        summary.Node.Name = "summary";

        speech = Node.Add<MultipleMessages>();
        speech.Begin(summary, entries.Select(static entry => Localization.stringForKey(entry)), PlaceText, End);
        AddHint(width);
    }

    void AddHint(float width)
    {
        var text = Localization.stringForKey("(Tap to Continue)");
        var hint = Palette.AddText(0, Margin / 2, width, HintHeight, display.Node, text);
        hint.Color = new(0.5f, 0.5f, 0.5f);
        hint.SetToBestFit(fontSize: (int)TextSize);
    }

    public void MessageTapped() => speech.messageTapped();

    /// <summary>Places the text so that it is vertically centered once all of it has been typed.</summary>
    void PlaceText()
    {
        Palette.SetToRect(textArea, summary!.Node);
        summary.SetToBestFit(fontSize: (int)TextSize);
        var size = summary.FittedSize;
        summary.BestFitMax = size;
        summary.Size = size;
        summary.Node.SetHeight((textArea.Height + summary.PreferredHeight) / 2);
    }

    void End()
    {
        SetTapAction(Node.Destroy);
        completionBlock?.Invoke();
    }

    void SetTapAction(Action action) => background.Node.Get<Button>()!.SetListener(action);
}
