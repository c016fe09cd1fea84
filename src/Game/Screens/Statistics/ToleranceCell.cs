namespace Verdanova.Game;

/// <summary>Shows a page with two columns of bars, one bar for each value. Tapping a bar opens the page of its value.</summary>
sealed class ToleranceCell : StatsCell
{
    const float HeadingHeight = 20, WishHeight = 14, Gap = 20;

    Node? content;

    protected override void Fill(StatsPage page, QVGame world, bool isNew)
    {
        content?.DestroyNow();
        content = Node.View("128", Window);
        UIKit.setToRect(new(Margin, TitleHeight, Width - 2 * Margin, Height - TitleHeight - ValuesHeight - 6), content);
        var tolerances = (TolerancePage)page;
        var sides = tolerances.Sides(world);
        var rows = sides.Max(static side => side.Wants.Length);
        for (var i = 0; i < sides.Length; i++) AddSide(content, sides[i], i * (content.width() + Gap) / 2, rows, tolerances.ShowsParadise, world);
        ShowValues(tolerances.Values(world));
    }

    void AddSide(Node content, TolerancePage.Side side, float x, int rows, bool showsParadise, QVGame world)
    {
        var width = (content.width() - Gap) / 2;
        var color = side.IsMet ? QVConstants.QVParadiseGreen : QVConstants.QVColorBlueGlow;
        UIKit.AddText(content, new(x, 0, width, HeadingHeight), QVLocalization.stringForKey(side.Title), 13, 10, color);
        var top = HeadingHeight;
        if (side.Wish != "")
        {
            UIKit.AddText(content, new(x, top, width, WishHeight), QVLocalization.stringForKey(side.Wish), 12, color: UIKit.SecondaryTextColor);
            top += WishHeight;
        }
        var height = (content.height() - top) / rows;
        for (var i = 0; i < side.Wants.Length; i++)
        {
            var (want, zone) = (side.Wants[i], side.Wants[i].Zone);
            var view = Node.View("ToleranceView", content);
            view.Add<TapArea>().SetAction(() => Screen.controller.pageTapped((int)zone + 1));
            var bar = zone == QVFacilityZone.Biomass ? view.Add<QVSingleToleranceView>() : view.Add<QVToleranceView>();
            bar.initWithFrameAndToleranceAndZone(new(x, top + i * height, width, height), want.Range, zone);
            bar.adjustForStatsPage();
            if (showsParadise && world.isZoneParadise(QVGame.CurrentValue, zone)) bar.SetColor(QVConstants.QVParadiseGreen);
        }
    }
}
