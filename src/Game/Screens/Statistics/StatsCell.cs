namespace Verdanova.Game;

/// <summary>
/// Shows a page of the statistics on a glass pane: a title at the top, three values at the bottom, and the content in between.
/// </summary>
abstract class StatsCell : CollectionViewCell
{
    protected const float Margin = 14, TitleHeight = 34, ValuesHeight = 50;
    const float Border = 10, EmblemSize = 26;

    readonly (Label Title, Label Text)[] values = new (Label, Label)[3];
    Image icon = null!, emblem = null!;
    Label title = null!, remark = null!;

    protected StatsPageCollectionViewController Screen { get; private set; } = null!;
    protected Node Window { get; private set; } = null!;
    protected float Width => Window.width();
    protected float Height => Window.height();

    /// <summary>The index of the page that the cell shows, or showed last. -1 for a new cell.</summary>
    protected int Index { get; private set; } = -1;

    /// <summary>Adds the views of a new cell. The cell must already have its size.</summary>
    public virtual void Build(StatsPageCollectionViewController screen)
    {
        Screen = screen;
        var pane = UIKit.addImage(Border, 0, Node.width() - 2 * Border, Node.height() - Border, Node);
        (pane.Node.Name, pane.Color, pane.KeepsAspect, pane.CornerRadius) = ("cellWindow", UIKit.PanelColor.WithAlpha(0.82f), false, 6);
        Window = pane.Node;
        icon = UIKit.addImage(Margin, 8, 20, 20, Window);
        icon.Color = QVConstants.QVColorBlueGlow;
        title = AddText(new(Margin + 28, 3, Width * 0.6f, 30), 19);
        (title.Alignment, title.LetterSpacing) = (Alignment.MiddleLeft, 10);
        remark = AddText(new(Width * 0.35f, 3, Width * 0.65f - Margin, 30), 13);
        remark.Alignment = Alignment.MiddleRight;
        emblem = UIKit.addImage(Width - Margin - EmblemSize, 5, EmblemSize, EmblemSize, Window);
        AddValues();
    }

    public void Show(int index, StatsPage page, QVGame world)
    {
        var isNew = Index != index;
        Index = index;
        icon.Sprite = Assets.Get<Sprite>(page.Icon);
        (title.Text, remark.Text) = (page.Title(world), page.Remark(world));
        var sign = page.Emblem(world);
        emblem.Node.Active = sign != null;
        remark.Node.setRight(Width - Margin - (sign != null ? EmblemSize + 8 : 0));
        if (sign != null) emblem.Sprite = Assets.Get<Sprite>(sign);
        Fill(page, world, isNew);
        if (world.paused) values[1].Text.Text = QVLocalization.stringForKey("(paused)");
    }

    /// <param name="isNew">Whether the cell showed a different page before.</param>
    protected abstract void Fill(StatsPage page, QVGame world, bool isNew);

    /// <summary>Shows the values at the bottom. Those without a text are left out, and the others share the width.</summary>
    protected void ShowValues((StatsValue Left, StatsValue Middle, StatsValue Right) shown)
    {
        StatsValue[] all = [shown.Left, shown.Middle, shown.Right];
        var (x, width) = (Margin, (Width - 2 * Margin) / all.Count(static value => value.Text != null));
        for (var i = 0; i < all.Length; i++)
        {
            var (title, text) = values[i];
            (title.Text, text.Text) = (QVLocalization.stringForKey(all[i].Title), all[i].Text);
            if (all[i].Text == null) continue;
            title.Node.setLeft(x);
            title.Node.setWidth(width);
            text.Node.setLeft(x + 4);
            text.Node.setWidth(width - 8);
            x += width;
        }
    }

    protected Label MiddleValue => values[1].Text;

    protected Label AddText(Rect frame, float size)
    {
        var label = UIKit.AddText(Window, frame, "", size, color: Color.White);
        label.IsHitTestVisible = false;
        return label;
    }

    void AddValues()
    {
        UIKit.addImage(Margin, Height - ValuesHeight - 2, Width - 2 * Margin, 0.7f, Window).Color = QVConstants.QVColorBlueGlow.WithAlpha(0.35f);
        for (var i = 0; i < values.Length; i++)
        {
            values[i] = (AddText(new(0, Height - ValuesHeight + 4, 0, 13), 11), AddText(new(0, Height - 33, 0, 28), 21));
            (values[i].Title.Color, values[i].Title.LetterSpacing) = (QVConstants.QVColorBlueGlow, 8);
        }
    }
}
