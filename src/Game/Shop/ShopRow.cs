namespace Verdanova.Game;

/// <summary>
/// The base class for the rows of the shop's lists. A row has a picture on the left, and a separator line below.
/// </summary>
public abstract class ShopRow : ShopView
{
    const float Gap = 6;

    public Image ProductImage = null!, SeparatorLine = null!;

    /// <summary>The left edge of the texts next to the picture.</summary>
    protected float TextLeft => Height + Gap;

    public static T Add<T>(ScrollView list, float height) where T : ShopRow, new()
    {
        var view = Node.View(typeof(T).Name, list.Content);
        UIKit.setToRect(new(0, 0, list.Node.width() - ScrollBarWidth, height), view);
        view.Add<LayoutOverride>().PreferredHeight = height;
        return view.Add<T>();
    }

    public static void UpdateSeparators(IReadOnlyList<ShopRow> rows)
    {
        foreach (var row in rows)
            row.SeparatorLine.Node.Active = row != rows[^1];
    }

    protected override void OnCreate()
    {
        ProductImage = AddPhoto(Node, new(0, Gap, Height - 2 * Gap, Height - 2 * Gap));
        SeparatorLine = UIKit.addImage(0, Height - 1, Width, 1, Node);
        SeparatorLine.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.2f);
    }
}
