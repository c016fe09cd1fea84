namespace Verdanova.Game;

/// <summary>A popup with a title, a text and an optional picture to the left of it. Texts must be translated already.</summary>
public abstract class TitledPopup : RKPopupView
{
    public Node titleBar = null!;
    public Label titleLabel = null!, summaryLabel = null!;

    /// <summary>The scroll view of the text. Null if the text shrinks to fit instead.</summary>
    public Node? scrollView;
    public Image imageView = null!;
    public bool usesScrollView;
    public bool hasBeenInitialized;

    /// <summary>The largest font size of a scrolling text. Long texts get a smaller one.</summary>
    public float MaxFontSize { get; set; }

    /// <summary>The view that holds the text: the scroll view or, if there is none, the label.</summary>
    public Node Body => scrollView ?? summaryLabel.Node;

    /// <summary>The free space above and below the text, added up.</summary>
    protected abstract float Margins { get; }

    /// <summary>The font size of a scrolling text in languages with Latin letters.</summary>
    protected abstract float ScrolledSize { get; }

    /// <summary>Makes the text scroll in any language. Call this before the popup is initialised.</summary>
    public void OverrideScrollView()
    {
        if (hasBeenInitialized) Log.Error("Please call OverrideScrollView BEFORE the init method");
        else usesScrollView = true;
    }

    /// <summary>Puts the popup on the main canvas, whichever canvas is named.</summary>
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

    /// <summary>Fits the text again before the popup appears, as other content may have changed its space.</summary>
    public override void showAnimated(bool animated, float duration)
    {
        FitSummary();
        base.showAnimated(animated, duration);
    }

    /// <summary>Replaces the text with one in which a number counts up to a value.</summary>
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

    /// <summary>Sets the picture. Without one, the text gets the whole width.</summary>
    public void setImage(Sprite? sprite)
    {
        imageView.Sprite = sprite;
        imageView.Color = sprite == null ? Color.Clear : Color.White;
        if (sprite != null) return;
        Body.setLeft(10);
        Body.setWidth(popupView.width() - 20);
    }

    /// <summary>Adds an X at the right end of the title bar.</summary>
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

    /// <summary>Removes the text and the picture, to make room for something else.</summary>
    public void RemoveContent()
    {
        Body.Destroy();
        imageView.Node.Destroy();
    }

    /// <summary>Makes a long text a little smaller before it has to scroll, as its end may matter most.</summary>
    void FitSummary()
    {
        if (!scrollView.Exists()) return;
        summaryLabel.Size = MaxFontSize;
        while (summaryLabel.Size > 9 && summaryLabel.PreferredHeight > scrollView.height()) summaryLabel.Size--;
    }

    /// <summary>Adds the text, which scrolls or shrinks to fit, depending on <see cref="usesScrollView"/>.</summary>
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
