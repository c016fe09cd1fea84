namespace Verdanova.Game;

/// <summary>Cells of one class stand in for each other.</summary>
public abstract partial class ReusableCell : ListCell
{
    public int m_numTimesBecameVisible;

    public virtual string reuseIdentifier => GetType().Name;

    public sealed override string Kind => reuseIdentifier;

    /// <summary>Puts a picture before the texts; without a picture they begin at the cell's edge.</summary>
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

/// <summary>A bare one: screens put into it what they like.</summary>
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

/// <summary>Shines under the mouse and under a finger.</summary>
public class QVBaseTableViewCell : TableViewCell, IHoverHandler, IPressHandler
{
    public Label title = null!, subtitle = null!;
    public Image? icon;
    public Image background = null!;
    public Color originalColor = Color.Clear;

    public void SetIcon(Sprite? sprite) => icon = PlaceIcon(sprite, title, subtitle);

    /// <summary>The title is above the second line, or in the middle where there is none. In a high cell there is a third line.</summary>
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

    /// <summary>A finger that has gone isn't over anything.</summary>
    void IPressHandler.PointerUp(PointerEvent e)
    {
        if (e.IsFinger) PointerLeft(e);
    }

    void Shine() => Node.Get<Image>()!.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.1f);
}
