using System.Numerics;

namespace Verdanova.Engine;

public static partial class Pointer
{
    static readonly List<Graphic> topmost = [];

    /// <summary>Returns all touchable graphics at a point on the screen, starting with the topmost one.</summary>
    public static List<Graphic> HitTestAll(Vector2 point)
    {
        var hits = new List<Graphic>();
        CollectHits(point, hits, all: true);
        return hits;
    }

    /// <summary>Returns the topmost touchable graphic at a point on the screen, or null if there is only the 3D stage.</summary>
    public static Graphic? HitTest(Vector2 point)
    {
        topmost.Clear();
        CollectHits(point, topmost, all: false);
        return topmost.Count > 0 ? topmost[0] : null;
    }

    static void CollectHits(Vector2 point, List<Graphic> hits, bool all)
    {
        for (var i = Scenes.RootList.Count - 1; i >= 0; i--)
        {
            var root = Scenes.RootList[i];
            if (root.Get<Canvas>() == null) continue;

            var isComplete = CollectHits(root, point, hits, all);
            if (isComplete) return;
        }
    }

    /// <summary>
    /// Searches a node and everything below it, from the last drawn graphic to the first. Returns true if the search can stop,
    /// which is the case after the first hit unless <paramref name="all"/> is true.
    /// </summary>
    static bool CollectHits(Node node, Vector2 point, List<Graphic> hits, bool all)
    {
        if (!node.IsActive || !node.HasBox) return false;

        var isClipped = false;
        foreach (var component in node.ComponentList)
        {
            if (component is CanvasGroup { IsActive: true, IsHitTestVisible: false }) return false;

            if (component is Clip { IsActive: true } clip && !clip.ShowsPoint(point))
                isClipped = true;
        }

        for (var i = node.ChildList.Count - 1; i >= 0 && !isClipped; i--)
        {
            var isComplete = CollectHits(node.ChildList[i], point, hits, all);
            if (isComplete) return true;
        }
        for (var i = node.ComponentList.Count - 1; i >= 0; i--)
        {
            if (node.ComponentList[i] is not Graphic { IsActive: true, IsHitTestVisible: true } graphic) continue;
            if (!IsHit(graphic, point)) continue;

            hits.Add(graphic);
            if (!all) return true;
        }
        return false;
    }

    static bool IsHit(Graphic graphic, Vector2 point)
    {
        var position = graphic.Node.Box.FromScreen(point);
        return graphic.Node.Box.Contains(position) && graphic.IsHit(position);
    }
}
