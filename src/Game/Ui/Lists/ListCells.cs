namespace Verdanova.Game;

/// <summary>A cell that can be reused for other rows. By default, all cells of a class are interchangeable.</summary>
public abstract partial class ReusableCell : ListCell
{
    /// <summary>The space for an icon at the left edge of the cell, including its margins.</summary>
    internal const float IconSpace = 44;
    const float IconMargin = 5;

    /// <summary>The space to the left and right of the texts. If there is an icon, it takes up the space to their left.</summary>
    internal const float TextMargin = 10;
    protected const float TitleTop = 5;
    protected const float SubtitleTop = 22;

    public int m_numTimesBecameVisible;

    public virtual string reuseIdentifier => GetType().Name;

    public sealed override string Kind => reuseIdentifier;

    /// <summary>
    /// Shows an icon to the left of the texts, and returns it. If there is no sprite, removes the icon, moves the texts to the
    /// edge of the cell, and returns null.
    /// </summary>
    protected Image? UpdateIcon(Sprite? sprite, Label title, Label subtitle)
    {
        var icon = Node.Children.FirstOrDefault(static child => child.Name == "Icon")?.Get<Image>();
        if (sprite == null)
        {
            icon?.Node.DestroyNow();
            icon = null;
        }
        else
        {
            icon ??= UIKit.addImage(0, 0, 0, 0, Node);
            ShowIcon(icon, sprite);
        }

        var left = sprite == null ? TextMargin : IconSpace;
        var width = Node.width() - left - TextMargin;
        UIKit.setToRect(new(left, TitleTop, width, title.Node.height()), title.Node);
        UIKit.setToRect(new(left, SubtitleTop, width, subtitle.Node.height()), subtitle.Node);
        return icon;
    }

    static void ShowIcon(Image icon, Sprite sprite)
    {
        const float Size = IconSpace - 2 * IconMargin;
        UIKit.setToRect(new(IconMargin, IconMargin, Size, Size), icon.Node);
        icon.Node.Name = "Icon";
        icon.Node.Active = true;
        icon.Sprite = sprite;
        icon.Color = Color.White;
    }
}

public class TableViewCell : ReusableCell;

public class CollectionViewCell : ReusableCell;

/// <summary>An empty cell for section headers. Screens add the content.</summary>
public class QVBaseTableViewHeaderCell : TableViewCell;

/// <inheritdoc cref="QVBaseTableViewHeaderCell"/>
public class QVBaseCollectionViewHeaderCell : CollectionViewCell;

/// <summary>A cell with a title, a subtitle, and an icon.</summary>
public class QVBaseCollectionViewCell : CollectionViewCell
{
    public Label title = null!, subtitle = null!;
    public Image? icon;
    public Image background = null!;

    public void SetIcon(Sprite? sprite) => icon = UpdateIcon(sprite, title, subtitle);
}

/// <summary>A cell with a title, a subtitle, and an icon. It lights up under the mouse or a finger.</summary>
public class QVBaseTableViewCell : TableViewCell, IHoverHandler, IPressHandler
{
    public Label title = null!, subtitle = null!;
    public Image? icon;
    public Image background = null!;

    /// <summary>The color that the cell has while it isn't highlighted.</summary>
    public Color originalColor = Color.Clear;

    public void SetIcon(Sprite? sprite) => icon = UpdateIcon(sprite, title, subtitle);

    /// <summary>
    /// Places the title above the subtitle, or in the middle if the subtitle is empty. In a tall cell, the subtitle can wrap.
    /// </summary>
    public void ArrangeTexts()
    {
        const float TitleHeight = 20, SubtitleMargins = 28; // above and below the subtitle
        var left = title.Node.left();
        var width = Node.width() - left - TextMargin;
        var titleFrame = subtitle.Text == ""
            ? new Rect(left, 0, width, Node.height())
            : new Rect(left, TitleTop, width, TitleHeight);
        UIKit.setToRect(titleFrame, title.Node);
        UIKit.setToRect(new(left, SubtitleTop, width, Node.height() - SubtitleMargins), subtitle.Node);

        var hasRoomForTwoLines = subtitle.Node.height() > 2 * subtitle.Size;
        subtitle.Wraps = hasRoomForTwoLines;
    }

    public void SetBackgroundColor(Color color)
    {
        originalColor = color;
        background.Color = color;
    }

    public virtual void PointerEntered(PointerEvent e) => Highlight();

    public virtual void PointerLeft(PointerEvent e)
    {
        Log.Debug($"color a is {originalColor.A}");
        Node.Get<Image>()!.Color = originalColor;
    }

    public virtual void PointerDown(PointerEvent e) => Highlight();

    /// <summary>Ends the highlight when a finger is lifted. A mouse, in contrast, is still over the cell after a click.</summary>
    void IPressHandler.PointerUp(PointerEvent e)
    {
        if (e.IsFinger)
            PointerLeft(e);
    }

    void Highlight() => Node.Get<Image>()!.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.1f);
}
