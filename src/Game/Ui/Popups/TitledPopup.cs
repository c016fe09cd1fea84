namespace Verdanova.Game;

/// <summary>A popup with a title, a text and perhaps a picture left of it. Texts come in the player's language.</summary>
public abstract class TitledPopup : RKPopupView
{
    public Node titleBar = null!;
    public Label titleLabel = null!, summaryLabel = null!;

    /// <summary>None where the text fits by its size instead of scrolling.</summary>
    public Node? scrollView;
    public Image imageView = null!;
    public bool usesScrollView;
    public bool hasBeenInitialized;

    /// <summary>Of a text that would scroll. One that has no room is smaller.</summary>
    public float LargestSize { get; set; }

    /// <summary>The text's room.</summary>
    public Node Body => scrollView ?? summaryLabel.Node;

    /// <summary>What is left free above and below the text.</summary>
    protected abstract float Margins { get; }

    /// <summary>The size of a text that scrolls, in Latin letters.</summary>
    protected abstract float ScrolledSize { get; }

    /// <summary>Before the popup is initialised.</summary>
    public void OverrideScrollView()
    {
        if (hasBeenInitialized) Log.Error("Please call OverrideScrollView BEFORE the init method");
        else usesScrollView = true;
    }

    /// <summary>Always on the main canvas.</summary>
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
        summaryLabel = body.GetBelow<Label>()!;
        if (usesScrollView) scrollView = body;
    }

    public void setTitle(string title) => titleLabel.Text = title;

    public void setSummary(string summary)
    {
        summaryLabel.Text = summary;
        FitSummary();
    }

    /// <summary>Whatever else the popup has got, its text has its room now.</summary>
    public override void showAnimated(bool animated, float duration)
    {
        FitSummary();
        base.showAnimated(animated, duration);
    }

    /// <summary>In place of the text one with a number that runs up to its value.</summary>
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

    /// <summary>Without one the text gets its room.</summary>
    public void setImage(Sprite? sprite)
    {
        imageView.Sprite = sprite;
        imageView.Color = sprite == null ? Color.Clear : Color.White;
        if (sprite != null) return;
        Body.setLeft(10);
        Body.setWidth(popupView.width() - 20);
    }

    /// <summary>An X at the end of the title.</summary>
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

    /// <summary>Makes room for something else than a text and a picture.</summary>
    public void RemoveContent()
    {
        Body.Destroy();
        imageView.Node.Destroy();
    }

    /// <summary>What would have to be scrolled is a little smaller instead: what matters most may stand at its end.</summary>
    void FitSummary()
    {
        if (!scrollView.Exists()) return;
        summaryLabel.Size = LargestSize;
        while (summaryLabel.Size > 9 && summaryLabel.PreferredHeight > scrollView.height()) summaryLabel.Size--;
    }

    /// <summary>A text that shrinks until it fits or, where that would not do, scrolls.</summary>
    protected Node AddBody(Rect frame)
    {
        Label label;
        var body = usesScrollView ? Assets.Copy("ScrollTextViewPrefab", popupView) : null;
        if (body != null)
        {
            body.Name = "Scroll View";
            UIKit.setToRect(frame, body);
            label = body.GetBelow<Label>()!;
            label.Size = LargestSize = QVLocalization.CurrentLanguageIsLatinBased() ? ScrolledSize : 18;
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
