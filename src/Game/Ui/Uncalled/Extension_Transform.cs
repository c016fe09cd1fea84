using System.Numerics;

namespace Verdanova.Game;

public static class Extension_Transform
{
    /// <summary>At the end of the frame; until then they are still found.</summary>
    public static void DestroyAllChildren(this Node transform)
    {
        foreach (var child in transform.Children) child.Destroy();
    }

    /// <summary>The active components of a kind whose objects are at most so far away in the world.</summary>
    public static List<T> FindObjectsWithinProximity<T>(this Node transform, float proximity) where T : Component =>
        Scenes.All<T>().FindAll(component => Vector3.Distance(component.Node.Position, transform.Position) <= proximity);
}
