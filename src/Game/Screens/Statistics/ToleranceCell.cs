namespace Verdanova.Game;

/// <summary>Shows a page with two columns of bars, one bar for each value. Tapping a bar opens the page of its value.</summary>
sealed class ToleranceCell : StatsCell
{
    const string ContentName = "128";
    const float TitleLineHeight = 20, SubtitleHeight = 14, ColumnGap = 20;

    Node? content;

    protected override void Fill(StatsPage page, QVGame world, bool isNewPage)
    {
        var tolerancePage = (TolerancePage)page;
        content?.DestroyNow();
        content = Node.View(ContentName, Window);
        UIKit.setToRect(new(Margin, TitleHeight, Width - 2 * Margin, Height - TitleHeight - ValuesHeight - 6), content);

        var sides = tolerancePage.Sides(world);
        var rows = sides.Max(static side => side.Ranges.Length); // the same in both columns, so that the bars are aligned
        for (var i = 0; i < sides.Length; i++)
        {
            var x = i * (content.width() + ColumnGap) / 2;
            var barsTop = AddHeading(content, sides[i], x);
            var barHeight = (content.height() - barsTop) / rows;
            AddBars(content, sides[i].Ranges, x, barsTop, barHeight, tolerancePage.ShowsParadise);
        }
        ShowValues(tolerancePage.Values(world));
    }

    static float GetColumnWidth(Node content) => (content.width() - ColumnGap) / 2;

    /// <summary>Adds the title and the subtitle of a column. Returns the position below them.</summary>
    static float AddHeading(Node content, TolerancePage.Side side, float x)
    {
        var width = GetColumnWidth(content);
        var color = side.IsSatisfied ? QVConstants.QVParadiseGreen : QVConstants.QVColorBlueGlow;
        UIKit.AddText(content, new(x, 0, width, TitleLineHeight), QVLocalization.stringForKey(side.Title), 13, 10, color);
        if (side.Subtitle == "") return TitleLineHeight;

        var subtitleFrame = new Rect(x, TitleLineHeight, width, SubtitleHeight);
        UIKit.AddText(content, subtitleFrame, QVLocalization.stringForKey(side.Subtitle), 12, color: UIKit.SecondaryTextColor);
        return TitleLineHeight + SubtitleHeight;
    }

    void AddBars(Node content, TolerancePage.DesiredRange[] ranges, float x, float top, float barHeight, bool showsParadise)
    {
        var width = GetColumnWidth(content);
        for (var i = 0; i < ranges.Length; i++)
        {
            var frame = new Rect(x, top + i * barHeight, width, barHeight);
            AddBar(content, ranges[i], frame, showsParadise);
        }
    }

    void AddBar(Node content, TolerancePage.DesiredRange range, Rect frame, bool showsParadise)
    {
        var view = Node.View("ToleranceView", content);
        var pageOfZone = (int)range.Zone + 1; // after the summary, the pages are in the order of the zones
        view.Add<TapArea>().SetAction(() => Screen.controller.pageTapped(pageOfZone));

        var bar = range.Zone == QVFacilityZone.Biomass ? view.Add<QVSingleToleranceView>() : view.Add<QVToleranceView>();
        bar.initWithFrameAndToleranceAndZone(frame, range.Tolerance, range.Zone);
        bar.adjustForStatsPage();
        if (showsParadise && AppDelegate.currentGame.isZoneParadise(QVGame.CurrentValue, range.Zone))
            bar.SetColor(QVConstants.QVParadiseGreen);
    }
}
