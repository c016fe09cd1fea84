namespace Verdanova.Game;

/// <summary>Shows a page with the description of a value, and two lists of what lowers it and what raises it.</summary>
sealed class MetricCell : StatsCell
{
    const float HeadingHeight = 18, Gap = 24;

    /// <summary>The maximum height of the description, in interface units and as a fraction of the page's height.</summary>
    const float DescriptionHeight = 46, DescriptionShare = 0.16f;

    Label description = null!;
    (Label Title, Label Sum) loweringHead, raisingHead;
    SourceList lowering = null!, raising = null!;
    TapArea growth = null!, hindrance = null!;
    Label hindranceText = null!;

    public override void Build(StatsPageCollectionViewController screen)
    {
        base.Build(screen);
        var height = MathF.Min(Height * DescriptionShare, DescriptionHeight);
        description = AddText(new(Margin, TitleHeight, Width - 2 * Margin, height), 12);
        (description.Alignment, description.Color) = (Alignment.UpperLeft, UIKit.SecondaryTextColor);
        var (top, column) = (TitleHeight + height + 4, (Width - 2 * Margin - Gap) / 2);
        (loweringHead, lowering) = AddList(Margin);
        (raisingHead, raising) = AddList(Margin + column + Gap);
        var shade = UIKit.addImage(0, top, Width, Height - ValuesHeight - 4 - top, Window);
        shade.Color = UIKit.PanelColor.WithAlpha(0.85f);
        hindrance = AddSurface(new(0, 0, Width, shade.Node.height()), shade.Node);
        hindranceText = UIKit.AddText(hindrance.Node, new(Margin, 0, Width - 2 * Margin, shade.Node.height()), "", 20, letterSpacing: 10);
        hindranceText.IsHitTestVisible = false;
        growth = AddSurface(new(0, Height - ValuesHeight, 0, ValuesHeight), Window); // covers the value in the middle

        static TapArea AddSurface(Rect frame, Node parent)
        {
            var view = Node.View("Surface", parent);
            UIKit.setToRect(frame, view);
            return view.Add<TapArea>();
        }

        ((Label, Label), SourceList) AddList(float x)
        {
            var title = AddText(new(x, top, column * 0.6f, HeadingHeight), 12);
            (title.Alignment, title.LetterSpacing) = (Alignment.MiddleLeft, 10);
            var sum = AddText(new(x + column * 0.6f, top, column * 0.4f - SourceCell.BarWidth, HeadingHeight), 12);
            sum.Alignment = Alignment.MiddleRight;
            UIKit.addImage(x, top + HeadingHeight, column - SourceCell.BarWidth, 0.7f, Window).Color = QVConstants.QVColorBlueGlow.WithAlpha(0.35f);
            var listTop = top + HeadingHeight + 3;
            return ((title, sum), new(Window, new(x, listTop, column, Height - ValuesHeight - 6 - listTop), site => Screen.QVSiteWasTapped(site, Index)));
        }
    }

    protected override void Fill(StatsPage page, QVGame world, bool isNew)
    {
        var figure = (MetricPage)page;
        description.Text = QVLocalization.stringForKey(figure.Description);
        lowering.Clear();
        raising.Clear();
        var rate = figure.Explain(world, lowering, raising);
        if (figure.IsAtLimit(world, rate)) rate = 0;
        Show(loweringHead, figure.Headings.Lowering, lowering);
        Show(raisingHead, figure.Headings.Raising, raising);
        ShowValues((figure.Current(world), new("growth", ""), figure.Goal(world)));
        growth.Node.setLeft(MiddleValue.Node.left());
        growth.Node.setWidth(MiddleValue.Node.width());
        Screen.SetAutoTimeframe(growth, MiddleValue, rate, figure.IsMoney);
        growth.SetAction(() => Screen.ChangeCurrentTimeframe(growth, MiddleValue, rate, figure.IsMoney));
        ShowHindrance(figure.Hindrance(world));

        void Show((Label Title, Label Sum) head, string title, SourceList list)
        {
            head.Title.Text = QVLocalization.stringForKey(title);
            head.Sum.Text = list.Sum == 0 ? "" : figure.IsMoney ? QVConstants.QVFormatCurrencyWithPlus(list.Sum) : QVConstants.QVAddPlusIfNecessary(list.Sum);
            list.Show(fromTop: isNew);
        }
    }

    void ShowHindrance(Hindrance? reason)
    {
        hindrance.Node.Parent!.Active = reason != null;
        if (reason == null) return;
        hindranceText.Text = reason.Text;
        hindrance.SetAction(reason.Tapped);
    }
}
