using System.Numerics;

namespace Verdanova.Engine;

public static partial class Pointer
{
    static readonly List<Graphic> topmost = [];

    /// <summary>Returns all touchable graphics at a point on the screen, starting with the topmost one.</summary>
    public static List<Graphic> HitTestAll(Vector2 point)
    {
        var found = new List<Graphic>();
        Find(point, found, all: true);
        return found;
    }

    /// <summary>Returns the topmost touchable graphic at a point on the screen, or null if there is only the 3D stage.</summary>
    public static Graphic? HitTest(Vector2 point)
    {
        topmost.Clear();
        Find(point, topmost, all: false);
        return topmost.Count > 0 ? topmost[0] : null;
    }

    static void Find(Vector2 point, List<Graphic> found, bool all)
    {
        for (var i = Scenes.RootList.Count - 1; i >= 0; i--)
        {
            if (Scenes.RootList[i].Get<Canvas>() != null && Find(Scenes.RootList[i], point, found, all)) return;
        }
    }

    /// <summary>
    /// Searches an object and everything below it in the tree, from the last drawn graphic to the first. Returns true if the
    /// search can stop.
    /// </summary>
    static bool Find(Node node, Vector2 point, List<Graphic> found, bool all)
    {
        if (!node.IsActive || !node.HasBox) return false;
        var isClipped = false;
        foreach (var component in node.ComponentList)
        {
            if (component is CanvasGroup { IsActive: true, IsHitTestVisible: false })
                return false;
            else if (component is Clip { IsActive: true } clip)
                isClipped |= !clip.Shows(point);
        }

        for (var i = node.ChildList.Count - 1; i >= 0 && !isClipped; i--)
        {
            if (Find(node.ChildList[i], point, found, all)) return true;
        }
        for (var i = node.ComponentList.Count - 1; i >= 0; i--)
        {
            if (node.ComponentList[i] is Graphic { IsActive: true, IsHitTestVisible: true } graphic && IsHit(graphic, point))
            {
                found.Add(graphic);
                if (!all) return true;
            }
        }
        return false;
    }

    static bool IsHit(Graphic graphic, Vector2 point)
    {
        var position = graphic.Node.Box.FromScreen(point);
        return graphic.Node.Box.Contains(position) && graphic.IsHit(position);
    }
}
