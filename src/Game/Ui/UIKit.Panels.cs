namespace Verdanova.Game;

// Texts and controls for panels. Texts must be translated already, unless stated otherwise.
public static partial class UIKit
{
    /// <summary>
    /// The width of the space for the scroll bar, which is added to the right of a scrolling text. In most panels, this space is
    /// in the margin.
    /// </summary>
    internal const float ScrollBarWidth = 10;

    /// <summary>The color of the glass behind lists. It is dark, because stars and suns pass behind the texts.</summary>
    public static readonly Color PanelColor = Color.FromBytes(6, 12, 22, 170);

    /// <summary>The color of texts that are less important than those around them.</summary>
    public static readonly Color SecondaryTextColor = new(0.72f, 0.79f, 0.86f);

    /// <summary>Adds a text.</summary>
    /// <param name="size">The largest font size. The text shrinks if it doesn't fit.</param>
    /// <param name="color">The color, or null for blue.</param>
    public static Label AddText(Node parent, Rect frame, string text, float size, float letterSpacing = 0, Color? color = null)
    {
        var label = addLabel(frame.X, frame.Y, frame.Width, frame.Height, parent);
        setLabelSize(label, size);
        label.Text = text;
        label.LetterSpacing = letterSpacing;
        label.Color = color ?? QVConstants.QVColorBlueGlow;
        return label;
    }

    /// <summary>
    /// Gives all labels the font size at which the longest text fits. The size is at least 8, so a very long text may be smaller
    /// than the others.
    /// </summary>
    public static void MatchFontSizes(IReadOnlyCollection<Label> labels)
    {
        const float MinSize = 8;
        var size = MathF.Max(MinSize, labels.Min(static label => label.FittedSize));
        foreach (var label in labels)
            setLabelSize(label, size);
    }

    /// <summary>
    /// Adds a text of any length, which scrolls if it doesn't fit. The scroll bar is to the right of the frame.
    /// </summary>
    public static (Node View, Label Text) AddScrollingText(Node parent, Rect frame, string text, float size)
    {
        var view = Assets.Instantiate("ScrollTextViewPrefab", parent);
        view.Name = "ScrollTextView";
        setToRect(frame with { Width = frame.Width + ScrollBarWidth }, view);
        var label = view.GetInChildren<Label>()!;
        label.Text = text;
        label.Size = size;
        setLabelFont(label, "Montserrat-Regular");
        return (view, label);
    }

    /// <summary>
    /// Adds a scrolling text in the style of descriptions: a small font, more space between the lines, and a less prominent
    /// color.
    /// </summary>
    public static void AddScrollingDescription(Node parent, Rect frame, string text)
    {
        var (_, label) = AddScrollingText(parent, frame, text, size: 13);
        label.LineSpacing = 1.1f;
        label.Color = SecondaryTextColor;
    }

    /// <summary>Adds a button with a text.</summary>
    /// <param name="frame">The position and size, in units from the upper-left corner of the parent.</param>
    /// <param name="title">The text, in the player's language.</param>
    public static RKButton AddTextButton(Node parent, Rect frame, string title, Action? tapped, float size = 16)
    {
        var view = addQVButton(frame.X, frame.Y, frame.Width, frame.Height, parent);
        var label = view.GetInChildren<Label>(includeInactive: true)!;
        label.Text = title;
        setLabelSize(label, size);
        var button = view.Get<RKButton>()!;
        button.Tapped += tapped;
        return button;
    }

    /// <summary>Adds a toggle button with a text and an outline. The button is initially off.</summary>
    public static QVToggleButton AddTextToggle(Node parent, Rect frame, string title)
    {
        var toggle = addToggleButton(frame.X, frame.Y, frame.Width, frame.Height, parent).Get<QVToggleButton>()!;
        toggle.textLabel.Text = title;
        toggle.textLabel.LetterSpacing = 5;
        setLabelSize(toggle.textLabel, 13);
        toggle.Node.addOutline();
        return toggle;
    }

    /// <summary>Adds a text field with a single line.</summary>
    /// <param name="hint">The text that is shown while the field is empty.</param>
    public static InputField AddField(Node parent, Rect frame, string hint = "")
    {
        var view = Assets.Instantiate("InputField", parent);
        setToRect(frame, view);
        var field = view.GetInChildren<InputField>()!;
        field.SetAlignment(Alignment.MiddleCenter);
        ((Label)field.Placeholder!).Text = hint;
        return field;
    }

    /// <summary>Adds a text that shows the time left until a date.</summary>
    /// <param name="text">The text, in which "@time" is replaced with the remaining time.</param>
    public static RKCountdownLabel AddCountdown(Node parent, Rect frame, string text, DateTime end, float size,
        RKDurationStringStyle style = RKDurationStringStyle.Abbreviated)
    {
        var label = Node.View("CountdownLabel", parent).Add<RKCountdownLabel>();
        setToRect(frame, label.Node);
        label.setBaseTextAndTargetDateWithStyle(text, end, style);
        setLabelSize(label, size);
        return label;
    }

    /// <summary>Adds a row of values, each with a title above it. Returns the labels of the values.</summary>
    /// <param name="scale">The size of the texts, as a multiple of their normal size.</param>
    /// <param name="titles">The translation keys of the titles.</param>
    public static Label[] AddStats(Node parent, Rect frame, float scale, params string[] titles)
    {
        var values = new Label[titles.Length];
        var width = frame.Width / titles.Length;
        for (var i = 0; i < titles.Length; i++)
        {
            var view = Node.View(titles[i], parent);
            setToRect(new(frame.X + i * width, frame.Y, width, frame.Height), view);

            var titleFrame = new Rect(0, frame.Height * 0.12f, width, frame.Height * 0.27f);
            AddText(view, titleFrame, QVLocalization.stringForKey(titles[i]), size: 11 * scale, letterSpacing: 8);

            var valueFrame = new Rect(4, frame.Height * 0.4f, width - 8, frame.Height * 0.46f);
            values[i] = AddText(view, valueFrame, text: "", size: 20 * scale, color: Color.White);
        }
        return values;
    }
}
