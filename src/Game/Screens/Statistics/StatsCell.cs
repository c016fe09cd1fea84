namespace Verdanova.Game;

/// <summary>
/// Shows a page of the statistics on a glass pane: a title at the top, three values at the bottom, and the content in between.
/// </summary>
abstract class StatsCell : CollectionViewCell
{
    protected const float Margin = 14, TitleHeight = 34, ValuesHeight = 50;
    const float Border = 10, EmblemSize = 26;

    /// <summary>The labels for the values at the bottom, from left to right.</summary>
    readonly (Label Title, Label Text)[] valueLabels = new (Label, Label)[3];

    Image icon = null!, emblem = null!;
    Label title = null!, remarkLabel = null!;

    /// <summary>The index of the page that the cell shows, or showed last. Null for a new cell.</summary>
    int? pageIndex;

    protected StatsPageCollectionViewController Screen { get; private set; } = null!;

    /// <summary>The glass pane, which contains everything else.</summary>
    protected Node Window { get; private set; } = null!;
    protected float Width => Window.width();
    protected float Height => Window.height();

    /// <summary>The index of the page that the cell shows.</summary>
    protected int PageIndex => pageIndex!.Value;

    protected Label MiddleValue => valueLabels[1].Text;

    /// <summary>Adds the views of a new cell. The cell must already have its size.</summary>
    public virtual void Build(StatsPageCollectionViewController screen)
    {
        Screen = screen;
        AddWindow();
        AddTitleLine();
        AddValueLabels();
    }

    public void Show(int index, StatsPage page, QVGame world)
    {
        var isNewPage = pageIndex != index;
        pageIndex = index;
        icon.Sprite = Assets.Get<Sprite>(page.Icon);
        title.Text = page.Title(world);
        remarkLabel.Text = page.Remark(world);
        ShowEmblem(page.Emblem(world));
        Fill(page, world, isNewPage);
        if (world.paused)
            MiddleValue.Text = QVLocalization.stringForKey("(paused)");
    }

    /// <summary>Shows the content of a page, and its values at the bottom.</summary>
    /// <param name="isNewPage">Whether the cell showed a different page before.</param>
    protected abstract void Fill(StatsPage page, QVGame world, bool isNewPage);

    /// <summary>Shows the values at the bottom.</summary>
    protected void ShowValues(StatsValues values)
    {
        const float TextMargin = 4;
        StatsValue?[] shownValues = [values.Left, values.Middle, values.Right];
        var width = (Width - 2 * Margin) / shownValues.Count(static value => value != null);
        var x = Margin;
        for (var i = 0; i < shownValues.Length; i++)
        {
            var labels = valueLabels[i];
            labels.Title.Text = QVLocalization.stringForKey(shownValues[i]?.Title);
            labels.Text.Text = shownValues[i]?.Text ?? "";
            if (shownValues[i] == null) continue;

            labels.Title.Node.setLeft(x);
            labels.Title.Node.setWidth(width);
            labels.Text.Node.setLeft(x + TextMargin);
            labels.Text.Node.setWidth(width - 2 * TextMargin);
            x += width;
        }
    }

    protected Label AddText(Rect frame, float size)
    {
        var label = UIKit.AddText(Window, frame, "", size, color: Color.White);
        label.IsHitTestVisible = false;
        return label;
    }

    /// <summary>Adds a thin horizontal line.</summary>
    protected void AddDivider(float x, float y, float width)
    {
        const float Thickness = 0.7f;
        UIKit.addImage(x, y, width, Thickness, Window).Color = QVConstants.QVColorBlueGlow.WithAlpha(0.35f);
    }

    void AddWindow()
    {
        var pane = UIKit.addImage(Border, 0, Node.width() - 2 * Border, Node.height() - Border, Node);
        pane.Node.Name = "cellWindow";
        pane.Color = UIKit.PanelColor.WithAlpha(0.82f);
        pane.KeepsAspect = false;
        pane.CornerRadius = 6;
        Window = pane.Node;
    }

    /// <summary>Adds the icon and the title on the left, and the remark and the emblem on the right.</summary>
    void AddTitleLine()
    {
        const float IconSize = 20, IconGap = 8, TextTop = 3, TextHeight = 30;
        icon = UIKit.addImage(Margin, 8, IconSize, IconSize, Window);
        icon.Color = QVConstants.QVColorBlueGlow;
        title = AddText(new(Margin + IconSize + IconGap, TextTop, Width * 0.6f, TextHeight), 19);
        title.Alignment = Alignment.MiddleLeft;
        title.LetterSpacing = 10;

        remarkLabel = AddText(new(Width * 0.35f, TextTop, Width * 0.65f - Margin, TextHeight), 13);
        remarkLabel.Alignment = Alignment.MiddleRight;
        emblem = UIKit.addImage(Width - Margin - EmblemSize, 5, EmblemSize, EmblemSize, Window);
    }

    /// <summary>Adds the labels for the values. <see cref="ShowValues"/> sets their horizontal positions.</summary>
    void AddValueLabels()
    {
        AddDivider(Margin, Height - ValuesHeight - 2, Width - 2 * Margin);
        var lines = new LineStack(left: 0, top: Height - ValuesHeight + 4, width: 0);
        var titleFrame = lines.AddLine(height: 13);
        var textFrame = lines.AddLine(height: 28);
        for (var i = 0; i < valueLabels.Length; i++)
        {
            var valueTitle = AddText(titleFrame, 11);
            valueTitle.Color = QVConstants.QVColorBlueGlow;
            valueTitle.LetterSpacing = 8;
            valueLabels[i] = (valueTitle, AddText(textFrame, 21));
        }
    }

    /// <summary>Shows the emblem in the upper-right corner, and moves the remark next to it.</summary>
    /// <param name="sprite">The name of the picture, or null if the page has no emblem.</param>
    void ShowEmblem(string? sprite)
    {
        var hasEmblem = sprite != null;
        emblem.Node.Active = hasEmblem;
        remarkLabel.Node.setRight(Width - Margin - (hasEmblem ? EmblemSize + 8 : 0));
        if (hasEmblem)
            emblem.Sprite = Assets.Get<Sprite>(sprite!);
    }
}
