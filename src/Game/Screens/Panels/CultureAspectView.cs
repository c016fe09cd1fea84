using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// Shows an aspect of culture as two opposites with a bar between them. With the academy in orbit, the bar becomes a slider with
/// which the player changes the culture for free.
/// </summary>
sealed class CultureAspectView
{
    /// <summary>The position of the slider in the middle of the bar. Positions are whole numbers from 0 to twice this.</summary>
    const int MiddlePosition = 10;

    const float Margin = 12;

    /// <summary>The colors of a bar between two opposites. The side that prevails is brighter.</summary>
    static readonly Color weakSide = Color.FromBytes(76, 120, 148), strongSide = Color.FromBytes(129, 205, 255);

    readonly CultureAspect aspect;
    readonly Node section;
    readonly Label leftLabel, rightLabel, effectLabel;
    readonly Slider slider;
    readonly Image fill, track;

    /// <summary>Whether the bar is a slider.</summary>
    readonly bool isAdjustable = World.orbit.hasBuiltAcademy;

    CultureAspectView(CultureAspect aspect, Node section, Vector2 size)
    {
        this.aspect = aspect;
        this.section = section;
        const float HeightAboveMiddle = 39;
        var middle = size.Y / 2;

        var lines = new LineStack(Margin, top: middle - HeightAboveMiddle, size.X - 2 * Margin);
        var topicLine = lines.AddLine(height: 13);
        var sidesLine = lines.AddLine(height: 22);
        var sliderLine = lines.AddLine(height: 20);
        var effectLine = lines.AddLine(height: 18, gap: 2);

        AddText("1", topicLine, aspect.Topic, 10, Alignment.MiddleCenter);
        var leftHalf = sidesLine with { Width = sidesLine.Width / 2 };
        var rightHalf = leftHalf with { X = leftHalf.Right };
        leftLabel = AddText("2", leftHalf, aspect.Left, 15, Alignment.MiddleLeft);
        rightLabel = AddText("3", rightHalf, aspect.Right, 15, Alignment.MiddleRight);
        effectLabel = AddText("5", effectLine, "", 12, Alignment.MiddleCenter);
        AddCenterLine(size.X / 2, middle);

        const float HandleOverhang = 3; // makes the ends of the bar line up with the texts
        slider = AddSlider(sliderLine with { X = Margin - HandleOverhang, Width = sliderLine.Width + 2 * HandleOverhang });
        fill = slider.Fill!.Get<Image>()!;
        track = slider.Node.Find("Track")!.Get<Image>()!;
        SetBarHeight(fill.Node);
        SetBarHeight(track.Node);
    }

    static QVGame World => AppDelegate.currentGame;

    /// <summary>
    /// 1 if the position of the slider rises with the value, -1 if it falls. On a plain bar, the side that prevails is the longer
    /// one. On a slider, the knob is near that side, which is the opposite direction.
    /// </summary>
    int Direction => isAdjustable ? -1 : 1;

    /// <summary>Adds the views for an aspect to a section of the culture panel.</summary>
    /// <param name="size">The size of the section.</param>
    public static void Add(CultureAspect aspect, Node section, Vector2 size)
    {
        var view = new CultureAspectView(aspect, section, size);
        if (view.isAdjustable)
            view.ConnectSlider();
        else
            view.TurnSliderIntoBar();
        view.Refresh();
        view.MatchTextSizes();
    }

    /// <summary>Shows the name of the side that prevails in bold.</summary>
    /// <param name="value">The value of the aspect, which is positive if the left side prevails.</param>
    public static void SetPrevailingFont(double value, Label left, Label right)
    {
        SetFont(left, isPrevailing: value > 0);
        SetFont(right, isPrevailing: value < 0);
    }

    /// <summary>Highlights the longer side of a bar.</summary>
    /// <param name="position">The length of the left side, from 0 to 20.</param>
    public static void ColorSides(float position, Image fill, Image background)
    {
        fill.Color = position > MiddlePosition ? strongSide : weakSide;
        background.Color = position < MiddlePosition ? strongSide : weakSide;
    }

    static void SetFont(Label label, bool isPrevailing)
    {
        label.Bold = isPrevailing;
        UIKit.setLabelFont(label, isPrevailing ? "Montserrat-Regular" : "Montserrat-Light");
    }

    static void SetBarHeight(Node bar) => bar.Box.SizeDelta = bar.Box.SizeDelta with { Y = 5 };

    Label AddText(string name, Rect frame, string text, float size, Alignment alignment) =>
        CulturePanel.AddText(name, frame, text, size, alignment, section);

    void AddCenterLine(float x, float top)
    {
        var line = UIKit.addImage(x - 0.5f, top, 1, 12, section);
        line.Color = strongSide.WithAlpha(0.6f);
        line.IsHitTestVisible = false;
    }

    Slider AddSlider(Rect frame)
    {
        var added = GlassTheme.AddSlider(section);
        added.Node.Name = "4"; // tests find the slider by this name
        UIKit.setToRect(frame, added.Node);
        added.Max = 2 * MiddlePosition;
        added.WholeNumbers = true;
        added.Value = (float)(Direction * aspect.GetValue(World) * MiddlePosition + MiddlePosition);
        return added;
    }

    void ConnectSlider() => HousingSlider.Bind(slider,
        position => aspect.GetHousingAfter(World, GetValueAt(position) - aspect.GetValue(World)),
        position =>
        {
            aspect.SetValue(World, GetValueAt(position));
            World.RefreshValueCaches();
            Refresh();
        });

    /// <summary>Removes the knob, and everything that reacts to the player.</summary>
    void TurnSliderIntoBar()
    {
        slider.Handle!.Active = false;
        slider.DestroyNow(); // leaves the bar in place
        slider.Node.Get<CanvasGroup>()!.Alpha = 1;
        slider.Node.Get<Image>()!.IsHitTestVisible = false;
    }

    /// <summary>Updates the texts and colors to the position of the slider.</summary>
    void Refresh()
    {
        var value = GetValueAt(slider.Value);
        effectLabel.Text = aspect.DescribeEffect(value);
        SetPrevailingFont(value, leftLabel, rightLabel);
        if (!isAdjustable)
            ColorSides(slider.Value, fill, track);
    }

    /// <summary>Gives both opposites the same text size, so that neither looks more important.</summary>
    void MatchTextSizes()
    {
        var size = MathF.Min(leftLabel.FittedSize, rightLabel.FittedSize);
        UIKit.setLabelSize(leftLabel, size);
        UIKit.setLabelSize(rightLabel, size);
    }

    /// <summary>
    /// Returns the value for a position of the slider. Positions are whole numbers, so the middle is always exactly 0.
    /// </summary>
    double GetValueAt(float position) => Direction * (position - MiddlePosition) / (double)MiddlePosition;
}
