namespace Verdanova.Game;

// Texts and controls for panels. Texts must be translated already, unless stated otherwise.
public static partial class UIKit
{
    /// <summary>The color of the glass behind lists. It is dark, because stars and suns pass behind the texts.</summary>
    public static readonly Color PanelColor = Color.FromBytes(6, 12, 22, 170);

    /// <summary>The color of texts that are less important than those around them.</summary>
    public static readonly Color SecondaryTextColor = new(0.72f, 0.79f, 0.86f);

    /// <param name="size">It gets smaller where it doesn't fit.</param>
    public static Label AddText(Node parent, Rect frame, string text, float size, float letterSpacing = 0, Color? color = null)
    {
        var label = addLabel(frame.X, frame.Y, frame.Width, frame.Height, parent);
        setLabelSize(label, size);
        (label.Text, label.LetterSpacing, label.Color) = (text, letterSpacing, color ?? QVConstants.QVColorBlueGlow);
        return label;
    }

    /// <summary>All are as large as the longest one can be; a very long one is smaller alone.</summary>
    public static void AlignSizes(IReadOnlyCollection<Label> labels)
    {
        var size = MathF.Max(8, labels.Min(label => label.FittedSize));
        foreach (var label in labels) setLabelSize(label, size);
    }

    /// <summary>
    /// Adds a text of any length, which scrolls if it doesn't fit. The scroll bar is to the right of the frame.
    /// </summary>
    public static (Node View, Label Text) AddScrollingText(Node parent, Rect frame, string text, float size)
    {
        var view = Assets.Instantiate("ScrollTextViewPrefab", parent);
        view.Name = "ScrollTextView";
        setToRect(frame with { Width = frame.Width + BarWidth }, view);
        var label = view.GetInChildren<Label>()!;
        (label.Text, label.Size) = (text, size);
        setLabelFont(label, "Montserrat-Regular");
        return (view, label);
    }

    /// <summary>
    /// The width of the space for the scroll bar, which is added to the right of a scrolling text. In most panels, this space is
    /// in the margin.
    /// </summary>
    internal const float BarWidth = 10;

    /// <summary>
    /// Adds a scrolling text in the style of descriptions: a small font, more space between the lines, and a less prominent
    /// color.
    /// </summary>
    public static void AddScrollingDescription(Node parent, Rect frame, string text)
    {
        var (_, tale) = AddScrollingText(parent, frame, text, 13);
        (tale.LineSpacing, tale.Color) = (1.1f, SecondaryTextColor);
    }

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
        (toggle.textLabel.Text, toggle.textLabel.LetterSpacing) = (title, 5);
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
        var width = frame.Width / titles.Length;
        return [.. titles.Select((title, place) =>
        {
            var view = Node.View(title, parent);
            setToRect(new(frame.X + place * width, frame.Y, width, frame.Height), view);
            AddText(view, new(0, frame.Height * 0.12f, width, frame.Height * 0.27f), QVLocalization.stringForKey(title), 11 * scale, 8);
            return AddText(view, new(4, frame.Height * 0.4f, width - 8, frame.Height * 0.46f), "", 20 * scale, color: Color.White);
        })];
    }
}
