namespace Verdanova.Game;

/// <summary>
/// A popup with a title, text, and an optional picture to the left of the text. All strings must already be translated.
/// </summary>
public abstract class TitledPopup : RKPopupView
{
    const float TitleBarHeight = 30;

    /// <summary>The distance between the top of the panel and the text.</summary>
    const float ContentTop = 40;

    /// <summary>The space to the left and right of the picture and the text.</summary>
    const float Gap = 10;

    /// <summary>The font size below which long scrolling texts don't shrink.</summary>
    const float MinFontSize = 9;

    /// <summary>The font size of a scrolling text in languages without Latin letters.</summary>
    const float NonLatinFontSize = 18;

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

    /// <summary>The total space above and below the text.</summary>
    protected abstract float VerticalMargins { get; }

    /// <summary>The font size of a scrolling text in languages with Latin letters.</summary>
    protected abstract float ScrollingFontSize { get; }

    /// <summary>Makes the text scroll in every language. Call this method before the popup is initialized.</summary>
    public void OverrideScrollView()
    {
        if (hasBeenInitialized)
            Log.Error("Please call OverrideScrollView BEFORE the init method");
        else
            usesScrollView = true;
    }

    /// <summary>Adds the popup to the main canvas. The <paramref name="canvas"/> parameter is ignored.</summary>
    public override void initWithFrame(Rect frame, bool blur, string canvas)
    {
        base.initWithFrame(frame, blur, "Canvas");
        AddTitleBar();

        var height = popupView.height() - VerticalMargins;
        var pictureWidth = height; // the space for the picture is square
        AddPicture(new(Gap, ContentTop, pictureWidth, height));

        usesScrollView |= !QVLocalization.CurrentLanguageIsLatinBased();
        var textLeft = Gap + pictureWidth + Gap;
        var textWidth = popupView.width() - textLeft - Gap;
        var body = AddBody(new(textLeft, ContentTop, textWidth, height));
        summaryLabel = body.GetInChildren<Label>()!;
        if (usesScrollView)
            scrollView = body;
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
        label.Text = "";
        label.Color = Color.White;
        label.Alignment = Alignment.MiddleLeft;
        UIKit.setLabelSize(label, 14);
        label.baseText = text;
        label.finalValue = value;
        label.beginCountingWithDuration(seconds);
        return label;
    }

    /// <summary>Sets the picture. Without a picture, the text takes up the full width of the panel.</summary>
    public void setImage(Sprite? sprite)
    {
        imageView.Sprite = sprite;
        if (sprite != null)
        {
            imageView.Color = Color.White;
            return;
        }

        imageView.Color = Color.Clear;
        Body.setLeft(Gap);
        Body.setWidth(popupView.width() - 2 * Gap);
    }

    /// <summary>Adds a close button with an "X" at the right end of the title bar.</summary>
    public RKButton AddCloseButton(Action close)
    {
        const float ButtonSize = 20, ButtonMargin = 5, ButtonSpace = ButtonSize + 2 * ButtonMargin;
        var barWidth = titleBar.width();
        UIKit.setToRect(new(ButtonSpace, 0, barWidth - 2 * ButtonSpace, titleBar.height()), titleLabel.Node);

        var buttonLeft = barWidth - ButtonMargin - ButtonSize;
        var view = UIKit.addButton(buttonLeft, ButtonMargin, ButtonSize, ButtonSize, titleBar);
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

    /// <summary>Adds the text, which scrolls or shrinks to fit, depending on <see cref="usesScrollView"/>.</summary>
    protected Node AddBody(Rect frame)
    {
        var body = usesScrollView ? AddScrollingText(frame) : AddShrinkingText(frame);
        var label = body.GetInChildren<Label>()!;
        label.Text = "Popup Content";
        label.Alignment = Alignment.MiddleLeft;
        return body;
    }

    void AddTitleBar()
    {
        var frame = new Rect(0, 0, popupView.width(), TitleBarHeight);
        var bar = Add<Image>("titleBar", popupView, frame);
        bar.Sprite = Assets.Get<Sprite>("Texture_Steel");
        bar.Style = ImageStyle.Sliced;
        titleBar = bar.Node;

        titleLabel = AddText("titleLabel", titleBar, frame, "Montserrat-Regular");
        titleLabel.Text = "Popup Title";
        titleLabel.Alignment = Alignment.MiddleCenter;
        titleLabel.Bold = true;
        titleLabel.LetterSpacing = 5;
    }

    /// <summary>Adds the view for the picture. It is invisible until <see cref="setImage"/> is called.</summary>
    void AddPicture(Rect frame)
    {
        imageView = Add<Image>("imageView", popupView, frame);
        imageView.Color = Color.Clear;
        imageView.KeepsAspect = true;
    }

    Node AddScrollingText(Rect frame)
    {
        var view = Assets.Instantiate("ScrollTextViewPrefab", popupView);
        view.Name = "Scroll View";
        UIKit.setToRect(frame, view);
        MaxFontSize = QVLocalization.CurrentLanguageIsLatinBased() ? ScrollingFontSize : NonLatinFontSize;
        view.GetInChildren<Label>()!.Size = MaxFontSize;
        return view;
    }

    Node AddShrinkingText(Rect frame)
    {
        var label = AddText("summaryLabel", popupView, frame, "Montserrat-Light");
        label.BestFitMin = 0;
        return label.Node;
    }

    static Label AddText(string name, Node parent, Rect frame, string font)
    {
        var label = Add<Label>(name, parent, frame);
        label.Color = Color.White;
        label.BestFit = true;
        UIKit.setLabelSize(label, 18);
        UIKit.setLabelFont(label, font);
        return label;
    }

    /// <summary>
    /// Shrinks a long scrolling text, but only down to a readable font size, so that the player can read its end without
    /// scrolling.
    /// </summary>
    void FitSummary()
    {
        if (!scrollView.Exists()) return;

        summaryLabel.Size = MaxFontSize;
        while (summaryLabel.Size > MinFontSize && summaryLabel.PreferredHeight > scrollView.height())
            summaryLabel.Size--;
    }
}
