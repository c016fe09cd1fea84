namespace Verdanova.Game;

/// <summary>A cell that can be reused for other rows. By default, all cells of a class are interchangeable.</summary>
public abstract partial class ReusableCell : ListCell
{
    public int m_numTimesBecameVisible;

    public virtual string reuseIdentifier => GetType().Name;

    public sealed override string Kind => reuseIdentifier;

    /// <summary>
    /// Shows an icon to the left of the texts. If there is no sprite, removes the icon and moves the texts to the edge of the
    /// cell.
    /// </summary>
    protected Image? PlaceIcon(Sprite? sprite, Label title, Label subtitle)
    {
        const float Room = 44;
        var icon = Node.Children.FirstOrDefault(static child => child.Name == "Icon")?.Get<Image>();
        if (sprite == null)
        {
            icon?.Node.DestroyNow();
            icon = null;
        }
        else
        {
            icon ??= UIKit.addImage(0, 0, 0, 0, Node);
            UIKit.setToRect(new(5, 5, Room - 10, Room - 10), icon.Node);
            (icon.Node.Name, icon.Node.Active, icon.Sprite, icon.Color) = ("Icon", true, sprite, Color.White);
        }
        var left = sprite == null ? 10 : Room;
        UIKit.setToRect(new(left, 5, Node.width() - left - 10, title.Node.height()), title.Node);
        UIKit.setToRect(new(left, 22, Node.width() - left - 10, subtitle.Node.height()), subtitle.Node);
        return icon;
    }
}

public class TableViewCell : ReusableCell;

public class CollectionViewCell : ReusableCell;

/// <summary>An empty cell for section headers. Screens add the content.</summary>
public class QVBaseTableViewHeaderCell : TableViewCell;

/// <inheritdoc cref="QVBaseTableViewHeaderCell"/>
public class QVBaseCollectionViewHeaderCell : CollectionViewCell;

public class QVBaseCollectionViewCell : CollectionViewCell
{
    public Label title = null!, subtitle = null!;
    public Image? icon;
    public Image background = null!;

    public void SetIcon(Sprite? sprite) => icon = PlaceIcon(sprite, title, subtitle);
}

/// <summary>A cell with a title, a subtitle, and an icon. It lights up under the mouse or a finger.</summary>
public class QVBaseTableViewCell : TableViewCell, IHoverHandler, IPressHandler
{
    public Label title = null!, subtitle = null!;
    public Image? icon;
    public Image background = null!;
    public Color originalColor = Color.Clear;

    public void SetIcon(Sprite? sprite) => icon = PlaceIcon(sprite, title, subtitle);

    /// <summary>
    /// Places the title above the subtitle, or in the middle if the subtitle is empty. In a tall cell, the subtitle can wrap.
    /// </summary>
    public void PlaceTexts()
    {
        var left = title.Node.left();
        var width = Node.width() - left - 10;
        UIKit.setToRect(subtitle.Text == "" ? new(left, 0, width, Node.height()) : new(left, 5, width, 20), title.Node);
        UIKit.setToRect(new(left, 22, width, Node.height() - 28), subtitle.Node);
        subtitle.Wraps = subtitle.Node.height() > 2 * subtitle.Size;
    }

    public void SetBackgroundColor(Color color) => background.Color = originalColor = color;

    public virtual void PointerEntered(PointerEvent e) => Shine();

    public virtual void PointerLeft(PointerEvent e)
    {
        Log.Debug($"color a is {originalColor.A}");
        Node.Get<Image>()!.Color = originalColor;
    }

    public virtual void PointerDown(PointerEvent e) => Shine();

    /// <summary>Ends the highlight when a finger is lifted. A mouse, in contrast, is still over the cell after a click.</summary>
    void IPressHandler.PointerUp(PointerEvent e)
    {
        if (e.IsFinger) PointerLeft(e);
    }

    void Shine() => Node.Get<Image>()!.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.1f);
}
