using System.Numerics;

namespace Verdanova.Engine;

public static partial class Pointer
{
    static readonly List<Graphic> topmost = [];

    /// <summary>Whether a point of the screen is on a view that takes touches, and not on the bare stage.</summary>
    public static bool IsOverView(Vector2 point) => TopmostAt(point) != null;

    /// <summary>All graphics that take touches at a point of the screen, the topmost first.</summary>
    public static List<Graphic> AllAt(Vector2 point)
    {
        var found = new List<Graphic>();
        Find(point, found, all: true);
        return found;
    }

    public static Graphic? TopmostAt(Vector2 point)
    {
        topmost.Clear();
        Find(point, topmost, all: false);
        return topmost.Count > 0 ? topmost[0] : null;
    }

    /// <summary>A point of the screen as a view sees it, from its pivot.</summary>
    public static Vector2 PlaceOn(Node view, Vector2 point)
    {
        // Only what is flat is touched: two equations are enough, and a depth scaled to nothing does no harm.
        var m = view.ToWorld;
        var (x, y) = (point.X - m.M41, point.Y - m.M42);
        var scale = 1 / (m.M11 * m.M22 - m.M12 * m.M21);
        return new Vector2((x * m.M22 - y * m.M21) * scale, (y * m.M11 - x * m.M12) * scale);
    }

    static void Find(Vector2 point, List<Graphic> found, bool all)
    {
        for (var i = Scenes.RootList.Count - 1; i >= 0; i--)
            if (Scenes.RootList[i].Get<Canvas>() != null && Find(Scenes.RootList[i], point, found, all)) return;
    }

    /// <summary>From the last drawn to the first; true when the search is over.</summary>
    static bool Find(Node node, Vector2 point, List<Graphic> found, bool all)
    {
        if (!node.IsActive || !node.HasBox) return false;
        var isClipped = false;
        foreach (var component in node.ComponentList)
            if (component is CanvasGroup { IsWorking: true, TakesTouches: false }) return false;
            else if (component is Clip { IsWorking: true } clip) isClipped |= !clip.Shows(point);

        for (var i = node.ChildList.Count - 1; i >= 0 && !isClipped; i--)
            if (Find(node.ChildList[i], point, found, all)) return true;
        for (var i = node.ComponentList.Count - 1; i >= 0; i--)
            if (node.ComponentList[i] is Graphic { IsWorking: true, TakesTouches: true } graphic && IsHit(graphic, point))
            {
                found.Add(graphic);
                if (!all) return true;
            }
        return false;
    }

    static bool IsHit(Graphic graphic, Vector2 point)
    {
        var place = PlaceOn(graphic.Node, point);
        var rect = graphic.Node.Box.Rect;
        return rect.Contains(place) && graphic.IsHit(place - new Vector2(rect.X, rect.Y));
    }
}
