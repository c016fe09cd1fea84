using System.Numerics;

namespace Verdanova.Game;

// Gets and sets the position and size of a view, measured from its parent's upper-left corner. y points up, so a view inside its
// parent has a top of 0 or less. The setters don't change the anchors, the pivot, or the scale.
public static partial class ViewExtensions
{
    public static float left(this Node view) => view.Box.Position.X;
    public static float top(this Node view) => view.Box.Position.Y;
    public static float width(this Node view) => view.Box.SizeDelta.X;
    public static float height(this Node view) => view.Box.SizeDelta.Y;
    public static float right(this Node view) => view.left() + view.width();
    public static float bottom(this Node view) => view.top() - view.height();

    public static Vector2 center(this Node view) =>
        new(view.left() + view.width() * 0.5f, view.top() - view.height() * 0.5f);

    /// <summary>
    /// Returns the position and size of the view. Unlike the other methods, this one takes the view's scale into account.
    /// </summary>
    public static Rect frame(this Node view) =>
        new(view.left(), view.top(), view.width() * view.LocalScale.X, view.height() * view.LocalScale.Y);

    public static void setLeft(this Node view, float left) => view.Box.Position = new(left, view.top());
    public static void setRight(this Node view, float right) => view.setLeft(right - view.width());

    /// <summary>Sets the position of the top edge. A positive value is above the parent's top edge.</summary>
    public static void setTop(this Node view, float top) => view.Box.Position = new(view.left(), top);
    public static void setBottom(this Node view, float bottom) => view.setTop(bottom + view.height());

    /// <summary>
    /// Sets the center of the view. Its distance below the parent's top can be given as a positive or a negative number.
    /// </summary>
    public static void setCenter(this Node view, Vector2 center) =>
        view.Box.Position = new(center.X - view.width() * 0.5f, view.height() * 0.5f - MathF.Abs(center.Y));

    public static void setWidth(this Node view, float width) => view.Box.SizeDelta = new(MathF.Abs(width), view.height());
    public static void setHeight(this Node view, float height) => view.Box.SizeDelta = new(view.width(), MathF.Abs(height));
}
