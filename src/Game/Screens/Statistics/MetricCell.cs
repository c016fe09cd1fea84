namespace Verdanova.Game;

/// <summary>Shows a page with the description of a value, and two lists of what lowers it and what raises it.</summary>
sealed class MetricCell : StatsCell
{
    /// <summary>One of the two lists, with its title and the sum of its lines above it.</summary>
    sealed record Column(Label Title, Label Sum, SourceList List);

    const float HeadingHeight = 18, ColumnGap = 24;

    /// <summary>The maximum height of the description, in interface units and as a fraction of the page's height.</summary>
    const float DescriptionHeight = 46, DescriptionShare = 0.16f;

    Label description = null!;
    Column lowering = null!, raising = null!;

    /// <summary>The area over the growth rate. A tap on it changes the time unit.</summary>
    TapArea growthArea = null!;

    /// <summary>The area over the lists that says why the value can't change. Its parent dims the lists.</summary>
    TapArea hindranceArea = null!;
    Label hindranceText = null!;

    public override void Build(StatsPageCollectionViewController screen)
    {
        base.Build(screen);
        var descriptionHeight = MathF.Min(Height * DescriptionShare, DescriptionHeight);
        description = AddText(new(Margin, TitleHeight, Width - 2 * Margin, descriptionHeight), 12);
        description.Alignment = Alignment.UpperLeft;
        description.Color = UIKit.SecondaryTextColor;

        var listsTop = TitleHeight + descriptionHeight + 4;
        var columnWidth = (Width - 2 * Margin - ColumnGap) / 2;
        lowering = AddColumn(Margin, listsTop, columnWidth);
        raising = AddColumn(Margin + columnWidth + ColumnGap, listsTop, columnWidth);
        AddHindranceArea(listsTop);
        growthArea = AddTapArea(new(0, Height - ValuesHeight, 0, ValuesHeight), Window); // placed when a page is shown
    }

    protected override void Fill(StatsPage page, QVGame world, bool isNewPage)
    {
        var metric = (MetricPage)page;
        description.Text = QVLocalization.stringForKey(metric.Description);

        lowering.List.Clear();
        raising.List.Clear();
        var growth = metric.Explain(world, lowering.List, raising.List);
        if (metric.IsAtLimit(world, growth))
            growth = 0;
        ShowColumn(lowering, metric.Headings.Lowering, metric.IsMoney, isNewPage);
        ShowColumn(raising, metric.Headings.Raising, metric.IsMoney, isNewPage);

        ShowValues(new(metric.Current(world), new("growth", ""), metric.Goal(world)));
        ShowGrowth(growth, metric.IsMoney);
        ShowHindrance(metric.FindHindrance(world));
    }

    Column AddColumn(float x, float top, float width)
    {
        var titleWidth = width * 0.6f;
        var title = AddText(new(x, top, titleWidth, HeadingHeight), 12);
        title.Alignment = Alignment.MiddleLeft;
        title.LetterSpacing = 10;
        var sum = AddText(new(x + titleWidth, top, width * 0.4f - SourceCell.BarWidth, HeadingHeight), 12);
        sum.Alignment = Alignment.MiddleRight;
        AddDivider(x, top + HeadingHeight, width - SourceCell.BarWidth);

        var listTop = top + HeadingHeight + 3;
        var listFrame = new Rect(x, listTop, width, Height - ValuesHeight - 6 - listTop);
        var list = new SourceList(Window, listFrame, site => Screen.QVSiteWasTapped(site, PageIndex));
        return new(title, sum, list);
    }

    void AddHindranceArea(float top)
    {
        var shade = UIKit.addImage(0, top, Width, Height - ValuesHeight - 4 - top, Window);
        shade.Color = UIKit.PanelColor.WithAlpha(0.85f);
        hindranceArea = AddTapArea(new(0, 0, Width, shade.Node.height()), shade.Node);

        var textFrame = new Rect(Margin, 0, Width - 2 * Margin, shade.Node.height());
        hindranceText = UIKit.AddText(hindranceArea.Node, textFrame, "", 20, letterSpacing: 10);
        hindranceText.IsHitTestVisible = false;
    }

    static TapArea AddTapArea(Rect frame, Node parent)
    {
        var view = Node.View("Surface", parent);
        UIKit.setToRect(frame, view);
        return view.Add<TapArea>();
    }

    static void ShowColumn(Column column, string title, bool isMoney, bool isNewPage)
    {
        column.Title.Text = QVLocalization.stringForKey(title);
        column.Sum.Text = FormatSum(column.List.Sum, isMoney);
        column.List.Show(fromTop: isNewPage);
    }

    static string FormatSum(double sum, bool isMoney)
    {
        if (sum == 0) return "";
        return isMoney ? QVConstants.QVFormatCurrencyWithPlus(sum) : QVConstants.QVAddPlusIfNecessary(sum);
    }

    /// <summary>Shows the growth rate as the value in the middle. A tap on the value changes its time unit.</summary>
    void ShowGrowth(double growth, bool isMoney)
    {
        growthArea.Node.setLeft(MiddleValue.Node.left());
        growthArea.Node.setWidth(MiddleValue.Node.width());
        Screen.SetAutoTimeframe(growthArea, MiddleValue, growth, isMoney);
        growthArea.SetAction(() => Screen.ChangeCurrentTimeframe(growthArea, MiddleValue, growth, isMoney));
    }

    void ShowHindrance(Hindrance? hindrance)
    {
        hindranceArea.Node.Parent!.Active = hindrance != null;
        if (hindrance == null) return;

        hindranceText.Text = hindrance.Text;
        hindranceArea.SetAction(hindrance.Tapped);
    }
}
