namespace Verdanova.Game;

// The content of a cell and its layout.
public sealed partial class PaletteTableCell
{
    static float Margin => Palette.instance.cellMargin;

    public void AddTitle(string text, bool bestFit)
    {
        var theme = Palette.instance;
        title = AddBlock("Title", text, theme.titleFontSize, theme.titleFontColor, Alignment.LowerLeft, bestFit);
        if (subtitle == null) title.Alignment = Alignment.MiddleLeft;
        else Halve(title, subtitle);
        ArrangeGrid(title);
    }

    public void AddSubtitle(string text, bool bestFit)
    {
        var theme = Palette.instance;
        subtitle = AddBlock("Subtitle", text, theme.subtitleFontSize, theme.subtitleFontColor, Alignment.UpperLeft, bestFit);
        if (title != null)
        {
            subtitle.Node.setHeight(height / 2 - Margin);
            title.Node.SetBottom(height / 2);
            Halve(title, subtitle);
        }
        ArrangeGrid(subtitle);
    }

    public void AddImage(string spriteName) => AddImage(Assets.Get<Sprite>(spriteName));

    /// <summary>Adds a square image at the left edge of the cell. In a grid, the image is centered instead.</summary>
    public void AddImage(Sprite? sprite)
    {
        var side = Node.height() - 2 * Margin;
        image = Palette.AddImage(Margin, Margin, side, side, Node, sprite);
        foreach (var text in new[] { title, subtitle })
            if (text != null) MakeRoom(text, Node.width());
        if (!isGridCell) return;
        PlacePicture(0, height);
        ArrangeGrid(null);
    }

    Label AddBlock(string name, string text, int size, Color color, Alignment alignment, bool bestFit)
    {
        var block = Palette.AddText(Margin, Margin, width - 2 * Margin, height - 2 * Margin, Node, text, alignment, bestFit);
        (block.Node.Name, block.Color, block.Size) = (name, color, size);
        if (bestFit) block.SetToBestFit(true, size);
        if (image != null) MakeRoom(block, width);
        return block;
    }

    /// <summary>Places a text to the right of the image.</summary>
    void MakeRoom(Label text, float cellWidth)
    {
        var left = 2 * Margin + image!.Node.width();
        text.Node.setLeft(left);
        text.Node.setWidth(cellWidth - left);
    }

    /// <summary>Gives the title half of the cell, and as much of the subtitle's space as its larger font needs.</summary>
    void Halve(Label title, Label subtitle)
    {
        var more = Math.Max(Palette.instance.titleFontSize - Palette.instance.subtitleFontSize, 0) / 2f;
        title.Node.setHeight(height / 2 - Margin + more);
        subtitle.Node.setHeight(subtitle.Node.height() - more);
        (title.Alignment, subtitle.Alignment) = (Alignment.LowerLeft, Alignment.UpperLeft);
    }

    /// <summary>
    /// Centers the content of a grid cell, with the image at the top, the title below it, and the subtitle at the bottom.
    /// </summary>
    void ArrangeGrid(Label? added)
    {
        if (!isGridCell) return;
        if (added != null) PlaceText(added, 0, height, Alignment.MiddleCenter);
        switch (image, title, subtitle)
        {
            case (not null, not null, not null):
                PlacePicture(height / 2, height / 2);
                PlaceText(title, height * 3 / 8, height / 8, Alignment.UpperCenter);
                title.SetToBestFit();
                PlaceText(subtitle, 0, height * 3 / 8, Alignment.MiddleCenter);
                break;
            case (not null, not null, null):
                PlacePicture(height / 3, height * 2 / 3);
                PlaceText(title, 0, height / 3, Alignment.UpperCenter);
                break;
            case (null, not null, not null):
                PlaceText(title, height * 3 / 4, height / 4, Alignment.MiddleCenter);
                PlaceText(subtitle, 0, height * 3 / 4, Alignment.UpperCenter);
                break;
            case (not null, null, not null):
                PlacePicture(height / 3, height * 2 / 3);
                PlaceText(subtitle, 0, height / 3, Alignment.MiddleCenter);
                break;
        }
    }

    void PlaceText(Label text, float bottom, float height, Alignment alignment)
    {
        Palette.SetToRect(new(0, bottom, width, height), text.Node);
        text.Alignment = alignment;
    }

    void PlacePicture(float bottom, float height) =>
        Palette.SetToRect(new(width / 2, bottom + height / 2, width, height), image!.Node, 0.5f, 0.5f);
}
