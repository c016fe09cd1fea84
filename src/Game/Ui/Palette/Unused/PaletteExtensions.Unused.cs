using System.Numerics;
using System.Text.Json;

namespace Verdanova.Game;

public static partial class PaletteExtensions
{
    public static float Left(this Node view, Node? parentRelative = null) => GetCorner(view, parentRelative).X;
    public static float Right(this Node view, Node? parentRelative = null) => view.Left(parentRelative) + view.Width();
    public static float Top(this Node view, Node? parentRelative = null) => view.Bottom(parentRelative) + view.Height();
    public static Vector2 Center(this Node view) => view.Box.Position + view.Box.SizeDelta / 2;

    // The size that was set. The actual size of a stretched view is different.
    public static float Width(this Node view) => view.Box.SizeDelta.X;

    public static float Height(this Node view) => view.Box.SizeDelta.Y;

    public static void SetLeft(this Node view, float left) => view.Box.Position = view.Box.Position with { X = left };
    public static void SetRight(this Node view, float right) => view.SetLeft(right - view.Width());
    public static void SetTop(this Node view, float top) => view.SetBottom(top - view.Height());
    public static void SetCenter(this Node view, Vector2 center) => view.Box.Position = center - view.Box.SizeDelta / 2;
    public static void SetWidth(this Node view, float width) => view.Box.SizeDelta = new(MathF.Abs(width), view.Height());
    public static void SetHeight(this Node view, float height) => view.Box.SizeDelta = new(view.Width(), MathF.Abs(height));

    // The actual size.
    public static float GetWidth(this Canvas canvas) => canvas.Node.GetWidth();

    public static float GetHeight(this Canvas canvas) => canvas.Node.GetHeight();
    public static float GetWidth(this Node view) => view.Box.Width;
    public static float GetHeight(this Node view) => view.Box.Height;
    public static float GetHalfWidth(this Node view) => view.GetWidth() / 2;
    public static float GetHalfHeight(this Node view) => view.GetHeight() / 2;
    public static float GetThirdWidth(this Node view) => view.GetWidth() / 3;
    public static float GetThirdHeight(this Node view) => view.GetHeight() / 3;
    public static float GetFourthWidth(this Node view) => view.GetWidth() / 4;
    public static float GetFourthHeight(this Node view) => view.GetHeight() / 4;
    public static float GetFractonOfWidth(this Node view, float fration) => view.GetWidth() * fration;
    public static float GetFractonOfHeight(this Node view, float fration) => view.GetHeight() * fration;
    public static float GetVariableWidth(this Node view, float x) => view.GetWidth() * x;
    public static float GetVariableHeight(this Node view, float x) => view.GetHeight() * x;

    /// <summary>Returns the rectangle of a view, measured from its pivot.</summary>
    public static Rect GetRect(this Node view)
    {
        var size = view.Box.Size;
        var corner = -view.Box.Pivot * view.Box.Size;
        return new(corner.X, corner.Y, size.X, size.Y);
    }

    // Along a stretched side, the given size is added to that of the parent.
    public static void StretchHorizontalVertical(this Node view, float height, float width) =>
        view.Stretch(new(0, 0), new(1, 1), width, height);

    public static void StretchMiddleHorizontal(this Node view, float height, float width) =>
        view.Stretch(new(0, 0.5f), new(1, 0.5f), width, height);
    public static void StretchLeftVerticaly(this Node view, float width, float height) =>
        view.Stretch(new(0, 0), new(0, 1), width, height);

    /// <summary>
    /// Returns the view itself if it has the name, or else the first active view below it that does, searching depth first.
    /// </summary>
    public static Node? FindNestedChild(this Node parent, string childName) =>
        parent.Name == childName ? parent : parent.Find(childName, includeInactive: false);

    public static string StringDurationAndStyle(int seconds, DurationStringStyle style) =>
        RKConstants.stringWithDurationAndStyle(seconds, (RKDurationStringStyle)style);

    public static string JsonList(this List<string> list) => JsonSerializer.Serialize(new { elements = list });

    static void Stretch(this Node view, Vector2 anchorMin, Vector2 anchorMax, float width, float height)
    {
        var box = view.Box;
        box.AnchorMin = anchorMin;
        box.AnchorMax = anchorMax;
        box.Pivot = new(0.5f);
        box.Position = default;
        box.SizeDelta = new(width, height);
        view.LocalScale = Vector3.One;
    }
}
