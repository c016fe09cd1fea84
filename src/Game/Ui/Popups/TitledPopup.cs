namespace Verdanova.Game;

/// <summary>
/// A popup with a title, text, and an optional picture to the left of the text. All strings must already be translated.
/// </summary>
public abstract class TitledPopup : RKPopupView
{
    public Node titleBar = null!;
    public Label titleLabel = null!, summaryLabel = null!;

    /// <summary>The scroll view that contains the text. Null if the text shrinks to fit instead of scrolling.</summary>
    public Node? scrollView;
    public Image imageView = null!;
    public bool usesScrollView;
    public bool hasBeenInitialized;

    /// <summary>The maximum font size of scrolling text. Long text gets a smaller size.</summary>
    public float MaxFontSize { get; set; }

    /// <summary>The view that contains the text: the scroll view or, if there is none, the label.</summary>
    public Node Body => scrollView ?? summaryLabel.Node;

    /// <summary>The total height of the space above and below the text.</summary>
    protected abstract float Margins { get; }

    /// <summary>The maximum font size of scrolling text in languages with Latin letters.</summary>
    protected abstract float ScrolledSize { get; }

    /// <summary>Makes the text scroll in every language. Call this method before the popup is initialized.</summary>
    public void OverrideScrollView()
    {
        if (hasBeenInitialized) Log.Error("Please call OverrideScrollView BEFORE the init method");
        else usesScrollView = true;
    }

    /// <summary>Adds the popup to the main canvas. The <paramref name="canvas"/> parameter is ignored.</summary>
    public override void initWithFrame(Rect frame, bool blur, string canvas)
    {
        base.initWithFrame(frame, blur, "Canvas");
        var (width, height) = (popupView.width(), popupView.height());
        var bar = Add<Image>("titleBar", popupView, new(0, 0, width, 30));
        (bar.Sprite, bar.Style) = (Assets.Get<Sprite>("Texture_Steel"), ImageStyle.Sliced);
        titleBar = bar.Node;
        titleLabel = AddText("titleLabel", titleBar, new(0, 0, width, 30), "Montserrat-Regular");
        (titleLabel.Text, titleLabel.Alignment) = ("Popup Title", Alignment.MiddleCenter);
        (titleLabel.Bold, titleLabel.LetterSpacing) = (true, 5);

        var side = height - Margins;
        imageView = Add<Image>("imageView", popupView, new(10, 40, side, side));
        (imageView.Color, imageView.KeepsAspect) = (Color.Clear, true);
        usesScrollView |= !QVLocalization.CurrentLanguageIsLatinBased();
        var body = AddBody(new(side + 20, 40, width - side - 30, side));
        summaryLabel = body.GetInChildren<Label>()!;
        if (usesScrollView) scrollView = body;
    }

    public void setTitle(string title) => titleLabel.Text = title;

    public void setSummary(string summary)
    {
        summaryLabel.Text = summary;
        FitSummary();
    }

    /// <summary>Fits the text again before the popup appears, because the space for it may have changed.</summary>
    public override void showAnimated(bool animated, float duration)
    {
        FitSummary();
        base.showAnimated(animated, duration);
    }

    /// <summary>Replaces the text with a label in which a number counts up to a value.</summary>
    public RKCountingLabel Count(string text, double value, double seconds)
    {
        setSummary("");
        var frame = Body.frame();
        var label = UIKit.addCountingLabel(frame.X, frame.Y, frame.Width, frame.Height, popupView);
        (label.Text, label.Color, label.Alignment) = ("", Color.White, Alignment.MiddleLeft);
        UIKit.setLabelSize(label, 14);
        (label.finalValue, label.baseText) = (value, text);
        label.beginCountingWithDuration(seconds);
        return label;
    }

    /// <summary>Sets the picture. Without a picture, the text takes up the full width of the panel.</summary>
    public void setImage(Sprite? sprite)
    {
        imageView.Sprite = sprite;
        imageView.Color = sprite == null ? Color.Clear : Color.White;
        if (sprite != null) return;
        Body.setLeft(10);
        Body.setWidth(popupView.width() - 20);
    }

    /// <summary>Adds a close button with an "X" at the right end of the title bar.</summary>
    public RKButton AddCloseButton(Action close)
    {
        var bar = titleBar.width();
        UIKit.setToRect(new(30, 0, bar - 60, titleBar.height()), titleLabel.Node);
        var view = UIKit.addButton(bar - 25, 5, 20, 20, titleBar);
        var label = view.Get<Label>()!;
        label.Text = "X";
        UIKit.setLabelSize(label, 20);
        var button = view.Get<RKButton>()!;
        button.Tapped += close;
        return button;
    }

    /// <summary>Removes the text and the picture to make room for other content.</summary>
    public void RemoveContent()
    {
        Body.Destroy();
        imageView.Node.Destroy();
    }

    /// <summary>
    /// Shrinks long text so that the player can read all of it without scrolling. The font size is never less than 9.
    /// </summary>
    void FitSummary()
    {
        if (!scrollView.Exists()) return;
        summaryLabel.Size = MaxFontSize;
        while (summaryLabel.Size > 9 && summaryLabel.PreferredHeight > scrollView.height()) summaryLabel.Size--;
    }

    /// <summary>Adds the text. Depending on <see cref="usesScrollView"/>, the text either scrolls or shrinks to fit.</summary>
    protected Node AddBody(Rect frame)
    {
        Label label;
        var body = usesScrollView ? Assets.Instantiate("ScrollTextViewPrefab", popupView) : null;
        if (body != null)
        {
            body.Name = "Scroll View";
            UIKit.setToRect(frame, body);
            label = body.GetInChildren<Label>()!;
            label.Size = MaxFontSize = QVLocalization.CurrentLanguageIsLatinBased() ? ScrolledSize : 18;
        }
        else
        {
            label = AddText("summaryLabel", popupView, frame, "Montserrat-Light");
            label.BestFitMin = 0;
        }
        (label.Text, label.Alignment) = ("Popup Content", Alignment.MiddleLeft);
        return body ?? label.Node;
    }

    static Label AddText(string name, Node parent, Rect frame, string font)
    {
        var label = Add<Label>(name, parent, frame);
        (label.Color, label.BestFit) = (Color.White, true);
        UIKit.setLabelSize(label, 18);
        UIKit.setLabelFont(label, font);
        return label;
    }
}
