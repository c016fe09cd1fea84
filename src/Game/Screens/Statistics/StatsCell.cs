namespace Verdanova.Game;

/// <summary>A page in view: on a pane of glass the title above, three values below, and between them what the page is about.</summary>
abstract class StatsCell : CollectionViewCell
{
    protected const float Margin = 14, TitleHeight = 34, ValuesHeight = 50;
    const float Border = 10;

    Image icon = null!;
    Label title = null!, remark = null!;
    readonly (Label Title, Label Text)[] values = new (Label, Label)[3];

    protected Node Window { get; private set; } = null!;
    protected float Width => Window.width();
    protected float Height => Window.height();
    protected StatsPageCollectionViewController Screen { get; private set; } = null!;

    /// <summary>The page that it shows, which it no longer does when it has left the screen.</summary>
    public int Index { get; private set; } = -1;

    /// <summary>Once for every cell, which then has its size.</summary>
    public void Build(StatsPageCollectionViewController screen)
    {
        Screen = screen;
        var pane = UIKit.addImage(Border, 0, Node.width() - 2 * Border, Node.height() - Border, Node);
        (pane.Node.Name, pane.Color, pane.KeepsAspect, pane.Corners) = ("cellWindow", UIKit.Pane.WithAlpha(0.82f), false, 6);
        Window = pane.Node;
        icon = UIKit.addImage(Margin, 8, 20, 20, Window);
        title = AddText(new(Margin + 28, 3, Width * 0.6f, 30), 19, "titleLabel");
        (title.Alignment, title.LetterSpacing, title.IsMarkup) = (Alignment.MiddleLeft, 10, false);
        remark = AddText(new(Width - 210, 3, 210 - Margin, 30), 13, "remarkLabel");
        remark.Alignment = Alignment.MiddleRight;
        var third = (Width - 2 * Margin) / 3;
        UIKit.addImage(Margin, Height - ValuesHeight - 2, Width - 2 * Margin, 0.7f, Window).Color = QVConstants.QVColorBlueGlow.WithAlpha(0.35f);
        for (var i = 0; i < 3; i++)
        {
            var x = Margin + i * third;
            values[i] = (AddText(new(x, Height - ValuesHeight + 4, third, 13), 11), AddText(new(x + 4, Height - 33, third - 8, 28), 21));
            (values[i].Title.Color, values[i].Title.LetterSpacing) = (QVConstants.QVColorBlueGlow, 8);
        }
        BuildContent();
    }

    public virtual void Show(int index, StatsPage page, QVGame world)
    {
        Index = index;
        (icon.Sprite, icon.Color) = (Assets.Get<Sprite>(page.Icon), QVConstants.QVColorBlueGlow);
        (title.Text, remark.Text) = (page.Title(world), page.Remark(world));
    }

    protected abstract void BuildContent();

    protected Label TextOf(int value) => values[value].Text;

    protected void ShowValue(int place, StatsValue value) =>
        (values[place].Title.Text, values[place].Text.Text) = (QVLocalization.stringForKey(value.Title), value.Text);

    protected Label AddText(Rect frame, float size, string name = "Label")
    {
        var label = UIKit.AddText(Window, frame, "", size, color: Color.White);
        (label.Node.Name, label.TakesTouches) = (name, false);
        return label;
    }
}

/// <summary>With a description and the two lists.</summary>
sealed class FigureCell : StatsCell
{
    const float HeadingHeight = 18, Gap = 24;

    /// <summary>Of the page, the most that the description may take.</summary>
    const float DescriptionShare = 0.24f;

    Label description = null!, loweringTitle = null!, raisingTitle = null!;
    SourceList lowering = null!, raising = null!;
    RKButton growth = null!;

    protected override void BuildContent()
    {
        var height = MathF.Min(Height * DescriptionShare, 46);
        description = AddText(new(Margin, TitleHeight, Width - 2 * Margin, height), 12);
        (description.Alignment, description.Color) = (Alignment.UpperLeft, UIKit.Quiet);
        var (top, column) = (TitleHeight + height + 4, (Width - 2 * Margin - Gap) / 2);
        (loweringTitle, lowering) = AddList(Margin);
        (raisingTitle, raising) = AddList(Margin + column + Gap);
        var third = (Width - 2 * Margin) / 3;
        var button = UIKit.addButton(Margin + third, Height - ValuesHeight, third, ValuesHeight, Window);
        button.Get<Label>()!.Text = "";
        growth = button.Get<RKButton>()!;

        (Label, SourceList) AddList(float x)
        {
            var heading = AddText(new(x, top, column, HeadingHeight), 12);
            (heading.Alignment, heading.Color, heading.LetterSpacing) = (Alignment.MiddleLeft, QVConstants.QVColorBlueGlow, 10);
            var listTop = top + HeadingHeight + 2;
            return (heading, new(Window, new(x, listTop, column, Height - ValuesHeight - 6 - listTop), site => Screen.QVSiteWasTapped(site, Index)));
        }
    }

    public override void Show(int index, StatsPage page, QVGame world)
    {
        var isNew = Index != index;
        base.Show(index, page, world);
        var figure = (FigurePage)page;
        description.Text = QVLocalization.stringForKey(figure.Description);
        (loweringTitle.Text, raisingTitle.Text) = (QVLocalization.stringForKey(figure.Headings.Lowering), QVLocalization.stringForKey(figure.Headings.Raising));
        lowering.Clear();
        raising.Clear();
        var rate = figure.Explain(world, lowering, raising);
        lowering.Show(isNew);
        raising.Show(isNew);
        ShowValue(0, figure.Current(world));
        ShowValue(1, new("growth", ""));
        ShowValue(2, figure.Goal(world));
        var text = TextOf(1);
        Screen.SetAutoTimeframe(growth, text, rate, figure.IsMoney);
        growth.SetListener(() => Screen.ChangeCurrentTimeframe(growth, text, rate, figure.IsMoney));
        if (world.paused) text.Text = QVLocalization.stringForKey("(paused)");
    }
}
