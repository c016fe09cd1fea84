namespace Verdanova.Game;

/// <summary>A row of one of the shop's lists: a picture at its left, and a line between it and the next.</summary>
public abstract class ShopRow : ShopView
{
    const float Gap = 6;

    public Image ProductImage = null!, SeparatorLine = null!;

    /// <summary>Where the texts beside the picture begin.</summary>
    protected float TextLeft => Height + Gap;

    public static T Add<T>(ScrollView list, float height) where T : ShopRow, new()
    {
        var view = Node.View(typeof(T).Name, list.Content);
        UIKit.setToRect(new(0, 0, list.Node.width() - ScrollBar, height), view);
        view.Add<LayoutElement>().PreferredHeight = height;
        return view.Add<T>();
    }

    public static void UpdateSeparators(IReadOnlyList<ShopRow> rows)
    {
        foreach (var row in rows) row.SeparatorLine.Node.Active = row != rows[^1];
    }

    protected override void OnCreate()
    {
        ProductImage = AddPhoto(Node, new(0, Gap, Height - 2 * Gap, Height - 2 * Gap));
        SeparatorLine = UIKit.addImage(0, Height - 1, Width, 1, Node);
        SeparatorLine.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.2f);
    }
}
