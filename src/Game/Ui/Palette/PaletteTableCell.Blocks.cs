namespace Verdanova.Game;

// The content of a cell and its layout.
public sealed partial class PaletteTableCell
{
    static float Margin => Palette.instance.cellMargin;

    public void AddTitle(string text, bool bestFit)
    {
        var theme = Palette.instance;
        title = AddText("Title", text, theme.titleFontSize, theme.titleFontColor, Alignment.LowerLeft, bestFit);
        if (subtitle == null)
            title.Alignment = Alignment.MiddleLeft;
        else
            DivideHeight(title, subtitle);
        ArrangeGridCell(title);
    }

    public void AddSubtitle(string text, bool bestFit)
    {
        var theme = Palette.instance;
        subtitle = AddText("Subtitle", text, theme.subtitleFontSize, theme.subtitleFontColor, Alignment.UpperLeft, bestFit);
        if (title != null)
        {
            subtitle.Node.setHeight(height / 2 - Margin);
            title.Node.SetBottom(height / 2);
            DivideHeight(title, subtitle);
        }
        ArrangeGridCell(subtitle);
    }

    public void AddImage(string spriteName) => AddImage(Assets.Get<Sprite>(spriteName));

    /// <summary>Adds a square image at the left edge of the cell. In a grid, the image is centered instead.</summary>
    public void AddImage(Sprite? sprite)
    {
        var imageSize = Node.height() - 2 * Margin;
        image = Palette.AddImage(Margin, Margin, imageSize, imageSize, Node, sprite);
        if (title != null)
            PlaceBesideImage(title, Node.width());
        if (subtitle != null)
            PlaceBesideImage(subtitle, Node.width());

        if (isGridCell)
        {
            PlaceImage(bottom: 0, height);
            ArrangeGridCell(addedText: null);
        }
    }

    /// <summary>Adds a text that fills the space beside the image or, if there is none, the whole cell.</summary>
    Label AddText(string name, string text, int size, Color color, Alignment alignment, bool bestFit)
    {
        var label = Palette.AddText(Margin, Margin, width - 2 * Margin, height - 2 * Margin, Node, text, alignment, bestFit);
        label.Node.Name = name;
        label.Color = color;
        label.Size = size;
        if (bestFit)
            label.SetToBestFit(fontSize: size);
        if (image != null)
            PlaceBesideImage(label, width);
        return label;
    }

    /// <summary>Places a text to the right of the image.</summary>
    void PlaceBesideImage(Label text, float cellWidth)
    {
        var left = 2 * Margin + image!.Node.width();
        text.Node.setLeft(left);
        text.Node.setWidth(cellWidth - left);
    }

    /// <summary>Gives the title half of the cell, and as much of the subtitle's space as its larger font needs.</summary>
    void DivideHeight(Label title, Label subtitle)
    {
        var theme = Palette.instance;
        var extraHeight = Math.Max(theme.titleFontSize - theme.subtitleFontSize, 0) / 2f;
        title.Node.setHeight(height / 2 - Margin + extraHeight);
        subtitle.Node.setHeight(subtitle.Node.height() - extraHeight);
        title.Alignment = Alignment.LowerLeft;
        subtitle.Alignment = Alignment.UpperLeft;
    }

    /// <summary>
    /// Centers the content of a grid cell, with the image at the top, the title below it, and the subtitle at the bottom. Does
    /// nothing if the cell isn't in a grid.
    /// </summary>
    /// <param name="addedText">The text that has just been added. It fills the cell if there is nothing else.</param>
    void ArrangeGridCell(Label? addedText)
    {
        if (!isGridCell) return;

        if (addedText != null)
            PlaceText(addedText, 0, height, Alignment.MiddleCenter);

        switch (image, title, subtitle)
        {
            case (not null, not null, not null):
                PlaceImage(height / 2, height / 2);
                PlaceText(title, height * 3 / 8, height / 8, Alignment.UpperCenter);
                title.SetToBestFit();
                PlaceText(subtitle, 0, height * 3 / 8, Alignment.MiddleCenter);
                break;
            case (not null, not null, null):
                PlaceImage(height / 3, height * 2 / 3);
                PlaceText(title, 0, height / 3, Alignment.UpperCenter);
                break;
            case (null, not null, not null):
                PlaceText(title, height * 3 / 4, height / 4, Alignment.MiddleCenter);
                PlaceText(subtitle, 0, height * 3 / 4, Alignment.UpperCenter);
                break;
            case (not null, null, not null):
                PlaceImage(height / 3, height * 2 / 3);
                PlaceText(subtitle, 0, height / 3, Alignment.MiddleCenter);
                break;
        }
    }

    /// <summary>Makes a text as wide as the cell. The bottom and the height are in units.</summary>
    void PlaceText(Label text, float bottom, float height, Alignment alignment)
    {
        Palette.SetToRect(new(0, bottom, width, height), text.Node);
        text.Alignment = alignment;
    }

    /// <inheritdoc cref="PlaceText"/>
    void PlaceImage(float bottom, float height)
    {
        var middle = bottom + height / 2;
        Palette.SetToRect(new(width / 2, middle, width, height), image!.Node, pivotX: 0.5f, pivotY: 0.5f);
    }
}
