namespace Verdanova.Game;

// Each makes one view under a parent, or on the screen's safe area if none is given.
public sealed partial class Palette
{
    public static Image AddImage(float x, float y, float width, float height, Node? parent, Sprite? imageSprite, bool preserveAspect = true)
    {
        var image = Add(imageSprite == null ? "Image" : $"Image: {imageSprite.Name}", new(x, y, width, height), parent).Add<Image>();
        if (imageSprite != null) (image.Sprite, image.KeepsAspect) = (imageSprite, preserveAspect);
        return image;
    }

    /// <summary>A text lets touches through.</summary>
    public static Label AddText(float x, float y, float width, float height, Node? parent = null, string? textInput = null,
        Alignment textAnchor = Alignment.MiddleCenter, bool bestFit = true)
    {
        var text = Add("Text", new(x, y, width, height), parent).Add<Label>();
        (text.Color, text.Font, text.Size, text.LetterSpacing) = (instance.fontColor, instance.fontStyle, instance.fontSize, instance.letterSpacing);
        (text.Text, text.Alignment, text.TakesTouches) = (textInput ?? "This is Text", textAnchor, false);
        text.SetToBestFit(bestFit);
        return text;
    }

    public static PaletteTable AddVerticalTable(float x, float y, float width, float height, IPaletteTableDataController dataSource,
        IPaletteTableResponder responder, Node? parent = null, bool childControlsSizeWidth = true, Alignment childAlignment = Alignment.UpperLeft) =>
        Place(TableFactory.AddTable(dataSource, responder, childControlsSizeWidth, false, TableType.Vertical, childAlignment),
            new(x, y, width, height), parent);

    /// <summary>A column of a kind of its own, filled at once, on a view that shows through.</summary>
    public static PaletteTable AddClearTable<T>(float x, float y, float width, float height, Node parent)
        where T : Component, IPaletteTableDataController, IPaletteTableResponder, new()
    {
        var content = parent.Add<T>();
        var table = AddVerticalTable(x, y, width, height, content, content, parent);
        table.SetGridBackgroundColor(Color.Clear);
        table.SetBackground(Color.Clear);
        table.Populate();
        return table;
    }

    public static PaletteTable AddHorizontalTable(float x, float y, float width, float height, IPaletteTableDataController dataSource,
        IPaletteTableResponder responder, Node? parent = null, bool childControlsSizeHeight = true, Alignment childAlignment = Alignment.UpperLeft) =>
        Place(TableFactory.AddTable(dataSource, responder, true, childControlsSizeHeight, TableType.Horizontal, childAlignment),
            new(x, y, width, height), parent);

    public static PaletteTable AddGridTable(float x, float y, float width, float height, IPaletteTableDataController dataSource,
        IPaletteTableResponder responder, Node? parent = null, Alignment childAlignment = Alignment.UpperLeft) =>
        Place(TableFactory.AddTable(dataSource, responder, true, false, TableType.Grid, childAlignment), new(x, y, width, height), parent);

    static Node Add(string name, Rect frame, Node? parent)
    {
        var view = Node.View(name, parent ?? UIKit.GetCanvas("SafeArea")!.Node);
        SetToRect(frame, view);
        return view;
    }

    static PaletteTable Place(PaletteTable table, Rect frame, Node? parent)
    {
        table.Node.SetParent(parent ?? UIKit.GetCanvas("SafeArea")!.Node, keepPlace: false);
        SetToRect(frame, table.Node);
        return table;
    }
}
